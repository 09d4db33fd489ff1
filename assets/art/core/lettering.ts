/*
 * Measures and draws single lines of text on a canvas. Both functions build the font through the
 * same helper and set the letter spacing before measuring, so equal styles give equal widths.
 * Drawing also marks the shared record of the last painting as holding words.
 */
import { lastPainted } from '#engine/assets/pictures'
import { down, type Fill, type Pen, type Stops } from './brush'

export const sans = '"Noto Sans SC"'
export const serif = '"Noto Serif SC"'
export const brush = '"Ma Shan Zheng"'

export interface Lettering {
  size?: number
  weight?: number
  font?: string
  align?: CanvasTextAlign
  color?: Fill | Stops
  outline?: string
  outlineWidth?: number
  spacing?: number
  /** Longer texts are squeezed. */
  maxWidth?: number
}

/** Workers of Chrome go on without letters that came later, until the size of the font differs. */
function loadedFonts(): number {
  const { fonts } = globalThis as { fonts?: FontFaceSet }
  let count = 0
  fonts?.forEach(({ status }) => {
    if (status === 'loaded') count++
  })
  return count
}

/**
 * With three fonts loaded, size 20 becomes 20.003px: too little to see, yet a different font to
 * the canvas.
 */
const fontOf = ({ size = 20, weight = 500, font = sans }: Lettering) =>
  `${weight} ${size + loadedFonts() / 1000}px ${font}`

/** How long a text will be. */
export function lengthOf(g: Pen, words: string, style: Lettering): number {
  g.save()
  g.font = fontOf(style)
  g.letterSpacing = `${style.spacing ?? 0}px`
  const { width } = g.measureText(words)
  g.restore()
  return width
}

/** Text with its middle at y; answers its width. */
export function letter(g: Pen, words: string, x: number, y: number, style: Lettering = {}): number {
  const { size = 20, align = 'left', color = '#ECE7D7', outline, spacing = 0 } = style
  g.save()
  g.font = fontOf(style)
  g.textAlign = align
  g.textBaseline = 'middle'
  g.letterSpacing = `${spacing}px`
  const width = g.measureText(words).width
  if (style.maxWidth && width > style.maxWidth) {
    // The origin moves to x first, so the squeeze runs towards the anchor instead of shifting it:
    // 200 wide with room for 150 scales by 0.75.
    g.translate(x, 0)
    g.scale(style.maxWidth / width, 1)
    x = 0
  }
  if (outline) {
    g.strokeStyle = outline
    // A stroke straddles the edge and the fill then covers its inner half, so an outline of 2
    // needs a line of 4.
    g.lineWidth = (style.outlineWidth ?? 2) * 2
    g.lineJoin = 'round'
    g.strokeText(words, x, y)
  }
  g.fillStyle = Array.isArray(color) ? down(g, y - size / 2, y + size / 2, color) : color
  g.fillText(words, x, y)
  lastPainted.hasWords = true
  g.restore()
  return width
}
