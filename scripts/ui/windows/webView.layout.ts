import { GameCore } from '#core/GameCore'
import { Align, node, sprite, webView } from '#engine'
import waitingSign from '#ui/controls/buttons/waitingSign.layout'
import { OpenMenu } from '#ui/controls/choices/OpenMenu'
import { rounded } from '#ui/look/phones'

/** A page over the scene; a touch beside it closes it. The page lies above all pictures, so its frame and sign stay outside. */
export default () => {
  // Pages know nothing of a phone's small window: there they get all the room that leaves one to touch beside.
  const [w, h] = GameCore.isNative ? [1300, 790] : [1040, 760]
  const sign = rounded(56)
  const root = node(
    'webView',
    { active: false },
    sprite('scrim', { picture: 'kit/scrim', w: 3200, h: 1800 }),
    sprite('frame', { picture: 'kit/panel', w: w + 36, h: h + 36 }),
    sprite('close', { picture: 'kit/round_close', w: sign, h: sign, x: w / 2 + 26, y: h / 2 + 16 }),
    // Until the page has come, and lies over it.
    waitingSign(),
    webView('page', { w, h }),
  )
  root.layer = GameCore.WIN_LAYER
  root.add(Align, { left: 0, right: 0, top: 0, bottom: 0 })
  root.add(OpenMenu)
  return root
}
