import type { Endpoints } from '../answers'

export const processEndpoints: Endpoints = {}
