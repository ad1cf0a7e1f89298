import type { Endpoints } from '../answers'

export const resumeEndpoints: Endpoints = {}
