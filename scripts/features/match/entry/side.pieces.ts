import { Align, type Fields, type Kid, label, type Node, node, type Type } from '#engine'
import { hangPage } from '#ui/look/frames'
import { closeButton, gilded, layer, panel, scrim } from '#ui/look/look'
import type { SideWindow } from '#ui/windows/SideWindow'

/** The panel goes on behind the edge, also beside a camera. */
const behind = 320

/** A panel at the right edge, as high as the screen; a touch beside it closes it. Places count from its middle. */
export function sidePanel(name: string, title: string, w: number, ...kids: Kid[]) {
  const titleLabel = label('title', { text: title, ...gilded, size: 30, y: 404 })
  const close = closeButton({ x: w / 2 - 44, y: 404 })
  const ground = panel('ground', { w: w + behind, h: 930, x: behind / 2 })
  const middle = node('middle', { x: w / 2 }, ground, titleLabel, close, ...kids)
  const content = node('content', { w, h: 900, anchorX: 0, x: 3000 }, middle)
  for (const part of [content, middle]) part.add(Align, { top: 0, bottom: 0 })
  ground.node.add(Align, { top: -15, bottom: -15 })
  hangPage(middle)
  const shade = scrim()
  const root = layer(name, shade, content)
  return {
    content,
    titleLabel,
    root,
    /** Gives it its window, which closes by the button and by a touch beside the panel. */
    window<W extends SideWindow>(type: Type<W>, parts: Fields<W>): Node {
      const window = root.add(type, { ...parts, content } as Fields<W>)
      close.node.on('click', window.hideDeck, window)
      shade.node.on('touch-end', window.hideDeck, window)
      return root
    },
  }
}
