import type { Endpoints } from '../answers'

export const developmentEndpoints: Endpoints = {}
