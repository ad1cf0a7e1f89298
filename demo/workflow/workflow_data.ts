import type { Endpoints } from '../answers'

export const workflowData: Endpoints = {}
