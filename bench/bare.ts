/*
 * Draws the bench scene with plain Pixi objects. Everything is built once while the module loads;
 * afterwards `run`, put on the window, moves the marked sprites and renders for each frame that
 * `measure` asks for.
 */
import 'pixi.js/text'
import { Container, Sprite, Text, Texture, WebGLRenderer } from 'pixi.js'
import { groups, measure, paintPicture, pictureCount, shift } from './scene'

const renderer = new WebGLRenderer()
await renderer.init({ width: innerWidth, height: innerHeight, antialias: true, skipExtensionImports: true })
document.body.append(renderer.canvas)
// Loaded before anything is drawn, since text drawn earlier would keep a fallback font.
await document.fonts.load('500 14px "Noto Sans SC"')

const textures = Array.from({ length: pictureCount }, (_, i) => {
  const canvas = document.createElement('canvas')
  canvas.width = 64
  canvas.height = 64
  paintPicture(canvas.getContext('2d')!, i)
  return Texture.from(canvas)
})
const root = new Container()
root.position.set(innerWidth / 2, innerHeight / 2)
const moving: { sprite: Sprite; x: number }[] = []
for (const [tile, ...parts] of groups) {
  const group = new Container()
  // In the scene's data y grows upwards, in Pixi downwards, hence the minus.
  group.position.set(tile!.x, -tile!.y)
  root.addChild(group)
  // The tile's place is already in the group, so the tile itself goes to 0, 0.
  for (const item of [{ ...tile!, x: 0, y: 0 }, ...parts]) {
    const thing = item.text
      ? new Text({ text: item.text, style: { fontFamily: 'Noto Sans SC', fontSize: 14, fill: 0xffffff } })
      : new Sprite(textures[item.picture])
    thing.anchor.set(0.5)
    thing.position.set(item.x, -item.y)
    if (!item.text) thing.setSize(item.w, item.h)
    // The resting x is kept, because each frame sets x anew from it; adding to the last x would
    // drift.
    if (item.moves) moving.push({ sprite: thing as Sprite, x: item.x })
    group.addChild(thing)
  }
}

Object.assign(window, {
  ready: true,
  run: (frames: number) =>
    measure(frames, frame => {
      moving.forEach(({ sprite, x }, i) => (sprite.x = x + shift(frame, i)))
      renderer.render(root)
    }),
})
