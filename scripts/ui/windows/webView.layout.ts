import { GameCore } from '#core/GameCore'
import { Align, node, sprite, webView } from '#engine'
import { OpenMenu } from '#ui/controls/choices/OpenMenu'

/** A page over the scene; a touch beside it closes it. The page lies above all pictures, so its frame and sign stay outside. */
export default () => {
  const root = node(
    'webView',
    { active: false },
    sprite('scrim', { picture: 'kit/scrim', w: 3200, h: 1800 }),
    sprite('frame', { picture: 'kit/panel', w: 1076, h: 796 }),
    sprite('close', { picture: 'kit/round_close', w: 56, h: 56, x: 546, y: 396 }),
    webView('page', { w: 1040, h: 760 }),
  )
  root.layer = GameCore.WIN_LAYER
  root.add(Align, { left: 0, right: 0, top: 0, bottom: 0 })
  root.add(OpenMenu)
  return root
}
