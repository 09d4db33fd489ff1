/*
 * Builds the refine view that the attribute page holds: three rows with value, change and lock,
 * and below them the prompt, the price and the buttons. The nodes for all states are built at
 * once, and HeroRefineView switches between them by turning them on and off. Clicks are bound
 * last, since they need the finished view.
 */
import { label, layout, node, richText, Skeleton, sprite } from '#engine'
import { checkBox, color, commonButton } from '#ui/look/look'
import { RuntimeSpine } from '#ui/runtime/RuntimeSpine'
import { attributeRow } from './attributeRow.pieces'
import { HeroRefineView } from './HeroRefineView'
import { RefineRow } from './RefineRow'

const bar = 210

function refineRow(stat: number, y: number) {
  const attribute = attributeRow(stat, bar)
  const lockBtn = commonButton('lock', { text: '锁定', kind: 'second', w: 84, h: 40, x: 486 })
  const result = sprite('change', { x: 412, active: false })
  // Near the middle of the bar, which runs from 102 to 312: 210 / 2 + 100 = 205.
  const effect = node('effect', { x: bar / 2 + 100 })
  effect.add(Skeleton)
  const root = node(`row${stat}`, { x: -264, y }, attribute, result, effect, lockBtn)
  const parts = { attribute, lockBtn, result, effect: effect.add(RuntimeSpine), progressWidth: bar }
  return root.add(RefineRow, parts)
}

/** The player's own values, and the stone that changes them. */
export function refineView(): HeroRefineView {
  // The rows stand at 18, -26 and -70; the index is also the attribute's number, so the order must
  // not change.
  const rows = [0, 1, 2].map(stat => refineRow(stat, 18 - stat * 44))
  const promptText = richText('prompt', { size: 18, color: color.label, anchorX: 0, x: -262, y: -112 })
  const priceContent = layout('price', { gapX: 22, x: 134, y: -112 }).node
  const notEnoughNode = label('short', { text: '不足', size: 17, bold: true, color: color.bad, x: 228, y: -167 }).node
  const saveBox = checkBox('keep', { text: '自动保存', w: 150, x: -170, y: -167 })
  const refine = commonButton('refine', { text: '洗炼', w: 220, h: 60, x: 90, y: -167 })
  const refineNode = node('once', {}, refine)
  // Save and drop take the places of the box and the refine button; updateView shows one pair or
  // the other.
  const save = commonButton('save', { text: '保存', w: 190, h: 60, x: 110, y: -167 })
  const drop = commonButton('drop', { text: '放弃', kind: 'second', w: 190, h: 60, x: -110, y: -167 })
  const optionParts = [promptText, priceContent, notEnoughNode, saveBox, refineNode, save, drop]
  const refineOptNode = node('options', {}, ...optionParts)
  const done = { text: '所有属性都已达到上限', size: 22, bold: true, color: color.gold, y: -140 }
  const refineFinishNode = label('finished', done).node
  const root = node('refine', { y: 160, active: false }, ...rows, refineOptNode, refineFinishNode)
  const view = root.add(HeroRefineView, {
    rows,
    priceContent,
    notEnoughNode,
    refineNode,
    refineOptNode,
    refineFinishNode,
    saveBox,
    saveBtn: save.node,
    canBtn: drop.node,
    promptText,
  })
  // The index tells onClickLock which attribute was meant.
  rows.forEach((row, stat) => row.lockBtn.node.on('click', touch => view.onClickLock(touch, stat)))
  saveBox.node.on('click', view.onBoxClick, view)
  refine.node.on('click', view.clickRefine, view)
  // 1 keeps the result, 0 below drops it.
  save.node.on('click', touch => view.clickSave(touch, 1))
  drop.node.on('click', touch => view.clickSave(touch, 0))
  return view
}
