// What lies before somebody who has to play. Runs in the page.
import { SpellComp } from '#battle/hand/spells/SpellComp'
import { HeroCardComp } from '#battle/seats/hero/HeroCardComp'
import { BattleMgr } from '#battle/state/BattleMgr'
import { CardComp } from '#battle/table/card/CardComp'
import { Button, type Component, type Node, scenes, view } from '#engine'

/** `share` of the node's width from its middle: cards of a hand lie on each other. */
export interface Choice {
  /**
   * Also the key by which a choice is remembered in tried, so it has to stay the same between two
   * looks.
   */
  what: string
  node: Node
  share: number
}

/**
 * In coordinates of the page, ready for a mouse click.
 */
export interface Tap {
  what: string
  x: number
  y: number
}

/**
 * Skips an inactive node with all that lies below it, and lists parents before their children.
 */
function found<C extends Component>(type: new () => C, within: Node, all: C[] = []): C[] {
  if (!within.active) return all
  const one = within.get(type)
  if (one) all.push(one)
  for (const child of within.children) found(type, child, all)
  return all
}

/**
 * Null for what is not shown, so that the order of preference can be a chain of ??.
 */
function choice(what: string, node: Node | null | undefined, share = 0): Choice | null {
  return node?.shown ? { what, node, share } : null
}

/** The first in this order: what can be confirmed, chosen, played, refused. Nothing is tapped twice for one answer. */
export function nextChoice(tried: readonly string[]): Choice | null {
  const explanation = choice('explanation', scenes.root.child('guidePrompt')?.children[1])
  if (explanation) return explanation
  const windows = scenes.root.child('popup')?.children ?? []
  // An open window for choosing takes the place of both the button bar and the hand, so cards
  // behind it are not offered.
  const window = windows.find(one => one.shown && ['selectCardWindow', 'selectSuitWin'].includes(one.name))
  const bar = window ?? scenes.root.find('buttonbar')
  const hand = window ?? scenes.root.find('operateArea')
  if (!bar?.shown || !hand) return null
  const button = (name: string) => {
    const node = bar.find(name)
    // Only a button that says it takes no taps is left out; a node without a Button still counts.
    return node?.get(Button)?.takesTaps === false ? null : choice(name, node)
  }
  const seats = found(HeroCardComp, scenes.root)
    .filter(one => one.activate && !one.selected)
    .map(one => choice(`seat ${one.roleId}`, one.node)!)
  // Cards with id 0 are named by their place among those that can still be chosen. They are tapped
  // 35 percent of their width left of the middle, where the next card does not cover them.
  const cards = found(CardComp, hand)
    .filter(one => one.activated && !one.selected)
    .map((one, i) => choice(`card ${one.cardId || i}`, one.node, -0.35)!)
  const skills = window
    ? []
    : found(SpellComp, scenes.root)
        .filter(one => one.activated && !one.selected)
        .map(one => choice(`skill ${one.spellId}`, one.node)!)
  // While the spell in hand needs at least one target, seats are offered instead of skills; cards
  // follow in both cases.
  const isChoosing = !!BattleMgr.lastOperateSpell?.roleFilter?.targetCntMin
  return (
    choice('option', bar.find('options')?.children[0]) ??
    button('confirm') ??
    choice('suit', window?.find('suit_1')) ??
    [...(isChoosing ? seats : skills), ...cards].find(one => !tried.includes(one.what)) ??
    button('cancel') ??
    button('endTurn')
  )
}

/** Where in the window. */
export function nextTap(tried: readonly string[]): Tap | null {
  const next = nextChoice(tried)
  if (!next) return null
  const { what, node, share } = next
  // With an anchor of 0.5, a width of 100 and a share of -0.35, the point lies 35 units left of
  // the middle.
  const world = node.toWorld((0.5 - node.anchorX + share) * node.width, (0.5 - node.anchorY) * node.height)
  return { what, ...view.toPage(scenes.camera.toView(world.x, world.y)) }
}
