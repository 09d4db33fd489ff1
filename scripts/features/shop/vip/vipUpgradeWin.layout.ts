/*
 * Builds the level-up window: a backdrop under a scrim, both emblems on one spot before the sun,
 * and the gains at the right. VipUpgradeWin receives the parts and plays them in turn.
 */
import { words_ch } from '#common/texts/words_ch'
import { Align, label, node, opacity, sprite } from '#engine'
import { color, scrim, titlePlate, windowRoot } from '#ui/look/look'
import { RuntimeSpine } from '#ui/runtime/RuntimeSpine'
import { VipUpgradeWin } from './VipUpgradeWin'
import { privilegeList, rewardPanel } from './vipParts.pieces'

/**
 * Shared by both emblems, the rays and the sun, so that the new emblem appears exactly where the
 * old one went.
 */
const emblem = { x: -450, y: 30 }

export default () => {
  const vipIcon = node('old', emblem).add(RuntimeSpine)
  const vipIcon1 = node('new', emblem).add(RuntimeSpine)
  const comp = privilegeList('privileges', { w: 450, h: 500, x: 60, y: -5 })
  const compReward = rewardPanel('reward', {
    picture: 'kit/well',
    kind: 'primary',
    w: 476,
    h: 350,
    x: 592,
    y: 140,
    ground: { x: -56.082, y: -58 },
    grid: { x: -56.082, y: -20.679 },
    // As far left as the tiles.
    button: { x: -156.371, y: -173.077, w: 186 },
  })
  // Stands in a node of opacity 0 below, which keeps it in the scene without being seen.
  const next = sprite('next')
  // In the dark until the old emblem goes: without them half of the window would be empty.
  const gains = opacity('gains', { value: 140 }, comp, compReward)
  const backdrop = sprite('backdrop')
  const behind = node('behind', {}, backdrop, scrim())
  // Tied to all four edges, so that both fill the window at whatever size.
  for (const part of [behind, backdrop.node]) part.add(Align, { left: 0, right: 0, top: 0, bottom: 0 })
  const root = windowRoot(
    'vipUpgradeWin',
    {},
    behind,
    sprite('rays', { picture: 'bg/burst', scale: 1.1, ...emblem }),
    sprite('sun', { picture: 'bg/sun', w: 900, h: 900, ...emblem }),
    titlePlate('神力提升', { w: 420, y: 360 }).plate,
    opacity('reserve', { value: 0 }, next),
    vipIcon,
    vipIcon1,
    gains,
    label('hint', { text: words_ch.tap_to_go_on, size: 18, color: color.label, y: -390 }),
  )
  const window = root.add(VipUpgradeWin, { backdrop, comp, compReward, gains, vipIcon, vipIcon1, next })
  // A tap on the scrim first brings the change forward, and closes the window once that has begun.
  behind.child('scrim')!.on('touch-end', window.goOn, window)
  return root
}
