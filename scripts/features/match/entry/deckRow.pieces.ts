/*
 * Builds one row of a deck list as nodes alone and attaches no listeners. The root holds two faces
 * in the same place: the deck itself, shown at first, and the invitation to add one, which starts
 * inactive. The caller gets the clickable nodes by name, and under parts the nodes and components
 * it has to fill.
 */
import { GameCore } from '#core/GameCore'
import { Button, label, layout, node, sprite } from '#engine'
import { color, commonButton } from '#ui/look/look'
import { apart, minThumbSize, thumbed } from '#ui/look/phones'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'

/** A deck in a list: its god, its cards, and what can be changed; or the place for another one. */
export function deckRow(name: string) {
  // A name of two lines needs room below its god.
  const [h, headY, size] = GameCore.isNative
    ? [176, 26, { w: 104, h: 76, x: 335 }]
    : [116, 12, { w: 90, h: 44, x: 340 }]
  // Side is 1 for above and -1 for below, each half the distance from the row's middle: were apart
  // to give 60, the buttons would lie at 30 and -30.
  const button = (name: string, text: string, side: number) =>
    thumbed(commonButton(name, { text, kind: 'second', ...size, y: (side * apart(50, minThumbSize)) / 2 }).node)
  const head = sprite('head', { w: 86, h: 86, x: -346, y: headY }).node
  head.add(Button)
  const buildName = label('name', { size: 18, bold: true, w: 100, align: 'center', anchorY: 1, x: -346, y: headY - 42 })
  const cards = layout('cards', { gapX: 6, anchorX: 0, x: -290 })
  const change = button('change', '更换', 1)
  const edit = button('edit', '编辑', -1)
  const deckNode = node('deck', {}, head, buildName, cards, change, edit)
  const addNode = layout(
    'add',
    { gapX: 12, active: false },
    sprite('sign', { picture: 'base/baseui/bg_tianjia', w: 40, h: 40 }),
    label('text', { text: '添加卡组', size: 24, bold: true, color: color.gold }),
  ).node
  const root = sprite(name, { picture: 'kit/row', w: 800, h }, deckNode, addNode).node
  root.add(Button, { zoom: 1 })
  return {
    root,
    head,
    change,
    edit,
    parts: {
      deckNode,
      addNode,
      heroImg: head.add(RuntimeImg),
      changeBtn: change,
      buildName,
      cardsLayout: cards.node,
    },
  }
}
