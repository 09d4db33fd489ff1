/*
 * Builds a tab of the ranking window, with its ground, sign, text and badge, and an empty
 * container below for further tabs. The root hangs from its top edge, so it stays put when
 * RankTabItemComp makes it higher.
 */
import { Button, label, node, sprite } from '#engine'
import { apart } from '#ui/look/phones'
import { RankTabItemComp } from './RankTabItemComp'

const w = 180

/** Hangs from its upper edge: what it unfolds into lies below it. */
export default () => {
  // apart gets the height together with a gap of 8, which is then taken off again: a result of 72
  // gives 64.
  const h = apart(64 + 8) - 8
  const sign = sprite('sign', { w: 32, h: 32, x: 32 - w / 2 })
  const words = label('text', { size: 22, bold: true, x: 18, w: 124, fit: 'shrink', align: 'center' })
  const badge = sprite('warning', { x: w / 2 - 20, y: 30, active: false })
  const ground = sprite('tab', { picture: 'kit/tab_off', w, h, y: -h / 2 }, sign, words, badge)
  ground.node.add(Button)
  const container = node('container', { y: -h - 6, active: false })
  const root = node('tab_rank', { w, h, anchorY: 1 }, ground, container)
  root.add(RankTabItemComp, { ground, sign, label: words, badge, container })
  return root
}
