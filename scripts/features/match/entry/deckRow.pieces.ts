import { Button, label, layout, node, sprite } from '#engine'
import { color, commonButton } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'

/** A deck in a list: its god, its cards, and what can be changed; or the place for another one. */
export function deckRow(name: string) {
  const head = sprite('head', { w: 76, h: 76, x: -346, y: 12 }).node
  head.add(Button)
  const buildName = label('name', { size: 18, bold: true, w: 100, align: 'center', x: -346, y: -42 })
  const cards = layout('cards', { gapX: 6, anchorX: 0, x: -290 })
  const change = commonButton('change', { text: '更换', kind: 'second', w: 90, h: 44, x: 340, y: 25 })
  const edit = commonButton('edit', { text: '编辑', kind: 'second', w: 90, h: 44, x: 340, y: -25 })
  const deckNode = node('deck', {}, head, buildName, cards, change, edit)
  const addNode = layout(
    'add',
    { gapX: 12, active: false },
    sprite('sign', { picture: 'base/baseui/bg_tianjia', w: 40, h: 40 }),
    label('text', { text: '添加卡组', size: 24, bold: true, color: color.gold }),
  ).node
  const root = sprite(name, { picture: 'kit/row', w: 800, h: 116 }, deckNode, addNode).node
  root.add(Button, { zoom: 1 })
  return {
    root,
    head,
    change: change.node,
    edit: edit.node,
    parts: {
      deckNode,
      addNode,
      heroImg: head.add(RuntimeImg),
      changeBtn: change.node,
      buildName,
      cardsLayout: cards.node,
    },
  }
}
