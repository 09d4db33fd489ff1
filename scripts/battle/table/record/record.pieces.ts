import { Align, Blocker, layout, node, sprite } from '#engine'
import { listView } from '#ui/look/frames'
import { closeButton, titlePlate } from '#ui/look/look'
import { RecordWordsView } from './RecordWordsView'

/** From the upper to the lower edge of any screen. */
const whole = { top: 0, bottom: 0 }

/** The record slides in from the left edge; its tabs stand out on the right. All keeps to the right, beside a notch. */
export function recordPanel(): RecordWordsView {
  const ctrl = listView('lines', { w: 412, h: 800, x: 230, y: -24 })
  ctrl.node.add(Align, { right: 14, top: 74, bottom: 26 })
  const tabContainer = layout('tabs', { dir: 'column', gapY: 4, anchorY: 1, x: 484, y: 360 }).node
  const close = closeButton({ w: 44, x: 416, y: 414 })
  const { plate: title } = titlePlate('对局记录', { w: 260, x: 200, y: 412 })
  tabContainer.add(Align, { top: 90 })
  close.node.add(Align, { top: 14 })
  title.node.add(Align, { top: 10 })
  const ground = sprite('ground', { picture: 'kit/panel', w: 450, h: 900, anchorX: 0 }).node
  ground.add(Blocker)
  ground.add(Align, { left: 0, right: 0, ...whole })
  const inner = node('inner', { w: 450, h: 900, anchorX: 0 }, tabContainer, ctrl, title, close)
  inner.add(Align, { right: 0, ...whole })
  const content = node('content', { w: 450, h: 900, anchorX: 0 }, ground, inner)
  content.add(Align, whole)
  const root = node('record', { h: 900, active: false }, content)
  root.add(Align, { left: 0, ...whole })
  const view = root.add(RecordWordsView, { ctrl, tabContainer, content })
  close.node.on('click', () => view.clickHide())
  return view
}
