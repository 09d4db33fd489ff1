import advances from './advances.json'

/** A font of the game with the widths of its letters: browsers and tests measure the same. */
export interface Face {
  family: string
  weight: number
  /** of the size, above and below the baseline */
  ascent: number
  descent: number
  widths: ReadonlyMap<number, number>
}

function face({ widths, ascent, descent, ...names }: (typeof advances)['sans-500']): Face {
  const known = new Map<number, number>()
  for (const [first, ...run] of widths) run.forEach((width, i) => known.set(first! + i, width / 1000))
  return { ...names, ascent: ascent / 1000, descent: descent / 1000, widths: known }
}

const sans = face(advances['sans-500'])
const sansBold = face(advances['sans-700'])
const serif = face(advances['serif-900'])
const brush = face(advances['brush-400'])

/** 'sans', 'serif', 'brush', or the path of a font file: its name tells the kind. */
export function faceOf(font: string, bold: boolean): Face {
  if (/serif/i.test(font)) return serif
  if (font === 'brush') return brush
  return bold ? sansBold : sans
}

const invisible = /^[\p{M}\p{Cf}]$/u

/** Of one character, as a share of the size. Chinese ones, and those that no font of ours has, are square. */
export function advance(face: Face, character: string): number {
  const code = character.codePointAt(0)!
  const width = face.widths.get(code)
  if (width !== undefined) return width
  if (code >= 0x3000 && code < 0xfe00) return 1
  return invisible.test(character) ? 0 : 1
}

export function textWidth(text: string, font: string, size: number, bold = false): number {
  const face = faceOf(font, bold)
  let width = 0
  for (const character of text) width += advance(face, character)
  return width * size
}
