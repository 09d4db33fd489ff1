// What was drawn, from the opening of the sun on; the page plays like the window.

import { type Node, node } from '#engine'
import { DrawResultWin } from '#features/shop/recruit/result/DrawResultWin'
import drawcardItemWin from '#features/shop/recruit/result/drawcardItemWin.layout'
import drawcardWin from '#features/shop/recruit/result/drawcardWin.layout'
import { cmsg, gamedef, type Init } from '#schema/messages'
import { page } from '../../page'

/**
 * The reason is sent with the items in each notice, as one of the message's own fields.
 */
const { ICR_HERO_RECRUIT, ICR_BUILD_CARD_RECRUIT, ICR_RECRUIT_BY_GOLD } = gamedef.ItemChangeReason
/**
 * Adds a short number to the base of its kind: 300_000 and 57 give Id 300057. Each thing comes
 * once.
 */
const things = (first: number, ids: number[]) => ids.map(id => ({ Id: first + id, Count: 1 }))
/**
 * Nine, because the page adds one replaced item to make a draw of ten; the cards below are nine
 * for the same reason.
 */
const gods = things(300_000, [1, 3, 57, 34, 26, 27, 17, 6, 13])
const cards = things(200_000, [1, 2, 8, 12, 18, 19, 26, 30, 31])
/** Of a god and of a card that the player had already. */
const [godTwin, cardTwin] = [
  { source_item: { Id: 300_040, Count: 1 }, new_items: [{ Id: 4_444_449, Count: 60 }] },
  { source_item: { Id: 200_039, Count: 1 }, new_items: [{ Id: 4_222_229, Count: 40 }] },
]

/**
 * Both layouts carry the same DrawResultWin, so one function serves all pages; what differs is the
 * layout and the notice.
 */
function drawn(window: Node, notice: Init<cmsg.CNotifyGetItems>): Node {
  window.need(DrawResultWin).show(new cmsg.CNotifyGetItems(notice))
  return node('page', { w: 1600, h: 900 }, window)
}

/**
 * The single draw slices out only index 2, Id 300057, and has no replacement. The gold draw mixes
 * two gods, five cards and two other items, nine in all, with one replaced card.
 */
export default [
  page('draw', () =>
    drawn(drawcardWin(), { change_reason: ICR_HERO_RECRUIT, get_items: gods, replace_items: [godTwin] }),
  ),
  page('draw_cards', () =>
    drawn(drawcardWin(), { change_reason: ICR_BUILD_CARD_RECRUIT, get_items: cards, replace_items: [cardTwin] }),
  ),
  page('draw_single', () => drawn(drawcardWin(), { change_reason: ICR_HERO_RECRUIT, get_items: gods.slice(2, 3) })),
  page('draw_gold', () =>
    drawn(drawcardItemWin(), {
      change_reason: ICR_RECRUIT_BY_GOLD,
      get_items: [...gods.slice(0, 2), ...cards.slice(0, 5), { Id: 10_017, Count: 1 }, { Id: 4_444_449, Count: 80 }],
      replace_items: [cardTwin],
    }),
  ),
]
