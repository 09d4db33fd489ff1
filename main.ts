import { Stage } from '#engine/render/stage'
import { lessons } from './assets/art/lessons'
import { fonts } from './bundles/fonts'

// Graphics, fonts and painters get ready while the game itself still loads.
const stage = new Stage(document.querySelector<HTMLElement>('#game')!, {
  fonts,
  lessons,
  painter: () => new Worker(new URL('./painter.ts', import.meta.url), { type: 'module' }),
})
const [{ launch }] = await Promise.all([import('./launch'), stage.start()])
launch(stage)
