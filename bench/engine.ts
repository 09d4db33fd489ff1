/*
 * Puts the 300 groups of the busy scene on a stage and hangs on window the functions that drive
 * it. Each call of build refills the moving list, and run reads that list to shift parts before
 * every tick it measures. window.ready is set only after the stage has started.
 */
import { loop, make, node } from '#engine'
import { family } from '#engine/assets/pictures'
import { FrameLimiter } from '#engine/render/frameLimiter'
import { Stage } from '#engine/render/stage'
import { scenes } from '#engine/scenes'
import { Label } from '#engine/ui/label'
import { Sprite } from '#engine/ui/sprite'
import { fonts } from '../bundles/fonts'
import { groups, measure, paintPicture, shift } from './scene'

family(/^bench\/(\d+)$/, m => ({ w: 64, h: 64, paint: g => paintPicture(g, +m[1]!) }))
const sprite = make(Sprite)
const label = make(Label)

// Every frame counts, also on slow graphics.
FrameLimiter.prototype.ready = () => true
const stage = new Stage(document.body, { fonts })
const moving: { part: { x: number }; x: number }[] = []
const build = () => {
  // Each build makes new nodes; without this, run would go on shifting parts of scenes shown
  // before.
  moving.length = 0
  return node(
    'Canvas',
    {},
    ...groups.map(([tile, ...parts]) =>
      sprite(
        'tile',
        { picture: `bench/${tile!.picture}`, x: tile!.x, y: tile!.y, w: tile!.w, h: tile!.h },
        ...parts.map(item => {
          const { x, y, w, h, text } = item
          if (text) return label('text', { text, x, y, size: 14, color: 0xffffff })
          const made = sprite('part', { picture: `bench/${item.picture}`, x, y, w, h })
          if (item.moves) moving.push({ part: made.node, x })
          return made
        }),
      ),
    ),
  )
}
scenes.show('bench', build)
await stage.start()

const nextFrame = () => new Promise(requestAnimationFrame)

Object.assign(window, {
  ready: true,
  async switchScenes(times: number) {
    for (let i = 0; i < times; i++) {
      scenes.show(`bench ${i}`, build)
      await nextFrame()
      await nextFrame()
    }
  },
  stage,
  run: (frames: number) =>
    measure(frames, frame => {
      // Counted from the resting x, not from the last position, so a part stays within 6 of its
      // place however many frames run.
      moving.forEach(({ part, x }, i) => (part.x = x + shift(frame, i)))
      loop.tick(1 / 60)
    }),
})
