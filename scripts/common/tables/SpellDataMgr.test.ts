/*
 * Checks the spell lookups against a few hand-made rows put in place of the real sheets. The
 * sheets go in first and init then indexes them once for the whole run. The tests share that state
 * and the session, so what a test changes in the session has to be put back.
 */
import { afterAll, beforeAll, expect, test } from 'vitest'
import { connectSession, session } from '#common/session'
import { putTable, shipTables } from '#test/tables'
import { SpellDataMgr } from './SpellDataMgr'

afterAll(shipTables)

/**
 * A shallow copy made while loading, before a test swaps isCaiquan, so it still holds the
 * functions the session had then.
 */
const before = { ...session }
afterAll(() => connectSession(before))

beforeAll(() => {
  putTable('spell', {
    Spell: [
      { SpellId: 1, Name: '斩', SpellType: 1, Tags: [4] },
      { SpellId: 2, Name: '灵', SpellType: 6 },
    ],
    Buff: [
      { Id: 1, Name: '封禁', Tag: [5, 1] },
      { Id: 3, Name: '虚弱' },
    ],
    SpellPrompt: [
      { SpellId: 1, Name: '斩', mainStat: 0 },
      { SpellId: 2, Name: '灵' },
    ],
    SpellPromptRPS: [{ SpellId: 1, Name: '石头' }],
  })
  putTable('spell_filter', { CardFilter: {}, RoleFilter: { '10001': { targetCntMin: 1 } } })
  putTable('global_conf', { GlobalConf: [{ HeroMainStatsSpell: [{ StatsType: 0, SpellId: 200100 }] }] })
  SpellDataMgr.init()
})

test('tags become sets, also where there are none', () => {
  expect([1, 2].map(id => SpellDataMgr.getSpellData(id)?.TagData.size)).toEqual([1, 0])
  // The methods can be handed to map bare because they name their class instead of using this.
  // Buff 3 has no Tag and buff 9 no row; both count as not hidden.
  expect([1, 3, 9].map(SpellDataMgr.buffIsHidden)).toEqual([true, false, false])
  expect([1, 2, 9].map(SpellDataMgr.isSpiritSpell)).toEqual([false, true, false])
})

test('rock-paper-scissors has its own prompts where there are some', () => {
  const names = () => [1, 2, 9].map(id => SpellDataMgr.getSpellPromptData(id)?.Name)
  expect(names()).toEqual(['斩', '灵', undefined])
  connectSession({ isCaiquan: () => true })
  // Spell 2 has no row among the special prompts and falls back to the ordinary one; spell 9 is in
  // neither sheet.
  expect(names()).toEqual(['石头', '灵', undefined])
  connectSession(before)
})

test('main attributes: 0 is strength, missing is none', () => {
  // Spell 2 leaves out mainStat, and undefined is not 0.
  expect([1, 2].map(id => SpellDataMgr.spellIsMainStat(id, 0))).toEqual([true, false])
  expect([0, 1].map(SpellDataMgr.getMainStatSpellId)).toEqual([200100, 0])
})

test('filters are found by the text of the spell id', () => {
  expect(SpellDataMgr.getRoleFilterData(10001)?.targetCntMin).toBe(1)
  expect(SpellDataMgr.getCardFilterData(10001)).toBeUndefined()
})
