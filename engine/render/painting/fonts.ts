export interface FontFile {
  family: string
  weight: number
  url: string
  /** The characters that are taken from this file; without any it has them all. */
  characters?: string
  /** `first`: before anything is drawn; `next`: soon after; else when a text needs it. */
  when?: 'first' | 'next'
}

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
 * Loads the first letters. Of several files with a character the last one serves it. `onMore` tells when further
 * letters have come, `next` fetches them before a text asks for them.
 */
export async function loadFonts(files: readonly FontFile[], onMore?: () => void): Promise<{ next(): void }> {
  const fonts = (globalThis as { fonts?: FontFaceSet }).fonts ?? document.fonts
  const faces = files.map(({ family, weight, url, characters }) => {
    const range = characters ? { unicodeRange: unicodeRange(characters) } : {}
    const face = new FontFace(family, `url(${url})`, { weight: String(weight), ...range })
    fonts.add(face)
    return face
  })
  const load = (when: FontFile['when']) =>
    Promise.allSettled(faces.filter((_, i) => files[i]!.when === when).map(face => face.load()))
  await load('first')
  // WebKit sends no `loadingdone` for a file that a text has asked for.
  if (onMore) for (const face of faces) if (face.status !== 'loaded') face.loaded.then(onMore, () => {})
  return { next: () => void load('next') }
}
