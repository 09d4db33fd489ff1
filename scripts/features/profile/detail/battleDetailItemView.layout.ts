/*
 * Builds the empty row of one participant and hands its parts to BattleDetailItemComp. The groups
 * fighter, words and deck get no x here, because the component places them once it knows the side.
 * Until its data arrives, the row shows no hero and no names.
 */
import { Button, label, layout, node, sprite } from '#engine'
import { Praises } from '#features/profile/records/Praises'
import { color, tileName } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { deckRow } from '#ui/tiles/decks/deckRow.pieces'
import { BattleDetailItemComp } from './BattleDetailItemComp'

/**
 * Shared with the boss's row and the headings of the window, which must be as wide as the columns.
 */
export const detailSize = { w: 748, h: 156 }

export default () => {
  const light = sprite('light', { picture: 'fx/glow', color: 0xffc860, light: true, w: 300, h: 260 }).node
  const hero = sprite('hero', { w: 102, h: 142 }).node
  const frame = sprite('frame', { w: 102, h: 142 })
  const mvp = sprite('mvp', { picture: 'profile/mvp', y: -56 }).node
  const figure = sprite('figure', { w: 34, h: 34, x: -40, y: 58 })
  const fighter = node('fighter', {}, light, hero, frame, mvp, figure)
  const heroName = tileName('heroName', { w: 134, size: 25, y: 48, fit: 'shrink' })
  const nickname = label('nickname', {
    size: 17,
    bold: true,
    outline: 2,
    w: 134,
    fit: 'shrink',
    align: 'center',
    y: 18,
  })
  nickname.node.add(Button)
  const result = sprite('result', { w: 112, h: 59, y: -28 })
  const words = node('words', {}, heroName, nickname, result)
  const cards = deckRow('cards', { step: 54, cardScale: 0.49 })
  const heading = label('text', { text: '称号', size: 15, color: color.gold }).node
  // There is room for three praises.
  const pictures = [0, 1, 2].map(() => sprite('praise', { w: 98, h: 32 }).node.add(RuntimeImg))
  const praised = layout('praises', { gapX: 8, anchorX: 0, x: 2, y: -57 }, heading, ...pictures).node
  const deck = node('deck', {}, cards, praised)
  const ground = sprite(
    'battleDetailItemView',
    { picture: 'popup/bg_battledetail', ...detailSize },
    fighter,
    words,
    deck,
  )
  // The component is added last, since it takes the finished parts as its fields.
  const row = ground.node.add(BattleDetailItemComp, {
    ground,
    light,
    fighter,
    hero: hero.add(RuntimeImg),
    frame,
    mvp,
    figure,
    words,
    heroName,
    nickname,
    result,
    deck,
    cards,
    praises: praised.add(Praises, { heading, pictures }),
  })
  // The handler reads userId when the name is touched, so the row can be wired before anybody is
  // assigned to it.
  nickname.node.on('click', row.showSimpleInfo, row)
  return ground.node
}
