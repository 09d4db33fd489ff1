import './assets/art/launch'
import { loop, node, scenes, sprite } from '#engine'
import { fonts } from './bundles/fonts'
import type { Graphics } from './engine/render/drawing/graphics'
import type { PaintWorkers } from './engine/render/painting/paintWorkers'
import { Stage } from './engine/render/stage'
import { titleArt } from './scripts/ui/look/titleArt'
import { beginTurned } from './scripts/ui/screen/upright'

/** Gets graphics and letters ready, and the pictures of the first scenes, while the game itself still loads. */
export async function openStage(painters: PaintWorkers, graphics: Graphics): Promise<Stage> {
  const stage = new Stage(document.querySelector<HTMLElement>('#game')!, {
    fonts,
    rareFonts: () => import('./generated/fonts/rare.css'),
    painters,
    graphics,
  })
  await stage.start()
  scenes.show('', () => node('rehearsal', {}, sprite('sky', { picture: 'bg/sky' }), titleArt()))
  beginTurned()
  // Painters begin now, not after the game's code has been read.
  loop.show()
  return stage
}
