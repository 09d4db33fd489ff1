// A phone shows the design at less than half its size: there letters and buttons grow, and then fit the room they have.
// Rows and columns (`layout`) keep what lies beside them out of their way. Only where a phone has another arrangement does
// a layout ask for one, best once for all of its parts.
import { GameCore } from '#core/GameCore'
import { type Label, type Node, type NodeProps, sprite, view } from '#engine'
import { LabelSizeChangeComponent } from '#ui/controls/labels/LabelSizeChangeComponent'

// Letters. Labels grow by themselves, as soon as they know how small they are shown: see `Label.seenAt`.

/** Smaller rows are about to grow in. */
const minRowScale = 0.3

/** How small the rows around it show a node. What still grows in counts as grown. */
export function seenScale(node: Node): number {
  let scale = 1
  for (let part: Node | null = node; part && part.name !== 'body'; part = part.parent) {
    if (part.scaleX > minRowScale) scale *= part.scaleX
  }
  return scale
}

/** The smallest letters that can be read in what is shown at this scale; `least` is what all devices show. */
export const readable = (scale = 1, least = 0): number => Math.max(least, view.legible) / scale

/** How much larger a part with letters of this size has to be. */
export const growth = (letters: number, scale: number): number => Math.max(1, readable(scale) / letters)

/** These are larger on tablets too, before what they lie on measures them. */
export function enlarge(...texts: Label[]): void {
  for (const { node } of texts) node.add(LabelSizeChangeComponent, { addFontSize: 2 }).setFont()
}

/** The size of a picture with letters in it. They cannot grow alone, so all of it does as far as it has room. */
export function lettered(w: number, h: number, most = 1.2): { w: number; h: number } {
  const scale = GameCore.isNative ? most : 1
  return { w: w * scale, h: h * scale }
}

/** The sign of a VIP level is equally large everywhere on a phone. */
export const vipSign = (drawn: NodeProps): Node =>
  sprite('vip', GameCore.isNative ? { ...drawn, w: 88, h: 42 } : drawn).node

const onPhones = (units: number, least: number): number => (GameCore.isNative ? Math.max(units, least) : units)

/** The height of a bar on which a number stands. */
export const written = (units: number): number => onPhones(units, 28)

// Buttons

/** The least that a thumb hits. */
export const minThumbSize = 83
/** Where many tabs stand below each other. */
export const leastThumbSize = 76

/**
 * The height of a button, or the way from one to the next: a thumb needs more room than an arrow. `thumb` is less where
 * many have to stand close to each other.
 */
export const apart = (units: number, thumb = 100): number => onPhones(units, thumb)

/** The size of a round button, or the height of another: larger where those that lie `apart` have room. */
export const rounded = (units: number): number => onPhones(units, 64)

/** A small button on something that answers too: there a thumb that comes down beside it would mean the other. */
export function thumbed(button: Node): Node {
  const [w, h] = [apart(button.width, minThumbSize) / 2, apart(button.height, minThumbSize) / 2]
  if (GameCore.isNative) button.hits = (x, y) => Math.abs(x) <= w && Math.abs(y) <= h
  return button
}
