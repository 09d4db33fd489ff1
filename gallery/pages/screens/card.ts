// A card and a hero seen large.

import { CardDataMgr } from '#common/tables/CardDataMgr'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { type Node, node } from '#engine'
import { CardInfoWin } from '#features/collection/info/CardInfoWin'
import cardInfo from '#features/collection/info/cardInfo.layout'
import { HeroInfoWin } from '#features/collection/info/HeroInfoWin'
import heroInfo from '#features/collection/info/heroInfo.layout'
import { gamedef } from '#schema/messages'
import { page } from '../../page'
import { lobby } from '../../parts'
import { deckEditor } from './deck'

/** Opened from a tile in the middle of what lies behind. */
function card(behind: Node, cardId: number, deck: readonly number[] | null): Node {
  // Callers give a build card's id, while the window wants the template behind it. An id missing
  // from the table throws here.
  const { TemplateId: tmplId } = CardDataMgr.GetBuildCardData(cardId)!
  const window = cardInfo()
  // The page is put together before show, because show receives this root along with the tile's
  // position.
  const root = node('page', { w: 1600, h: 900 }, behind, window)
  // A deck decides two things at once: with null the owned state is enabled and the third argument
  // is false; with [1005] it is the other way round.
  const param = { tmplId, enableOwnStatu: !deck }
  window.need(CardInfoWin).show(param, deck, !!deck, { x: 0, y: 0 }, [root, 154])
  return root
}

function missingCard(): Node {
  // Fills the stock of one item, but adds no build card 1024 to the player, so the card is shown
  // as one to be gained.
  UserDataMgr.itemData.updateItem([new gamedef.Item({ item_id: 4222229, count: 2150 })])
  return card(lobby(), 1024, null)
}

function hero(): Node {
  const window = heroInfo()
  window.need(HeroInfoWin).show(13)
  return node('page', { w: 1600, h: 900 }, lobby(), window)
}

export default [
  page('card', missingCard),
  page('card_deck', () => card(deckEditor(), 1019, [1005])),
  page('card_public', () => {
    // Bypasses card(): this template id is given directly, without a deck, an owned state or a
    // tile to open from.
    const window = cardInfo()
    window.need(CardInfoWin).show({ tmplId: 1 })
    return node('page', { w: 1600, h: 900 }, lobby(), window)
  }),
  page('hero_info', hero),
]
