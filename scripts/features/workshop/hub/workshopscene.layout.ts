import { Align, node } from '#engine'
import { guide } from '#features/guide/overlay.pieces'
import { marquee } from '#features/social/marquee/marquee.pieces'
import currencyBar from '#ui/look/currencyBar'
import { canvas } from '#ui/look/scene'
import { WorkShopScene } from './WorkShopScene'

export default () => {
  const banner = node('banner', { w: 700, h: 90 }, Object.assign(currencyBar(), { x: 300 }))
  banner.add(Align, { right: 0, top: 0 })
  const root = canvas([], { banner, marqueeinfo: marquee(), guide: guide() })
  root.add(WorkShopScene)
  return root
}
