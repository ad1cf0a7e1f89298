import type { Endpoints } from '../answers'

export const taskEndpoints: Endpoints = {}
