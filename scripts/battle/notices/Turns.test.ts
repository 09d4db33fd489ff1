/*
 * Sends turn, phase and wait notices to Turns over a recording table and checks what the table was
 * asked to show and which events were told. Role 1 is the player and role 2 the opponent. State
 * such as the round and the phase lives in BattleMgr, so the order of the notices within a test
 * matters.
 */
import { expect, test } from 'vitest'
import { SpellIds } from '#battle/spells/SpellIds'
import { BattleMgr } from '#battle/state/BattleMgr'
import { PhaseType } from '#common/GameEnum'
import { logicmsg } from '#schema/messages'
import { startBattle } from '#test/battles/battle'
import { ShownTable } from '#test/battles/battleTable'
import { Turns } from './Turns'

const { CNotifyPhaseWait, CNotifySubPhase, CNotifyTurn } = logicmsg
const { BEGIN, END } = CNotifySubPhase.Type

async function table() {
  const battle = await startBattle()
  const shown = new ShownTable()
  const heard: string[] = []
  // Only these two events are recorded, by name, so a test can compare the list directly.
  for (const key of ['END_COMBO', 'NOTIFY_GAMEROUND'] as const) BattleMgr.on(key, () => heard.push(key), heard)
  return { ...battle, shown, heard, turns: new Turns(shown.table) }
}

test('a combo ends with the turn, with new cards, before a duel and by itself', async () => {
  const { heard, shown, turns } = await table()
  const { COMBO, DUEL, DEAL_CAD } = CNotifySubPhase.SubPhase
  // Empties the list first, so that each answer speaks of its own notice alone.
  const ends = (tell: () => void) => {
    heard.length = 0
    tell()
    return heard.length > 0
  }
  const subPhase = (type: number, sub_phase: number) => () =>
    turns.onNotifySubPhase(new CNotifySubPhase({ role_id: 1, type, sub_phase }))
  expect([
    ends(() => turns.onNofityTurn(new CNotifyTurn({ role_id: 2, type: CNotifyTurn.Type.BEGIN }))),
    ends(() => turns.onNotifyphase(new logicmsg.CNotifyPhase({ role_id: 2, phase: PhaseType.PhaseTypeDealCard }))),
    ends(subPhase(BEGIN, DUEL)),
    ends(subPhase(END, COMBO)),
  ]).toEqual([true, true, true, true])
  // The near misses: a combo that begins, cards dealt within a turn and a duel that is over leave
  // END_COMBO untold.
  expect([ends(subPhase(BEGIN, COMBO)), ends(subPhase(BEGIN, DEAL_CAD)), ends(subPhase(END, DUEL))]).toEqual([
    false,
    false,
    false,
  ])
  // The turn was the other's, the combo is the player's.
  expect(shown.named('setActioning')).toEqual([[2], [1]])
})

test('whoever begins a duel reads once that he got fewer cards for it', async () => {
  const { role, shown, turns } = await table()
  // Role 1 gets 4 public cards and role 2 gets 6, so role 1 has 2 fewer.
  for (const { id } of BattleMgr.roles) Object.assign(role(id), { pubCardCount: 2 + 2 * id })
  const deal = (role_id: number) => {
    // Remembers how many prompts there were, so that only the new ones are returned, stripped of
    // their markup.
    const before = shown.prompts.length
    turns.onNotifyphase(new logicmsg.CNotifyPhase({ role_id, phase: PhaseType.PhaseTypeDealCard }))
    return shown.prompts.slice(before).map(text => String(text).replace(/<[^>]+>/g, ''))
  }
  turns.updateGameRound(1)
  // Seen from role 2 the difference is 4 − 6 = −2, which is no disadvantage, so nothing is said.
  expect([deal(1), deal(2)]).toEqual([[`${role(1).heroNameDesc}先手，起手少2张公共牌`], []])
  turns.updateGameRound(2)
  // The counts are still unequal; the later round alone keeps the line away.
  expect(deal(1)).toEqual([])
})

test('the attributes awake in the third round', async () => {
  const { heard, turns } = await table()
  // Four rounds but one event: the round is compared for equality, so the fourth does not tell it
  // again.
  for (const round of [1, 2, 3, 4]) turns.updateGameRound(round)
  expect([heard, BattleMgr.gameRound]).toEqual([['NOTIFY_GAMEROUND'], 4])
})

test('who holds too much gives up as much as the server says, but nothing that it protects', async () => {
  const { deal, shown, turns } = await table()
  // All three share one template, so only their ids can make the difference between them.
  const [gone, safe, free] = [deal(78), deal(78), deal(78)]
  const notice = { discarded_ids: [gone.id], not_discard_ids: [safe.id], discard_count: 2 }
  // Free play is opened beforehand, so that isActive being false at the end shows that the notice
  // closed it.
  BattleMgr.startActive()
  turns.onNotifyphasewait(
    new CNotifyPhaseWait({ role_id: 1, wait_time: 9, type: CNotifyPhaseWait.Type.DISCARD, ...notice }),
  )
  // One call with one argument, a list of one id: hence the three brackets around it within the
  // list of calls.
  expect([shown.named('removeCardByIds'), shown.named('addCardIds')]).toEqual([[[[gone.id]]], [[[gone.id]]]])
  const discard = BattleMgr.lastOperateSpell!
  expect([discard.id, BattleMgr.isActive]).toEqual([SpellIds.DISCARD, false])
  // The lower limit is 1 although the server names 2, which is only the upper one.
  expect([discard.cardFilter?.targetCntMin, discard.cardFilter?.targetCntMax]).toEqual([1, 2])
  // The protected card is refused by its id, while its twin of the same template may be chosen.
  expect([safe, free].map(card => discard.cardFilter?.isAllow(card))).toEqual([false, true])
})
