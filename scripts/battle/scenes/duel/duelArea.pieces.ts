import { layout, type Node, type NodeProps, node } from '#engine'
import { DuelCardArea } from './DuelCardArea'

/** Between the two heroes of a duel; the pairs of earlier duels lie beside the discarded cards, below the notices. */
export function duelArea(props: NodeProps = {}): Node {
  const duel = node('cards', { w: 420, h: 210 })
  const duelInfo = layout('decided', { gapX: 10, x: 400, y: -14 }).node
  const root = node('duelArea', props, duel, duelInfo)
  root.add(DuelCardArea, { duel, duelInfo })
  return root
}
