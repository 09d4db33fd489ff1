/*
 * Builds the small dialog that asks the player to finish paying in the platform's own window.
 */
import { Clips, clip, label, sprite, track } from '#engine'
import { color, dialog } from '#ui/look/look'
import { PlatformRechargingWin } from './PlatformRechargingWin'

export default () => {
  const sun = sprite('sun', { picture: 'bg/rings', w: 110, h: 110, y: 46 }).node
  // A turn takes 6 seconds and ends at -360, which looks like 0, so the loop shows no jump.
  sun.add(Clips, { clips: { turn: clip(track(sun, 'angle', [0, 0], [6, -360])) } }).play('turn', { loop: true })
  const root = dialog(
    'platformRechargingWin',
    { w: 560, h: 280 },
    sun,
    sprite('coin', { picture: 'kit/coin_gem', w: 52, h: 52, y: 46 }),
    label('words', { text: '正在支付，请在平台的支付窗口中完成', size: 22, color: color.dialog, y: -66 }),
  )
  root.add(PlatformRechargingWin)
  return root
}
