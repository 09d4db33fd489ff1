/*
 * Takes things out of a player's collections, either by given ids or because their time is over.
 * Both ways end in lose, which deletes first, then tells the client kind by kind, and at last lets
 * the server tidy up what was in use.
 */
import { cmsg } from '#schema/messages'
import type { Player } from '#server/Player'

/** Ids of what goes. */
interface Gone {
  items?: readonly number[]
  heroes?: readonly number[]
  skins?: readonly number[]
  buildCards?: readonly number[]
  titles?: readonly number[]
}

/** The player does not have these any more. What was in use of them leaves decks and is taken off. */
export function lose(player: Player, gone: Gone): void {
  const { items = [], heroes = [], skins = [], buildCards = [], titles = [] } = gone
  const { state } = player
  for (const id of items) delete state.items[id]
  for (const id of heroes) delete state.heroes[id]
  for (const id of skins) delete state.skins[id]
  for (const id of buildCards) delete state.buildCards[id]
  for (const id of titles) delete state.titles[id]
  if (items.length) player.tell(cmsg.CNotifyDeleteItem, { item_id: [...items] })
  if (heroes.length) player.tell(cmsg.CNotifyDeleteHeroCard, { hero_id: [...heroes] })
  if (skins.length) player.tell(cmsg.CNotifyDeleteSkin, { skin_id: [...skins] })
  if (buildCards.length) player.tell(cmsg.CNotifyDeleteBuildCard, { build_card_id: [...buildCards] })
  if (titles.length) player.tell(cmsg.CNotifyDeleteTitle, { title_id: [...titles] })
  // Called once for the whole batch, when the state no longer holds any of it.
  player.server.lost(player)
}

type Lent = Record<number, { expire_time: number }>

/** What was lent for a time goes back. */
export function returnLoans(player: Player): void {
  const { state, server } = player
  const { now } = server
  const ended = (lent: Lent) => {
    const ids: number[] = []
    // An end of 0 means owned for good and is skipped. At 1000, an end of 1000 is over and 1001 is
    // not. Keys of for-in are strings, so they become numbers again.
    for (const id in lent) if (lent[id]!.expire_time && lent[id]!.expire_time <= now) ids.push(Number(id))
    return ids
  }
  const gone = {
    items: ended(state.items),
    heroes: ended(state.heroes),
    skins: ended(state.skins),
    buildCards: ended(state.buildCards),
    titles: ended(state.titles),
  }
  // Without this check the server would be told of a loss when nothing has ended.
  if (Object.values(gone).some(ids => ids.length)) lose(player, gone)
}
