import { color } from '#assets/prefabs/common/_look'
import { type Kid, label, layout, Mask, type Node, type NodeProps, node, richText, sprite } from '#engine'
import { battleTable, publicCard } from '../../battleTable'
import { page } from '../../page'

const card = { w: 154, h: 210 }
const defence = [79, 3, 10] as const
const attack = [78, 4, 8] as const
const healing = [13, 3, 3] as const
const secondAttack = [78, 1, 6] as const
/** The card that is meant. */
const target = { x: -88, y: -343 }
/** The arrow's node; its picture is a little larger, for the shadow. */
const arrowHeight = 190

const row = (props: NodeProps, ...cards: (readonly [number, number, number])[]): Kid =>
  layout('cards', props, ...cards.map(one => publicCard(...one)))

/** Darkness and light leave out the card itself, so that it keeps its own colours. */
function focus(): Kid[] {
  const mask = node(
    'mask',
    { ...card, ...target },
    sprite('veil', { picture: 'guide/veil', w: 4000, h: 2400 }),
    sprite('light', { picture: 'guide/light' }),
  )
  mask.add(Mask, { inverted: true })
  return [mask, sprite('focus', { picture: 'guide/focus_card', w: card.w + 120, h: card.h + 120, ...target })]
}

/** As wide as its text and 220 more; the frame's shadow adds 28. */
function operateDialog(text: string, textWidth: number, heroId: number): Node {
  const w = Math.max(372, textWidth + 220)
  return node(
    'operateDialogView',
    { x: target.x, y: 86 },
    sprite('bg', { picture: 'guide/speech', w: w + 28, h: 150 }),
    sprite('tail', { picture: 'guide/tail', y: -74 }),
    sprite('heroImg', { picture: `guide/guide_small_hero_${heroId}`, x: 58 - w / 2, y: 12 }),
    richText('dialogText', { text, size: 34, bold: true, color: color.text, x: 78, y: 4 }),
  )
}

/** Comes in from the right edge, while the battle goes on below it. */
function enemyDialog(text: string, avatarId: number): Node {
  return node(
    'guideDialogView',
    { x: 800, y: 260 },
    sprite('bg', { picture: 'guide/speech', w: 640, h: 128, anchorX: 1, x: 30, y: -24 }),
    sprite('avatarImg', { picture: `guide/avatar/${avatarId}`, x: -64, y: 8 }),
    label('dialogLabel', { text, size: 24, bold: true, color: color.text, w: 400, anchorX: 0, x: -532, y: -24 }),
  )
}

const hand = { x: -11, y: target.y }

export default [
  page('guide', () =>
    node(
      'page',
      { w: 1600, h: 900 },
      battleTable(row(hand, defence, attack, healing, secondAttack)),
      ...focus(),
      operateDialog('先选中这张<color=#FFC046>【进攻】</color>', 306, 22),
      sprite('arrow', { picture: 'guide/hand', x: target.x, y: target.y + (card.h + arrowHeight + 40) / 2 }),
    ),
  ),
  page('guide_speech', () =>
    node(
      'page',
      { w: 1600, h: 900 },
      battleTable(row(hand, defence)),
      row({ y: 14, scale: 0.85 }, attack, secondAttack, healing),
      enemyDialog('咕噜……水花……不会就这样……消失……', 100037),
    ),
  ),
]
