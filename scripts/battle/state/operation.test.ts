/*
 * Plays operations through `BattleMgr` in a started battle and checks what stays selected and
 * which events go out. An operation begins with a spell, may be handed to another one, and ends by
 * clearing the selection; the tests follow that path and compare the events collected by `listen`.
 * The last test covers the choice of a timed guide from a table of its own.
 */
import { expect, test, vi } from 'vitest'
import { SpellIds } from '#battle/spells/SpellIds'
import { GuideTargetType, GuideTimingType } from '#common/GameEnum'
import { GuideConf } from '#common/tables/GuideConf'
import { TableDataMgr } from '#core/TableDataMgr'
import { select, startBattle } from '#test/battles/battle'
import { putTable } from '#test/tables'
import { BattleMgr } from './BattleMgr'

/** The names of these events as they come. */
function listen(): string[] {
  // The array is returned while still empty and grows with later events, so call this only after
  // the steps that should not count.
  const heard: string[] = []
  for (const event of ['askOperate', 'endOperate', 'triggerSpell', 'role_selectChanged'] as const) {
    BattleMgr.on(event, () => heard.push(event))
  }
  return heard
}

test('the end of an operation unselects everything and is told once', async () => {
  const { deal, seatCard, role, self } = await startBattle()
  const card = deal(7)
  seatCard(2)
  BattleMgr.startSpellOperate(card.spell!, card)
  card.selected = true
  role(2).setSelected(true, false)
  select({ cards: [card], roles: [2] })
  // Listening starts after the setup, so its 'askOperate' is not counted. The role is unselected
  // without notice, which is why no 'role_selectChanged' may show up beside 'endOperate'.
  const heard = listen()
  BattleMgr.endOperate()
  expect([card.selected, role(2).selected, BattleMgr.selectedCardIds, BattleMgr.selectedRoleIds]).toEqual([
    false,
    false,
    [],
    [],
  ])
  expect([heard, BattleMgr.lastOperateSpell, self.selected]).toEqual([['endOperate'], null, false])
})

test('the same spell starts again only by force; a card can hand over to a skill with all that is selected', async () => {
  const { deal, self } = await startBattle()
  const [attack, other] = [deal(78), deal(7)]
  const heard = listen()
  BattleMgr.startSpellOperate(attack.spell!, attack)
  select({ cards: [attack] })
  BattleMgr.startSpellOperate(attack.spell!)
  expect(heard).toEqual(['askOperate'])
  const scene = self.getSpell(SpellIds.JINGONG_SCENE)!
  // The handover skips the clearing that `startSpellOperate` does first, so the attack card stays
  // selected. The forced start below does clear, and is the third 'askOperate'.
  BattleMgr.startAutoActiveSpellOperate(scene, attack)
  expect([BattleMgr.lastOperateSpell === scene, BattleMgr.selectedCardIds]).toEqual([true, [attack.id]])
  BattleMgr.startSpellOperate(scene, null, true)
  expect([heard.length, BattleMgr.selectedCardIds]).toEqual([3, []])
  BattleMgr.startSpellOperate(other.spell!, other)
  expect(heard).toHaveLength(4)
})

test('who watches is asked nothing', async () => {
  const { deal } = await startBattle()
  const heard = listen()
  vi.spyOn(TableDataMgr, 'isSpectator', 'get').mockReturnValue(true)
  BattleMgr.startActive()
  BattleMgr.startSpellOperate(deal(7).spell!)
  BattleMgr.startTriggerSpell(deal(7).spell!)
  // Even the end must stay silent for a spectator: each of these calls returns before it changes
  // state or emits.
  BattleMgr.endOperate()
  expect([heard, BattleMgr.isActive]).toEqual([[], false])
})

test('the most urgent guide that has its round and its target is shown, of equals the first', async () => {
  const { deal } = await startBattle()
  const timeType = GuideTimingType.ActionActive
  const target = { targetType: GuideTargetType.handCard, targetSpellId: SpellIds.ZHILIAO }
  const guide = (guideId: number, more: object) => ({ guideId, stepId: 1, modeId: 4, timeType, ...target, ...more })
  // Guides 120 and 121 tie at priority 1, 122 outranks them from round 2 on, and 123 has the
  // highest priority but aims at a spell whose card is never dealt.
  putTable('guide', {
    GuideConf: [
      guide(120, { priority: 1 }),
      guide(121, { priority: 1 }),
      guide(122, { priority: 5, startRound: 2 }),
      guide(123, { priority: 9, targetSpellId: SpellIds.LEIDIAN }),
    ],
  })
  GuideConf.init()
  const due = () => BattleMgr.getTimingGuideId(timeType)
  expect(due()).toBe(0)
  deal(13)
  // The result joins guide and step: guide 120 with step 1 reads 120001. Before the deal it was 0,
  // as no guide had its target in the hand.
  expect(due()).toBe(120001)
  BattleMgr.gameRound = 2
  expect(due()).toBe(122001)
  BattleMgr.addFinishTimingGuide(122)
  BattleMgr.addFinishTimingGuide(120)
  expect(due()).toBe(121001)
})
