import { Align, designHeight, type Node, view } from '#engine'
import { FitsScreen } from './FitsScreen'

/** In a window higher than the design the parts of this one hang at its upper edge, instead of lying round its middle. */
export class Hung extends FitsScreen {
  /** How far the screen's lower edge is below that of the design, as the part sees it from its page. */
  static roomBelow(node: Node): number {
    const more = Math.max(0, view.height - designHeight)
    const isPage = (part: Node) => part.get(Align)?.top === 0 && part.get(Align)?.bottom === 0
    let page = node.parent
    while (page && !isPage(page)) page = page.parent
    return page?.get(Hung) ? more : more / 2
  }

  /** Half the design below its upper edge: there its parts have their origin. */
  protected override fit(): void {
    const { node } = this
    node.anchorY = view.height > designHeight ? 1 - designHeight / 2 / view.height : 0.5
    node.get(Align)?.apply()
    Align.applyBelow(node)
  }
}
