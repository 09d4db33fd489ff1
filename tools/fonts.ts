// Cuts the fonts to the characters that the game uses: those of launch and login first, then those of the interface and
// of its tables. A whole font loads only when a text holds a rarer one.
import { copyFileSync, existsSync, mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import { join } from 'node:path'
import { fileURLToPath } from 'node:url'
import subsetFont from 'subset-font'
import { fontFiles } from '#assets/fontFiles'
import { firstTexts } from './firstScreens'

const root = fileURLToPath(new URL('..', import.meta.url))
const target = join(root, 'generated/fonts')
const require = createRequire(import.meta.url)

// Kerning and ligatures would break the measured widths, vertical metrics are never used.
const dropTables = ['GSUB', 'GPOS', 'BASE', 'VORG', 'vhea', 'vmtx']
const ascii = String.fromCharCode(...Array.from({ length: 95 }, (_, i) => i + 32))

/** Those beyond ASCII that are not known yet, in order. */
function charactersIn(text: string, known = ''): string {
  const used = new Set([...text].filter(sign => sign >= '\u00a0'))
  for (const sign of known) used.delete(sign)
  return [...used].sort().join('')
}

function textOf(folders: string[], files: RegExp): string {
  return folders
    .map(name => join(root, name))
    .filter(existsSync)
    .flatMap(folder => {
      const names = readdirSync(folder, { recursive: true, encoding: 'utf8' }).filter(file => files.test(file))
      return names.map(file => readFileSync(join(folder, file), 'utf8'))
    })
    .join('')
}

export async function generate(): Promise<void> {
  const first = ascii + charactersIn(firstTexts())
  const game = charactersIn(textOf(['assets', 'engine', 'scripts'], /(?<!\.test)\.ts$/), first)
  const tables = charactersIn(textOf(['assets/config', 'gallery', 'server'], /(?<!\.test)\.(ts|json)$/), first + game)
  const parts = { first, game, tables }
  const list = join(target, 'characters.json')
  const before = existsSync(list) ? (JSON.parse(readFileSync(list, 'utf8')) as Partial<typeof parts>) : {}
  mkdirSync(target, { recursive: true })
  for (const { file, source, only } of fontFiles) {
    const whole = require.resolve(source)
    const wanted = only ? { first: ascii + only } : parts
    for (const [part, text] of Object.entries(wanted)) {
      const path = join(target, `${file}.${part}.woff2`)
      const isCut = existsSync(path) && (only || before[part as keyof typeof parts] === text)
      if (!isCut)
        writeFileSync(path, await subsetFont(readFileSync(whole), text, { targetFormat: 'woff2', dropTables }))
    }
    if (!existsSync(join(target, `${file}.whole.woff2`))) copyFileSync(whole, join(target, `${file}.whole.woff2`))
  }
  writeFileSync(list, JSON.stringify(parts))
}
