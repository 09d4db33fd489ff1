/*
 * Lays out one row of words with a button at its right end, and passes the button's click to the
 * row's VipGuildComp.
 */
import { richText, sprite } from '#engine'
import { color, commonButton } from '#ui/look/look'
import { VipGuildComp } from './VipGuildComp'

export default () => {
  const contentLabel = richText('words', { size: 21, color: color.text, anchorX: 0, x: -330, w: 500 })
  const go = commonButton('go', { text: '前往', kind: 'second', w: 132, h: 52, x: 276 })
  const { node } = sprite('vipGuilditem', { picture: 'kit/row', w: 704, h: 78 }, contentLabel, go)
  const line = node.add(VipGuildComp, { jumbtn: go.node, contentLabel })
  go.node.on('click', line.clickBtn, line)
  return node
}
