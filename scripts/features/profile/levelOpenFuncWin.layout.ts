/*
 * Builds the window that celebrates a newly opened feature on the shared celebration frame; its
 * sign, name and spine go to LevelOpenFuncWin, which closes when a touch ends on back.
 */
import { at, Clips, clip, label, Opacity, sprite, track } from '#engine'
import { color, leastLight } from '#ui/look/look'
import { celebration } from './celebration.pieces'
import { LevelOpenFuncWin } from './LevelOpenFuncWin'

export default () => {
  const sign = sprite('sign', { w: 150, h: 150, y: 46 })
  const news = label('news', { text: '新功能开启', size: 24, bold: true, color: color.gold, outline: 3, y: -222 })
  const { root, back, headline: functionName, spine } = celebration('levelOpenFuncWin', sign, news)
  const window = root.add(LevelOpenFuncWin, { functionName, sign, spine })
  const body = root.child('body')!
  // The spine starts at 0.25, after the fade ends at 0.2 and just before the growth settles at
  // 0.3.
  root.need(Clips).clips.open = clip(
    track(body.need(Opacity), 'value', [0, leastLight], [0.2, 255]),
    track(body, 'scale', [0, 0.6], [0.3, 1, 'backOut']),
    at(0.25, () => window.playEffSpine()),
  )
  back.on('touch-end', window.onClose, window)
  return root
}
