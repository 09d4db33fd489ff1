/*
 * Draws sprites and labels as quads or meshes of their views. Each drawer asks `looks` for a
 * painted texture, has the view hold it and places it in a box around the node's anchor. A
 * component without a picture or text holds nothing and blanks its view. `drawers` pairs the
 * component kinds with these functions.
 */
import type { Component, Type } from '../component'
import type { Node } from '../node'
import { paintedPicture } from '../pictures'
import { Label } from '../ui/label'
import { Sprite } from '../ui/sprite'
import type { Looks } from './looks'
import { type Box, grid, sector } from './shapes'
import type { View } from './view'
import { marginOf, write } from './writing'

const LARGEST = 4096

/**
 * Here y runs down, while anchorY counts from the lower edge: 100 x 40 with anchors 0.5 and 0
 * spans -50 to 50 across and -40 to 0 down.
 */
function boxOf(node: Node): Box {
  const { width, height, anchorX, anchorY } = node
  const left = -anchorX * width
  const top = (anchorY - 1) * height
  return { left, top, right: left + width, bottom: top + height }
}

function drawSprite(view: View, sprite: Sprite, looks: Looks): void {
  const { node } = view
  const picture = sprite.enabled && sprite.picture ? paintedPicture(sprite.picture) : null
  if (!picture) {
    view.hold(null)
    view.blank()
    return
  }
  const mood = sprite.grey ? 'grey' : sprite.lit ? 'lit' : ''
  const baked = looks.pictures.use(view, sprite.picture, mood, looks.scale, node.width, node.height)!
  // Until the new picture is painted, one held from before stays in sight, so a change does not
  // flash empty.
  if (!baked.slot) {
    view.wait(baked)
    if (!view.held) view.blank()
    return
  }
  view.hold(baked)
  // Outside the mask a sprite keeps its hold on the picture; a label lets go of its text.
  if (!view.inMask) {
    view.blank()
    return
  }
  const { texture } = baked.slot
  const box = boxOf(node)
  const { fill, share } = sprite
  view.tintBy(sprite.color)
  if (fill === 'all' && !picture.slice) {
    view.quad(texture, box.left, box.top, box.right, box.bottom)
    return
  }
  const shape =
    fill === 'radial' ? sector(box, share) : grid(picture, box, fill === 'x' ? share : 1, fill === 'y' ? share : 1)
  view.mesh(texture, shape.positions, shape.uvs, shape.indices)
}

function drawLabel(view: View, label: Label, looks: Looks): void {
  const block = label.laidOut()
  if (!label.enabled || !view.inMask || block.pieces.length === 0) {
    view.hold(null)
    view.blank()
    return
  }
  const margin = marginOf(block)
  const width = block.width + 2 * margin
  const height = block.height + 2 * margin
  // A block 8192 units wide gets at most scale 0.5, which keeps its texture near 4096 pixels.
  const scale = Math.min(looks.scale, LARGEST / width, LARGEST / height)
  const w = Math.ceil(width * scale)
  const h = Math.ceil(height * scale)
  const text = looks.texts.use(view, `${scale}${JSON.stringify(block.pieces)}`, w, h, g => {
    g.scale(scale, scale)
    g.translate(margin, margin)
    write(g, block)
  })
  view.hold(text)
  const box = boxOf(view.node)
  const left = box.left + label.textX - margin
  const top = box.top + label.textY - margin
  view.tintBy(0xffffff)
  // Since w is rounded up, w / scale is the true width: 33.3 units at scale 1.5 take 50 pixels,
  // thus 33.33 units, and no letter is stretched.
  view.quad(text.slot.texture, left, top, left + w / scale, top + h / scale)
  view.shape!.roundPixels = 1
}

export type Drawer = (view: View, component: Component, looks: Looks) => void

/** A subclass is drawn like the first kind that it extends. */
export const drawers: [type: Type<Component>, draw: Drawer][] = [
  [Sprite, drawSprite as Drawer],
  [Label, drawLabel as Drawer],
]
