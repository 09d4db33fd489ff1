// Stands in for a running battle, over which some windows open.

import { board } from '#battle/scenes/table.pieces'
import { HeroCardComp } from '#battle/seats/hero/HeroCardComp'
import { seat } from '#battle/seats/seat.pieces'
import { Card } from '#battle/state/cards/Card'
import { CardComp } from '#battle/table/card/CardComp'
import card from '#battle/table/card/card.layout'
import { GameInfoView } from '#battle/table/GameInfoView'
import { gameInfo } from '#battle/table/info/gameInfo.pieces'
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { GameCore } from '#core/GameCore'
import { type Kid, layout, type Node, type NodeProps, node, sprite } from '#engine'

type PublicCard = [template: number, suit: number, number: number]

/** Full size, as windows show them. */
export function publicCard(template: number, suit = 0, num = 0): Node {
  const made = card()
  const view = made.need(CardComp)
  view.fixedScale = true
  view.init(Object.assign(Card.create(0, template), { suit, num }))
  return made
}

function hero(heroId: number, place: NodeProps): Node {
  const made = seat('hero', place)
  const view = made.need(HeroCardComp)
  view.init(HeroDataMgr.createHeroItem(heroId), heroId)
  view.initAttribute(6, 8, 5)
  return made
}

const hand: PublicCard[] = [
  [78, 3, 2],
  [79, 3, 9],
  [10, 2, 13],
  [13, 1, 3],
  [39, 1, 10],
  [7, 4, 5],
  [133, 4, 1],
]

function fullHand(): Kid {
  const held = [...hand.map(one => publicCard(...one)), publicCard(14)]
  return layout('hand', { gapX: -38, x: 10, y: -343 }, ...held)
}

export function battleTable(held = fullHand()): Node {
  const hud = gameInfo({ x: -650, y: 382 })
  Object.assign(hud.need(GameInfoView), { startTime: GameCore.serverTimeStamp - 372, pileCount: 86, turn: 5 })
  return node(
    'battle',
    { w: 1600, h: 900 },
    sprite('ground', { picture: 'popup/battle_bg_1', w: 2000, h: 900 }),
    board(true).root,
    hero(13, { y: 277, scale: 1.15 }),
    hero(62, { x: -690, y: -276, scale: 1.15 }),
    held,
    hud,
  )
}
