/*
 * Builds the notice of a new level: rays, sun, medal and ribbon over a scrim, with the effect, the
 * level and the vip picture in front. LevelUpgradeWin gets the changing pieces by reference and
 * closes on a touch of the scrim.
 */
import { label, node, opacity, sprite } from '#engine'
import { LevelUpgradeWin } from '#features/profile/LevelUpgradeWin'
import { NumLabel } from '#ui/controls/NumLabel'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { RuntimeSpine } from '#ui/runtime/RuntimeSpine'
import { color, gold, scrim, windowRoot } from '../../common/_look'

export default () => {
  const spine = node('effect', { y: 40 }).add(RuntimeSpine)
  const headline = label('headline', { font: 'serif', bold: true, size: 44, gradient: gold, outline: 3.5, y: 4 })
  const level = opacity('level', { y: 30 }).node
  // Shares the height of the medal with the level, and starts hidden.
  const vip = sprite('vip', { w: 210, h: 84, y: 46, active: false }).node
  const root = windowRoot(
    'levelUpgradeWin',
    {},
    scrim(),
    sprite('rays', { picture: 'bg/burst', scale: 1.2, y: 40 }),
    sprite('sun', { picture: 'bg/sun', w: 800, h: 800, y: 40 }),
    sprite('medal', { picture: 'bg/medal', w: 270, h: 270, y: 46 }),
    sprite('ribbon', { picture: 'kit/ribbon', w: 560, h: 84, y: -150 }, headline),
    spine,
    level,
    vip,
    label('hint', { text: '点击任意处继续', size: 18, color: color.label, y: -300 }),
  )
  const window = root.add(LevelUpgradeWin, { level: level.add(NumLabel), vip: vip.add(RuntimeImg), spine, headline })
  // The scrim was made in place, so it is found by its name; under another name `child` would find
  // nothing and building would fail here.
  root.child('scrim')!.on('touch-end', window.onClose, window)
  return root
}
