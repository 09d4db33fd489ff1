import './bundles'
import { GameCore } from '#core/GameCore'
import { startCore } from '#core/start'
import { app, scenes } from '#engine'
import { Stage } from '#engine/render/stage'
import { watchErrors } from '#hotUpdate/errorReports'

const stage = new Stage(
  document.querySelector<HTMLElement>('#game')!,
  () => new Worker(new URL('./painter.ts', import.meta.url), { type: 'module' }),
)
await Promise.all([stage.start(), startCore()])
watchErrors(app)
app.on('painted', scene => {
  if (scene === 'loginscene') scenes.preload('lobbyscene') // while the player logs in
})
GameCore.currentSceneName = 'main'
scenes.run('main')
