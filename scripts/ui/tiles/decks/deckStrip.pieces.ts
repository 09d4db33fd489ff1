import { GameCore } from '#core/GameCore'
import { label, layout, type NodeProps, sprite } from '#engine'
import { color, commonButton, gilded } from '#ui/look/look'
import { DeckStrip } from './DeckStrip'

/** Below what is chosen in the match window. On phones it leaves room for the chat's line. */
export const deckPlace = () => (GameCore.isNative ? { x: 45, y: -345, scale: 0.94 } : { x: 21, y: -340 })

/** What is played with, below a mode or a room. */
export function deckStrip(name: string, title: string, button: string, place: NodeProps) {
  const row = layout('tiles', { gapX: 8, x: 78 })
  const countLabel = label('count', {
    size: 20,
    bold: true,
    color: color.good,
    anchorX: 0,
    x: -372,
    y: 12,
  })
  const edit = commonButton('edit', { text: button, kind: 'second', w: 112, h: 52, x: -316, y: -42 })
  const error = sprite('error', { picture: 'base/baseui/icon_warning', x: -264, y: -20, active: false }).node
  const root = sprite(
    name,
    { picture: 'kit/tip', w: 786, h: 180, ...place },
    label('title', { text: title, ...gilded, size: 23, anchorX: 0, x: -372, y: 46 }),
    countLabel,
    edit,
    row,
    error,
  ).node
  return { root, strip: root.add(DeckStrip, { row, countLabel, edit: edit.node }), edit: edit.node, error }
}
