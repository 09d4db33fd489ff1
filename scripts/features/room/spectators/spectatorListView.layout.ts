/*
 * Builds the panel that lists the spectators, with a hint for an empty list, and binds its two
 * buttons to SpectatorListView.
 */
import { label, layout, node, sprite } from '#engine'
import { listView } from '#ui/look/frames'
import { closeButton, color, commonButton, panel } from '#ui/look/look'
import { SpectatorListView } from './SpectatorListView'

const w = 300
const h = 536

export default () => {
  // The upper edge is 30 + 418 / 2 = 239. This and the height match top and low of the rows in
  // SpectatorListView, which resizes the list from them.
  const ctrl = listView('spectators', { w: 262, h: 418, x: -5, y: 30 }, { spacingy: 8 })
  const change = commonButton('watch', { text: '加入观战', kind: 'second', w: 258, h: 54, y: -222 })
  // Shares its place with the button above. The view shows that one only outside a battle and this
  // one only in a battle, so they never meet.
  const watching = sprite(
    'watching',
    { picture: 'room/state_ready', w: 240, h: 40, y: -222 },
    label('text', { text: '观战中', size: 18, bold: true }),
  ).node
  const nobody = layout(
    'nobody',
    { dir: 'column', gapY: 16, y: 40 },
    sprite('sign', { picture: 'kit/hint_eye-of-horus', w: 112, h: 112 }),
    label('text', { text: '观众席还空着', size: 20, color: color.label }),
  ).node
  const close = closeButton({ x: w / 2 - 8, y: h / 2 - 8 })
  const ground = panel('ground', { w, h })
  const root = node('spectatorListView', { w, h }, ground, nobody, ctrl, change, watching, close)
  const view = root.add(SpectatorListView, { ctrl, nobody, btnGotoSpectator: change, spectatingNode: watching })
  change.node.on('click', view.clickGotoSpectator, view)
  close.node.on('click', view.clickHide, view)
  return root
}
