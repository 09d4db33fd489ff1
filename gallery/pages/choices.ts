// The windows in which a battle asks for cards or a suit, or shows some.

import { SpellIds } from '#battle/spells/SpellIds'
import { SpellMaps } from '#battle/spells/SpellMaps'
import { BattleMgr } from '#battle/state/BattleMgr'
import { Card } from '#battle/state/cards/Card'
import { SelectCardWindow } from '#battle/windows/choose/SelectCardWindow'
import { SelectSuitWin } from '#battle/windows/choose/SelectSuitWin'
import selectCardWindow from '#battle/windows/choose/selectCardWindow.layout'
import selectSuitWin from '#battle/windows/choose/selectSuitWin.layout'
import { type Node, node } from '#engine'
import { logicmsg } from '#schema/messages'
import { page } from '../page'
import { startBattle } from './picks'

/**
 * Template ids, which `zone` also takes as the ids of the cards themselves.
 */
const worn = [14, 28, 36]

/**
 * Sets up both sides of a request: the zone and its cards go into `BattleMgr`, and the returned
 * object is the zone's part of the message, naming the same ids. A template doubles as its card's
 * id, so one listed twice would be the same card twice.
 */
function zone(id: number, type: number, cards: number[], card_count = 0) {
  BattleMgr.cardZoneData.set(id, new logicmsg.CardZone({ id, type, owner: 2 }))
  for (const template of cards) BattleMgr.gamecards.set(template, Card.create(template, template, true))
  return { zone_id: id, card_count, cards: cards.map(card => ({ id: card })) }
}

const shown = (window: Node) => node('page', { w: 1600, h: 900 }, window)

export default [
  page('battle/choose a card', () => {
    startBattle(3)
    const window = selectCardWindow()
    // The first zone tells only that there are four cards and names none. The second names three,
    // and its `card_count` stays 0.
    const datas = [zone(204, 4, [], 4), zone(205, 5, worn)]
    const spell = SpellMaps.createSpell(SpellIds.QIEQU, 1, 0)
    // Both bounds are 1, so exactly one card is asked for.
    const ask = { datas, min_count: 1, max_count: 1, can_cancel: true, move_type: 1, wait_time: { wait_time: 15 } }
    window.need(SelectCardWindow).show(new logicmsg.CAskChooseCard(ask), spell)
    return shown(window)
  }),
  page('battle/choose a suit', () => {
    startBattle(3)
    const window = selectSuitWin()
    const spell = SpellMaps.createSpell(200087, 1, 0)
    window.need(SelectSuitWin).show(new logicmsg.CAskOperate({ wait_data: { wait_time: 15 } }), spell)
    return shown(window)
  }),
]
