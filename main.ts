import { openGraphics } from './engine/render/drawing/graphics'
import { PaintWorkers } from './engine/render/painting/paintWorkers'

// Everything here is on its way at once; workers come first, because they take as long to start as the game.
const painters = new PaintWorkers(
  () => new Worker(new URL('./painter.ts', import.meta.url), { type: 'module' }),
  async () => {
    const { artLoader } = await import('./assets/art/loader')
    await Promise.all([artLoader.loadFirst(), artLoader.loadRest()])
  },
)
const openingStage = import('./openStage')
// On a slow line the title is seen seconds sooner when the rest comes after it.
const game = openingStage.then(() => import('./launch'))
// The graphics card gets ready while the code comes.
const graphics = openGraphics(document.querySelector<HTMLElement>('#game')!)
const stage = openingStage.then(({ openStage }) => openStage(painters, graphics))
const { launch } = await game
launch(await stage)
