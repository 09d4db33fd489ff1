/*
 * Hands made-up move notices to the parser in a fresh battle and compares the lines that come
 * back, with their markup taken off. words() deals one card and returns the function that builds a
 * notice from type, zones and whether the card is seen.
 */
import { expect, test } from 'vitest'
import { type Init, logicmsg } from '#schema/messages'
import { startBattle } from '#test/battles/battle'
import { MoveCardRecordParser } from './MoveCardRecordParser'

/**
 * The zone id of a hand begins with its role: hand(2) is 204.
 */
const hand = (role: number) => role * 100 + 4

async function words() {
  const battle = await startBattle()
  const card = battle.deal(13)
  const parser = new MoveCardRecordParser()
  return (data: Init<logicmsg.MoveCard>, notice: Init<logicmsg.CNotifyMoveCard> = {}, seen = false) => {
    // Without cards the parser has to fall back on the counts by category.
    const cards = seen ? [{ id: card.id }] : []
    const line = parser.parseMoveCard(new logicmsg.CNotifyMoveCard({ ...notice, data: { ...data, cards } }))
    return line && { ...line, desc: line.desc.replace(/<[^>]*>/g, '') }
  }
}

test('the record names who moved which cards, or how many where they are hidden', async () => {
  const wordsOf = await words()
  // Two cards of category 1 and one of category 2, worded as 2张公共牌1张构筑牌.
  const hidden = { category_card_count: { 1: 2, 2: 1 } }
  expect([
    wordsOf({ type: 1, to_zone_id: hand(2), ...hidden }),
    wordsOf({ type: 2, from_zone_id: hand(1) }, {}, true),
    wordsOf({ type: 2, from_zone_id: hand(1) }, { spell_caster: 2 }, true),
    wordsOf({ type: 3, from_zone_id: hand(2), to_zone_id: hand(1), ...hidden }),
    wordsOf({ type: 3, to_zone_id: hand(1) }, {}, true),
  ]).toMatchObject([
    { srcRoleId: 2, desc: expect.stringContaining('获得2张公共牌1张构筑牌') },
    { srcRoleId: 0, tarRoleId: 1, desc: expect.stringContaining('弃置【') },
    { srcRoleId: 2, tarRoleId: 1, desc: expect.stringMatching(/\(敌\)弃置.*【/) },
    { srcRoleId: 1, tarRoleId: 2, desc: expect.stringMatching(/获取.*\(敌\)2张公共牌/) },
    { srcRoleId: 1, tarRoleId: 0, desc: expect.stringContaining('获得【') },
  ])
})

test('moves of shared zones, and of spells without words, leave no line', async () => {
  // The first three moves name no zone, so no role is found for them. The last goes to a hand, but
  // no spell is named that could word it.
  const wordsOf = await words()
  expect([
    wordsOf({ type: 1 }),
    wordsOf({ type: 2 }),
    wordsOf({ type: 4 }),
    wordsOf({ type: 5, to_zone_id: hand(1) }),
  ]).toEqual([null, null, null, null])
})
