import { fontFiles } from './fontFiles'

const urls = import.meta.glob('../../generated/fonts/*.woff2', {
  query: '?url',
  import: 'default',
  eager: true,
}) as Record<string, string>
const charactersUrl = import.meta.glob('../../generated/fonts/characters.txt', {
  query: '?raw',
  import: 'default',
  eager: true,
}) as Record<string, string>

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
 * Loads the cut fonts. The whole ones are declared for all other characters: the browser fetches one when a text
 * holds such a character, and `onMore` tells when it has come.
 */
export async function loadFonts(onMore?: () => void): Promise<void> {
  const fonts = (globalThis as unknown as { fonts?: FontFaceSet }).fonts ?? document.fonts
  const used = Object.values(charactersUrl)[0] ?? ''
  const all = unicodeRange(used)
  const loading = fontFiles.flatMap(({ family, weight, file, only }) => {
    const url = (name: string) => `url(${urls[`../../generated/fonts/${name}.woff2`]})`
    const settings = { weight: String(weight) }
    const whole = new FontFace(family, url(`${file}.whole`), settings)
    const cut = new FontFace(family, url(file), {
      ...settings,
      unicodeRange: only ? `U+20-7e,${unicodeRange(only)}` : all,
    })
    // Of two faces with a character the later one serves it.
    fonts.add(whole)
    fonts.add(cut)
    return cut.load()
  })
  await Promise.allSettled(loading)
  if (onMore) fonts.addEventListener('loadingdone', onMore)
}
