/*
 * Builds the panel that tells which spirits a land favours and what they gain, and hands its parts
 * to a BonusPanel component. The headline holds a picture and a label, and the text below hangs
 * under a line. Sizes and places follow from the width, the letter size and the height of the
 * headline, so one builder serves panels of different sizes.
 */
import { type Label, label, type Node, type NodeProps, node, richText, sprite } from '#engine'
import { color, rule } from '#ui/look/look'
import { BonusPanel } from './BonusPanel'

interface Look extends NodeProps {
  /** The size of the letters. */
  size?: number
  /** The height of the headline. */
  head?: number
  /** Where there is room to say what the headline and the text below it tell. */
  explained?: boolean
}

/** Its place is the middle of its upper edge. */
export function bonusPanel({ w = 480, h = 224, size = 19, head = 68, explained = false, ...props }: Look): BonusPanel {
  const small = { size: 16, color: color.label }
  const explain = (name: string, text: string, place: NodeProps): Label[] =>
    explained ? [label(name, { text, ...small, ...place })] : []
  // The left margin counted from the middle: 24 - 480 / 2 = -216 at the usual width; its negative
  // serves as the right margin.
  const left = 24 - w / 2
  const pveAdditionSpFroce = sprite('pveAdditionSpFroce', { w: size * 3, h: size * 3, x: left + size, y: -head / 2 })
  const pveAdditionLbFroce = label('pveAdditionLbFroce', {
    font: 'serif',
    bold: true,
    size: size * 1.3,
    color: color.gold,
    anchorX: 0,
    x: left + size * 3,
    y: -head / 2,
  })
  // The explaining line takes 30 more: with a headline of 68 the text starts at -102 instead of
  // -72.
  const pveAdditionRich = richText('pveAdditionRich', {
    size,
    lineHeight: size * 1.65,
    maxWidth: w - 48,
    anchorX: 0,
    anchorY: 1,
    x: left,
    y: explained ? -head - 34 : -head - 4,
  })
  const text: Node = node(
    'text',
    {},
    rule('line', { w: w - 40, y: -head }),
    ...explain('what', '该区域神灵获得的加成', { anchorX: 0, x: left, y: -head - 20 }),
    pveAdditionRich,
  )
  const box = sprite(
    'pveAdditionFlag',
    { picture: 'kit/tip', w, h, anchorY: 1, ...props },
    pveAdditionSpFroce,
    pveAdditionLbFroce,
    ...explain('who', '该区域获得加成的神灵', { anchorX: 1, x: -left, y: -head / 2 }),
    text,
  )
  // Both heights come from the caller's look, so the folded panel is just as high as its headline.
  return box.node.add(BonusPanel, {
    pveAdditionSpFroce,
    pveAdditionLbFroce,
    pveAdditionRich,
    text,
    folded: head,
    unfolded: h,
  })
}
