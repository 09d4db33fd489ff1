/*
 * Packs and unpacks each config table and expects equal content, while a table that was not packed
 * passes through untouched.
 */
import { expect, test } from 'vitest'
import { packTable, unpackTable } from './packedTable'

const tables = import.meta.glob<Record<string, unknown>>('./config/*.json', { import: 'default', eager: true })

test('every table comes out as it went in', () => {
  for (const table of Object.values(tables)) {
    expect(unpackTable(packTable(table))).toEqual(table)
    expect(unpackTable(table)).toBe(table)
  }
})
