import { PaintWorkers } from '#engine/render/paintWorkers'

// Everything here is on its way at once; workers come first, because they take as long to start as the game.
const painters = new PaintWorkers(
  () => new Worker(new URL('./painter.ts', import.meta.url), { type: 'module' }),
  async () => {
    const { lessons } = await import('./assets/art/lessons')
    await Promise.all([lessons.first(), lessons.rest()])
  },
)

async function openStage() {
  const [{ Stage }, { fonts }] = await Promise.all([import('#engine/render/stage'), import('./bundles/fonts')])
  const stage = new Stage(document.querySelector<HTMLElement>('#game')!, { fonts, painters })
  await stage.start()
  return stage
}

const [stage, { launch }] = await Promise.all([openStage(), import('./launch')])
launch(stage)
