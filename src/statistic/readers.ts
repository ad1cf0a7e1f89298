/*
 * Makes the read functions of dashboard figures by wrapping a function that draws. A wrapper
 * unpacks the server's answer into rows or a single record and passes it on with the scope. An
 * answer that cannot be unpacked comes back as a falsy value, which differs from the empty list of
 * drawings that ofSome gives for no rows.
 */
import { recordOf } from '../core/client/records'
import { textOf } from '../core/client/texts'
import type { ChartItem } from '../core/kit/charts/chart_record'
import { readPage } from '../core/kit/lists/pages'
import type { Drawing, Figure, Scope } from './dashboard_record'
import type { MoveCounts } from './statistics_record'

export const ofList =
  <T>(draw: (rows: T[], scope: Scope) => Drawing[]): Figure['read'] =>
  (answer, scope) => {
    const rows = readPage<T>(answer)?.items
    return rows && draw(rows, scope)
  }

/** Where nothing to draw is said in words. */
export const ofSome = <T>(draw: (rows: T[], scope: Scope) => Drawing[]) =>
  ofList<T>((rows, scope) => (rows.length ? draw(rows, scope) : []))

export const ofRecord =
  <T extends object>(draw: (record: T, scope: Scope) => Drawing[]): Figure['read'] =>
  (answer, scope) => {
    const record = recordOf<T>(answer)
    return record && draw(record, scope)
  }

/**
 * The text '12' becomes 12, while null, undefined and text that is no number become 0.
 */
export const item = (name: unknown, value: unknown): ChartItem => ({ name: textOf(name), value: Number(value) || 0 })

/** People who moved, added up by the server's three ways. */
export const sumOfMoves = (...ways: unknown[]) => ways.reduce<number>((sum, way) => sum + (Number(way) || 0), 0)

export type Moves = Partial<MoveCounts>
