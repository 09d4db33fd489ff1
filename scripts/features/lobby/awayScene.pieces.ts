import { Align, type Component, type Node, node, type Type } from '#engine'
import { guide } from '#ui/guide/overlay.pieces'
import currencyBar from '#ui/look/currencyBar'
import { canvas } from '#ui/look/scene'
import { marquee } from '#ui/marquee/marquee.pieces'

/** The scene of a place away from the lobby: all that it shows are windows. */
export function awayScene(scene: Type<Component>): Node {
  const banner = node('banner', { w: 700, h: 90 }, Object.assign(currencyBar(), { x: 300 }))
  banner.add(Align, { right: 0, top: 0 })
  const root = canvas([], { banner, marqueeinfo: marquee(), guide: guide() })
  root.add(scene)
  return root
}
