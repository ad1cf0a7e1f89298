import type { Endpoints } from '../answers'

export const places: Endpoints = {}
