/*
 * Checks the table of texts as a whole: its placeholders, its keys, and that the layout files
 * repeat none of its sentences. The last test reads the sources from disk, so it sees new layouts
 * without being told.
 */
import { readdirSync, readFileSync } from 'node:fs'
import { expect, test } from 'vitest'
import { StringUtils } from './StringUtils'
import { word, words_ch } from './words_ch'

/**
 * An entry may be one text or a list; both end up as pairs of key and text.
 */
const texts = Object.entries(words_ch).flatMap(([key, text]) => [text].flat().map(one => [key, one] as const))

test('placeholders are numbered without gaps, so that every value finds its place', () => {
  const gaps = texts.filter(([, text]) => {
    const numbers = new Set([...text.matchAll(/\{(\d+)\}/g)].map(match => Number(match[1])))
    // "{0} {2}" has two numbers but a highest of 2, not 1, and is reported; a repeated number
    // counts once in the set.
    return numbers.size > 0 && Math.max(...numbers) !== numbers.size - 1
  })
  expect(gaps).toEqual([])
})

test('no text is left as its key, and only one is empty', () => {
  expect(texts.filter(([key, text]) => text === key)).toEqual([])
  expect(texts.filter(([, text]) => text === '').map(([key]) => key)).toEqual(['bufftype_0'])
})

test('a built key finds its text or nothing', () => {
  expect(word(`role_type${2}`)).toBe('副会长')
  expect(word(`vip_${3}`)).toBeUndefined()
  expect(word(`forcename_${5}`)).toBeUndefined()
  // Names that objects inherit must not count as keys.
  expect(word('constructor')).toBeUndefined()
  expect(word('game_tips')).toBeUndefined()
})

test('a text used twice is filled twice', () => {
  expect(StringUtils.Format(words_ch.depose_confirm, '恩泽').match(/恩泽/g)).toHaveLength(2)
})

test('no sentence of a layout stands in a second place', () => {
  const scripts = new URL('../..', import.meta.url)
  const layouts = readdirSync(scripts, { recursive: true, encoding: 'utf8' }).filter(file =>
    /\.(layout|pieces)\.ts$/.test(file),
  )
  const sentences = layouts.flatMap(file => {
    const source = readFileSync(new URL(file, scripts), 'utf8')
    return [...source.matchAll(/'([^'\n]*\p{Script=Han}[^'\n]{4,})'/gu)].map(([, text]) => text!)
  })
  // If the search found nothing, the check below would pass unnoticed.
  expect(sentences.length).toBeGreaterThan(100)
  const known = new Set(texts.map(([, text]) => text))
  expect(sentences.filter((text, i) => known.has(text) || sentences.indexOf(text) < i)).toEqual([])
})
