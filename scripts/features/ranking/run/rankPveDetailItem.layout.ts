/*
 * Builds the row of one hero: skin and frame, force, name, hit points and two decks side by side.
 * The columns are exported because the window's layout places its headlines by them, so a change
 * here moves both.
 */
import { label, sprite } from '#engine'
import { color, signs, tileName } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { deckRow } from '#ui/tiles/decks/deckRow.pieces'
import { RankPveDetailItem } from './RankPveDetailItem'

/**
 * As wide as the party list in the window's layout.
 */
const [w, h] = [1480, 168]
const decks = { step: 68, cardScale: 0.56, places: 8 }
/** Places of the columns, which the headlines above them use too. */
export const partyColumns = { hero: -678, name: -540, cards: -444, warCards: 156 }

export default () => {
  const skin = sprite('skin', { w: 102, h: 142, x: partyColumns.hero }).node
  const force = sprite('force', { w: 34, h: 34, x: -600, y: 36 })
  const heroName = tileName('name', { w: 130, size: 25, align: 'left', anchorX: 0, x: -578, y: 36, fit: 'shrink' })
  const life = sprite('life', { picture: signs.life, w: 30, h: 30, x: -600, y: -18 })
  const hp = label('hp', { size: 26, bold: true, color: color.good, outline: 2, anchorX: 0, x: -574, y: -18 })
  // Eight places at a step of 68 make 544, which fits into the 600 between the two decks (156 -
  // -444).
  const cardLayout = deckRow('cards', { ...decks, x: partyColumns.cards })
  const cardPveLayout = deckRow('warCards', { ...decks, x: partyColumns.warCards })
  const root = sprite(
    'rankPveDetailItem',
    { picture: 'kit/row', w, h },
    skin,
    sprite('frame', { picture: 'kit/quality_4', w: 102, h: 142, x: partyColumns.hero }),
    force,
    heroName,
    life,
    hp,
    cardLayout,
    cardPveLayout,
  ).node
  // The skin is handed over as a RuntimeImg on its node, since RankPveDetailItem loads the picture
  // at run time.
  root.add(RankPveDetailItem, { skinRunTime: skin.add(RuntimeImg), force, heroName, HP: hp, cardLayout, cardPveLayout })
  return root
}
