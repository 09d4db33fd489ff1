export interface FontFile {
  family: string
  weight: number
  url: string
  /** The characters that are taken from this file. */
  characters: string
  /** `first`: before anything is drawn; `next`: soon after; the others: when there is time; else when a text needs it. */
  when?: 'first' | 'next' | 'soon' | 'last'
}

/** Rare letters are a family of their own: no other text looks through its many files. */
export const rareFamily = (family: string) => `${family} rare`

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

/** Brings letters before a text asks for them. */
export interface Letters {
  /** Soon after the first ones. */
  next(): void
  /** When there is time, one by one. Of rare ones only the styles come: their files wait for a text. */
  later(when: 'rare' | 'soon' | 'last'): (() => Promise<unknown>)[]
}

/**
 * Loads the first letters. Of several files with a character the last one serves it. `onMore` tells when further
 * letters have come; `addRare` brings the styles of the rare families.
 */
export async function loadFonts(
  files: readonly FontFile[],
  onMore?: () => void,
  addRare?: () => Promise<unknown>,
): Promise<Letters> {
  const fonts = (globalThis as { fonts?: FontFaceSet }).fonts ?? document.fonts
  const faces = files.map(({ family, weight, url, characters }) => {
    const about = { weight: String(weight), unicodeRange: unicodeRange(characters) }
    const face = new FontFace(family, `url(${url})`, about)
    fonts.add(face)
    return face
  })
  const facesFor = (when: FontFile['when']) => faces.filter((_, i) => files[i]!.when === when)
  const load = (when: FontFile['when']) => Promise.allSettled(facesFor(when).map(face => face.load()))
  // WebKit sends no `loadingdone` for a file that a text has asked for.
  const tell = (face: FontFace) => onMore && face.status !== 'loaded' && face.loaded.then(onMore, () => {})
  await load('first')
  faces.forEach(tell)
  const tellRare = () => {
    for (const face of fonts) if (!faces.includes(face)) tell(face)
    onMore?.()
  }
  const bringRare = async () => addRare?.().then(tellRare, () => {}) // the device's own letters have to do
  return {
    next: () => void load('next'),
    later: when =>
      when === 'rare' ? [bringRare] : facesFor(when).map(face => () => Promise.allSettled([face.load()])),
  }
}
