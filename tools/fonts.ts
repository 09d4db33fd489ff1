// Cuts the fonts to the characters that the game's own texts and tables use. The rest of a font loads only when a
// player writes something rarer.
import { existsSync, globSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import subsetFont from 'subset-font'
import { type FontFile, fontFiles } from '../engine/render/fontFiles'

const root = new URL('../', import.meta.url)
const target = new URL('generated/fonts/', root)
const require = createRequire(import.meta.url)

// Kerning and ligatures would break the measured widths, vertical metrics are never used.
const dropTables = ['GSUB', 'GPOS', 'BASE', 'VORG', 'vhea', 'vmtx']

function usedCharacters(): string {
  const used = new Set<number>()
  for (let code = 0x20; code < 0x7f; code++) used.add(code)
  const folders = '{assets,gallery,schema,scripts,server}'
  for (const file of globSync(`${folders}/**/*.{ts,json}`, { cwd: root.pathname })) {
    for (const character of readFileSync(new URL(file, root), 'utf8')) {
      const code = character.codePointAt(0)!
      if (code >= 0xa0) used.add(code)
    }
  }
  return String.fromCodePoint(...[...used].sort((a, b) => a - b))
}

async function cut({ file, source }: FontFile, characters: string): Promise<void> {
  const font = readFileSync(require.resolve(source))
  writeFileSync(new URL(file, target), await subsetFont(font, characters, { targetFormat: 'woff2', dropTables }))
}

export async function generate(): Promise<void> {
  const characters = usedCharacters()
  const list = new URL('characters.txt', target)
  const made = fontFiles.every(font => existsSync(new URL(font.file, target)))
  if (made && existsSync(list) && readFileSync(list, 'utf8') === characters) return
  mkdirSync(target, { recursive: true })
  for (const font of fontFiles) await cut(font, characters)
  writeFileSync(list, characters)
}
