import { label, opacity, sprite } from '#engine'
import { NumLabel } from '#ui/controls/NumLabel'
import { color } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { celebration } from './celebration.pieces'
import { LevelUpgradeWin } from './LevelUpgradeWin'

export default () => {
  const level = opacity('level', { y: 30 }).node
  const vip = sprite('vip', { w: 210, h: 84, y: 46, active: false }).node
  const news = label('news', { size: 22, lineHeight: 32, bold: true, color: color.gold, outline: 3, y: -244 })
  const { root, back, headline, spine } = celebration('levelUpgradeWin', level, vip, news)
  const window = root.add(LevelUpgradeWin, {
    level: level.add(NumLabel),
    vip: vip.add(RuntimeImg),
    spine,
    headline,
    news,
  })
  back.on('touch-end', window.onClose, window)
  return root
}
