export interface FontFile {
  family: string
  weight: number
  url: string
  /** The characters that are taken from this file, or their ranges in CSS. */
  characters?: string
  ranges?: string
  /** `first`: before anything is drawn; `next`: soon after; `last`: when there is time; else when a text needs it. */
  when?: 'first' | 'next' | 'last'
}

/** In CSS. Rare letters are a family of their own: nothing else waits for them or looks through them. */
export const familyOf = (family: string) => `"${family}", "${rare(family)}"`
const rare = (family: string) => `${family} rare`

/** CSS notation for the characters, neighbours joined: "U+20-7e,U+4e00". */
function unicodeRangeOf(characters: string): string {
  const codes = [...characters].map(character => character.codePointAt(0)!).sort((a, b) => a - b)
  const ranges: [number, number][] = []
  for (const code of codes) {
    const last = ranges.at(-1)
    if (last && code - last[1] <= 1) last[1] = code
    else ranges.push([code, code])
  }
  return ranges.map(([from, to]) => `U+${from.toString(16)}${to > from ? `-${to.toString(16)}` : ''}`).join()
}

/** Brings letters before a text asks for them: soon after the first ones, and when there is time. */
export type Letters = Record<'next' | 'last', () => void>

/**
 * Loads the first letters. Of several files with a character the last one serves it. `onMore` tells when further
 * letters have come; `findRare` names the files of those that hardly any text has, and is asked with the next ones.
 */
export async function loadFonts(
  files: readonly FontFile[],
  onMore?: () => void,
  findRare?: () => Promise<readonly FontFile[]>,
): Promise<Letters> {
  const fonts = (globalThis as { fonts?: FontFaceSet }).fonts ?? document.fonts
  const add = ({ family, weight, url, characters, ranges }: FontFile) => {
    const unicodeRange = characters ? unicodeRangeOf(characters) : ranges
    const face = new FontFace(family, `url(${url})`, { weight: String(weight), unicodeRange })
    fonts.add(face)
    return face
  }
  const faces = files.map(add)
  const load = (when: FontFile['when']) =>
    Promise.allSettled(faces.filter((_, i) => files[i]!.when === when).map(face => face.load()))
  // WebKit sends no `loadingdone` for a file that a text has asked for.
  const tell = (face: FontFace) => onMore && face.status !== 'loaded' && face.loaded.then(onMore, () => {})
  await load('first')
  faces.forEach(tell)
  const addRare = async () => {
    for (const file of (await findRare?.()) ?? []) tell(add({ ...file, family: rare(file.family) }))
    onMore?.()
  }
  return {
    next() {
      load('next')
      addRare().catch(() => {}) // the device's own letters have to do
    },
    last: () => void load('last'),
  }
}
