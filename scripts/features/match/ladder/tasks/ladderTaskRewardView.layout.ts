/*
 * Builds the page of hero quests: a list of cards above a bar with the rule text, the price of a
 * refresh and its button. LadderTaskView receives these nodes to fill, so the button is bound
 * after the view has been added.
 */
import { Align, label, node, richText, sprite } from '#engine'
import { listView, middle } from '#ui/look/frames'
import { color, commonButton } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { LadderTaskView } from './LadderTaskView'

export default () => {
  // Three cards of 304 with four gaps of 77 make exactly 1220.
  const ctrl = listView('quests', { w: 1220, h: 620 }, { raw: 1, itemWidth: 304, spacingx: 77 })
  const rickText = richText('rule', { size: 20, anchorX: 0, x: -572 })
  const icon = sprite('item', { w: 44, h: 44, x: 310 }).node
  const consumeNum = label('cost', { size: 21, bold: true, color: color.good, x: 362 })
  const refresh = commonButton('refresh', { text: '刷新', kind: 'second', w: 150, h: 56, x: 496 })
  const bar = sprite('refreshBar', { picture: 'kit/tip', w: 1200, h: 84, y: -320 }, rickText, icon, consumeNum, refresh)
  bar.node.add(Align, { bottom: 33 })
  const root = node('ladderTaskRewardView', {}, middle(node('cards', { y: 70 }, ctrl), 1.12), bar)
  root.add(Align, { top: 0, bottom: 0 })
  const view = root.add(LadderTaskView, { ctrl, rickText, consumeIcon: icon.add(RuntimeImg), consumeNum })
  refresh.node.on('click', view.onClickRefresh, view)
  return root
}
