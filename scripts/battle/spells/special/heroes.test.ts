/*
 * Checks hero skills in a started battle: when they can be used, their place on the bar, the cards
 * and roles they accept, and the texts or messages they give. startBattle supplies the player's
 * seat and the helpers that deal cards, add buffs and collect sent messages. Apart from the
 * judgement at the end, skills come from self.getSpell. Their answers follow the current stats,
 * selection, mode and turn, so the state is set before a skill is read.
 */
import { expect, test, vi } from 'vitest'
import { SpellIds } from '#battle/spells/SpellIds'
import { SpellMaps } from '#battle/spells/SpellMaps'
import { BattleMgr } from '#battle/state/BattleMgr'
import { gameconf, logicmsg } from '#schema/messages'
import { modes, select, startBattle } from '#test/battles/battle'

test('skills ask different things of their hero', async () => {
  const { self, deal } = await startBattle()
  const usable = (spellId: number, stats: object = {}) => {
    // Defaults are written before the overrides, so a stat changed for one call is back to normal
    // in the next.
    Object.assign(self, { hp: 9, intellect: 3, speed: 1, strengthBase: 1, intellectBase: 1, speedBase: 1 }, stats)
    self.addSpell(spellId)
    return self.getSpell(spellId)!.activated
  }
  BattleMgr.startActive()
  // Health must be above 6: 9 passes, exactly 6 is refused.
  expect([usable(200073), usable(200073, { hp: 6 })]).toEqual([true, false])
  // Base values count here: speed 9 does not make up for a speedBase of 3 where 4 is needed.
  expect([usable(200068, { strengthBase: 4, speedBase: 3, speed: 9 })]).toEqual([false])
  expect([usable(200081), usable(200081, { speed: 0 })]).toEqual([true, false])
  expect(usable(200072)).toBe(true)
  // The dealt card joins the hand and is of a type the skill forbids there.
  deal(10)
  expect(usable(200072)).toBe(false)
})

test('the bar shows what the player does first and the awakening last', async () => {
  const { self } = await startBattle()
  const order = [SpellIds.STRENGTH_JUEXING, 200111, 200120, 200073].map(id => self.getSpell(id)!.sortIndex)
  expect(order).toEqual([3, 2, 1, 0])
})

test.each([
  [modes.identity, [false, true, true]],
  [modes.rps, [true, false, false]],
])('mode %i: the blessing takes the cards that fights are fought with', async (mode, taken) => {
  const { self, deal } = await startBattle({ mode })
  const filter = self.getSpell(200086)!.cardFilter!
  // The filter looks for FANGYU and JINGONG where isDuijue holds and for HAND_DUEL otherwise, so
  // the expected row is reversed between the modes.
  expect([1, 78, 79].map(id => filter.isAllow(deal(id)))).toEqual(taken)
})

test.each([
  [modes.duel, 79],
  [modes.rps, 1],
])('mode %i: whoever can destroy with his basic cards sees it on them', async (mode, basic) => {
  const { self, deal } = await startBattle({ mode })
  const view = { card: deal(basic), updateConvertData: vi.fn() }
  self.getSpell(SpellIds.TIANGANGZHANSHU)!.convertCardWhenSelected(view)
  expect(view.updateConvertData).toHaveBeenCalledWith('摧毁')
})

test('a card of 72 shapes finds its targets and speaks as what it becomes', async () => {
  const { self, deal, role, buff } = await startBattle()
  const spell = self.getSpell(SpellIds.QISHIERBIAN)!
  BattleMgr.startActive()
  // Without a chosen card there is no shape yet whose targets could be used.
  expect(spell.roleFilter).toBeNull()
  const [heart, spade] = [deal(7, { suit: 1 }), deal(7, { suit: 3 })]
  const diamond = deal(7, { suit: 2 })
  select({ cards: [heart] })
  Object.assign(role(2), { maxHp: 9, hp: 1 })
  const heal = self.getSpell(SpellIds.ZHILIAO)!
  expect([spell.roleFilter, spell.promptOperating]).toEqual([heal.roleFilter, heal.promptOperating])
  // Suits stand at even positions: 1 and 3 are spent, while 5 and 2 are what they became. Diamond,
  // suit 2, therefore stays allowed although a 2 is in the list.
  buff(SpellIds.BUFF_QSEB, { data: [1, 5, 3, 2] })
  expect([heart, diamond, spade].map(card => spell.cardFilter!.isAllow(card))).toEqual([false, true, false])
})

test('damage is prevented with a colour that is new', async () => {
  const { self } = await startBattle()
  const spell = self.getSpell(200120)!
  const prompt = (...params: number[]) => {
    spell.parseTriggerData(new logicmsg.CNotifyTriggerSpell.Data({ params }))
    return spell.promptOperating
  }
  // The params are colours already used: after 1 and 2 colourless remains, after 0, 1 and 2
  // nothing does, and without params any card will do.
  expect([prompt(1, 2), prompt(0, 1, 2), prompt()]).toEqual([
    expect.stringContaining('无色'),
    expect.stringContaining('无法防止'),
    '弃置一张公共牌可防止此伤害',
  ])
})

test('a threatened role pays with a basic card; the threat itself wants a role', async () => {
  const { self, deal, sent } = await startBattle()
  const spell = self.getSpell(200121)!
  BattleMgr.startActive()
  expect([spell.cardFilter, spell.roleFilter?.targetCntMin]).toEqual([null, 1])
  // Off turn, the same spell object changes sides: the role filter gives way to a card filter.
  BattleMgr.isActive = false
  spell.parseAskData([])
  const [attack, heal] = [deal(78), deal(13)]
  expect([spell.roleFilter, ...[attack, heal].map(card => spell.cardFilter!.isAllow(card))]).toEqual([
    null,
    true,
    false,
  ])
  const raid = self.getSpell(300161)!
  raid.parseAskData([3])
  // The asked number becomes both minimum and maximum, so exactly 3 cards are due.
  expect([raid.cardFilter!.targetCntMin, raid.cardFilter!.targetCntMax]).toEqual([3, 3])
  select({ cards: [attack] })
  spell.use()
  expect(sent.at(-1)).toMatchObject({ name: 'CReqOperate', message: { datas: [attack.id] } })
})

test('who is judged reads which suit was shown to him, and how much it costs to keep his cards', async () => {
  await startBattle()
  const judgement = SpellMaps.createSpell(200075, 1)
  const { CSTClub } = gameconf.CardSuitType
  // The data hold a suit and then the damage; without the second number the prompt reads 2. One
  // object answers both times, so the later question must replace the earlier.
  const asked = [[CSTClub], [CSTClub, 3]].map(datas => {
    judgement.parseAskData(datas)
    return [judgement.promptAsking, judgement.cardFilter?.suits]
  })
  expect(asked).toEqual([
    ['弃置1张梅花公共牌，否则受到2点法术伤害', [CSTClub]],
    ['弃置1张梅花公共牌，否则受到3点法术伤害', [CSTClub]],
  ])
})
