// What a battle needs of the tables: without it a card cannot be played, or a part of the game is never seen.
import { readdirSync, readFileSync } from 'node:fs'
import { beforeAll } from 'vitest'
import { SpellIds } from '#battle/spells/SpellIds'
import { SpellMaps } from '#battle/spells/SpellMaps'
import { BallisticAnimateType, BuffUIHandleType, ClientSpellType, ModeFilterType } from '#common/GameEnum'
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import type { SpellPromptRow } from '#common/tables/rows'
import { SpellDataMgr } from '#common/tables/SpellDataMgr'
import { gameconf } from '#schema/messages'
import { rows, rule } from '#test/tableRules'
import { shippedTable, shipTables } from '#test/tables'

// Checks the shipped tables against the code that uses them and against each other. Each rule is a
// generator that yields one message for every row or value that breaks it, so one run can list
// many of them. The tables are shipped before the rules run, but after the body of this module;
// lookups in tables therefore have to stay inside the generators. Some rules go from code to
// tables, such as ids and enum members that need a row, and others compare rows of different
// tables.
beforeAll(shipTables)

const { SpellTypeCard, SpellTypeEquip, SpellTypeHero } = ClientSpellType
const { CATUseSpell } = gameconf.ClientAnimationType
const { OGEITCaiShenZhuFu } = gameconf.OGExpelItemType

rule('spells, filters and buffs that code or tables name have rows', function* () {
  // Object keys are strings, so the plus turns them into the numbers by which spells are looked
  // up.
  for (const id of Object.keys(SpellMaps.maps))
    if (!SpellDataMgr.getSpellData(+id)) yield `spell/Spell ${id} is missing`
  for (const [name, id] of Object.entries(SpellIds)) {
    // Only names that begin with BUFF_ are looked up as buffs; this loop passes over all other
    // names.
    if (name.startsWith('BUFF_') && !SpellDataMgr.getBuff(id as number)) yield `spell/Buff ${id} (${name}) is missing`
  }
  for (const [sheet, filters] of Object.entries(shippedTable('spell_filter'))) {
    // The keys of each sheet are themselves spell ids, so a key without a spell is a filter for
    // nothing.
    for (const id of Object.keys(filters)) {
      if (!SpellDataMgr.getSpellData(+id)) yield `spell_filter/${sheet} ${id}: there is no such spell`
    }
  }
})

/** On the line of the number, or above it. */
const named = [
  /^ *(?:(?:static readonly|const) \w+ = )?(?<id>\d+)\b.* \/\/ (?<name>\p{sc=Han}.*)$/gmu,
  /^ *\/\/ (?<name>\p{sc=Han}.*)\n *(?<id>\d+): /gmu,
]

rule('the names beside the numbers of skills and buffs are those that players read', function* () {
  // The paths are relative, so the tests have to run from the root of the project.
  for (const folder of ['scripts/battle/spells/', 'server/battle/spells/']) {
    for (const file of readdirSync(folder, { recursive: true, encoding: 'utf8' }).filter(each =>
      each.endsWith('.ts'),
    )) {
      const source = readFileSync(folder + file, 'utf8')
      // Both patterns run over the whole source, one for a name behind its number and one for a
      // name on the line above. Each needs its g flag, as matchAll throws without it.
      for (const { groups = {} } of named.flatMap(pattern => [...source.matchAll(pattern)])) {
        const { id, name } = groups
        // A number in the source does not tell whether it means a skill or a buff, so either name
        // will do. If neither has a row, both entries are undefined and the name is reported.
        const names = [SpellDataMgr.getSpellData(Number(id))?.Name, SpellDataMgr.getBuff(Number(id))?.Name]
        if (!names.includes(name)) yield `${folder}${file}: ${id} is not called ${name}`
      }
    }
  }
})

rule('every spell belongs to a card, a god, a spirit, an adventure or the rules', function* () {
  // Gathers the ids from all the places that can hand out a spell. Rows without one add undefined,
  // and items of another type may add false; neither equals a numeric id, so they hide nothing.
  const used = new Set([
    ...rows('cards', 'CardTemplate').map(([, row]) => row.SpellId),
    ...rows('heroes', 'HeroCardConf').flatMap(([, row]) => [...(row.SpellIds ?? []), row.MainStatSpellId]),
    ...rows('herospirit', 'HeroSpiritSpellConf').map(([, row]) => row.GameSpellId),
    ...rows('wsqz', 'OuterGodsExpelBattleSeatConf').flatMap(([, row]) => row.Spells ?? []),
    ...rows('wsqz', 'OuterGodsExpelLandSpellConf').map(([, row]) => row.SpellId),
    ...rows('item', 'ItemConf').map(([, row]) => row.OGEItemType === OGEITCaiShenZhuFu && row.EffectId),
  ])
  for (const [where, { SpellId, SpellType }] of rows('spell', 'Spell')) {
    // Only spells of cards, equipment and gods need an owner; other types are passed over.
    const isOwned = [SpellTypeCard, SpellTypeEquip, SpellTypeHero].includes(SpellType)
    if (isOwned && !used.has(SpellId)) yield `${where}: nobody has it`
  }
})

rule('a card shows the attributes that its spell asks for', function* () {
  for (const [where, { SpellId, StatReq }] of rows('cards', 'CardTemplate')) {
    // Compared as text, because two arrays or objects with equal content are not equal by
    // themselves. The order of the entries counts, and if both sides lack the field the card
    // passes.
    const asked = JSON.stringify(SpellDataMgr.getSpellData(SpellId)?.StatReq)
    if (JSON.stringify(StatReq) !== asked) yield `${where}: shows ${JSON.stringify(StatReq)}, asks for ${asked}`
  }
})

rule('cards can be played, and what is used shows itself', function* () {
  for (const [where, row] of rows('spell', 'Spell')) {
    const { SpellId, SpellType, Animation = [], BallisticAnimateType: flies } = row
    // A card needs an active spell to be played; SHANGKOU is the one exception.
    if (SpellType === SpellTypeCard && !row.IsActive && SpellId !== SpellIds.SHANGKOU) yield `${where}: never playable`
    if (SpellType === SpellTypeEquip && !Animation.some(each => each.AnimType === CATUseSpell)) {
      yield `${where}: its power has no animation`
    }
    // A spell with a projectile needs at least one animation with a wait time other than zero;
    // spells without one are not asked.
    if (flies && !Animation.some(each => each.WaitTime)) yield `${where}: nobody waits for what flies`
  }
})

rule('whatever a battle can show has a row that shows it', function* () {
  const spells = rows('spell', 'Spell').map(([, row]) => row)
  const prompts = rows('spell', 'SpellPrompt').map(([, row]) => row)
  const buffs = rows('spell', 'Buff').map(([, row]) => row)
  // A numeric enum also maps its numbers back to names, so its values hold both; the filter keeps
  // only the numbers.
  const numbers = (members: object) => Object.values(members).filter(each => typeof each === 'number')
  for (const type of numbers(BallisticAnimateType)) {
    if (!spells.some(each => each.BallisticAnimateType === type)) yield `no spell lets projectile ${type} fly`
  }
  for (const view of numbers(BuffUIHandleType)) {
    if (!buffs.some(each => each.UIHandleId === view)) yield `no buff changes the view ${view}`
  }
  const marks: (keyof SpellPromptRow)[] = ['UsedSplit', 'isAoe', 'ignoreHurtAnimate', 'disableRecord', 'enablePrompt']
  // One row with a value that is not empty or zero is enough for each mark.
  for (const mark of marks) if (!prompts.some(each => each[mark])) yield `no spell has ${mark}`
  if (!prompts.some(each => each.ExclusiveHeroId && each.equip?.includes(';'))) yield 'no card speaks to its own god'
})

rule('modes can be matched or played in rooms', function* () {
  const { GRT2v2, GRTFactionBattle, GRT1v1, GRTRPS1v1, GRTZhuShenZhengBa, GRTBON1v1 } = gameconf.GameRuleType
  for (const filter of [ModeFilterType.LADDER, ModeFilterType.COMMMON, ModeFilterType.ACTIVITY]) {
    // An empty group falls back to id 0. The check below needs a row, so a group whose lookup
    // finds none is reported as well.
    const first = ModeDataMgr.getModeByid(ModeDataMgr.getModeIdsByFilter(filter)[0] ?? 0)
    // Only the first mode of the group counts: it must not be hidden, be made for rooms or have
    // opening times, even if a later one would do.
    const isListed = first && !first.IsHide && !first.IsAllowCreateTable && !first.OpenTime
    if (!isListed) yield `mode/ModeConf: the first mode of group ${filter} is not to be seen, so no tab is selected`
  }
  const rooms = rows('mode', 'ModeConf').filter(([, row]) => row.IsAllowCreateTable)
  for (const rule of [GRT1v1, GRT2v2, GRTFactionBattle, GRTZhuShenZhengBa, GRTBON1v1, GRTRPS1v1]) {
    // Looks only among modes that allow rooms, so a rule that exists just as a match is still
    // reported.
    if (!rooms.some(([, row]) => row.RuleType === rule)) yield `mode/ModeConf: no room for rule ${rule}`
  }
  // The reverse check: a mode for rooms must leave its filter empty or zero.
  for (const [where, row] of rooms) if (row.ClientFilterType) yield `${where}: rooms are in no group of matches`
})
