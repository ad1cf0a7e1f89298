import type { Endpoints } from '../answers'

export const fees: Endpoints = {}
