import type { Endpoints } from '../answers'

export const dues: Endpoints = {}
