// Runs in the page: what lies before somebody who has to play.

import { HeroCardComp } from '#battle/seats/hero/HeroCardComp'
import { CardComp } from '#battle/table/card/CardComp'
import { Button, type Component, type Node, scenes, view } from '#engine'

export interface Tap {
  what: string
  x: number
  y: number
}

function* shownBelow(node: Node): Generator<Node> {
  if (!node.active) return
  yield node
  for (const child of [...node.children]) yield* shownBelow(child)
}

function found<C extends Component>(type: new () => C, within: Node): C[] {
  return [...shownBelow(within)].flatMap(node => node.get(type) ?? [])
}

/** `share` of the width from the middle: cards of a hand lie on each other. */
function tap(what: string, node: Node | null | undefined, share = 0): Tap | null {
  if (!node?.shown) return null
  const world = node.toWorld((0.5 - node.anchorX + share) * node.width, (0.5 - node.anchorY) * node.height)
  const at = scenes.camera.toView(world.x, world.y)
  return { what, x: view.frameWidth / 2 + at.x * view.scale, y: view.frameHeight / 2 - at.y * view.scale }
}

/** The first in this order: what can be confirmed, chosen, played, refused. Nothing is tapped twice for one answer. */
export function nextTap(tried: readonly string[]): Tap | null {
  const bar = scenes.root.find('buttonbar')
  const hand = scenes.root.find('operateArea')
  if (!bar?.shown || !hand) return null
  const button = (name: string) => {
    const node = bar.find(name)
    return node?.get(Button)?.interactable === false ? null : tap(name, node)
  }
  const seat = found(HeroCardComp, scenes.root)
    .filter(one => one.activate && !one.selected)
    .map(one => tap(`seat ${one.roleId}`, one.node)!)
  const cards = found(CardComp, hand)
    .filter(one => one.activated && !one.selected)
    .map(one => tap(`card ${one.cardId}`, one.node, -0.35)!)
  const isChoosing = !!button('cancel')
  return (
    tap('option', bar.find('options')?.children[0]) ??
    button('confirm') ??
    [...(isChoosing ? seat : []), ...cards].find(one => !tried.includes(one.what)) ??
    button('cancel') ??
    button('endTurn')
  )
}
