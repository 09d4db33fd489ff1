/*
 * Checks prose against the tree: paths named in documents and comments must exist, and the
 * glossary's shorthand must turn up in the sources. Both tests draw on texts, the list of readable
 * files in the known folders plus two at the top.
 */
import { existsSync, readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import { expect, test } from 'vitest'

const root = join(import.meta.dirname, '../..')
const folders = ['assets', 'bundles', 'docs', 'engine', 'gallery', 'schema', 'scripts', 'server', 'test', 'tools']
const texts = [
  'README.md',
  'GLOSSARY.md',
  ...folders.flatMap(folder =>
    readdirSync(join(root, folder), { recursive: true, encoding: 'utf8' }).map(file => `${folder}/${file}`),
  ),
].filter(file => /\.(md|ts|mjs|grit)$/.test(file))

/** What people read: prose, comments, and what tools say. */
const read = (file: string) => {
  // From TypeScript only lines that start as comments are taken; a comment behind code on its line
  // is not read.
  const text = readFileSync(join(root, file), 'utf8')
  return file.endsWith('ts') ? (text.match(/^\s*(\/\/|\/?\*).*/gm) ?? []).join('\n') : text
}
/**
 * The name must not continue a longer path, and it ends on a word character, so a sentence's full
 * stop stays out.
 */
const named = new RegExp(`(?<![\\w./#'*-])(?:${folders.join('|')})/[\\w./-]*\\w`, 'g')
/** Comes with the first start. */
const made = 'server/data'

test('the files and folders that texts name are where they say', () => {
  const places = texts.flatMap(file => (read(file).match(named) ?? []).map(place => ({ file, place })))
  expect(places.length).toBeGreaterThan(30)
  expect(places.filter(({ place }) => place !== made && !existsSync(join(root, place)))).toEqual([])
})

test('the sources use the shorthand that the glossary explains', () => {
  const [shorthand] = readFileSync(join(root, 'GLOSSARY.md'), 'utf8').split('Words that mean several things')
  const rows = shorthand!.match(/^\| `.*?\|/gm) ?? []
  const words = rows.flatMap(row => [...row.matchAll(/`(\w+)`/g)].map(([, word]) => word!))
  const sources = texts.filter(file => /^(scripts|server|assets)\/.*\.ts$/.test(file))
  const all = sources.map(file => readFileSync(join(root, file), 'utf8')).join('\n')
  expect(words.length).toBeGreaterThan(20)
  // Case is ignored, and a part of a longer word is enough.
  expect(words.filter(word => !new RegExp(word, 'i').test(all))).toEqual([])
})
