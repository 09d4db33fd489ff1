// What lives in the window where newcomers name themselves.
import { clip, drawing, node, Opacity, rig, sprite, track } from '#engine'
import { breath, figure, flash, piece, ring } from './pieces'
import { tones } from './tones'

const { cream, gold } = tones
const roundSeconds = 8

/** A god before the sun. When he has heard the name, its light fills the screen. */
rig(/^UI\/chuangjue\/chuangjue$/, () => {
  const part = (name: string, y: number) => sprite(name, { picture: `createRole/${name}`, y, scale: 1.14 }).node
  const [sun, god] = [part('sun', 116), part('god', 23)]
  const sparks = sprite('sparks', { picture: 'createRole/sparks', y: 190 }).node
  const clouds = sprite('clouds', { picture: 'createRole/clouds', y: -232, scaleX: 1.12 }).node
  const glow = drawing('glow').rect(-1600, -900, 3200, 1800, 0xfff3cf)
  const light = glow.node.add(Opacity, { value: 0 })
  const isDark = track(light, 'value', [0, 0])
  return {
    root: node('gods', {}, sun, god, sparks, clouds, glow),
    bones: {},
    clips: {
      loop: clip(
        isDark,
        track(god, 'y', ...breath(roundSeconds / 2, 23, 28)),
        track(sparks, 'y', ...breath(roundSeconds, 182, 198)),
      ),
      animation: clip(
        track(sun, 'scale', [0, 1.14], [1.2, 1.6, 'sineIn']),
        track(light, 'value', [0, 0], [1.2, 255, 'sineIn']),
      ),
    },
  }
})

/** Behind the button with which the gods are called. */
rig(/^UI\/chuangjue\/chuangjue_qr$/, () =>
  figure({
    loop: [piece({ picture: 'fx/glow', color: gold, scaleX: 2.6 }, { fade: breath(2.4, 0.2, 0.45) })],
    animation: [flash(cream, 560, { seconds: 0.3 }), ring(gold, 620, { seconds: 0.3 })],
  }),
)

/** Behind the words with which they greet the newcomer. */
rig(/^UI\/chuangjue\/chuangjue_zi$/, () =>
  figure({ animation: [piece({ picture: 'fx/glow', color: gold, scaleX: 4 }, { fade: breath(3.2, 0.08, 0.2) })] }),
)
