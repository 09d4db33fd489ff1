/*
 * Collects every quoted word in the TypeScript files of two folders that could be a glyph's name,
 * looks each up in the game-icons set and writes the outlines of those found to
 * generated/glyphs.json. Words that name no icon simply drop out, so the search can afford to be
 * broad.
 */
import { mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs'
import { createRequire } from 'node:module'

interface IconSet {
  icons: Record<string, { body: string }>
  aliases?: Record<string, { parent: string }>
}

/**
 * The closing slashes matter: without them, new URL(file, folder) would replace the folder's name.
 */
const folders = ['../assets/', '../gallery/'].map(folder => new URL(folder, import.meta.url))

function sources(folder: URL): string[] {
  const files = readdirSync(folder, { recursive: true, encoding: 'utf8' }).filter(file => file.endsWith('.ts'))
  return files.map(file => readFileSync(new URL(file, folder), 'utf8'))
}

/** Cuts the glyphs that painters and layouts name out of the icon set. */
export async function generate(): Promise<void> {
  const require = createRequire(import.meta.url)
  const set = JSON.parse(readFileSync(require.resolve('@iconify-json/game-icons/icons.json'), 'utf8')) as IconSet
  const source = folders.flatMap(sources).join('\n')
  // 'kit/glyph_crossed-swords' and 'crossed-swords' both give crossed-swords, once.
  const named = new Set(
    [...source.matchAll(/['"`](?:kit\/(?:glyph|hint|round)_)?([a-z0-9]+(?:-[a-z0-9]+)*)['"`]/g)].map(
      match => match[1]!,
    ),
  )
  const glyphs: Record<string, string[]> = {}
  for (const name of [...named].sort()) {
    // An alias has no outline of its own and takes its parent's, but is kept under its own name.
    const icon = set.icons[name] ?? set.icons[set.aliases?.[name]?.parent ?? '']
    if (icon) glyphs[name] = [...icon.body.matchAll(/ d="([^"]+)"/g)].map(match => match[1]!)
  }
  mkdirSync(new URL('../generated/', import.meta.url), { recursive: true })
  writeFileSync(new URL('../generated/glyphs.json', import.meta.url), JSON.stringify(glyphs))
}
