import type { Endpoints } from '../answers'

export const workflowEndpoints: Endpoints = {}
