// A few things whose colours and events stage.ts checks.
import { app, button, Effect, editBox, family, label, mask, mesh, node, scenes, sprite } from '#engine'
import { Stage } from '#engine/render/stage'
import { fonts } from '../../bundles/fonts'

family(/^red$/, () => ({
  w: 100,
  h: 100,
  paint(g, w, h) {
    // So slow that larger pictures have to wait for the next frame.
    for (const end = performance.now() + 5; performance.now() < end; );
    g.fillStyle = '#ff0000'
    g.fillRect(0, 0, w, h)
  },
}))

family(/^ground$/, () => ({
  w: 1600,
  h: 900,
  paint(g, w, h) {
    g.fillStyle = '#070b1a'
    g.fillRect(0, 0, w, h)
  },
}))

/**
 * The scene shows both ends of the effect: amount 0 at x = -200 and amount 1 at x = 0.
 */
function burnt(amount: number, x: number) {
  const picture = sprite('burnt', { picture: 'red', w: 100, h: 100, x, y: -200 })
  picture.node.add(Effect, { kind: 'burn', amount })
  return picture
}

/**
 * Events are added as they happen, so their order can be checked too: a click and then abcd
 * written in field give 'click', 'wrote abcd'.
 */
const heard: string[] = []
const square = sprite('square', { picture: 'red', w: 100, h: 100, x: -400, y: 200 })
const field = editBox('field', { w: 300, h: 60, max: 4 })
/**
 * Has no listener for 'ended', so writing in it adds nothing to heard.
 */
const other = editBox('other', { w: 300, h: 60, y: -100 })
const press = button('press', { w: 200, h: 100, x: 400 })
press.node.on('click', () => heard.push('click'))
field.node.on('ended', () => heard.push(`wrote ${field.text}`))
app.on('back', () => heard.push('back'))

// The pieces stand apart, so that each can be checked at its own place. The mask leaves 100 of the
// 300 units of wide, and the single triangle of the mesh covers half of a 100 by 100 square.
scenes.show('checks', () =>
  node(
    'Canvas',
    {},
    sprite('ground', { picture: 'ground', w: 1600, h: 900 }),
    square,
    sprite('grey', { picture: 'red', w: 100, h: 100, x: -200, y: 200, grey: true }),
    mask('window', { w: 100, h: 100, y: 200 }, sprite('wide', { picture: 'red', w: 300, h: 100 })),
    mesh('half', {
      picture: 'red',
      x: -400,
      y: -200,
      points: [
        { x: -50, y: -50 },
        { x: -50, y: 50 },
        { x: 50, y: -50 },
      ],
      triangles: [0, 1, 2],
    }),
    burnt(0, -200),
    burnt(1, 0),
    label('text', { text: '█████', size: 60, color: 0x00ff00, x: 300, y: 200 }),
    field,
    other,
    press,
  ),
)
await new Stage(document.body, { fonts }).start()
// Set only after start has finished: once window.heard is there, the stage has started.
Object.assign(window, { heard, field, other, square: square.node, camera: scenes.camera })
