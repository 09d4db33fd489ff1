// Cuts the fonts to the characters that the game's own texts and tables use. A whole font loads only when a text holds
// a rarer one.
import { copyFileSync, existsSync, mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import { join } from 'node:path'
import { fileURLToPath } from 'node:url'
import subsetFont from 'subset-font'
import { type FontFile, fontFiles } from '../engine/render/fontFiles'

const root = fileURLToPath(new URL('..', import.meta.url))
const target = join(root, 'generated/fonts')
const require = createRequire(import.meta.url)

// Kerning and ligatures would break the measured widths, vertical metrics are never used.
const dropTables = ['GSUB', 'GPOS', 'BASE', 'VORG', 'vhea', 'vmtx']
const ascii = String.fromCharCode(...Array.from({ length: 95 }, (_, i) => i + 32))

function sources(): string[] {
  const folders = ['assets', 'engine', 'gallery', 'schema', 'scripts', 'server'].filter(f => existsSync(join(root, f)))
  return folders.flatMap(folder =>
    readdirSync(join(root, folder), { recursive: true, encoding: 'utf8' })
      .filter(file => /(?<!\.test)\.(ts|json)$/.test(file))
      .map(file => join(root, folder, file)),
  )
}

function usedCharacters(): string {
  const used = new Set(ascii)
  for (const file of sources()) for (const sign of readFileSync(file, 'utf8')) if (sign >= '\u00a0') used.add(sign)
  return [...used].sort().join('')
}

async function cut({ file, source, only }: FontFile, characters: string): Promise<void> {
  const whole = require.resolve(source)
  const part = await subsetFont(readFileSync(whole), only ? ascii + only : characters, {
    targetFormat: 'woff2',
    dropTables,
  })
  writeFileSync(join(target, `${file}.woff2`), part)
  copyFileSync(whole, join(target, `${file}.whole.woff2`))
}

export async function generate(): Promise<void> {
  const characters = usedCharacters()
  const list = join(target, 'characters.txt')
  const made = fontFiles.every(font => existsSync(join(target, `${font.file}.woff2`)))
  if (made && existsSync(list) && readFileSync(list, 'utf8') === characters) return
  mkdirSync(target, { recursive: true })
  for (const font of fontFiles) await cut(font, characters)
  writeFileSync(list, characters)
}
