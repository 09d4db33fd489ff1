/*
 * Builds the notice that a new feature is open: a scrim, and before it a body with rays, effect,
 * ribbon and texts. LevelOpenFuncWin gets the name label and the effect to work with, and the
 * clips `open` and `exit` animate the body. A touch on the scrim calls the window's onClose.
 */
import { at, Clips, clip, label, node, opacity, sprite, track } from '#engine'
import { LevelOpenFuncWin } from '#features/profile/LevelOpenFuncWin'
import { RuntimeSpine } from '#ui/runtime/RuntimeSpine'
import { color, gold, scrim } from '../../common/_look'

export default () => {
  const spine = node('effect').add(RuntimeSpine)
  const functionName = label('name', { font: 'serif', bold: true, size: 56, gradient: gold, outline: 4, y: 6 })
  // One opacity around all of it lets a single track fade the whole body, while the scrim stays
  // outside.
  const body = opacity(
    'body',
    {},
    sprite('rays', { picture: 'bg/burst' }),
    spine,
    sprite('ribbon', { picture: 'kit/ribbon', w: 640, h: 110 }, functionName),
    label('headline', { text: '新功能开启', size: 28, bold: true, color: color.gold, outline: 3, y: 100 }),
    label('hint', { text: '点击任意处继续', size: 18, color: color.label, y: -220 }),
  )
  const back = scrim()
  const root = node('levelOpenFuncWin', {}, back, body)
  const window = root.add(LevelOpenFuncWin, { functionName, spine })
  // Fully visible at 0.2 seconds, before the scale settles at 0.3; the effect starts between them,
  // at 0.25.
  const fade = track(body, 'value', [0, 0], [0.2, 255])
  root.add(Clips, {
    clips: {
      open: clip(
        fade,
        track(body.node, 'scale', [0, 0.6], [0.3, 1, 'backOut']),
        at(0.25, () => window.playEffSpine()),
      ),
      exit: clip(track(body, 'value', [0, 255], [0.14, 0])),
    },
  })
  back.node.on('touch-end', window.onClose, window)
  return root
}
