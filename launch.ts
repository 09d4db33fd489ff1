import './bundles'
import { app, assets, scenes } from '#engine'
import type { Stage } from './engine/render/stage'
import { loginTable } from './scripts/common/tables/rows'
import './scripts/features/first'
import { GameCore } from './scripts/core/GameCore'
import { listenToBackKey } from './scripts/core/host/backKey'
import { restOfGame } from './scripts/core/restOfGame'
import { watchBuild } from './scripts/core/server/newBuild'
import { askStatusEarly } from './scripts/features/login/askStatus'
import { ABMgr } from './scripts/hotUpdate/ABMgr'
import { watchErrors } from './scripts/hotUpdate/errorReports'
import { chooseHost, startCore } from './scripts/hotUpdate/startCore'

watchBuild()
listenToBackKey()
askStatusEarly()
restOfGame.begin()
// On its way while the login is set up. What fails is asked for again later.
const restCame = Promise.allSettled([import('./scripts/features/index'), import('./assets/gameTables')])
// The launch asks for these one after another; they are on their way from the start.
const early = ['scenes/main', 'scenes/loginscene', `config/${loginTable}`]
const arrivals = early.map(path => new Promise<unknown>(done => assets.load(path, done)))
const core = startCore()

/** Opens the first scene. */
export async function launch(stage: Stage): Promise<void> {
  chooseHost()
  // With these the login comes at once, and no launch is drawn in between. What has failed is asked for again there.
  await Promise.all([core, ...arrivals])
  watchErrors(app)
  app.on('painted', scene => {
    if (scene === 'loginscene') {
      // While the player logs in, the lobby comes, and then whatever opens there.
      restCame.then(() => {
        stage.prepare()
        scenes.preload('lobbyscene', ok => ok && preloadOthers(stage))
      })
    } else if (GameCore.isLogin) preloadOthers(stage)
  })
  GameCore.currentSceneName = 'main'
  scenes.run('main')
}

/** All windows, scenes and letters that have not come yet. Who saves data gets them when he needs them. */
function preloadOthers(stage: Stage): void {
  // Small, and the lobby does without; but no text finds its rare letters before.
  stage.bringLetters('rare')
  const { connection } = navigator as { connection?: { saveData: boolean } }
  if (connection?.saveData) return
  // Until they have come, those of the device stand in for them.
  stage.bringLetters('soon')
  for (const bundle of ['windows', 'prefabs', 'scenes']) ABMgr.getInstance().preloadDir(bundle)
  stage.bringLetters('last')
}
