import {
  type Batch,
  type BatchableElement,
  type Batcher,
  type BLEND_MODES,
  type BoundsData,
  type Container,
  ExtensionType,
  extensions,
  type InstructionSet,
  type Matrix,
  type Renderer,
  type RenderPipe,
  type Texture,
  ViewContainer,
} from 'pixi.js'
import type { Node } from '#engine/nodes/node'
import { isOnPage } from '#engine/render/painting/atlas'

const pipe = 'textured'
/** Pictures of what is hidden would be painted last. */
const minOpacity = 0.005

/** Textured triangles in the view's space: one rectangle, or a mesh for slices and partial fills. */
export class Shape implements BatchableElement {
  readonly batcherName = 'default'
  readonly topology = 'triangle-list'
  readonly indexOffset = 0
  readonly attributeOffset = 0
  texture!: Texture
  packAsQuad = true
  attributeSize = 4
  indexSize = 6
  bounds: BoundsData = { minX: 0, minY: 0, maxX: 0, maxY: 0 }
  positions: number[] | Float32Array = []
  uvs: number[] | Float32Array = []
  indices: number[] | Uint16Array = []
  tint = 0xffffff // blue first
  /** Its texture holds nothing else. */
  alone = false
  /** Letters stand on whole pixels, unless they grow or turn. */
  snaps = false
  _textureId = 0
  _attributeStart = 0
  _indexStart = 0
  declare _batcher: Batcher
  declare _batch: Batch
  /** More or fewer vertices than the batch has room for. */
  outgrown = true

  constructor(private readonly view: View) {}

  get blendMode(): BLEND_MODES {
    return this.view.groupBlendMode
  }
  get transform(): Matrix {
    return this.view.groupTransform
  }
  get roundPixels(): 0 | 1 {
    const { a, b } = this.transform
    return this.snaps && a === 1 && b === 0 ? 1 : 0
  }
  /** A group's own alpha is applied to the group as a whole. */
  get color(): number {
    const { renderGroup, groupAlpha } = this.view
    const alpha = renderGroup ? 1 : groupAlpha
    return this.tint + (((alpha * 255) | 0) << 24)
  }
}

/** Something on a texture page that views share; it is freed when the last one leaves. */
export interface Held {
  /** It cannot be painted. */
  isLost?: boolean
  leave(view: View): void
}

/** Stands for one node; draws the node's own picture or text and holds its children. */
export class View extends ViewContainer {
  override renderPipeId = ''
  override allowChildren = true
  readonly batched = true
  shape: Shape | null = null
  /** Pixi objects of its own, for what is no textured shape; always the first children. */
  readonly extras: Container[] = []
  /** Its node's own layer lies in the camera's mask, or its whole tree is hidden. */
  inMask = true
  /** Nothing in this tree does. */
  masked = false
  /** Its last changes came with its coming into sight. */
  isAppearing = false
  /** Changes of the node that are not drawn yet; at first all. */
  missed = ~0
  /** How large it stood on the screen when it was painted, and a moment ago; 0 when it never was. */
  zoom = 0
  lastZoom = 0
  /** How much larger its picture is than it was painted to be. */
  stretch = 1
  /** What is drawn and, until that is painted, what takes its place. */
  held: Held | null = null
  awaited: Held | null = null
  private ownAlpha = 1
  private waits = false

  constructor(readonly node: Node) {
    super({})
  }

  quad(texture: Texture, left: number, top: number, right: number, bottom: number): void {
    const shape = this.use(texture)
    if (!shape.packAsQuad) {
      shape.packAsQuad = true
      shape.attributeSize = 4
      shape.indexSize = 6
      shape.outgrown = true
    }
    const { bounds } = shape
    bounds.minX = left
    bounds.minY = top
    bounds.maxX = right
    bounds.maxY = bottom
    this.onViewUpdate()
  }

  /** `uvs` count from 0 to 1 over the picture. */
  mesh(texture: Texture, positions: number[], uvs: number[], indices: number[] | Uint16Array): void {
    const shape = this.use(texture)
    if (shape.packAsQuad || shape.indexSize !== indices.length || shape.attributeSize !== positions.length / 2) {
      shape.packAsQuad = false
      shape.attributeSize = positions.length / 2
      shape.indexSize = indices.length
      shape.outgrown = true
    }
    const { x0, y0, x2, y2 } = texture.uvs
    shape.positions = positions
    shape.uvs = uvs.map((uv, i) => (i & 1 ? y0 + uv * (y2 - y0) : x0 + uv * (x2 - x0)))
    shape.indices = indices
    this.onViewUpdate()
  }

  blank(): void {
    if (!this.renderPipeId) return
    this.renderPipeId = ''
    this.rebuild()
  }

  tintBy(color: number): void {
    const shape = (this.shape ??= new Shape(this))
    const tint = ((color & 0xff) << 16) | (color & 0xff00) | (color >> 16)
    if (shape.tint === tint) return
    shape.tint = tint
    if (this.renderPipeId) this.onViewUpdate()
  }

  /** Shows something else from now on. */
  hold(held: Held | null): void {
    if (this.awaited !== held) this.awaited?.leave(this)
    if (this.held !== held) this.held?.leave(this)
    this.awaited = null
    this.held = held
  }

  /** Shows something else as soon as it is painted. */
  wait(held: Held): void {
    if (this.awaited === held) return
    this.awaited?.leave(this)
    this.awaited = held
  }

  /** As its node wants it. */
  fade(alpha: number): void {
    this.ownAlpha = alpha
    this.mix()
  }

  /** Nobody sees it until it is whole. */
  rest(waits: boolean): void {
    if (waits === this.waits) return
    this.waits = waits
    this.mix()
  }

  private mix(): void {
    this.alpha = this.ownAlpha * (this.waits ? minOpacity : 1)
  }

  /** Puts one in the place of another, or takes it away. */
  setExtra(old: Container | null, extra: Container | null): void {
    if (old === extra) return
    if (old) {
      this.extras.splice(this.extras.indexOf(old), 1)
      old.destroy({ children: true, context: true })
    }
    if (!extra) return
    this.extras.push(extra)
    this.addChildAt(extra, this.extras.length - 1)
  }

  protected override updateBounds(): void {
    const { shape, _bounds: bounds } = this
    bounds.clear()
    if (!shape || !this.renderPipeId) return
    if (shape.packAsQuad) bounds.addFrame(shape.bounds.minX, shape.bounds.minY, shape.bounds.maxX, shape.bounds.maxY)
    else bounds.addVertexData(Float32Array.from(shape.positions), 0, shape.positions.length)
  }

  private use(texture: Texture): Shape {
    const shape = (this.shape ??= new Shape(this))
    if (!this.renderPipeId) {
      this.renderPipeId = pipe
      this.rebuild()
    } else if (shape.alone && shape.texture !== texture) this.rebuild() // or the batch would bind what is freed
    shape.texture = texture
    shape.alone = !isOnPage(texture)
    return shape
  }

  private rebuild(): void {
    const group = this.renderGroup ?? this.parentRenderGroup
    if (group) group.structureDidChange = true
  }
}

class TexturedPipe implements RenderPipe<View> {
  static extension = { type: [ExtensionType.WebGLPipes], name: pipe }

  constructor(private readonly renderer: Renderer) {}

  addRenderable(view: View, instructions: InstructionSet): void {
    const shape = view.shape!
    shape.outgrown = false
    this.renderer.renderPipes.batch.addToBatch(shape, instructions)
  }

  updateRenderable(view: View): void {
    const shape = view.shape!
    shape._batcher.updateElement(shape)
  }

  /** Answers whether the batches have to be built anew. */
  validateRenderable(view: View): boolean {
    if (view.globalDisplayStatus < 7) return false // in no batch
    const shape = view.shape!
    return shape.outgrown || !shape._batcher.checkAndUpdateTexture(shape, shape.texture)
  }

  destroy(): void {}
}

extensions.add(TexturedPipe)
