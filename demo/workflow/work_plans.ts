import type { Endpoints } from '../answers'

export const workPlans: Endpoints = {}
