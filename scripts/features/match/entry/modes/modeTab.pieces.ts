/*
 * Builds the nodes of a mode tab and puts ModeTab on them, which fills in texts and picture once
 * it gets its mode.
 */
import { Button, label, layout, type Node, sprite } from '#engine'
import { color, gilded } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { ModeTab } from './ModeTab'

const onPicture = { outline: 2, outlineColor: 0x070b1c, anchorX: 0 }

/** `isLow`: for groups of many modes. */
export function modeTab(name: string, isLow: boolean): Node {
  const lb_tab = label('name', { ...gilded, size: isLow ? 28 : 32, x: -172, y: isLow ? 20 : 52, ...onPicture })
  const players = label('players', {
    size: isLow ? 17 : 18,
    bold: true,
    color: color.ice,
    x: -172,
    y: isLow ? -18 : 18,
    ...onPicture,
  })
  const icon = sprite('icon', { w: 54, h: 54, active: false }).node
  const note = label('note', { size: isLow ? 17 : 20, bold: true, ...onPicture })
  // On a low tab players and rank share the line at -18, starting at -172 and -120; a high one has
  // lines at 52, 18 and -50.
  const reached = layout('reached', { gapX: 6, anchorX: 0, x: isLow ? -120 : -174, y: isLow ? -18 : -50 }, icon, note)
  const root = sprite(name, { w: 420, h: isLow ? 122 : 212 }, lb_tab, players, reached).node
  root.add(Button, { zoom: 0.98 })
  // isLow goes along because ModeTab picks the picture by it.
  root.add(ModeTab, { lb_tab, players, note, rankIcon: icon.add(RuntimeImg), isLow })
  return root
}
