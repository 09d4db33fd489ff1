// What pictures that explain a battle are made of: the cards and seats of its table, and arrows between them.
import { paintClouds, paintRays, paintRings, paintSky } from '#assets/art/backgrounds/scenery'
import {
  across,
  alpha,
  around,
  at,
  diamond,
  disc,
  down,
  fill,
  inside,
  mix,
  type Pen,
  plate,
  rounded,
  stroke,
  wire,
  withShadow,
} from '#assets/art/core/brush'
import { glyph } from '#assets/art/core/glyph'
import { lengthOf, letter, serif } from '#assets/art/core/lettering'
import { goldText, outline } from '#assets/art/core/palette'
import { qualityFrame } from '#assets/art/kit/frames'
import { paintScene } from '#assets/art/kit/openings'
import { borrowed } from '#assets/art/marks/looks'
import { thing } from '#assets/art/world'

type Point = readonly [x: number, y: number]

const cardWidth = 154
const cardHeight = 210

interface CardLook {
  angle?: number
  /** Light round the card. */
  glow?: string
  /** Cannot be used. */
  dusk?: boolean
}

function onCard(g: Pen, x: number, y: number, scale: number, { angle = 0, glow, dusk }: CardLook, draw: () => void) {
  g.save()
  g.translate(x, y)
  g.rotate(angle)
  g.scale(scale, scale)
  g.translate(-cardWidth / 2, -cardHeight / 2)
  const shape = plate(2, 2, cardWidth - 4, cardHeight - 4, 11)
  if (glow) for (const blur of [40, 18]) withShadow(g, glow, blur * scale, 0, () => fill(g, shape, glow))
  else withShadow(g, 'rgba(2,4,20,.8)', 16 * scale, 8 * scale, () => fill(g, shape, '#0A0D1E'))
  draw()
  if (dusk) fill(g, shape, 'rgba(22,30,84,.62)')
  g.restore()
}

function lay(g: Pen, picture: string, x: number, y: number, w: number): void {
  g.save()
  g.translate(x - w / 2, y - w / 2)
  borrowed(picture)(g, w, w)
  g.restore()
}

export type SharedCard = readonly [template: number, suit: number, number: number]

/** A public card as it lies on the table. */
export function sharedCard(g: Pen, x: number, y: number, scale: number, card: SharedCard, look: CardLook = {}): void {
  const [template, suit, number] = card
  onCard(g, x, y, scale, look, () => {
    borrowed(`card/${template}`)(g, cardWidth, cardHeight)
    lay(g, `card/${suit < 3 ? 'r' : 'b'}_${number}`, 25, 33, 38)
    lay(g, `card/suit_${suit}`, 25, 65, 26)
  })
}

/** A card that its player chose for his deck. */
export function ownCard(g: Pen, x: number, y: number, scale: number, template: number, look: CardLook = {}): void {
  const { name, quality } = thing('card', template)
  onCard(g, x, y, scale, look, () => {
    borrowed(`card/${template}`)(g, cardWidth, cardHeight)
    qualityFrame(g, cardWidth, cardHeight, quality, 11)
    letter(g, name, cardWidth / 2, 173, {
      size: 24,
      weight: 900,
      font: serif,
      align: 'center',
      color: goldText,
      outline: '#140A1C',
      maxWidth: cardWidth - 26,
    })
  })
}

export function cardBack(g: Pen, x: number, y: number, scale: number, isOwn = false, look: CardLook = {}): void {
  onCard(g, x, y, scale, look, () => borrowed(isOwn ? 'card_0_2' : 'card_0_1')(g, cardWidth, cardHeight))
}

/** Several backs on each other. */
export function pile(g: Pen, x: number, y: number, scale: number, isOwn = false): void {
  for (let i = 4; i >= 0; i--) cardBack(g, x + i * 4 * scale, y + i * 5 * scale, scale, isOwn)
}

/** Where a card is missing. */
export function gap(g: Pen, x: number, y: number, scale: number): void {
  const [w, h] = [cardWidth * scale, cardHeight * scale]
  const shape = plate(x - w / 2, y - h / 2, w, h, 11 * scale)
  fill(g, shape, 'rgba(40,6,24,.6)')
  g.save()
  g.setLineDash([12, 9])
  stroke(g, shape, '#FF8A8A', 3)
  g.restore()
  number(g, '×', x, y, w * 0.8, ['#FFC0B0', '#FF6B6B'])
}

export interface SeatLook {
  attack: number
  life: number
  most: number
  quality?: number
  glow?: string
  isBeaten?: boolean
}

/** A hero at the table, with the two numbers that decide a battle. */
export function seat(g: Pen, x: number, y: number, scale: number, hero: number, look: SeatLook): void {
  const { attack, life, most, quality = 4, glow, isBeaten } = look
  const [w, h] = [191, 266]
  at(g, x - (w / 2) * scale, y - (h / 2) * scale, scale, () => {
    const shape = plate(4, 4, w - 8, h - 8, 12)
    if (glow) for (const blur of [44, 20]) withShadow(g, glow, blur, 0, () => fill(g, shape, glow))
    else withShadow(g, 'rgba(2,4,20,.85)', 20, 8, () => fill(g, shape, '#0A0D1E'))
    inside(g, shape, () => {
      at(g, 0, -16, 1, () => borrowed(`hero/${hero}`)(g, w, h))
      if (isBeaten) {
        g.fillStyle = 'rgba(16,18,52,.62)'
        g.fillRect(0, 0, w, h)
      }
      g.fillStyle = down(g, 150, 196, ['rgba(7,11,28,0)', '#0D1536'])
      g.fillRect(0, 150, w, 50)
      g.fillStyle = down(g, 196, h, ['#0D1536', '#070B1C'])
      g.fillRect(0, 196, w, 80)
    })
    qualityFrame(g, w, h, quality)
    const name = { size: 25, weight: 900, font: serif, align: 'center', color: goldText, outline: '#140A1C' } as const
    letter(g, thing('hero', hero).name, w / 2, 192, { ...name, outlineWidth: 2.5 })
    glyph(g, 'broadsword', 30, 230, 32, { fill: ['#FFFBEA', '#FFD88C', '#CE9042'], under: '#0C1434', underWidth: 40 })
    number(g, String(attack), 55, 231, 33)
    lifeBar(g, 84, 217, 92, 27, life, most)
  })
}

function lifeBar(g: Pen, x: number, y: number, w: number, h: number, life: number, most: number): void {
  const bar = rounded(x, y, w, h, h / 2)
  fill(g, bar, '#060A1C')
  const share = life / most
  const colors = share > 0.35 ? ['#B8FFD8', '#2FC586', '#0C5E4C'] : ['#FFB0A0', '#E8434F', '#7A1430']
  if (life > 0)
    fill(g, rounded(x + 2, y + 2, Math.max(h - 4, (w - 4) * share), h - 4, h / 2 - 2), down(g, y, y + h, colors))
  stroke(g, bar, life > 0 ? '#E0B062' : '#FF6B6B', 1.8)
  number(g, String(life), x + w / 2, y + h / 2 + 1, 29, life > 0 ? undefined : ['#FFE0D8', '#FF6B6B'])
}

export function number(g: Pen, words: string, x: number, y: number, size: number, color?: string[]): void {
  letter(g, words, x, y, {
    size,
    weight: 900,
    font: serif,
    align: 'center',
    color: color ?? ['#FFFFFF', '#E9F2FD', '#B9C6E6'],
    outline: outline.text,
    outlineWidth: Math.max(2, size * 0.08),
  })
}

const blows = {
  harm: { burst: ['#FFF3CF', '#FF8A3C', '#C4203C'], ink: ['#FFF8E0', '#FFC08A', '#FF6A4E'], edge: '#3A0616' },
  gain: { burst: ['#E8FFF0', '#48D890', '#0C6E54'], ink: ['#FFFFFF', '#C8FFE0', '#71FFB4'], edge: '#04261C' },
}

/** A number that bursts out of a blow, or of a blessing. */
export function blow(
  g: Pen,
  words: string,
  x: number,
  y: number,
  size: number,
  kind: keyof typeof blows = 'harm',
): void {
  const { burst, ink, edge } = blows[kind]
  const star = new Path2D()
  for (let i = 0; i < 32; i++) {
    const r = size * (i % 2 ? 0.8 : i % 4 ? 1.06 : 1.3)
    star.lineTo(x + Math.cos((i * Math.PI) / 16) * r * 1.1, y + Math.sin((i * Math.PI) / 16) * r)
  }
  star.closePath()
  g.lineJoin = 'round'
  withShadow(g, burst[1]!, size * 0.4, 0, () => stroke(g, star, edge, size * 0.16))
  stroke(g, star, '#FFE2A6', size * 0.07)
  fill(g, star, around(g, x, y, 0, size * 1.2, burst))
  letter(g, words, x, y + size * 0.03, {
    size: size * 1.06,
    weight: 900,
    font: serif,
    align: 'center',
    color: ink,
    outline: edge,
    outlineWidth: size * 0.085,
  })
}

const arrowTones = {
  gold: ['#FFF7DC', '#FFC95A', '#D0802A'],
  red: ['#FFD0BC', '#FF6A4E', '#B81C3C'],
  green: ['#E4FFF0', '#4CE09A', '#128862'],
  blue: ['#EAF4FF', '#7FB4FF', '#2C5CD0'],
}

/** From one place to another; `bend` lifts its middle. */
export function arrow(
  g: Pen,
  [x0, y0]: Point,
  [x1, y1]: Point,
  { bend = 0, width = 16, tone = 'gold' }: { bend?: number; width?: number; tone?: keyof typeof arrowTones } = {},
): void {
  const length = Math.hypot(x1 - x0, y1 - y0)
  const [mx, my] = [(x0 + x1) / 2 + ((y1 - y0) / length) * bend, (y0 + y1) / 2 - ((x1 - x0) / length) * bend]
  const angle = Math.atan2(y1 - my, x1 - mx)
  const head = width * 1.9
  const [ex, ey] = [x1 - Math.cos(angle) * head * 0.9, y1 - Math.sin(angle) * head * 0.9]
  const shaft = new Path2D(`M${x0} ${y0}Q${mx} ${my} ${ex} ${ey}`)
  const tip = new Path2D()
  for (const [far, side] of [
    [0, 0],
    [head, 0.62],
    [head * 0.8, 0],
    [head, -0.62],
  ] as const) {
    tip.lineTo(
      x1 - Math.cos(angle) * far - Math.sin(angle) * side * head,
      y1 - Math.sin(angle) * far + Math.cos(angle) * side * head,
    )
  }
  tip.closePath()
  g.save()
  g.lineCap = 'round'
  g.lineJoin = 'round'
  const colors = arrowTones[tone]
  withShadow(g, alpha(colors[1]!, 0.7), 14, 0, () => {
    stroke(g, shaft, '#1B0F0A', width + 8)
    stroke(g, tip, '#1B0F0A', 9)
  })
  const paint = across(g, x0, y0, x1, y1, [colors[2]!, colors[1]!, colors[0]!])
  stroke(g, shaft, paint, width)
  stroke(g, tip, paint, 2)
  fill(g, tip, paint)
  g.restore()
}

/** Which of several steps this is. */
export function coin(g: Pen, words: string, x: number, y: number, r = 30): void {
  withShadow(g, 'rgba(2,4,20,.9)', 10, 4, () => fill(g, disc(x, y, r), '#1B0F0A'))
  fill(g, disc(x, y, r), around(g, x - r * 0.3, y - r * 0.4, 0, r * 1.5, ['#FFFBEA', '#FFD070', '#B06A1E']))
  stroke(g, disc(x, y, r), '#1B0F0A', 4)
  stroke(g, disc(x, y, r - 4), '#FFF3CF', 2)
  letter(g, words, x, y + 1, { size: r * 1.2, weight: 900, font: serif, align: 'center', color: '#4A2206' })
}

/** A line of text; every second part between bars is golden. */
export function line(g: Pen, words: string, x: number, y: number, size = 27): void {
  const style = { size, weight: 700, outline: outline.text, outlineWidth: 2.5 } as const
  const parts = words.split('|').map((part, i) => ({ part, color: i % 2 ? '#FFC95A' : '#F6F2E4' }))
  let left = x - lengthOf(g, parts.map(({ part }) => part).join(''), style) / 2
  for (const { part, color } of parts) left += letter(g, part, left, y, { ...style, color })
}

/** The same on ground of its own, before a picture. */
export function caption(g: Pen, words: string, x: number, y: number, size = 27): void {
  const w = lengthOf(g, words.replaceAll('|', ''), { size, weight: 700 }) + 64
  const shape = plate(x - w / 2, y - size, w, size * 2, 10)
  withShadow(g, 'rgba(2,4,20,.6)', 10, 4, () => fill(g, shape, 'rgba(9,14,46,.86)'))
  stroke(g, shape, alpha('#FFD88C', 0.75), 1.6)
  line(g, words, x, y + 1, size)
}

/** Draws the eye to a number. */
export function mark(g: Pen, x: number, y: number, rx: number, ry: number, color = '#FFD040'): void {
  const ring = new Path2D()
  ring.ellipse(x, y, rx, ry, -0.06, 0, Math.PI * 2)
  withShadow(g, color, 14, 0, () => stroke(g, ring, '#1B0F0A', 9))
  stroke(g, ring, color, 5)
}

/** A box for one of several cases. */
export function box(g: Pen, x: number, y: number, w: number, h: number, color = '#FFD88C'): void {
  const shape = plate(x, y, w, h, 16)
  fill(g, shape, down(g, y, y + h, ['rgba(10,18,62,.66)', 'rgba(7,11,36,.82)']))
  stroke(g, shape, alpha(color, 0.75), 2)
  stroke(g, plate(x + 6, y + 6, w - 12, h - 12, 14), alpha(color, 0.22), 1)
}

/** The name of a box on its upper edge. */
export function boxName(g: Pen, words: string, x: number, y: number, w = 230): void {
  const shape = plate(x - w / 2, y - 32, w, 64, 14)
  withShadow(g, 'rgba(2,4,20,.8)', 10, 4, () => fill(g, shape, '#0A0D1E'))
  fill(g, shape, down(g, y - 32, y + 32, ['#3A5098', '#1B2A62', '#121C46']))
  stroke(g, shape, outline.panel, 5)
  stroke(g, shape, wire(g, y - 32, y + 32), 2.5)
  letter(g, words, x, y + 1, {
    size: 36,
    weight: 900,
    font: serif,
    align: 'center',
    color: goldText,
    outline: '#140A1C',
    outlineWidth: 2.5,
  })
}

export interface PageLook {
  title: string
  /** From the top of the sky to the horizon. */
  sky: [string, string, string, string]
  /** Where the light comes from. */
  light: Point
  seed: number
}

/** A page of the book: its sky, its rim, and the sentence that it teaches. */
export function paintPage(
  g: Pen,
  w: number,
  h: number,
  { title, sky, light: [x, y], seed }: PageLook,
  draw: () => void,
): void {
  paintScene(g, w, h, '#02040E', () => {
    paintSky(g, w, h, sky, seed)
    g.fillStyle = around(g, x, y, 0, w * 0.5, [alpha(sky[3], 0.6), alpha(sky[2], 0.3), alpha(sky[2], 0)])
    g.fillRect(0, 0, w, h)
    paintRays(g, x, y, { from: 40, to: w * 0.8, count: 36, color: mix(sky[3], '#FFFFFF', 0.4), opacity: 0.2 })
    paintRings(g, x, y, 330, 0.26)
    const bank = [mix(sky[2], sky[3], 0.3), mix(sky[1], sky[2], 0.4), sky[0]] as [string, string, string]
    paintClouds(g, w, h, { y: h - 92, colors: bank, size: 0.8, seed })
    g.fillStyle = down(g, 0, 190, [alpha('#050818', 0.82), alpha('#050818', 0)])
    g.fillRect(0, 0, w, 190)
    g.save()
    draw()
    g.restore()
    const width = letter(g, title, w / 2, 66, {
      size: 46,
      weight: 900,
      font: serif,
      align: 'center',
      color: goldText,
      outline: '#140A1C',
      outlineWidth: 3.5,
      spacing: 2,
    })
    for (const side of [-1, 1]) {
      const start = w / 2 + side * (width / 2 + 34)
      diamond(g, start, 66, 7, '#FFD88C')
      g.fillStyle = across(g, start, 0, start + side * 130, 0, [alpha('#FFD88C', 0.9), alpha('#FFD88C', 0)])
      g.fillRect(Math.min(start, start + side * 130), 65, 130, 2)
    }
  })
}

/** The head of a hero in a gold ring. */
export function face(g: Pen, hero: number, x: number, y: number, r: number, ring?: string): void {
  withShadow(g, ring ?? 'rgba(2,4,20,.9)', 16, 0, () => fill(g, disc(x, y, r), '#0A0D1E'))
  g.save()
  g.translate(x - r, y - r)
  borrowed(`hero_head/${hero}`)(g, 2 * r, 2 * r)
  g.restore()
  stroke(g, disc(x, y, r), '#1B0F0A', 8)
  stroke(g, disc(x, y, r), ring ?? wire(g, y - r, y + r), 4.5)
}
