import './assets/art/launch'
import { scenes } from '#engine'
import type { PaintWorkers } from '#engine/render/paintWorkers'
import { Stage } from '#engine/render/stage'
import { titleArt } from './assets/scenes/_titleArt'
import { fonts } from './bundles/fonts'

/** Gets graphics and letters ready, and the pictures of the first scenes, while the game itself still loads. */
export async function openStage(painters: PaintWorkers): Promise<Stage> {
  const stage = new Stage(document.querySelector<HTMLElement>('#game')!, { fonts, painters })
  await stage.start()
  scenes.show('', titleArt)
  return stage
}
