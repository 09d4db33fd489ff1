import { PaintWorkers } from '#engine/render/paintWorkers'

// Everything here is on its way at once; workers come first, because they take as long to start as the game.
const painters = new PaintWorkers(
  () => new Worker(new URL('./painter.ts', import.meta.url), { type: 'module' }),
  async () => {
    const { lessons } = await import('./assets/art/lessons')
    await Promise.all([lessons.first(), lessons.rest()])
  },
)
const stage = import('./openStage').then(({ openStage }) => openStage(painters))
const { launch } = await import('./launch')
launch(await stage)
