// What the game's code relies on in the tables.

import { beforeAll, expect, test } from 'vitest'
import { GuideStepId } from '#common/GameEnum'
import { GameStyles } from '#common/GameStyles'
import { CardDataMgr } from '#common/tables/CardDataMgr'
import { GuideConf } from '#common/tables/GuideConf'
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import type { TableName, Tables } from '#common/tables/rows'
import { SpellDataMgr } from '#common/tables/SpellDataMgr'
import { UserConfMgr } from '#common/tables/UserConfMgr'
import { word } from '#common/texts/words_ch'
import { DateUtils } from '#common/time/DateUtils'
import { daySeconds } from '#common/time/seconds'
import { gameconf } from '#schema/messages'
import { rows, rule } from '#test/tableRules'
import { shippedTable, shipTables, tableNames } from '#test/tables'

// Vitest runs this hook after the top level of the file and before its first test, so whatever
// depends on it has to be read inside the bodies below.
beforeAll(shipTables)

/**
 * The mapped type demands an entry for each TableName and lets in only sheets that the table's
 * type knows. It does not notice a sheet left out of a list; the first rule does that at run time.
 * The rule on dates walks the same lists, so a sheet must stand here to have its dates looked at.
 */
const sheets: { [N in TableName]: readonly (keyof Tables[N])[] } = {
  cards: ['Card', 'BuildCardConf', 'CardTemplate', 'DeckRecommend', 'DrawConfig'],
  hero_skin: ['Dubbing', 'HeroSkinConf', 'HeroSkinAnimate', 'HeroSkinCollectionConf'],
  heroes: ['HeroCardConf', 'HeroCollectionConf', 'HeroJourneyHeroConf', 'HeroJourneyGlobalConf'],
  spell: ['Spell', 'Buff', 'GameAnimateData', 'SpellPromptRPS', 'SpellPrompt'],
  spell_filter: ['CardFilter', 'RoleFilter'],
  mode: [
    'LadderScoreConf',
    'LadderSeasonConf',
    'RankingRewardConf',
    'LadderSeasonRewardConf',
    'ModeConf',
    'ModeCardBook',
    'CompetitionConf',
    'CompetitionPrize',
    'ArenaConf',
    'ArenaRewardConf',
    'FactionBattleConf',
    'BeginnerChallengeStageConf',
  ],
  item: ['ItemConf', 'Dubbing', 'ChooseGiftItemEffectConf'],
  shop: ['ShopItemConf', 'PersonalShopConf'],
  quest: ['QuestConf', 'QuestConditionConf', 'VipJumpConf'],
  user: [
    'LevelConf',
    'TitleConf',
    'ChatChannelConf',
    'ChatMsgTypeConf',
    'ChatStickerConf',
    'BattlePassLevelConf',
    'BattlePassSeasonConf',
    'VipLevelConf',
    'LevelFunctionOpen',
  ],
  recruit: ['RecruitConf'],
  herospirit: [
    'HeroSpiritConf',
    'HeroSpiritGlobalConf',
    'HeroSpiritLevelConf',
    'HeroSpiritQuestConf',
    'HeroSpiritRareConf',
    'HeroSpiritTreasuryGuardDropConf',
    'HeroSpiritSpellConf',
    'SpiritTreasuryPreview',
    'HeroSpiritSpellPrompt',
  ],
  wsqz: [
    'OuterGodsExpelEventConf',
    'OuterGodsExpelGlobalConf',
    'OuterGodsExpelLandConf',
    'OuterGodsExpelMapConf',
    'OuterGodsExpelStageConf',
    'OuterGodsExpelZoneConf',
    'OuterGodsExpelBattleConf',
    'OuterGodsExpelBattleSeatConf',
    'OuterGodsExpelLandSpellConf',
    'WSQZ_Dialog',
    'WSQZ_Story',
  ],
  global_conf: ['GlobalConf', 'ErrorConf', 'AnnounceConfig'],
  guild: ['GuildGlobalConf', 'GuildLevelConf', 'GuildEmblems', 'GuildFlags', 'GuildRoleRightsConf'],
  guide: ['GuideConf', 'BattleGuide', 'GuideDialog', 'randomname'],
  workshop: ['EcaOption', 'parameter', 'event', 'condition', 'WorkshopGlobalConf', 'WorkshopActivityConf', 'action'],
}

rule('every table has its sheets and no others', function* () {
  for (const name of tableNames) {
    // Three more sheets are expected in each table but spell_filter. They are added here and not
    // to the lists above, which keeps them out of the rule on dates.
    const header = name === 'spell_filter' ? [] : ['Tool', 'Version', 'DoNotUseThis']
    const expected = new Set<string>([...header, ...(sheets[name] as string[])])
    const found = new Set(Object.keys(shippedTable(name)))
    for (const sheet of expected) if (!found.has(sheet)) yield `${name}/${sheet} is missing`
    // The second direction: a sheet that turns up in a table without standing in the list is a
    // complaint too, so a new sheet means a new entry above.
    for (const sheet of found) if (!expected.has(sheet)) yield `${name}/${sheet} is read by nobody`
  }
})

/** Texts whose key is a prefix and the number in a column. */
const numbered: [prefix: string, name: TableName, sheet: string, column: string][] = [
  ['rare_', 'heroes', 'HeroCardConf', 'Rarity'],
  ['attribute_', 'heroes', 'HeroCardConf', 'MainStat'],
  ['mainAttri_prompt_', 'heroes', 'HeroCardConf', 'MainStat'],
  ['skin_quality_', 'hero_skin', 'HeroSkinConf', 'Quality'],
  ['quality_', 'cards', 'BuildCardConf', 'Quality'],
  ['cardtypeName_', 'cards', 'CardTemplate', 'Type'],
  ['cardcategory_', 'cards', 'CardTemplate', 'Category'],
  ['pub_card_type_', 'cards', 'CardTemplate', 'ClientFilterType'],
  ['bufftype_', 'spell', 'Buff', 'BuffType'],
  ['ModeFilterType_', 'mode', 'ModeConf', 'ClientFilterType'],
  ['ladderType_', 'mode', 'ModeConf', 'LadderType'],
  ['ladderType_', 'mode', 'LadderSeasonConf', 'LadderType'],
  ['roman_num_', 'mode', 'BeginnerChallengeStageConf', 'StageId'],
  ['vip', 'user', 'VipLevelConf', 'Level'],
  ['channel_', 'user', 'ChatChannelConf', 'ChatChannel'],
  ['currencyname_', 'shop', 'ShopItemConf', 'CurrencyType'],
  ['rank_land_', 'wsqz', 'OuterGodsExpelLandConf', 'LandId'],
  ['wsqz_monster_type_', 'wsqz', 'OuterGodsExpelStageConf', 'IconType'],
  ['role_type', 'guild', 'GuildRoleRightsConf', 'RoleType'],
]

rule('every text that is built from a number exists', function* () {
  for (const [prefix, name, sheet, column] of numbered) {
    // Sheet and column are plain strings here, and the casts silence the compiler. A column spelt
    // otherwise than in the table reads as undefined on each row and is passed over, so the names
    // in the list have to match exactly.
    for (const [where, row] of rows(name, sheet as never) as [string, Record<string, number | undefined>][]) {
      // A row without the column needs no text. The exception for attribute_ below is there
      // because 0 is a main attribute of its own, as the rule on rows asked for by number shows
      // with its 0, 1 and 2.
      const number = row[column]
      // In most columns 0 is the same as none.
      if (number !== undefined && word(prefix + number) === undefined && (number !== 0 || prefix === 'attribute_')) {
        yield `${where}: there is no text ${prefix}${number}`
      }
    }
  }
  // Force stands outside the list because heroes hidden in the book are let off. There is no
  // leniency for 0 here, an absent Force is looked up as forcename_undefined, and an empty text
  // counts as none.
  for (const [where, row] of rows('heroes', 'HeroCardConf')) {
    if (!row.HideInBook && !word(`forcename_${row.Force}`)) yield `${where}: Force ${row.Force} has no name`
  }
})

rule('every item has a type with a name, a colour and a picture', function* () {
  for (const [where, row] of rows('item', 'ItemConf')) {
    // The number is looked up as a key, which works because the enum object maps numbers back to
    // names. An unknown type gets this complaint alone, since the else spares it the one about
    // Dubbing.
    if (!(row.ItemType in gameconf.ItemType)) yield `${where}: ItemType ${row.ItemType} does not exist`
    else if (!ItemDataMgr.getShowItemType(row.ItemType)) yield `${where}: item/Dubbing has no ItemType ${row.ItemType}`
    // A QualityType of 0, or none, asks for no colour; any other number must have one.
    if (row.QualityType && GameStyles.colour('color_itemquality_', row.QualityType) === undefined) {
      yield `${where}: QualityType ${row.QualityType} has no colour`
    }
    if (!row.IconId) yield `${where}: no IconId`
  }
})

rule('what a spell asks the player to select can be selected', function* () {
  // The defaults matter: joined without them, an absent column would put the word "undefined" into
  // the text.
  for (const [where, { SpellId, Selecting = '', selectRole = '', selectCard = '' }] of rows('spell', 'SpellPrompt')) {
    const asked = Selecting + selectRole + selectCard
    // The player's text tells what the spell needs: 目标 (target) calls for a filter of roles, 牌
    // (card) for a filter of cards. A text with both words needs both filters, hence two separate
    // ifs.
    if (asked.includes('目标') && !SpellDataMgr.getRoleFilterData(SpellId)) yield `${where}: no filter of roles`
    if (asked.includes('牌') && !SpellDataMgr.getCardFilterData(SpellId)) yield `${where}: no filter of cards`
  }
})

rule('prompts show the numbers that code fills in', function* () {
  const places: [spell: number, place: string][] = [100_081, 100_085, 100_088, 200_115, 900_002].map(id => [id, '{1}'])
  // Five spells have their number filled in at {1}, and 100069 at {0}. A missing prompt or a
  // prompt without Finish ends as undefined in the chain and is reported like a missing place.
  for (const [id, place] of [...places, [100_069, '{0}'] as const]) {
    if (!SpellDataMgr.getSpellPromptData(id)?.Finish?.includes(place)) yield `spell/SpellPrompt ${id}: no ${place}`
  }
})

/**
 * The time may be left out, but each part has a fixed width with leading zeros. The comparison of
 * windows as plain strings rests on that.
 */
const date = /^\d{4}-\d\d-\d\d( \d\d:\d\d:\d\d)?$/
/**
 * Pairs of columns that open and close something. A sheet that lacks a pair reads undefined for
 * both and is passed over, so one list serves for each sheet; a window under other column names is
 * looked at only once its pair is added.
 */
const windows = [
  ['StartTime', 'EndTime'],
  ['OpenTime', 'CloseTime'],
  ['PlayStartTime', 'PlayEndTime'],
  ['SellStartTime', 'SellEndTime'],
  ['SpecialPriceStartTime', 'SpecialPriceEndTime'],
] as const

rule('dates are readable, and no window ends before it begins', function* () {
  for (const name of tableNames) {
    if (name === 'spell_filter') continue
    for (const sheet of sheets[name]) {
      for (const [where, row] of rows(name, sheet as never) as [string, Record<string, unknown>][]) {
        for (const [start, end] of windows) {
          const [from, to] = [row[start], row[end]]
          // Each end is tested by itself, so a window with only one end still has to have a
          // readable date there.
          for (const text of [from, to]) if (text && !date.test(String(text))) yield `${where}: "${text}" is no date`
          // Strings sort like dates because they run from year to second in fixed widths;
          // "2026-01-05" also comes before "2026-01-05 10:00:00", being its beginning. Equal ends
          // are refused, so a window of one day cannot be written as the same date twice.
          if (from && to && String(from) >= String(to)) yield `${where}: ${end} is not after ${start}`
        }
      }
    }
  }
})

const year = 365 * daySeconds
/**
 * All in seconds: local midnight of 5 January 2026 (months count from 0), now, and three years of
 * 365 days from now. Two of them move with the clock, so the tables have to be continued as time
 * passes, even if nobody touches them.
 */
const moments = [+new Date(2026, 0, 5) / 1000, Date.now() / 1000, Date.now() / 1000 + 3 * year]

rule('there is always something running: seasons, tournament, battle pass, announcement', function* () {
  for (const moment of moments) {
    const day = DateUtils.timeFormat(moment, 'yyyy-MM-dd')
    // Serves the sheets with StartTime and EndTime. AnnounceConfig names its columns OpenTime and
    // CloseTime and is therefore asked directly further down.
    const runs = (row: { StartTime: string; EndTime: string }) =>
      DateUtils.isValidDate(row.StartTime, row.EndTime, moment)
    for (const type of [1, 2, 3]) {
      const seasons = ModeDataMgr.LadderSeasons.filter(row => row.LadderType === type)
      if (!seasons.some(runs)) yield `mode/LadderSeasonConf: no season of ladder ${type} on ${day}`
      // Besides the running season, a later one has to be in the table already. The date turns
      // into milliseconds, hence moment * 1000. For the last moment this means that each of the
      // three ladders needs a season that begins more than three years from today.
      if (!seasons.some(row => +DateUtils.stringFormatToDate(row.StartTime) > moment * 1000)) {
        yield `mode/LadderSeasonConf: no season of ladder ${type} after ${day}`
      }
    }
    // Only the row with Id 1 counts; another tournament that is open at the time does not make up
    // for it.
    if (!rows('mode', 'CompetitionConf').some(([, row]) => row.Id === 1 && runs(row))) {
      yield `mode/CompetitionConf: tournament 1 is closed on ${day}`
    }
    if (!rows('user', 'BattlePassSeasonConf').some(([, row]) => runs(row))) {
      yield `user/BattlePassSeasonConf: no season on ${day}`
    }
    const open = rows('global_conf', 'AnnounceConfig').some(([, row]) =>
      DateUtils.isValidDate(row.OpenTime, row.CloseTime, moment),
    )
    if (!open) yield `global_conf/AnnounceConfig: nothing on ${day}`
  }
})

rule('rows that code asks for by number exist', function* () {
  const { YADIANNA, SUOER, PANGGU } = HeroDataMgr
  for (const id of [YADIANNA, SUOER, PANGGU])
    if (!HeroDataMgr.getHeroCard(id)) yield `heroes/HeroCardConf Id ${id} is missing`
  const { CUIHUI_TMPLID, QIEQU_TMPLID, SHERIGONG_TMPLID, FANGYU_TMPLID, ENZE } = CardDataMgr
  for (const id of [CUIHUI_TMPLID, QIEQU_TMPLID, SHERIGONG_TMPLID, FANGYU_TMPLID]) {
    if (!CardDataMgr.GetCardTmplData(id)) yield `cards/CardTemplate Id ${id} is missing`
  }
  // ENZE is looked up among the BuildCardConf rows and not among the templates, so it cannot join
  // the loop above.
  if (!CardDataMgr.GetBuildCardData(ENZE)) yield `cards/BuildCardConf Id ${ENZE} is missing`
  for (const id of [ItemDataMgr.VIP_EXP, ItemDataMgr.GODSTOKENFREE]) {
    if (!ItemDataMgr.getItemDataById(id)) yield `item/ItemConf Id ${id} is missing`
  }
  const { MODE_CAIQUAN, NORMAL_MODE_1V1, LADDER_MODE_2V2, NORMAL_MODE_2V2, GUIDE_MODE } = ModeDataMgr
  for (const id of [MODE_CAIQUAN, NORMAL_MODE_1V1, LADDER_MODE_2V2, NORMAL_MODE_2V2, GUIDE_MODE]) {
    if (!ModeDataMgr.getModeByid(id)) yield `mode/ModeConf ModeId ${id} is missing`
  }
  for (const stat of [0, 1, 2]) {
    // The stat is first turned into a spell id, and that id must have a row. Both steps are
    // covered: a wrong mapping shows up as a missing spell.
    const id = SpellDataMgr.getMainStatSpellId(stat)
    if (!SpellDataMgr.getSpellData(id)) yield `spell/Spell SpellId ${id}, the main attribute ${stat} is missing`
  }
  // Steps of guides that the table does not play are handled by code alone.
  for (const id of Object.values(GuideStepId).filter(value => typeof value === 'number')) {
    // Dividing by the stride and cutting off the rest leaves the number of the guide. If the table
    // has no such guide, its steps are skipped; if it has, each step named in the enum must be
    // there. Object.values of a numeric enum also returns the names, which the filter above
    // removes.
    const guide = GuideConf.guideStepData.has(Math.trunc(id / GuideConf.stride))
    if (guide && !GuideConf.getGuideDataByIndexedId(id))
      yield `guide/GuideConf step ${id} (${GuideStepId[id]}) is missing`
  }
})

test('the steps between levels and ranks are those that players have earned', () => {
  // The values sit on both sides of a step: 99 points are still level 1 and 100 are level 2;
  // 1,810,199 are level 99 and one more is level 100. The method is handed to map bare, so it is
  // called without its object and gets the index as second argument; it must neither need this nor
  // take an optional second parameter.
  expect([99, 100, 1_810_199, 1_810_200].map(UserConfMgr.getLevelByExp)).toEqual([1, 2, 99, 100])
  // Rank 20 reaches from 67 to 81 stars: one star less is rank 19, one more is rank 21.
  expect([66, 67, 81, 82].map(stars => ModeDataMgr.getLadderScoreByStar(stars)?.Rank)).toEqual([19, 20, 20, 21])
  const need = ModeDataMgr.getNeedDeckCountData(1)?.CountNeedRankMap ?? []
  // The entries become a plain object so that they can be compared at a glance. If the row is
  // missing, the empty list gives {} and the test fails instead of throwing.
  expect(Object.fromEntries(need)).toEqual({ 4: 1, 5: 7, 6: 15 })
  // From one guide to the next: 1011 leads to 2001 and 2026 to 3002, while 3037 leads to 0.
  expect([1011, 2026, 3037].map(GuideConf.getNextGuideIndexedId)).toEqual([2001, 3002, 0])
})
