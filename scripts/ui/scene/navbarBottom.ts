import { Button, Component, type Node, Sprite } from '#engine'

function buttonsBelow(node: Node): Node[] {
  return [...(node.get(Button) ? [node] : []), ...node.children.flatMap(buttonsBelow)]
}

/** A bar whose buttons show a picture only while they are pressed or under the mouse. */
export class navbarBottom extends Component {
  override onLoad(): void {
    for (const button of buttonsBelow(this.node)) {
      const clear = () => {
        const sprite = button.get(Sprite)
        if (sprite) sprite.picture = ''
      }
      for (const end of ['mouse-leave', 'touch-end', 'touch-cancel']) button.on(end, clear, this)
    }
  }
}
