// Rows of all rankings: who, where, and what unfolds below.
import { Button, type Kid, label, layout, type Node, type NodeProps, node, sprite } from '#engine'
import { playerCell, rankCell } from '#features/ranking/cells/cells.pieces'
import { color, rule, well } from '#ui/look/look'
import { MoreRanks } from './MoreRanks'
import { rowHeight } from './RankRow'

/** Places of the columns, from the middle of the row; the headlines above the list use them too. */
export const columns = { rank: -322, head: -232, name: -166, league: 128, details: 316 }
export const rowWidth = 760
const panelHeight = 96

/** Hangs from its upper edge, so that it can grow downwards. */
export function rankRow(name: string, ...kids: Kid[]) {
  const place = rankCell({ x: columns.rank })
  const person = playerCell({ x: columns.head })
  const look = { picture: 'kit/row', w: rowWidth, h: rowHeight, y: -rowHeight / 2 }
  const ground = sprite('ground', look, place, person, ...kids)
  const root = node(name, { w: rowWidth, h: rowHeight, anchorY: 1 }, ground)
  return { root, ground, place, person }
}

export function moreButton(text: string): { button: Node; arrow: Node } {
  const arrow = node('arrow', { w: 16, h: 16 }, sprite('sign', { picture: 'kit/arrow_down', angle: 90 }))
  const words = label('text', { text, size: 17, color: 0xb9c6e6 })
  const line = layout('line', { gapX: 4, anchorX: 1, x: 52 }, words, arrow)
  const button = node('more', { w: 116, h: 72, x: columns.details }, line)
  button.add(Button)
  return { button, arrow }
}

/** What the arrow of a row unfolds. */
export function moreRanks(root: Node, button: Node, arrow: Node, hasStones = false): MoreRanks {
  const w = rowWidth - 24
  const place = { h: panelHeight, x: -w / 2, y: -rowHeight, anchorX: 0, anchorY: 1, active: false }
  const moreInfoNode = well('panel', { w, ...place }).node
  const moreInfoLine = rule('line', { w, y: -rowHeight - 1, active: false }).node
  root.addChild(moreInfoNode)
  root.addChild(moreInfoLine)
  const more = root.add(MoreRanks, { moreInfoNode, moreInfoLine, moreInfoBtn: arrow, hasStones })
  button.on('click', more.showMoreRankInfo, more)
  return more
}

export const caption = (props: NodeProps) => label('caption', { size: 17, color: color.label, ...props })
