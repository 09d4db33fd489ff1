/*
 * Lays out the window of a newly won cup and wires its parts to ArenaUpgradeWin. Picture and name
 * of the cup are left blank here, since show fills them in.
 */
import { words_ch } from '#common/texts/words_ch'
import { label, node, sprite } from '#engine'
import { color, gilded, scrim, windowRoot } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { RuntimeSpine } from '#ui/runtime/RuntimeSpine'
import { ArenaUpgradeWin } from './ArenaUpgradeWin'

export default () => {
  const cupSpine = node('shine', { y: 60 }).add(RuntimeSpine)
  const cup = sprite('cup', { y: 78 }).node
  const cupName = label('name', { ...gilded, size: 44, outline: 3.5, y: 4 })
  // The order of the children is the order of drawing: scrim at the back, then rays and shine,
  // with the cup over them.
  const root = windowRoot(
    'arenaUpgradeWin',
    {},
    scrim(),
    sprite('rays', { picture: 'bg/burst', scale: 1.2, y: 60 }),
    sprite('sun', { picture: 'ladder/sun', y: 60 }),
    cupSpine,
    cup,
    sprite('ribbon', { picture: 'kit/ribbon', w: 560, h: 84, y: -190 }, cupName),
    label('hint', { text: words_ch.tap_to_go_on, size: 18, color: color.label, y: -320 }),
  )
  const window = root.add(ArenaUpgradeWin, { cup: cup.add(RuntimeImg), cupName, cupSpine })
  // A touch on the scrim closes the window, as the hint at the bottom tells the player. The lookup
  // relies on the name 'scrim' of that child.
  root.child('scrim')!.on('touch-end', window.onClose, window)
  return root
}
