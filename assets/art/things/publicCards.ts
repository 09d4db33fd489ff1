// The cards of the shared pile: paper, with their name on the foot in the colour of what they do.
import { across, down, fill, type Pen, plate, stroke } from '#assets/art/core/brush'
import { letter, serif } from '#assets/art/core/lettering'
import { outline } from '#assets/art/core/palette'
import type { Thing } from '#assets/art/world'
import { paintObject } from './relief'

export const paperRim = ['#FFF0C0', '#C08A48', '#FFE2A0', '#9A6630']

const kinds: { cards: string; colors: [light: string, main: string, dark: string] }[] = [
  { cards: '进攻 横扫 决斗 火球 雷电 天罚 愤怒 摧毁', colors: ['#F0605A', '#B4202E', '#6A0C20'] },
  { cards: '防守 禁止 封禁', colors: ['#5C92F0', '#2450B4', '#0E2464'] },
  { cards: '治疗 增盈 力量 智力 速度 伤口愈合', colors: ['#46C08A', '#157A56', '#063E30'] },
  { cards: '窃取', colors: ['#A878F0', '#5C30AE', '#2A1064'] },
  { cards: '磐石 利刃 丝网', colors: ['#D8A060', '#8E5426', '#4A240C'] },
]
const other: (typeof kinds)[number]['colors'] = ['#8C98B8', '#4A5678', '#1E2744']
const colors = new Map(kinds.flatMap(kind => kind.cards.split(' ').map(name => [name, kind.colors] as const)))

/** In a box of 154 × 210. Number and suit are laid over the upper left corner, which stays free. */
export function paintPublicCard(g: Pen, card: Thing, id: number): void {
  const [w, h] = [154, 210]
  const [light, main, dark] = colors.get(card.name) ?? other
  const shape = plate(2, 2, w - 4, h - 4, 11)
  fill(g, shape, across(g, 0, 0, w / 2, h, ['#FFFDF4', '#F5EBD3', '#DDCBA4']))
  paintObject(g, card, id, 83, 94, 96)

  // Cards fold over each other from the right, so the name begins at the left.
  const foot = plate(9, 154, w - 18, 46, 8)
  fill(g, foot, down(g, 154, 200, [light, main, dark]))
  stroke(g, foot, outline.panel, 3)
  stroke(g, foot, '#F0C070', 1.6)
  letter(g, card.name, 18, 178, {
    size: 36,
    weight: 900,
    font: serif,
    color: ['#FFFFFF', '#FFF6DC'],
    outline: dark,
    outlineWidth: 2.4,
    spacing: 3,
    maxWidth: 120,
  })
  stroke(g, shape, outline.panel, 4)
  stroke(g, shape, across(g, 0, 0, w, h, paperRim), 2.6)
}
