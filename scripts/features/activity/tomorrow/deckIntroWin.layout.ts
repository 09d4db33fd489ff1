/*
 * Builds the deck's window, with the name and the story in a column on the left and a grid of
 * cards on the right. DeckIntroWin fills all three in show(), so the grid is empty until then.
 */
import { label, layout, richText, sprite } from '#engine'
import { closeButton, color, gold, scrim, windowRoot } from '#ui/look/look'
import { DeckIntroWin } from './DeckIntroWin'

const size = { w: 1340, h: 660 }
/** The middle of the column with the god, and of the cards beside it. */
const [storyX, cardsX] = [-452, 214]

export default () => {
  const lb_deckName = label('name', {
    font: 'brush',
    size: 92,
    gradient: gold,
    outline: 4,
    w: 400,
    fit: 'shrink',
    align: 'center',
    x: storyX,
    y: -96,
  })
  const introText = richText('text', {
    size: 20,
    color: color.text,
    maxWidth: 364,
    lineHeight: 31,
    x: storyX,
    y: -228,
  })
  // Four slots of 186 with three gaps of 20 make 804, so the grid reaches from -188 to 616, inside
  // the window's half width of 670.
  const deckContainer = layout('cards', { dir: 'grid', columns: 4, gapX: 20, gapY: 20, x: cardsX })
  const close = closeButton({ x: size.w / 2 - 10, y: size.h / 2 - 10 })
  const ground = sprite('ground', { picture: 'deckIntro/ground' })
  const root = windowRoot('deckIntroWin', size, scrim(), ground, lb_deckName, introText, deckContainer, close)
  const window = root.add(DeckIntroWin, { lb_deckName, introText, deckContainer })
  close.node.on('click', window.onClose, window)
  return root
}
