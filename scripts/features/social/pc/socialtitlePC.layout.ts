/*
 * Builds the title row of a group, with arrow, name, count and unread mark. The whole row is a
 * button without zoom, and its component receives the parts.
 */
import { Button, label, sprite } from '#engine'
import { WarningComponent } from '#ui/controls/marks/WarningComponent'
import { color } from '#ui/look/look'
import { SocialTitleItemPC } from './SocialTitleItemPC'

const size = { w: 330, h: 42 }

export default () => {
  const lbTitle = label('title', { size: 18, bold: true, color: color.gold, anchorX: 0, x: -126 })
  // Anchored at its right end, so a longer count grows towards the title.
  const num = label('count', { size: 16, color: color.label, anchorX: 1, x: 150 })
  const arrow = sprite('arrow', { picture: 'kit/arrow_down', x: -144 }).node
  const root = sprite('socialtitlePC', { picture: 'kit/tab_off', ...size }, arrow, lbTitle, num).node
  root.add(Button, { zoom: 1 })
  const unread = root.add(WarningComponent, { offsetx: 158, offsety: 14 })
  root.add(SocialTitleItemPC, { lbTitle, num, arrow, unread })
  return root
}
