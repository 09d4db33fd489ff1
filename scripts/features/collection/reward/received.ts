import type { ItemPair } from '#common/tables/rows'
import type { cmsg } from '#schema/messages'

/** Something that the player got, or would have got. */
export interface Received {
  item: ItemPair
  /** What came in its place, because the player had it. */
  turnedInto?: ItemPair
  /** Spirits leave more than one thing. */
  remains?: readonly ItemPair[]
}

function shuffle<T>(list: T[]): void {
  for (let i = list.length - 1; i > 0; i--) {
    const j = Math.floor(Math.random() * (i + 1))
    ;[list[i], list[j]] = [list[j]!, list[i]!]
  }
}

/** In the server's order. If some were owned before, all are shuffled: those would otherwise always come last. */
export function received(
  fresh: readonly ItemPair[],
  replaced: readonly Pick<cmsg.CNotifyGetItems.ReplaceItem, 'source_item' | 'new_items'>[] = [],
): Received[] {
  const all: Received[] = fresh.map(item => ({ item }))
  for (const { source_item, new_items } of replaced) {
    if (source_item) all.push({ item: source_item, turnedInto: new_items[0], remains: new_items })
  }
  if (replaced.length > 0) shuffle(all)
  // Of two of one kind the first is new, and the second is what the player has by then.
  for (const [i, one] of all.entries()) {
    const first = all.findIndex(({ item }) => item.Id === one.item.Id)
    if (!one.turnedInto && first < i) [all[first], all[i]] = [one, all[first]!]
  }
  return all
}
