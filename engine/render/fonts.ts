import { fontFiles } from './fontFiles'

type Files<T> = Record<string, T>

const folder = '../../generated/fonts'
const urls: Files<string> = import.meta.glob('../../generated/fonts/*.woff2', {
  query: '?url',
  import: 'default',
  eager: true,
})
const lists: Files<{ first: string; more: string }> = import.meta.glob('../../generated/fonts/characters.json', {
  import: 'default',
  eager: true,
})

/** CSS notation for the characters, neighbours joined: "U+20-7e,U+4e00". */
function unicodeRange(characters: string): string {
  const codes = [...characters].map(character => character.codePointAt(0)!).sort((a, b) => a - b)
  const ranges: [number, number][] = []
  for (const code of codes) {
    const last = ranges.at(-1)
    if (last && code - last[1] <= 1) last[1] = code
    else ranges.push([code, code])
  }
  return ranges.map(([from, to]) => `U+${from.toString(16)}${to > from ? `-${to.toString(16)}` : ''}`).join()
}

/**
 * Loads the letters of the interface. Those of the tables follow when they are needed or asked for, a whole font only
 * when a text holds a character that the game itself never writes; `onMore` tells when such letters have come.
 */
export async function loadFonts(onMore?: () => void): Promise<{ loadMore(): void }> {
  const fonts = (globalThis as { fonts?: FontFaceSet }).fonts ?? document.fonts
  const { first, more } = lists[`${folder}/characters.json`]!
  const ranges = { first: unicodeRange(first), more: unicodeRange(more) }
  const later: FontFace[] = []
  const loading = fontFiles.map(({ family, weight, file, only }) => {
    const face = (part: string, range?: string) => {
      const url = urls[`${folder}/${file}.${part}.woff2`]
      const made = new FontFace(family, `url(${url})`, {
        weight: String(weight),
        ...(range && { unicodeRange: range }),
      })
      fonts.add(made)
      return made
    }
    // Of several faces with a character the last one serves it.
    face('whole')
    if (!only) later.push(face('more', ranges.more))
    return face('first', only ? `U+20-7e,${unicodeRange(only)}` : ranges.first).load()
  })
  await Promise.allSettled(loading)
  if (onMore) fonts.addEventListener('loadingdone', onMore)
  return { loadMore: () => later.forEach(face => void face.load().catch(() => {})) }
}
