/*
 * Runs spells against a started battle and checks their texts, when they can be used, which cards
 * and roles they accept, and which class each id gets. The tests change the battle's state
 * directly, then read the same spell or filter again, so they rely on answers being worked out at
 * the time of asking. Each test that needs a battle starts its own, and cards come from deal,
 * which puts them into the battle first.
 */
import { expect, test } from 'vitest'
import { BattleMgr } from '#battle/state/BattleMgr'
import type { SpellPromptRow } from '#common/tables/rows'
import { SpellDataMgr } from '#common/tables/SpellDataMgr'
import { logicmsg } from '#schema/messages'
import { select, startBattle } from '#test/battles/battle'
import { Spell } from './Spell'
import { SpellIds } from './SpellIds'
import { SpellMaps } from './SpellMaps'
import { EquipSpell } from './special/EquipSpell'

/**
 * The prompt row is stored under id 1 before the spell with that id is made. Each call replaces
 * the row, so read a text before making the next spell.
 */
const spellWith = (prompt: Partial<SpellPromptRow>) => {
  SpellDataMgr.PromptMap.set(1, { SpellId: 1, Name: '试', ...prompt })
  return new Spell({ SpellId: 1, Name: '', SpellType: 3, TagData: new Set() }, 1)
}
const used = (effect_index = 0) => new logicmsg.CNotifyUseSpell({ src_role_id: 1, effect_index })

test('texts of several parts follow the hero or the effect', async () => {
  const { self } = await startBattle()
  const finish = (ExclusiveHeroId: number, Finish = '别人;自己') => spellWith({ ExclusiveHeroId, Finish }).promptFinish
  // Two parts are a choice: the second for the exclusive hero, the first for others. Three parts
  // are shown whole.
  expect([finish(self.hero_id), finish(99), finish(99, '一;二;三')]).toEqual(['自己', '别人', '一;二;三'])
  const spell = spellWith({ Used: '一;二;三', UsedSplit: 1 })
  // With UsedSplit, effects 0 and 1 pick the first and second part; effect 2 gets the whole text,
  // although there is a third part.
  expect([0, 1, 2].map(effect => spell.getPromptSpellUsed(used(effect)))).toEqual(['一', '二', '一;二;三'])
  // Without a text of its own, the message is still expected to carry the spell's name.
  expect(spellWith({}).getPromptSpellUsed(used())).toContain('【试】')
})

test('a skill rests as long as the server says, and is used as often as it allows', async () => {
  const { self } = await startBattle()
  self.addSpell(200073)
  self.hp = 20
  const spell = self.getSpell(200073)!
  // Each case sends a fresh message with just its own fields, then asks whether the skill can be
  // used now.
  const usable = (data: Partial<logicmsg.CNotifyUpdateSpellData>) => {
    self.setSpellUseData(200073, new logicmsg.CNotifyUpdateSpellData(data))
    return spell.activated
  }
  // The skill stays shut until the active phase starts, whatever its use data.
  expect(spell.activated).toBe(false)
  BattleMgr.startActive()
  // In turn: no limits, a turn still to wait, 1 of 1 uses spent, 1 of 2 spent, and the limit for
  // the whole game reached.
  expect([
    usable({}),
    usable({ waitTurn: 1 }),
    usable({ has_use_times_limit: true, max_use_times: 1, used_times: 1 }),
    usable({ has_use_times_limit: true, max_use_times: 2, used_times: 1 }),
    usable({ has_use_times_limit_in_game: true, max_used_times_in_game: 1, used_times_in_game: 1 }),
  ]).toEqual([true, false, false, true, false])
  // Makes the skill usable again, so that only lying face down can explain the refusal.
  usable({})
  self.isFaceDown = true
  expect(spell.activated).toBe(false)
})

test('duel cards are for combos only; attributes are asked for as they stand or as they began', async () => {
  const { deal, self } = await startBattle()
  const duel = deal(1)
  BattleMgr.startActive()
  const inCombo = (is_open: boolean) => {
    self.comboData = new logicmsg.RoleComboData({ is_open })
    return duel.spell!.activated
  }
  expect([inCombo(false), inCombo(true)]).toEqual([false, true])
  self.strength = 5
  self.strengthBase = 2
  const enough = (UseBaseValue: boolean) => Spell.attriIsEnough(duel.spell!, [{ StatType: 0, Value: 3, UseBaseValue }])
  // 3 is asked for: the present 5 is enough, the base value of 2 is not.
  expect([enough(false), enough(true)]).toEqual([true, false])
  // With false as second argument the text is the bare requirement; without requirements and
  // without that argument only the heading is left.
  expect([Spell.getStatReqDesc([{ StatType: 0, Value: 3 }], false), Spell.getStatReqDesc(null)]).toEqual([
    '力量3',
    '条件：',
  ])
})

test('equipment is a card in the hand and a skill when worn', async () => {
  const { deal, sent, buff, self } = await startBattle()
  Object.assign(self, { strength: 9, intellect: 9, speed: 9 })
  const [bow, armour] = [deal(14), deal(23)]
  const spell = bow.spell as EquipSpell
  // In the hand the bow offers neither roles nor cards to select, yet it can be played.
  expect([spell.roleFilter, spell.cardFilter, spell.activated, armour.spell!.activated]).toEqual([
    null,
    null,
    true,
    true,
  ])
  buff(SpellIds.BUFF_YSLL)
  // The buff stops the armour but not the bow, so it does not shut out all equipment.
  expect([spell.activated, armour.spell!.activated]).toEqual([true, false])
  // Selected once for both uses: the first ignores the role, the second sends it as target.
  select({ roles: [2] })
  spell.use()
  // Moving the card is enough to turn the same spell object from a card to be played into a skill
  // with a role filter.
  bow.zone = BattleMgr.getZoneData(105)!
  expect(spell.roleFilter).not.toBeNull()
  spell.use()
  expect(sent.slice(-2)).toMatchObject([
    { name: 'CReqUseCard', message: { card_id: bow.id, spell_id: SpellIds.SHERIGONG, effect_idx: 0 } },
    { name: 'CReqUseSpell', message: { from_equip_card_id: bow.id, targets: [{ target_id: 2 }] } },
  ])
})

test('nobody is advised to swap equipment for the same', async () => {
  const { deal } = await startBattle()
  const inHand = deal(14).spell!
  expect(inHand.operateWeight).toBeGreaterThan(0)
  deal(14, { zone: 5 })
  // inHand itself was not touched; the equal card in zone 5 alone brings its weight down to 0.
  expect(inHand.operateWeight).toBe(0)
})

test('a converted card plays as another one until it is itself again', async () => {
  const { deal } = await startBattle()
  const card = deal(79)
  const own = card.spell
  const heard: string[] = []
  card.on('selectedChanged', () => heard.push('selected'))
  card.setConvertData(SpellIds.JINGONG)
  expect([card.spell?.id, card.currentSpellId]).toEqual([SpellIds.JINGONG, SpellIds.JINGONG])
  card.setConvertData(0)
  // Converting back returns the very same spell object, not a new one like it.
  expect([card.spell === own, card.currentSpellId]).toEqual([true, SpellIds.FANGYU])
  // The card is not selected yet, so this is no change and must not be heard; neither were the
  // conversions.
  card.selected = false
  card.selected = true
  expect(heard).toEqual(['selected'])
})

test('cards of a combo rise, or have no number', async () => {
  const { deal, self } = await startBattle()
  const filter = spellWith({}).cardFilter!
  // Puts a bare object in place of the filter's spell, so that following the combo is the only
  // condition that comes from it.
  Object.defineProperty(filter, 'spell', { value: { isFollowCombo: true } })
  const cards = [5, 6, 0].map(num => deal(13, { num }))
  const allowed = (combo: Partial<logicmsg.RoleComboData>) => {
    // can_combo is on unless a case overrides it, which works because combo is spread after it.
    self.comboData = new logicmsg.RoleComboData({ can_combo: true, ...combo })
    return cards.filter(card => filter.isAllow(card)).map(card => card.num)
  }
  // After a 5, another 5 is refused and a 6 is allowed; 0 stands for no number and passes.
  expect(allowed({ card_num: 5 })).toEqual([6, 0])
  // no_limit drops the comparison, so even a 5 may follow a 9.
  expect(allowed({ card_num: 9, no_limit: true })).toEqual([5, 6, 0])
  expect(allowed({ can_combo: false })).toEqual([])
})

test('cards are taken from those who have public or worn ones that nothing protects', async () => {
  const { deal, role, buff, self } = await startBattle()
  const { roleFilter } = deal(7).spell!
  const allows = () => roleFilter!.isAllow(role(2))
  role(2).buildCardCount = 3
  // Three cards counted in buildCardCount do not make the role a target.
  expect([allows(), roleFilter!.isAllow(self)]).toEqual([false, false])
  deal(77, { role: 2, zone: 5 })
  expect(allows()).toBe(true)
  // The buff makes the card in zone 5 stop counting, so the need it met is no longer met.
  buff(SpellIds.BUFF_LSZC, { role_id: 2 })
  expect(allows()).toBe(false)
  // A public card meets another of the needs, and one is enough, in spite of the buff.
  role(2).pubCardCount = 1
  expect(allows()).toBe(true)
  role(2).isDead = true
  expect(allows()).toBe(false)
})

test('every spell that differs has its class', async () => {
  await startBattle()
  // Has to be changed along with the map whenever an entry is added or removed.
  expect(Object.keys(SpellMaps.maps)).toHaveLength(103)
  const classOf = (id: number) => SpellMaps.createSpell(id).constructor
  expect([classOf(100159) === classOf(100178), classOf(200033) === classOf(200031)]).toEqual([true, true])
  // An id that is not known still gets a spell, of the plain class.
  expect([classOf(100301), classOf(987654), classOf(200066)]).toEqual([EquipSpell, Spell, Spell])
})

test('buffs tell their strength', async () => {
  await startBattle()
  // Yields undefined for a buff that has no function, as buff 1 below.
  const describe = (buff_id: number) => SpellMaps.getBuffDescFunc(buff_id)?.({ buff_id, stack: 3, caster_id: 2 })
  // The stack is 3 each time, yet the first buff must tell 6: the number shown need not be the
  // stack.
  expect([describe(SpellIds.BUFF_MRXY), describe(150), describe(SpellIds.BUFF_SHIELDALL), describe(1)]).toEqual([
    expect.stringContaining('6'),
    '攻击力+3',
    expect.stringContaining('3'),
    undefined,
  ])
})
