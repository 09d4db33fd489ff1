/*
 * Shows one picture per non-empty title, drops titles beyond the number of pictures, and hides the
 * heading when there is no title at all.
 */
import { Component, type Node } from '#engine'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'

/** What somebody is praised for after a battle. */
export class Praises extends Component {
  heading!: Node
  pictures!: RuntimeImg[]

  set titles(titles: readonly string[]) {
    this.heading.active = titles.some(Boolean)
    for (const [i, picture] of this.pictures.entries()) {
      const title = titles[i]
      picture.node.active = !!title
      if (title) picture.load(`mvp/${title}`)
    }
  }
}
