// Cuts the fonts to the characters that the game uses: those of launch and login first, then those of the interface and
// of its tables. Rarer ones, which only players write, come as the packages have them.
import { existsSync, mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import { join, relative } from 'node:path'
import { fileURLToPath } from 'node:url'
import subsetFont from 'subset-font'
import { type Characters, fontFiles, partsOf } from '#assets/fontFiles'
import { rareFamily } from '#engine/render/painting/fonts'
import { firstTexts } from './firstScreens'
import { glyphs, tables as tablesOf } from './fontTables'

const root = fileURLToPath(new URL('../..', import.meta.url))
const target = join(root, 'generated/fonts')
const require = createRequire(import.meta.url)

// Kerning and ligatures would break the measured widths, vertical metrics are never used.
const dropTables = ['GSUB', 'GPOS', 'BASE', 'VORG', 'vhea', 'vmtx']
const ascii = String.fromCharCode(...Array.from({ length: 95 }, (_, i) => i + 32))

/** Those beyond ASCII that are not known yet, in order. Roman numbers are written with letters. */
function charactersIn(text: string, known = ''): string {
  const used = new Set([...text].filter(sign => sign >= '\u00a0' && !/[\u2160-\u217f]/.test(sign)))
  for (const sign of known) used.delete(sign)
  return [...used].sort().join('')
}

function textOf(folders: string[], files: RegExp): string {
  return folders
    .flatMap(name => {
      const folder = join(root, name)
      const names = readdirSync(folder, { recursive: true, encoding: 'utf8' }).filter(file => files.test(file))
      return names.map(file => readFileSync(join(folder, file), 'utf8'))
    })
    .join('')
}

/** The file of a font that has the characters of everyday texts, and the numbered ones with all others. */
const everyday = 'chinese-simplified'

/** What each file of a package has, in CSS. */
const rangesOf = (source: string): Record<string, string> => require(source.replace(/files.*/, 'unicode.json'))

/** Characters by the numbered file that has them. One that no file has would be drawn by whatever the device has. */
async function rareOnes(text: string): Promise<Record<string, string>> {
  const { source } = fontFiles[0]!
  const usual = await subsetFont(readFileSync(require.resolve(source)), text, { targetFormat: 'truetype' })
  const known = glyphs(tablesOf(new DataView(usual.buffer, usual.byteOffset, usual.length)).get('cmap')!)
  const ranges = rangesOf(source)
  const has = (range: string, code: number) => {
    const [from, to = from] = range.replace('U+', '').split('-')
    return code >= Number.parseInt(from!, 16) && code <= Number.parseInt(to!, 16)
  }
  const rare: Record<string, string> = {}
  for (const sign of text) {
    const code = sign.codePointAt(0)!
    if (known.get(code)) continue
    const file = Object.keys(ranges).find(key => ranges[key]!.split(',').some(range => has(range, code)))
    if (!file) throw new Error(`No font has ${sign}, which a text uses`)
    const number = file.replace(/\D/g, '')
    rare[number] = (rare[number] ?? '') + sign
  }
  return rare
}

/** Small files for all there is, in which characters that are used together lie together. */
function rareStyles(): string {
  const fonts = fontFiles.filter(({ later }) => !later)
  // Side by side, the same ranges hardly count once they are compressed.
  const styles = Object.keys(rangesOf(fonts[0]!.source)).flatMap(part =>
    fonts.map(({ family, weight, source }) => {
      const file = require.resolve(source.replace(everyday, part.replace(/[[\]]/g, '')))
      const url = relative(target, file).replaceAll('\\', '/')
      const about = `font-family:"${rareFamily(family)}";font-weight:${weight};unicode-range:${rangesOf(source)[part]}`
      return `@font-face{${about};src:url(${url})}`
    }),
  )
  return styles.join('\n')
}

export async function generate(): Promise<void> {
  const first = ascii + charactersIn(firstTexts())
  const game = charactersIn(textOf(['assets', 'engine', 'scripts'], /(?<!\.test)\.ts$/), first)
  const tables = charactersIn(textOf(['assets/config', 'gallery', 'server'], /(?<!\.test)\.(ts|json)$/), first + game)
  const list = join(target, 'characters.json')
  const before = existsSync(list) ? (JSON.parse(readFileSync(list, 'utf8')) as Partial<Characters>) : {}
  const isNew = before.first !== first || before.game !== game || before.tables !== tables
  const rare = (!isNew && before.rare) || (await rareOnes(first + game + tables))
  const characters: Characters = { first, game, tables, rare }
  mkdirSync(target, { recursive: true })
  writeFileSync(list, JSON.stringify(characters))
  const record = join(target, 'parts.json')
  const cut: Record<string, string> = existsSync(record) ? JSON.parse(readFileSync(record, 'utf8')) : {}
  writeFileSync(join(target, 'rare.css'), rareStyles())
  const put = async (name: string, source: string, letters: string) => {
    const path = join(target, `${name}.woff2`)
    if (cut[name] === letters && existsSync(path)) return
    writeFileSync(
      path,
      await subsetFont(readFileSync(require.resolve(source)), letters, { targetFormat: 'woff2', dropTables }),
    )
    cut[name] = letters
  }
  // The pages of the game server name what is paid for.
  const pages = textOf(['server/web'], /(?<!\.test)\.ts$/) + textOf(['assets/config'], /^shop\.json$/)
  await put('pages', fontFiles[0]!.source, ascii + charactersIn(pages))
  for (const font of fontFiles) {
    const { file, source } = font
    for (const [part, letters] of Object.entries(partsOf(font, characters))) {
      await put(
        `${file}.${part}`,
        part.startsWith('rare') ? source.replace(everyday, part.replace('rare', '')) : source,
        letters,
      )
    }
  }
  writeFileSync(record, JSON.stringify(cut))
}
