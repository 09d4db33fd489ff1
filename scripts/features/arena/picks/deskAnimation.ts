import { Component, type Node, Sprite } from '#engine'

/** The art of the finished deck, which the clips of its node gather. */
export class deskAnimation extends Component {
  cardNodeArr: Node[] = []

  set setCardImg(pictures: readonly string[]) {
    for (const [i, node] of this.cardNodeArr.entries()) node.need(Sprite).picture = pictures[i] ?? ''
  }

  override onDestroy(): void {
    this.cardNodeArr = []
  }
}
