import { paintedPicture } from '#engine/assets/pictures'
import { type Build, make } from '#engine/nodes/build'
import { type Component, drawn } from '#engine/nodes/component'

/** A picture. */
export class Sprite extends drawn({
  picture: '',
  /** multiplied with the picture's */
  color: 0xffffff,
  grey: false,
  /** a little lighter, as under the mouse */
  lit: false,
  /** adds its light to what lies below, and so does all that its node holds */
  light: false,
  /** custom: the node keeps its size; one that nobody gave a size takes the picture's, as with the others */
  size: 'custom' as 'custom' | 'trimmed' | 'raw',
  /** keeps its proportions and covers the node: what is too much lies outside */
  covers: false,
  /** which way a part of the picture grows: from the left, from below, or clockwise from the top */
  fill: 'all' as 'all' | 'x' | 'y' | 'radial',
  share: 1,
}) {
  private ownWidth = 0
  private ownHeight = 0

  override measure(): void {
    const { node } = this
    if (this.size === 'custom' && (node.width !== this.ownWidth || node.height !== this.ownHeight)) return
    const picture = this.picture ? paintedPicture(this.picture) : null
    if (!picture) return
    this.ownWidth = picture.w
    this.ownHeight = picture.h
    node.width = picture.w
    node.height = picture.h
  }

  protected override changed(field?: string): void {
    super.changed(field)
    if (field === 'picture' || field === 'size') this.resized()
  }
}

export const sprite = make(Sprite)

/** Lets a builder take a picture for the node itself. */
export function pictured<C extends Component>(build: Build<C>): Build<C, { picture?: string }> {
  return (name, props, ...kids) => {
    const { picture, ...rest } = (props ?? {}) as { picture?: string }
    const made = build(name, rest as typeof props, ...kids)
    if (picture) made.node.add(Sprite, { picture })
    return made
  }
}
