// A few things whose colours and events stage.ts checks.
import { app, button, editBox, family, label, mask, node, scenes, sprite } from '#engine'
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

const heard: string[] = []
const square = sprite('square', { picture: 'red', w: 100, h: 100, x: -400, y: 200 })
const field = editBox('field', { w: 300, h: 60, max: 4 })
const press = button('press', { w: 200, h: 100, x: 400 })
press.node.on('click', () => heard.push('click'))
field.node.on('ended', () => heard.push(`wrote ${field.text}`))
app.on('back', () => heard.push('back'))

scenes.show('checks', () =>
  node(
    'Canvas',
    {},
    sprite('ground', { picture: 'ground', w: 1600, h: 900 }),
    square,
    sprite('grey', { picture: 'red', w: 100, h: 100, x: -200, y: 200, grey: true }),
    mask('window', { w: 100, h: 100, y: 200 }, sprite('wide', { picture: 'red', w: 300, h: 100 })),
    label('text', { text: '█████', size: 60, color: 0x00ff00, x: 300, y: 200 }),
    field,
    press,
  ),
)
await new Stage(document.body, { fonts }).start()
Object.assign(window, { heard, square: square.node, camera: scenes.camera })
