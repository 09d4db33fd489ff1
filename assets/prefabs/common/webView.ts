import { GameCore } from '#core/GameCore'
import { Align, node, sprite, webView } from '#engine'

/** A page over the scene; a touch beside it closes it. */
export default () => {
  const root = node(
    'webView',
    { active: false },
    sprite('scrim', { picture: 'kit/scrim', w: 3200, h: 1800 }),
    webView('page', { w: 1200, h: 760 }),
  )
  root.layer = GameCore.WIN_LAYER
  root.add(Align, { left: 0, right: 0, top: 0, bottom: 0 })
  return root
}
