// Cuts the fonts to the characters that the game uses: those of its interface first, those of its tables apart. A whole
// font loads only when a text holds a rarer one.
import { copyFileSync, existsSync, mkdirSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import { join } from 'node:path'
import { fileURLToPath } from 'node:url'
import subsetFont from 'subset-font'
import { fontFiles } from '../engine/render/fontFiles'

const root = fileURLToPath(new URL('..', import.meta.url))
const target = join(root, 'generated/fonts')
const require = createRequire(import.meta.url)

// Kerning and ligatures would break the measured widths, vertical metrics are never used.
const dropTables = ['GSUB', 'GPOS', 'BASE', 'VORG', 'vhea', 'vmtx']
const ascii = String.fromCharCode(...Array.from({ length: 95 }, (_, i) => i + 32))

function charactersOf(folders: string[], files: RegExp, known = ''): string {
  const used = new Set<string>()
  for (const folder of folders.map(name => join(root, name)).filter(existsSync)) {
    for (const file of readdirSync(folder, { recursive: true, encoding: 'utf8' })) {
      if (!files.test(file)) continue
      for (const sign of readFileSync(join(folder, file), 'utf8')) if (sign >= '\u00a0') used.add(sign)
    }
  }
  for (const sign of known) used.delete(sign)
  return [...used].sort().join('')
}

export async function generate(): Promise<void> {
  const first = ascii + charactersOf(['assets', 'engine', 'scripts'], /(?<!\.test)\.ts$/)
  const more = charactersOf(['assets/config', 'gallery', 'server'], /(?<!\.test)\.(ts|json)$/, first)
  const characters = JSON.stringify({ first, more })
  const list = join(target, 'characters.json')
  const made = fontFiles.every(({ file }) => existsSync(join(target, `${file}.whole.woff2`)))
  if (made && existsSync(list) && readFileSync(list, 'utf8') === characters) return
  rmSync(target, { recursive: true, force: true })
  mkdirSync(target, { recursive: true })
  for (const { file, source, only } of fontFiles) {
    const whole = require.resolve(source)
    const font = readFileSync(whole)
    const cut = async (part: string, text: string) =>
      writeFileSync(
        join(target, `${file}.${part}.woff2`),
        await subsetFont(font, text, { targetFormat: 'woff2', dropTables }),
      )
    await cut('first', only ? ascii + only : first)
    if (!only) await cut('more', more)
    copyFileSync(whole, join(target, `${file}.whole.woff2`))
  }
  writeFileSync(list, characters)
}
