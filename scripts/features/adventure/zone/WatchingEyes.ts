import { Component, type Node, tween } from '#engine'

const maxPairs = 3

/** Where nobody has been, somebody waits: pairs of eyes that close now and then. */
export class WatchingEyes extends Component {
  override onLoad(): void {
    this.node.children.forEach((pair, i) => {
      const { scaleY } = pair
      const blink = tween(pair)
        .wait(2.3 + i)
        .to(0.08, { scaleY: 0 })
        .to(0.14, { scaleY })
      blink.repeat().start()
    })
  }

  lurkAt(places: readonly Node[]): void {
    this.node.children.forEach((pair, i) => {
      const place = i < maxPairs ? places[i] : undefined
      pair.active = place !== undefined
      if (place) Object.assign(pair, { x: place.x, y: place.y + 40 })
    })
  }
}
