import './bundles'
import { scenes } from '#engine'
import { Stage } from '#engine/render/stage'

const stage = new Stage(
  document.querySelector<HTMLElement>('#game')!,
  () => new Worker(new URL('./painter.ts', import.meta.url), { type: 'module' }),
)
await stage.start()
scenes.run('main')
