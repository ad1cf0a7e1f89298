import type { Endpoints } from '../answers'

export const materialEndpoints: Endpoints = {}
