import { mkdirSync, readdirSync, readFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import svgpath from 'svgpath'
import { firstPictures } from './firstScreens'
import { put } from './put'

interface IconSet {
  icons: Record<string, { body: string }>
  aliases?: Record<string, { parent: string }>
}

/** Painters, and whatever shows their pictures. */
const places = ['../../assets/', '../../gallery/', '../../scripts/']

function sources(folder: string): string[] {
  const place = new URL(folder, import.meta.url)
  const files = readdirSync(place, { recursive: true, encoding: 'utf8' }).filter(file => /(?<!\.test)\.ts$/.test(file))
  return files.map(file => readFileSync(new URL(file, place), 'utf8'))
}

/** Every word that may be a glyph's name. */
function namesIn(source: string): string[] {
  const names = source.matchAll(/['"`](?:kit\/(?:glyph|hint|round)_)?([a-z0-9]+(?:-[a-z0-9]+)*)['"`]/g)
  return [...new Set([...names].map(match => match[1]!))].sort()
}

/** Pictures that do not exist, with names that are like theirs. */
function reportUnknown(source: string, known: string[]): void {
  for (const name of new Set(
    [...source.matchAll(/['"`]kit\/(?:glyph|hint|round)_([a-z0-9-]+)['"`]/g)].map(m => m[1]!),
  )) {
    if (name === 'close' || known.includes(name)) continue
    const like = known.filter(each => name.split('-').some(word => each.includes(word)))
    console.warn(
      `No glyph is called ${name}. ${like.length ? `There are ${like.slice(0, 12).join(', ')}` : 'See game-icons.net'}`,
    )
  }
}

/** Whole units are fine enough for the 512 of a glyph. */
const rounded = (outline: string) => svgpath(outline).rel().round(0).toString()

/** Cuts the glyphs that the game names out of the icon set: those of the first screens, then all others. */
export async function generate(): Promise<void> {
  const require = createRequire(import.meta.url)
  const set = JSON.parse(readFileSync(require.resolve('@iconify-json/game-icons/icons.json'), 'utf8')) as IconSet
  const outlines = (names: string[]) => {
    const glyphs: Record<string, string[]> = {}
    for (const name of names) {
      const icon = set.icons[name] ?? set.icons[set.aliases?.[name]?.parent ?? '']
      if (icon) glyphs[name] = [...icon.body.matchAll(/ d="([^"]+)"/g)].map(match => rounded(match[1]!))
    }
    return glyphs
  }
  const first = namesIn(firstPictures())
  const all = places.flatMap(sources).join('\n')
  reportUnknown(all, Object.keys({ ...set.icons, ...set.aliases }))
  const others = namesIn(all).filter(name => !first.includes(name))
  mkdirSync(new URL('../../generated/glyphs/', import.meta.url), { recursive: true })
  const write = (name: string, names: string[]) =>
    put(new URL(`../../generated/glyphs/${name}.json`, import.meta.url), JSON.stringify(outlines(names)))
  write('first', first)
  write('others', others)
}
