import type { Endpoints } from '../answers'

export const workRecords: Endpoints = {}
