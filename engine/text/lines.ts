import { paintedPicture } from '#engine/assets/pictures'
import { mayPart, partsPhrases } from './breaks'
import { advance, type Face, faceOf } from './fonts'
import type { InlineImage, Link, Span, TextStyle } from './style'

/** Letters of one look in one line. x counts from the left, y from the top down to the baseline. */
export interface TextPiece {
  text: string
  x: number
  y: number
  w: number
  size: number
  family: string
  weight: number
  color: number | readonly number[]
  outline: number
  outlineColor: number
  under: boolean
}

/** A picture between letters; x and y are its upper left corner. */
export interface PicturePiece {
  picture: string
  x: number
  y: number
  w: number
  h: number
}

export type Piece = TextPiece | PicturePiece

export interface LinkArea {
  link: Link
  x: number
  y: number
  w: number
  h: number
}

/** A text in its place: all that drawing and touching it needs. */
export interface TextBlock {
  /** of the widest line */
  width: number
  height: number
  lineCount: number
  pieces: Piece[]
  links: LinkArea[]
}

export interface LineRules {
  /** 0 never wraps */
  maxWidth: number
  /** 0: each line as its largest letters need */
  lineHeight: number
  /** of the base text, for empty lines */
  size: number
  align: 'left' | 'center' | 'right'
  /** further lines are cut, the last one ends in '…' */
  maxLines?: number
  /** Lines end only between phrases, and become as wide as the longest of these. */
  keepsPhrases?: boolean
}

interface Glyph {
  style: TextStyle
  text: string
  w: number
  face: Face
  image?: InlineImage
}

interface Line {
  glyphs: Glyph[]
  width: number
}

/** A line's height by the size of its letters. */
export const lineHeightRatio = 1.4

const epsilon = 1e-6
/** Fonts have no signs of their own for these numbers, only the letters that they consist of. */
const romanNumbers = /[\u2160-\u217f]/g

function glyphOf(style: TextStyle, text: string): Glyph {
  const face = faceOf(style.font, style.bold)
  return { style, text, face, w: advance(face, text) * style.size }
}

/** A side that is not given follows the picture's shape; without any it is no higher than the line. */
function imageGlyph(style: TextStyle, image: InlineImage, lineHeight: number): Glyph {
  const room = lineHeight || style.size * lineHeightRatio
  const picture = paintedPicture(image.picture) ?? { w: style.size, h: style.size }
  const shape = picture.w / picture.h
  const h = image.h || (image.w ? image.w / shape : Math.min(picture.h, room))
  const w = image.w || h * shape
  return { style, text: '', face: faceOf(style.font, style.bold), w, image: { ...image, w, h } }
}

function paragraphs(spans: readonly Span[], lineHeight: number): Glyph[][] {
  const all: Glyph[][] = [[]]
  for (const span of spans) {
    if ('image' in span) {
      all.at(-1)!.push(imageGlyph(span.style, span.image, lineHeight))
      continue
    }
    for (const character of span.text.replace(romanNumbers, sign => sign.normalize('NFKC'))) {
      if (character === '\n') all.push([])
      else if (character !== '\r') all.at(-1)!.push(glyphOf(span.style, character))
    }
  }
  return all
}

function line(glyphs: Glyph[]): Line {
  let end = glyphs.length
  while (end > 0 && glyphs[end - 1]!.text === ' ') end--
  let width = 0
  for (let i = 0; i < end; i++) width += glyphs[i]!.w
  return { glyphs, width }
}

function wrap(glyphs: Glyph[], { maxWidth, keepsPhrases }: LineRules): Line[] {
  if (maxWidth <= 0) return [line(glyphs)]
  const mayEnd = keepsPhrases ? partsPhrases : mayPart
  const lines: Line[] = []
  let start = 0
  let width = 0
  let gap = 0
  for (let i = 0; i < glyphs.length; i++) {
    const glyph = glyphs[i]!
    if (i > start && mayEnd(glyphs[i - 1]!.text, glyph.text)) gap = i
    width += glyph.w
    if (width <= maxWidth + epsilon || i === start || glyph.text === ' ') continue
    if (keepsPhrases && gap <= start) continue
    const end = gap > start ? gap : i
    lines.push(line(glyphs.slice(start, end)))
    start = end
    width = 0
    for (let j = start; j <= i; j++) width += glyphs[j]!.w
  }
  lines.push(line(glyphs.slice(start)))
  return lines
}

/** Ends a line in '…', within the width. */
function cut({ glyphs }: Line, maxWidth: number): Line {
  const style = glyphs.at(-1)?.style
  if (!style) return { glyphs, width: 0 }
  const dots = glyphOf(style, '…')
  const kept = [...glyphs]
  let { width } = line(kept)
  while (kept.length > 0 && maxWidth > 0 && width + dots.w > maxWidth + epsilon) width -= kept.pop()!.w
  return line([...kept, dots])
}

function heightOf({ glyphs }: Line, { lineHeight, size }: LineRules): number {
  if (lineHeight > 0) return lineHeight
  let height = glyphs.length > 0 ? 0 : size * lineHeightRatio
  for (const { image, style } of glyphs) {
    height = Math.max(height, image && !image.offset ? image.h : style.size * lineHeightRatio)
  }
  return height
}

/** Breaks a text into lines and gives every run its place. */
export function layOut(spans: readonly Span[], rules: LineRules): TextBlock {
  const { maxWidth, maxLines = 0 } = rules
  let lines = paragraphs(spans, rules.lineHeight).flatMap(glyphs => wrap(glyphs, rules))
  if (maxLines > 0 && lines.length > maxLines) {
    lines = lines.slice(0, maxLines)
    lines.push(cut(lines.pop()!, maxWidth))
  }
  const width = Math.max(0, ...lines.map(one => one.width))
  const share = { left: 0, center: 0.5, right: 1 }[rules.align]
  const block: TextBlock = { width, height: 0, lineCount: lines.length, pieces: [], links: [] }
  for (const one of lines) {
    const height = heightOf(one, rules)
    placeLine(block, one.glyphs, (width - one.width) * share, block.height, height)
    block.height += height
  }
  return block
}

function placeLine(block: TextBlock, glyphs: Glyph[], left: number, top: number, lineHeight: number): void {
  // All sizes of a line stand on one baseline, the largest letters in the line's middle.
  let rise = 0
  for (const { face, style } of glyphs) rise = Math.max(rise, ((face.ascent - face.descent) / 2) * style.size)
  const baseline = top + lineHeight / 2 + rise
  let x = left
  let run: TextPiece | null = null
  let runStyle: TextStyle | null = null
  for (const { style, text, w, face, image } of glyphs) {
    if (style.link) addLink(block.links, style.link, x, top, w, lineHeight)
    if (image) {
      const { picture, w, h, offset } = image
      const y = top + (offset ? lineHeight - h - offset.y : (lineHeight - h) / 2)
      block.pieces.push({ picture, x: x + (offset?.x ?? 0), y, w, h })
      run = null
    } else if (run && runStyle === style) {
      run.text += text
      run.w += w
    } else {
      const { size, color, outline, outlineColor, under } = style
      const { family, weight } = face
      run = { text, x, y: baseline, w, size, family, weight, color, outline, outlineColor, under }
      runStyle = style
      block.pieces.push(run)
    }
    x += w
  }
}

function addLink(links: LinkArea[], link: Link, x: number, y: number, w: number, h: number): void {
  const last = links.at(-1)
  if (last?.link === link && last.y === y) last.w += w
  else links.push({ link, x, y, w, h })
}

/** The nearest one within reach. */
export function linkAt({ links }: TextBlock, x: number, y: number, reach = 0): Link | null {
  const beside = (at: number, from: number, size: number) => Math.max(from - at, at - from - size, 0)
  const found = links
    .map(a => ({ link: a.link, far: Math.max(beside(x, a.x, a.w), beside(y, a.y, a.h)) }))
    .filter(({ far }) => far <= reach)
  return found.sort((a, b) => a.far - b.far)[0]?.link ?? null
}
