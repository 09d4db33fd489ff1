// How a deck is played, and the cards that are in it.

import { words_ch } from '#common/words_ch'
import { label, layout, type Node, node, richText, sprite } from '#engine'
import { closeButton, color, gold, scrim, windowRoot } from '#ui/look/look'
import { page } from '../../page'
import { buildCard, lobby } from '../../parts'
import { deckCards, rewardTomorrow } from './reward_tomorrow'

/**
 * Used for the window and for the close button, which sits 10 inside the top right corner, at 660,
 * 320.
 */
const size = { w: 1340, h: 660 }
/** The middle of the column with the god, and of the cards beside it. */
const [storyX, cardsX] = [-452, 214]

/**
 * Four slots of 186 with gaps of 20 make a row of 804 around x 214. The slots have a fixed size,
 * so the grid does not depend on how large a scaled card turns out.
 */
function deckIntro(): Node {
  return windowRoot(
    'deckIntro',
    size,
    scrim(),
    sprite('ground', { picture: 'deckIntro/ground' }),
    label('lb_deckName', {
      text: words_ch.mrfl_deck_name,
      font: 'brush',
      size: 92,
      gradient: gold,
      outline: 4,
      x: storyX,
      y: -96,
    }),
    richText('introText', {
      text: words_ch.mrfl_deck_desc,
      size: 20,
      color: color.text,
      maxWidth: 364,
      lineHeight: 31,
      x: storyX,
      y: -228,
    }),
    layout(
      'deckContainer',
      { dir: 'grid', columns: 4, gapX: 20, gapY: 20, x: cardsX },
      ...deckCards().map(id => node('slot', { w: 186, h: 254 }, buildCard(id, { scale: 1.21 }))),
    ),
    closeButton({ x: size.w / 2 - 10, y: size.h / 2 - 10 }),
  )
}

/**
 * The order is the depth: lobby, then the reward window, then this one with its scrim over both.
 */
export default [page('deck_intro', () => node('screen', { w: 1600, h: 900 }, lobby(), rewardTomorrow(), deckIntro()))]
