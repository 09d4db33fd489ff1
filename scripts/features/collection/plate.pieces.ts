/*
 * Builds a clickable plate for the collection, with a light that HoverLight controls. The light
 * does not play by itself and lies between the panel and the given kids, so it never covers them.
 */
import { Button, type Kid, type Node, node } from '#engine'
import { HoverLight } from '#ui/controls/buttons/HoverLight'
import { panel } from '#ui/look/look'
import { RuntimeSpine } from '#ui/runtime/RuntimeSpine'

const size = { w: 440, h: 660 }

/** A high plate that leads to a part of the collection. */
export function collectionPlate(name: string, x: number, ...kids: Kid[]): Node {
  const light = node('light').add(RuntimeSpine, {
    prefabPath: 'UI/collectionPlate',
    prefabAnimateName: 'animation',
    prefabIsLoop: true,
    autoPlay: false,
    isNextFramePlay: false,
  })
  const root = node(name, { ...size, x, y: -44 }, panel('plate', size), light, ...kids)
  root.add(Button, { zoom: 0.98 })
  root.add(HoverLight, { light })
  return root
}
