// What the rows of both mail lists show: ground, highlight, times, and a mark for what is new.
import { GameCore } from '#core/GameCore'
import { type Kid, label, type Node, node, sprite } from '#engine'
import { color } from '#ui/look/look'

export const rowSize = { w: 404, h: 96 }

export function mailRow(name: string, ...more: Kid[]) {
  const bgSp = sprite('ground', rowSize)
  const selectedNode = sprite('selected', { picture: 'mail/selected', ...rowSize, active: false }).node
  // Three lines of letters that can be read fill it.
  const apart = GameCore.isNative ? 29 : 25
  const title = label('subject', { size: 20, bold: true, anchorX: 0, x: -104, y: apart })
  const senderLabel = label('sender', { size: 15, color: color.label, anchorX: 0, x: -104, y: 0 })
  const receiveTimeLabel = label('time', { size: 15, most: 164, color: 0xa3b2d8, anchorX: 0, x: -104, y: -apart })
  const remainTimeLabel = label('left', { size: 15, most: 116, color: color.good, anchorX: 1, x: 184, y: -apart })
  const rewardNode = sprite('gift', { picture: 'kit/glyph_present', w: 30, h: 30, x: 154, y: 16 }).node
  const newIcon = sprite('new', { size: 'raw', x: 188, y: 34 })
  const parts = { bgSp, selectedNode, title, senderLabel, receiveTimeLabel, remainTimeLabel, rewardNode, newIcon }
  const texts = [title, senderLabel, receiveTimeLabel, remainTimeLabel]
  const root: Node = node(name, rowSize, bgSp, selectedNode, ...more, ...texts, rewardNode, newIcon)
  return { root, parts }
}
