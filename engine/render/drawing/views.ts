/*
 * Brings a view up to date with the components of its node, through a table that pairs component
 * types with drawing functions. Sprites, labels and meshes set the view's single textured shape,
 * drawings and masks add Pixi objects as extras, and opacity and effects change the view itself.
 * Pictures may not be painted yet: the view then waits for the new one and can go on showing what
 * it holds. Nodes count y upwards and views downwards, which is why y changes its sign on the way.
 */
import { Graphics } from 'pixi.js'
import { paintedPicture } from '#engine/assets/pictures'
import { clamp } from '#engine/clamp'
import type { Component, Type } from '#engine/nodes/component'
import type { Node } from '#engine/nodes/node'
import { inkOf, traceAll } from '#engine/render/painting/ink'
import { sizeStep } from '#engine/render/painting/sizes'
import { marginOf, write } from '#engine/render/painting/writing'
import { Awaited } from '#engine/ui/awaited'
import { Drawing } from '#engine/ui/drawing'
import { Effect } from '#engine/ui/effect'
import { Label } from '#engine/ui/label'
import { Mask } from '#engine/ui/mask'
import { Mesh } from '#engine/ui/mesh'
import { Opacity } from '#engine/ui/opacity'
import { Sprite } from '#engine/ui/sprite'
import type { Looks } from './looks'
import { EffectFilter } from './shaders'
import { type Box, grid, sector } from './shapes'
import type { View } from './view'

/**
 * Caps the scale of a label's texture: one 8192 units wide is painted at a scale of at most 0.5.
 */
const maxTextureSide = 4096
/**
 * Both labels serve to find a view's earlier extra again at the next drawing.
 */
const inkLabel = 'ink'
const stencilLabel = 'stencil'

/** The node's area, y down. It begins on a whole pixel, or thin lines blur on things of odd sizes. */
function boxOf(node: Node, { scale }: Looks): Box {
  // With width 101, anchorX 0.5 and scale 1 the left edge moves from -50.5 to -50 and the right
  // one to 51, so the size stays exact. At scale 2 the edge is already on a pixel and stays at
  // -50.5.
  const { width, height, anchorX, anchorY } = node
  const left = Math.round(-anchorX * width * scale) / scale
  const top = Math.round((anchorY - 1) * height * scale) / scale
  return { left, top, right: left + width, bottom: top + height }
}

/** The picture as it was painted; another size stands in for one that is on its way. */
function paintedFor(view: View, { picture, grey, lit }: Sprite, { pictures, scale }: Looks) {
  // Grey wins where a sprite is both grey and lit.
  const mood = grey ? 'grey' : lit ? 'lit' : ''
  const baked = pictures.use(view, picture, mood, scale, view.stretch * view.zoom)!
  if (baked.slot) {
    view.hold(baked)
    return baked
  }
  view.wait(baked)
  const other = pictures.useOtherSize(view, baked, scale)
  // Set directly, because `hold` would also leave the awaited picture and forget it.
  if (other) view.held = other
  return other
}

function drawSprite(view: View, sprite: Sprite, looks: Looks): void {
  const { node } = view
  const picture = sprite.enabled && sprite.picture ? paintedPicture(sprite.picture) : null
  // Without a picture the view lets go of what it holds and awaits; outside the mask it is only
  // blanked and keeps both.
  if (!picture) view.hold(null)
  if (!picture || !view.inMask) {
    looks.reveals.mark(view, false)
    view.blank()
    return
  }
  // Sliced borders are not enlarged, so they count as 1. A plain picture of 40 by 40 on a node of
  // 100 by 40 gives 2.5, and is asked for at that larger size.
  view.stretch = picture.slice ? 1 : Math.max(node.width / picture.w, node.height / picture.h)
  const baked = paintedFor(view, sprite, looks)
  // Must follow `paintedFor`, which sets what is awaited. A lost picture will not come, so it does
  // not count as late.
  const isLate = !baked && !view.awaited?.isLost
  looks.reveals.mark(view, isLate && !view.held, isLate)
  if (!baked) {
    // Whatever is still held stays visible until the new picture is there.
    if (!view.held) view.blank()
    return
  }
  const { texture } = baked.slot!
  const box = boxOf(node, looks)
  const { fill, share } = sprite
  view.tintBy(sprite.color)
  view.blendMode = sprite.light ? 'add' : 'inherit'
  if (fill === 'all' && !picture.slice) {
    // To cover the node, the picture keeps its proportions and sticks out evenly on both sides. In
    // the example of 40 by 40 on 100 by 40 it becomes 100 by 100: nothing beyond at the sides, 30
    // at the top and 30 at the bottom.
    const beyond = (size: number, length: number) => (sprite.covers ? (length * view.stretch - size) / 2 : 0)
    const [x, y] = [beyond(node.width, picture.w), beyond(node.height, picture.h)]
    view.quad(texture, box.left - x, box.top - y, box.right + x, box.bottom + y)
    return
  }
  const shape =
    fill === 'radial' ? sector(box, share) : grid(picture, box, fill === 'x' ? share : 1, fill === 'y' ? share : 1)
  view.mesh(texture, shape.positions, shape.uvs, shape.indices)
}

function drawLabel(view: View, label: Label, looks: Looks): void {
  const block = label.laidOut()
  if (!label.enabled || !view.inMask || block.pieces.length === 0) {
    looks.reveals.mark(view, false)
    view.hold(null)
    view.blank()
    return
  }
  const margin = marginOf(block)
  const width = block.width + 2 * margin
  const height = block.height + 2 * margin
  // The longer side decides when the cap applies, and both sides share one scale so that letters
  // keep their proportions.
  const scale = Math.min(looks.scale * sizeStep(view.zoom), maxTextureSide / width, maxTextureSide / height)
  const w = Math.ceil(width * scale)
  const h = Math.ceil(height * scale)
  // The string names the scale and the pieces, so a change in either asks for another text.
  const text = looks.texts.use(view, `${scale}${JSON.stringify(block.pieces)}`, w, h, g => {
    g.scale(scale, scale)
    g.translate(margin, margin)
    return write(g, block, picture => looks.inline.draw(g, picture, scale))
  })
  view.hold(text)
  looks.reveals.mark(view, looks.texts.isIncomplete(text))
  const box = boxOf(view.node, looks)
  // The texture has a margin round the text; moving it back by that much puts the letters at the
  // label's own place.
  const left = box.left + label.textX - margin
  const top = box.top + label.textY - margin
  view.tintBy(0xffffff)
  // Uses the rounded pixel size, not the block's: 20.6 pixels at scale 2 become 21 and are drawn
  // 10.5 units wide. Otherwise the texture would be squeezed a little and blur.
  view.quad(text.slot.texture, left, top, left + w / scale, top + h / scale)
  view.shape!.snaps = true
}

function drawMesh(view: View, mesh: Mesh, looks: Looks): void {
  const picture = mesh.enabled && mesh.picture ? paintedPicture(mesh.picture) : null
  const baked = picture && looks.pictures.use(view, mesh.picture, '', looks.scale, view.zoom)
  // Outside the mask even a painted picture is only awaited, not held.
  if (!baked?.slot || !view.inMask) {
    if (baked) view.wait(baked)
    view.blank()
    return
  }
  view.hold(baked)
  const positions = mesh.points.flatMap(({ x, y }) => [x, -y])
  // The middle of the picture lies at the node's origin. In a picture 40 wide and high, the point
  // (10, 10) reads from (0.75, 0.25); points beyond the edge take the edge's colour.
  const uvs = mesh.points.flatMap(({ x, y }) => [clamp(0.5 + x / picture!.w, 0, 1), clamp(0.5 - y / picture!.h, 0, 1)])
  view.tintBy(0xffffff)
  view.mesh(baked.slot.texture, positions, uvs, mesh.triangles)
}

function drawDrawing(view: View, drawing: Drawing): void {
  const old = view.extras.find(extra => extra.label === inkLabel) ?? null
  const { node } = view
  // A drawing that gives the mask of its own node its shape is not shown as ink as well.
  const stencils = node.get(Mask)?.shape === drawing
  const ink = drawing.enabled && view.inMask && drawing.shapes.length > 0 && !stencils ? inkOf(drawing) : null
  if (ink) ink.label = inkLabel
  view.setExtra(old, ink)
}

function drawMask(view: View, mask: Mask, looks: Looks): void {
  const old = view.extras.find(extra => extra.label === stencilLabel) ?? null
  if (!mask.enabled) {
    // The mask is taken off before `setExtra` destroys the stencil that it uses.
    view.mask = null
    view.setExtra(old, null)
    return
  }
  // The same stencil is cleared and traced again, so it is added as a child only once and moves
  // with the view.
  const stencil = (old as Graphics | null) ?? new Graphics({ label: stencilLabel })
  const { left, top, right, bottom } = boxOf(view.node, looks)
  const { shape } = mask
  stencil.clear()
  if (shape === 'rect') stencil.rect(left, top, right - left, bottom - top).fill(0xffffff)
  else if (shape === 'ellipse') {
    const [w, h] = [(right - left) / 2, (bottom - top) / 2]
    stencil.ellipse(left + w, top + h, w, h).fill(0xffffff)
  } else {
    traceAll(stencil, shape)
    if (shape.node !== view.node) {
      // A shape from another node is traced round that node's origin, so the stencil is shifted to
      // where this origin lies in the view's space.
      const { x, y } = view.node.pointFrom(shape.node, 0, 0)
      stencil.position.set(x, -y)
    }
  }
  if (!old) view.setExtra(null, stencil)
  view.setMask({ mask: stencil, inverse: mask.inverted })
}

export function drawOpacity(view: View, opacity: Opacity): void {
  // Opacity counts from 0 to 255, and values beyond are clamped; a disabled component leaves the
  // view opaque.
  view.fade(opacity.enabled ? clamp(opacity.value, 0, 255) / 255 : 1)
}

/** At this amount an effect changes nothing, and its filter would cost a pass for nothing. */
const rests = { burn: 0, reveal: 1, fog: 0 }

function drawEffect(view: View, effect: Effect, looks: Looks): void {
  const { kind, amount, values } = effect
  const old = (view.filters as EffectFilter[] | undefined)?.[0]
  // Dropped first, so that no earlier function goes on moving a fog that has ended or become
  // another effect.
  looks.fogs.delete(view)
  if (!effect.enabled || amount === rests[kind]) {
    if (old) view.filters = []
    return
  }
  // A filter is kept while the kind stays the same, and then only its amount changes.
  const filter = old?.kind === kind ? old : new EffectFilter(kind)
  if (filter !== old) view.filters = [filter]
  filter.set(amount)
  if (kind !== 'fog') return
  const { x = 0, y = 0, radius = 0 } = values
  // The fog's place depends on where the view stands, so it is worked out whenever this function
  // is called. Measuring between two global points brings the scale into the radius: 10 units at
  // double size give 20.
  looks.fogs.set(view, () => {
    const middle = view.toGlobal({ x, y: -y })
    const edge = view.toGlobal({ x: x + radius, y: -y })
    filter.set(amount, middle.x, middle.y, Math.hypot(edge.x - middle.x, edge.y - middle.y))
  })
}

export type Drawer = (view: View, component: Component, looks: Looks) => void

/**
 * Checks that a drawing function fits its component type, then widens both so that the pairs fit
 * in one list. The cast drops that check, so a function must only get components of the type
 * beside it.
 */
const kind = <C extends Component>(type: Type<C>, draw: (view: View, component: C, looks: Looks) => void) =>
  [type, draw] as unknown as [Type<Component>, Drawer]

/** A subclass is drawn like the first kind that it extends. */
export const drawers = [
  kind(Sprite, drawSprite),
  kind(Label, drawLabel),
  kind(Mesh, drawMesh),
  kind(Drawing, drawDrawing),
  kind(Mask, drawMask),
  kind(Opacity, drawOpacity),
  kind(Effect, drawEffect),
  kind(Awaited, (view, { isLate }, { reveals }) => reveals.mark(view, isLate)),
]
