// Rows that name other rows: what they name exists.
import { expect, test } from 'vitest'
import { GuideType } from '#common/GameEnum'
import type { ItemPair, TableName, Tables } from '#common/tables/rows'
import { gameconf } from '#schema/messages'
import { rows, rule } from '#test/tableRules'
import { shippedTable } from '#test/tables'

/**
 * Columns are picked by names held in strings, so rows are read here without the types of their
 * sheets.
 */
type Row = Record<string, unknown>
/**
 * Takes "table/sheet" or a whole key such as "heroes/HeroCardConf/Id": the destructuring drops
 * what follows the second part. This lets `idsOf` and the last test pass their keys unchanged.
 */
const sheet = (place: string): [where: string, row: Row][] => {
  const [name, sheetName] = place.split('/') as [TableName, string]
  return rows(name, sheetName as never) as [string, Row][]
}

/**
 * Shared by the rules of this file, so the ids of a column are gathered once. It relies on tables
 * staying as they are during the run.
 */
const known = new Map<string, ReadonlySet<unknown>>()
/** Values of a key column: "heroes/HeroCardConf/Id". */
function idsOf(key: string): ReadonlySet<unknown> {
  const column = key.slice(key.lastIndexOf('/') + 1)
  let ids = known.get(key)
  if (!ids) {
    // A set folds equal ids into one, and rows without the column into a single undefined. The
    // test at the end counts on this to find keys that stand twice.
    ids = new Set(sheet(key).map(([, row]) => row[column]))
    known.set(key, ids)
  }
  return ids
}

/**
 * These keys read table/sheet/column. They serve both as targets in `references` and as arguments
 * of `idsOf`.
 */
const hero = 'heroes/HeroCardConf/Id'
const skin = 'hero_skin/HeroSkinConf/Id'
const card = 'cards/Card/Id'
const buildCard = 'cards/BuildCardConf/Id'
const template = 'cards/CardTemplate/Id'
const spell = 'spell/Spell/SpellId'
/**
 * Spells have two sheets with the same key column. `references` points from each to the other, so
 * an id other than 0 must stand in both.
 */
const prompt = 'spell/SpellPrompt/SpellId'
const buff = 'spell/Buff/Id'
const item = 'item/ItemConf/Id'
const good = 'shop/ShopItemConf/Id'
const quest = 'quest/QuestConf/QuestId'
const mode = 'mode/ModeConf/ModeId'
const map = 'wsqz/OuterGodsExpelMapConf/MapId'
const zone = 'wsqz/OuterGodsExpelZoneConf/ZoneId'
const stage = 'wsqz/OuterGodsExpelStageConf/StageId'
const dialog = 'wsqz/WSQZ_Dialog/Id'
const landSpell = 'wsqz/OuterGodsExpelLandSpellConf/Id'

/** Columns that hold ids of another sheet: one, a list, or inside records ("BuildCards.CardId"). 0 is none. */
const references: { [sheet: string]: { [column: string]: string } } = {
  'heroes/HeroCardConf': {
    SpellIds: prompt,
    MainStatSpellId: spell,
    OriginSkin: skin,
    AvatarHeadId: item,
    'BuildCards.CardId': buildCard,
  },
  'heroes/HeroCollectionConf': { HeroIds: hero, QuestIds: quest },
  'heroes/HeroJourneyHeroConf': { HeroId: hero },
  'heroes/HeroJourneyGlobalConf': { QuestIds: quest },
  'hero_skin/HeroSkinConf': { HeroId: hero, orginSkinId: skin, dubId: skin, battleAnimateSkinId: skin, shopId: good },
  'hero_skin/HeroSkinAnimate': { SkinId: skin, spellIds: spell },
  'hero_skin/HeroSkinCollectionConf': { SkinIds: skin, QuestIds: quest },
  'cards/Card': { TemplateId: template },
  'cards/BuildCardConf': { TemplateId: template, ExclusiveHeroId: hero, ExclusiveQuestIds: quest },
  'cards/CardTemplate': { SpellId: prompt },
  'cards/DeckRecommend': { HeroId: hero, CardIds: buildCard },
  'cards/DrawConfig': { IdList: item },
  'spell/Spell': { SpellId: prompt },
  'spell/SpellPrompt': { SpellId: spell, ExclusiveHeroId: hero },
  'spell/SpellPromptRPS': { SpellId: spell },
  'mode/LadderScoreConf': { TargetMode1v1: mode },
  'mode/LadderSeasonConf': { ModeId: mode, RankingRewardId: 'mode/RankingRewardConf/Id', Hero: hero, FreeHero: hero },
  'mode/LadderSeasonRewardConf': {
    SeasonId: 'mode/LadderSeasonConf/SeasonId',
    Rank: 'mode/LadderScoreConf/Rank',
  },
  'mode/ModeConf': { ArenaType: 'mode/ArenaConf/ArenaType' },
  'mode/ModeCardBook': { ModeId: mode, data: card },
  'mode/CompetitionConf': { ModeId: mode, PrizeIds: 'mode/CompetitionPrize/Id' },
  'mode/FactionBattleConf': { 'Boss.HeroId': hero },
  'mode/BeginnerChallengeStageConf': {
    SelfHeroId: hero,
    EnemyHeroIds: hero,
    PreStage: 'mode/BeginnerChallengeStageConf/StageId',
  },
  'item/ItemConf': { TargetShopItemId: good },
  'shop/ShopItemConf': { RequireItemId: item, HidenItemId: item, ItemWithBonus: item, HeroId: hero },
  'quest/QuestConf': { PrevQuests: quest, BattlePassSeason: 'user/BattlePassSeasonConf/SeasonId' },
  'quest/QuestConditionConf': { QuestId: quest },
  'user/VipLevelConf': { GiftQuestId: quest, HideReward: item },
  'user/BattlePassSeasonConf': {
    CurrencyItem: item,
    LevelGroupId: 'user/BattlePassLevelConf/GroupId',
    LevelUpShopId: good,
    GiftShopId: good,
    bigestReward: item,
  },
  'user/ChatMsgTypeConf': { ItemReq: item },
  'user/ChatStickerConf': { ItemId: item },
  'recruit/RecruitConf': { 'Params.ReqItemId': item },
  'herospirit/HeroSpiritConf': { Spells: 'herospirit/HeroSpiritSpellConf/SpellId' },
  'herospirit/HeroSpiritRareConf': { ReshapeSpiritId: 'herospirit/HeroSpiritConf/Id' },
  'herospirit/HeroSpiritSpellConf': {
    GameSpellId: prompt,
    TreasuryGuardDrop: 'herospirit/HeroSpiritTreasuryGuardDropConf/Id',
  },
  'herospirit/SpiritTreasuryPreview': { 'Data.TreasuryPreviewItemId': item },
  'wsqz/OuterGodsExpelGlobalConf': { TicketItemId: item, SanItemId: item, CurrencyItemId: item, GameModeId: mode },
  'wsqz/OuterGodsExpelLandConf': { SceneSpells: landSpell },
  'wsqz/OuterGodsExpelMapConf': {
    LandId: 'wsqz/OuterGodsExpelLandConf/LandId',
    PreMapId: map,
    MonsterIds: hero,
    SceneSpellIds: landSpell,
  },
  'wsqz/OuterGodsExpelZoneConf': { MapId: map, PreZoneId: zone, ShowMonsterIds: hero },
  'wsqz/OuterGodsExpelStageConf': {
    ZoneId: zone,
    ChildStageIds: stage,
    DialogId: skin,
    Events: 'wsqz/OuterGodsExpelEventConf/EventId',
  },
  'wsqz/OuterGodsExpelEventConf': { BattleId: 'wsqz/OuterGodsExpelBattleConf/BattleId', DialogId: skin },
  'wsqz/OuterGodsExpelBattleSeatConf': {
    BattleId: 'wsqz/OuterGodsExpelBattleConf/BattleId',
    Hero: hero,
    Spells: prompt,
  },
  'wsqz/OuterGodsExpelLandSpellConf': { SpellId: prompt },
  'wsqz/WSQZ_Dialog': { TargetStageId: stage, DialogAvatarId: hero },
  'wsqz/WSQZ_Story': {
    MapId: map,
    ZoneId: zone,
    StageId: stage,
    StartDialogIds: dialog,
    EndDialogIds: dialog,
    TargetMonsterId: hero,
  },
  'global_conf/GlobalConf': {
    MakeUpSignInShopItem: good,
    SpecialShopQuestId: quest,
    DefaultDeckCards: buildCard,
    DefaultAvatarBorderItem: item,
    'DefaultAvatarHeadItem.ItemId': item,
    'HeroMainStatsSpell.SpellId': prompt,
    'MakeUpSignInReq.ItemId': item,
    'TotalSignInReward.ItemId': item,
  },
  'guild/GuildGlobalConf': {
    GuildSignInQuestId: quest,
    EmblemIds: 'guild/GuildEmblems/Id',
    FlagIds: 'guild/GuildFlags/Id',
  },
  'guild/GuildEmblems': { ItemId: item },
  'guild/GuildFlags': { ItemId: item },
  'guide/BattleGuide': {
    selfHeroId: hero,
    selfSkinId: skin,
    selfSpellIds: prompt,
    enemyHeroId: hero,
    enemySpellIds: prompt,
  },
  'guide/GuideConf': { spellId: prompt, dialogAvatarId: hero },
  'guide/GuideDialog': { DialogHeroId: hero, guideId: 'guide/BattleGuide/guideId' },
  'workshop/event': { OptionType: 'workshop/EcaOption/Id' },
  'workshop/condition': { OptionType: 'workshop/EcaOption/Id', Params: 'workshop/parameter/Id' },
  'workshop/action': { OptionType: 'workshop/EcaOption/Id', Params: 'workshop/parameter/Id' },
  'workshop/WorkshopGlobalConf': { HeroTrialMode: mode },
}

/**
 * Lets a column with one value be treated like a column with many. A missing one gives no values,
 * but 0 and null are kept, so callers decide what these mean.
 */
const list = (value: unknown): unknown[] => (Array.isArray(value) ? value : value === undefined ? [] : [value])

// Walks `references` sheet by sheet and yields a line for an id that the target column lacks. To
// cover a new column it is enough to name it there.
rule('every id that a row names exists', function* () {
  for (const [place, columns] of Object.entries(references)) {
    for (const [where, row] of sheet(place)) {
      for (const [path, key] of Object.entries(columns)) {
        // "BuildCards.CardId" gives the column BuildCards and the inner name CardId. Without a dot
        // `inner` is undefined and the value itself is the id.
        const [column = '', inner] = path.split('.')
        const ids = list(row[column]).map(each => (inner ? (each as Row)[inner] : each))
        // The check for a truthy id comes first, so 0 and missing ids pass as "none" without being
        // looked up.
        for (const id of ids) if (id && !idsOf(key).has(id)) yield `${where}: ${path} ${id} is not in ${key}`
      }
    }
  }
})

/**
 * Demands exactly the two keys, so a record that has Id and Count among other things is not
 * mistaken for an amount of an item.
 */
const isPair = (value: unknown): value is ItemPair =>
  typeof value === 'object' && value !== null && 'Id' in value && 'Count' in value && Object.keys(value).length === 2

// Needs no list of columns, unlike the rule above: it finds pairs by their shape. A new reward
// column in these tables is covered as soon as it holds pairs.
rule('rewards, costs and contents name items', function* () {
  const tables: TableName[] = ['cards', 'heroes', 'hero_skin', 'mode', 'item', 'shop', 'quest', 'user', 'herospirit']
  const places = [...tables, 'wsqz', 'global_conf', 'guild', 'guide'] as (keyof Tables)[]
  for (const name of places) {
    for (const sheetName of sheetsOf(name)) {
      for (const [where, row] of sheet(`${name}/${sheetName}`)) {
        for (const [column, value] of Object.entries(row)) {
          // Looks at a pair that is the column's value or stands directly in its list. Pairs
          // deeper inside other records are not reached.
          for (const pair of list(value).filter(isPair)) {
            // Here 0 is no exception: a pair with Id 0 is reported unless there is such an item.
            if (!idsOf(item).has(pair.Id)) yield `${where}: ${column} names item ${pair.Id}, which does not exist`
          }
        }
      }
    }
  }
})

const { ItemType } = gameconf
/** What an item of these types stands for. */
const effects: [type: gameconf.ItemType, key: string][] = [
  [ItemType.ITCardHero, hero],
  [ItemType.ITSkinHero, skin],
  [ItemType.ITCardBuild, buildCard],
  [ItemType.ITHeroSpirit, 'herospirit/HeroSpiritConf/Id'],
  [ItemType.ITTitle, 'user/TitleConf/Id'],
  [ItemType.ITChooseGift, 'item/ChooseGiftItemEffectConf/Id'],
  [ItemType.ITGuildEmblem, 'guild/GuildEmblems/Id'],
  [ItemType.ITGuildFlag, 'guild/GuildFlags/Id'],
]

// Checks both directions: from the item to what it stands for, then from heroes, skins and cards
// back to an item. The first loop must finish before the others, because it fills `lasting`.
rule('items stand for something, and everything that can be owned has an item that lasts', function* () {
  // Holds type and effect joined as text, like "3 1001", since a set would compare arrays by
  // identity and find none of them again.
  const lasting = new Set<string>()
  for (const [where, row] of rows('item', 'ItemConf')) {
    // Types that `effects` does not list give no key, and their EffectId is left unchecked.
    const key = effects.find(([type]) => type === row.ItemType)?.[1]
    if (key && !idsOf(key).has(row.EffectId)) yield `${where}: EffectId ${row.EffectId} is not in ${key}`
    // Items that expire are left out, so a hero, skin or card that only such an item gives is
    // reported below.
    if (!row.ExpireType) lasting.add(`${row.ItemType} ${row.EffectId}`)
  }
  // Filled by the loop over heroes and read by the loop over skins, so their order matters: skins
  // of heroes that are not available need no item.
  const enemies = new Set<number>()
  for (const [where, row] of rows('heroes', 'HeroCardConf')) {
    if (row.NotAvailable) enemies.add(row.Id)
    else if (!lasting.has(`${ItemType.ITCardHero} ${row.Id}`)) yield `${where}: no item gives this hero`
  }
  for (const [where, row] of rows('hero_skin', 'HeroSkinConf')) {
    const isWon = !enemies.has(row.HeroId)
    if (isWon && !lasting.has(`${ItemType.ITSkinHero} ${row.Id}`)) yield `${where}: no item gives this skin`
  }
  for (const [where, row] of rows('cards', 'BuildCardConf')) {
    // Cards hidden in the book are excused from having an item.
    if (!row.HideInBook && !lasting.has(`${ItemType.ITCardBuild} ${row.Id}`)) yield `${where}: no item gives this card`
  }
})

// Compares the texts of lasting items with those of the thing they give: the way to get it for all
// three types, the effect for cards alone.
rule('an item tells the same as the god, skin or card that it gives', function* () {
  const lasting = rows('item', 'ItemConf').filter(([, row]) => !row.ExpireType)
  // A card has no text of its own here. It is found in three steps: the card's TemplateId, the
  // template's SpellId, and the Desc of that spell's prompt.
  const spellOf = new Map(rows('cards', 'CardTemplate').map(([, row]) => [row.Id, row.SpellId]))
  const prompts = new Map(rows('spell', 'SpellPrompt').map(([, row]) => [row.SpellId, row.Desc]))
  const cards = rows('cards', 'BuildCardConf').map(([, row]) => row)
  // Hides the outer `effects` within this rule: here it maps a card's Id to its text. A card
  // without a known template looks up spell 0.
  const effects = new Map(cards.map(row => [row.Id, prompts.get(spellOf.get(row.TemplateId) ?? 0)]))
  const sources = [
    [ItemType.ITCardHero, rows('heroes', 'HeroCardConf').map(([, row]) => row)],
    [ItemType.ITSkinHero, rows('hero_skin', 'HeroSkinConf').map(([, row]) => row)],
    [ItemType.ITCardBuild, cards],
  ] as const
  for (const [type, things] of sources) {
    const howToGet = new Map<number | undefined, string | undefined>(things.map(row => [row.Id, row.HowToGet]))
    // The row's ItemType hides the outer enum inside this loop, which is why the enum is reached
    // through `gameconf` below.
    for (const [where, { ItemType, EffectId, Desc, SourceDesc }] of lasting) {
      if (ItemType !== type) continue
      const source = howToGet.get(EffectId)
      // Things that tell no way to get them are skipped, whatever the item says.
      if (source && source !== SourceDesc) yield `${where}: comes from "${SourceDesc}", or from "${source}"?`
      // For heroes and skins the item's own Desc is taken, so the comparison on the next line
      // holds by itself and only cards can fail it.
      const effect = type === gameconf.ItemType.ITCardBuild ? effects.get(EffectId!) : Desc
      if (effect !== Desc) yield `${where}: does "${Desc}", or "${effect}"?`
    }
  }
})

// Works on names made of parts joined by underscores: "1001_spell_2002" is skin 1001 speaking for
// skill 2002, and "1001_start" is its opening line.
rule('skins with a voice have lines, and each line belongs to a skin or to a skill of its god', function* () {
  const heroes = new Map(rows('heroes', 'HeroCardConf').map(([, row]) => [row.Id, row.SpellIds]))
  // Keys are text because the speaker is cut out of a name. The value is the list of skills of the
  // skin's hero, which may be undefined.
  const speakers = new Map(rows('hero_skin', 'HeroSkinConf').map(([, row]) => [String(row.Id), heroes.get(row.HeroId)]))
  for (const [where, { Name = '' }] of rows('hero_skin', 'Dubbing')) {
    const [speaker = '', kind, spellId] = Name.split('_')
    // Lines without a name and those that begin with "card" belong to no skin and are passed over.
    if (!Name || speaker === 'card') continue
    // Asks `has` and not `get`, as a known skin may have no list of skills. Such a skin passes
    // here but fails in the next branch if it speaks for a skill.
    if (!speakers.has(speaker)) yield `${where}: nobody says ${Name}`
    else if (kind === 'spell' && !speakers.get(speaker)?.includes(Number(spellId)))
      yield `${where}: ${Name} has no skill`
  }
  const said = new Set(rows('hero_skin', 'Dubbing').map(([, { Name }]) => Name))
  // The opening line stands for the whole voice: a skin with `hasDubbing` passes once its "_start"
  // is there.
  for (const [where, { Id, hasDubbing }] of rows('hero_skin', 'HeroSkinConf'))
    if (hasDubbing && !said.has(`${Id}_start`)) yield `${where}: has a voice and says nothing`
})

// Compares the words in HowToGet with what the tables really give. The pass is checked one way,
// draws and the shop both ways.
rule('what is told of draws, the battle pass and the shop as ways to get something is true', function* () {
  const { STBattlePass } = gameconf.ShopType
  const goods = rows('shop', 'ShopItemConf').map(([, row]) => row)
  // Both rewards of a level count, and so do the packs sold as goods of the pass, which are added
  // below.
  const passLevels = rows('user', 'BattlePassLevelConf').flatMap(([, row]) => [row.Reward, row.AdvanceReward])
  const passGoods = goods.filter(row => row.ShopType === STBattlePass).map(row => row.ItemPack)
  const items = new Map(rows('item', 'ItemConf').map(([, row]) => [row.Id, row]))
  // Turns packs of items into the ids of the heroes, skins or cards they give. Missing packs count
  // as empty, and ids without an item fall out with the filter on type.
  const given = (packs: (ItemPair[] | undefined)[], type: gameconf.ItemType) => {
    const found = packs.flatMap(pack => pack ?? []).map(({ Id }) => items.get(Id))
    return new Set(found.filter(row => row?.ItemType === type).map(row => row!.EffectId))
  }
  const things = [
    [ItemType.ITCardHero, rows('heroes', 'HeroCardConf')],
    [ItemType.ITSkinHero, rows('hero_skin', 'HeroSkinConf')],
    [ItemType.ITCardBuild, rows('cards', 'BuildCardConf')],
  ] as const
  for (const [type, list] of things) {
    const inPass = given([...passLevels, ...passGoods], type)
    for (const [where, { Id, HowToGet = '' }] of list) {
      // One way only: something that the pass gives may keep silent about it, but whatever
      // mentions the pass must be in it.
      if (HowToGet.includes('通行证') && !inPass.has(Id)) yield `${where}: the battle pass does not give it`
    }
  }
  // One pool for each row of DrawConfig, in the order of the sheet. The rows are told apart by
  // place: the first is matched with heroes, the second with build cards, so their order must
  // stay.
  const pools = rows('cards', 'DrawConfig').map(([, { IdList }]) => new Set(IdList.map(id => items.get(id)?.EffectId)))
  const draws = [
    ['招募神灵', pools[0]!, rows('heroes', 'HeroCardConf')],
    ['铸造构筑卡', pools[1]!, rows('cards', 'BuildCardConf')],
  ] as const
  for (const [draw, pool, list] of draws) {
    for (const [where, { Id, HowToGet = '' }] of list) {
      // Unequal in either direction is wrong: a text that promises a draw which lacks the thing,
      // or a thing in the pool whose text does not say so.
      if (HowToGet.includes(draw) !== pool.has(Id)) yield `${where}: "${HowToGet}" is wrong about the draws`
    }
  }
  const sold = given(
    goods.map(row => row.ItemPack),
    ItemType.ITSkinHero,
  )
  for (const [where, { Id, HowToGet }] of rows('hero_skin', 'HeroSkinConf')) {
    // The double negation makes a missing HowToGet false, so a skin that is not sold may leave the
    // text out.
    if (sold.has(Id) !== !!HowToGet?.includes('商城')) yield `${where}: "${HowToGet}" is wrong about the shop`
  }
})

rule('a spirit promises what it does in battle', function* () {
  const told = new Map(rows('spell', 'SpellPrompt').map(([, row]) => [row.SpellId, row.Desc]))
  for (const [where, { GameSpellId, Desc = '' }] of rows('herospirit', 'HeroSpiritSpellConf')) {
    // Takes out whatever stands in angle brackets, on this side alone. The prompt's text is
    // compared as it is, so it has to be plain.
    const text = Desc.replace(/<[^>]+>/g, '')
    if (GameSpellId && told.get(GameSpellId) !== text) yield `${where}: "${text}", not "${told.get(GameSpellId)}"`
  }
})

// Works out from the drops what a guard should have brought by each moment of the preview, and
// compares this with the amounts that the preview tells.
rule('a guard of the treasury brings what is told before', function* () {
  const { HeroSpiritSpellTypeTreasury } = gameconf.HeroSpiritSpellType
  const spells = rows('herospirit', 'HeroSpiritSpellConf').map(([, row]) => row)
  const drops = new Map(rows('herospirit', 'HeroSpiritTreasuryGuardDropConf').map(([, row]) => [row.Id, row]))
  const previews = new Map(rows('herospirit', 'SpiritTreasuryPreview').map(([, row]) => [row.Id, row]))
  for (const [where, { Spells = [], TreasurePeview = [] }] of rows('herospirit', 'HeroSpiritConf')) {
    for (const { ClientPreviewLevel, ClientPreviewData } of TreasurePeview) {
      // Picks the last row in the order of the sheet whose level is reached, so rows of one spell
      // must stand by rising LevelReq. A missing LevelReq counts as 0.
      const spell = spells.findLast(
        each =>
          each.SpellType === HeroSpiritSpellTypeTreasury &&
          Spells.includes(each.SpellId) &&
          (each.LevelReq ?? 0) <= ClientPreviewLevel,
      )
      const brought = (spell?.TreasuryGuardDrop ?? []).map(id => drops.get(id)!)
      // ClientPreviewData is a text of ids with commas between them. An id without a preview row
      // would break the loop below.
      const told = ClientPreviewData.split(',').map(id => previews.get(Number(id))!)
      for (const { TimeStamp, Data } of told) {
        const expected = brought.flatMap(({ Interval, Item }) => {
          // Full intervals only. With an Interval of 600 and a TimeStamp of 1800 there are 3
          // drops; at 500 there are none, and the item is left out of what is expected.
          const times = Math.floor(TimeStamp / Interval)
          // A drop brings from half its Count, rounded up, to all of it. A Count of 5 and 3 drops
          // make "9-15"; a Count of 1 makes the single number "3".
          const [least, most] = [Math.ceil(Item!.Count / 2) * times, Item!.Count * times]
          return times ? `${Item!.Id}: ${least === most ? most : `${least}-${most}`}` : []
        })
        const found = Data.map(each => `${each.TreasuryPreviewItemId}: ${each.TreasuryPreviewItemCount}`)
        // Both lists are sorted first, so the order in which the preview names its items does not
        // matter.
        if (expected.sort().join() !== found.sort().join())
          yield `${where}: after ${TimeStamp} s ${expected}, not ${found}`
      }
      // Taken as the latest moment, so the ids in ClientPreviewData should go by rising time. A
      // drop with a longer Interval appears at no moment, and the comparison above would miss it.
      const last = told.at(-1)!
      for (const { Interval, Item } of brought) {
        if (Interval > last.TimeStamp) yield `${where} level ${ClientPreviewLevel}: item ${Item!.Id} is not told`
      }
    }
  }
})

rule('cards of the tutorial and of decks can be played', function* () {
  // Steps and hands of the guide may name cards of either sheet, so the two sets of ids are
  // joined.
  const cards = new Set([...idsOf(card), ...idsOf(buildCard)])
  for (const [where, row] of rows('guide', 'GuideConf')) {
    for (const id of [...list(row.cardId), ...list(row.targetCardIds)]) {
      if (!cards.has(id)) yield `${where} step ${row.stepId}: card ${id} does not exist`
    }
  }
  for (const [where, row] of rows('guide', 'BattleGuide')) {
    // Spread without `list`, so both columns must hold a list in each row, even if it is empty.
    for (const id of [...row.selfHandCardIds, ...row.enemyHandCardIds]) {
      if (!cards.has(id)) yield `${where}: card ${id} does not exist`
    }
  }
  const templates = new Map(rows('cards', 'BuildCardConf').map(([, row]) => [row.Id, row]))
  for (const [where, row] of rows('cards', 'DeckRecommend')) {
    // Cards count by template: two cards made from one template are the same card here. Ids that
    // are unknown fold into one undefined.
    const chosen = new Set(row.CardIds.map(id => templates.get(id)?.TemplateId))
    if (chosen.size !== 8) yield `${where}: a deck has 8 different cards, not ${chosen.size}`
    for (const id of row.CardIds) {
      // No owner, or 0, means that a deck of whichever hero may have the card.
      const owner = templates.get(id)?.ExclusiveHeroId
      if (owner && owner !== row.HeroId) yield `${where}: card ${id} belongs to hero ${owner}`
    }
  }
})

/** Letters a second for whoever looks at the table, too. */
const lettersPerSecond = 3

rule('lessons that pass by themselves can be read in their time', function* () {
  for (const [, row] of rows('guide', 'GuideConf')) {
    const { guideId, stepId, guideType, lifeTime = 0, operatePrompt = '', dialog = '' } = row
    if (guideType !== GuideType.time) continue
    // Leaves what the player sees: tags in angle brackets go, and of "{a|b}" only b stays.
    const text = (operatePrompt + dialog).replace(/<[^>]*>|\{[^|}]*\||\}/g, '')
    // Counts Chinese characters and digits; punctuation and Latin letters take no time. `match`
    // gives null when it finds nothing, hence the empty list.
    const { length } = text.match(/[\p{sc=Han}\d]/gu) ?? []
    // `lifeTime` is in milliseconds: 4000 allow 12 letters, and 13 are reported. Without a
    // lifeTime a single letter is too much.
    if (length > (lettersPerSecond * lifeTime) / 1000)
      yield `guide ${guideId}, step ${stepId}: "${text}" in ${lifeTime} ms`
  }
})

rule('every quest can be finished, every option of the workshop leads somewhere', function* () {
  const asked = idsOf('quest/QuestConditionConf/QuestId')
  for (const [where, row] of rows('quest', 'QuestConf')) if (!asked.has(row.QuestId)) yield `${where}: no condition`
  const options = rows('workshop', 'EcaOption')
  // An option's Id begins with that of its parent, followed by two digits: 1203 belongs to 12. Ids
  // below 100 are roots and add a harmless 0.
  const parents = new Set(options.map(([, row]) => Math.trunc(row.Id / 100)))
  const leaves = new Set(['event', 'condition', 'action'].flatMap(name => [...idsOf(`workshop/${name}/OptionType`)]))
  for (const [where, row] of options) {
    if (row.Id >= 100 && !idsOf('workshop/EcaOption/Id').has(Math.trunc(row.Id / 100))) yield `${where}: no parent`
    // An option must have children or be used by an event, condition or action. Having both is
    // accepted.
    if (!parents.has(row.Id) && !leaves.has(row.Id)) yield `${where}: a leaf without event, condition or action`
  }
})

// The first link found for a type of condition sets the standard, and later quests of that type
// are compared with it.
rule('tasks that ask for the same lead to the same place', function* () {
  // A quest with several conditions is known by its last one, as later entries of a map replace
  // earlier ones.
  const asked = new Map(rows('quest', 'QuestConditionConf').map(([, row]) => [row.QuestId, row.ConditionType]))
  const ways = new Map<number | undefined, string>()
  for (const [where, { QuestId, LinkTo }] of rows('quest', 'QuestConf')) {
    const type = asked.get(QuestId)
    const way = ways.get(type) ?? String(LinkTo)
    // Must come before `ways.set`: otherwise a quest without a link would make "undefined" the
    // standard for its type.
    if (!LinkTo) continue
    ways.set(type, way)
    if (String(LinkTo) !== way) yield `${where}: leads to ${LinkTo}, others to ${way}`
  }
})

rule('skins that move have movements to show', function* () {
  const shown = idsOf('hero_skin/HeroSkinAnimate/SkinId')
  for (const [where, row] of rows('hero_skin', 'HeroSkinConf')) {
    if (row.IsDynamic && !shown.has(row.Id)) yield `${where}: none`
  }
})

// Follows ChildStageIds from the entrances of a zone, then asks whether an exit was reached and
// whether some stage was left out.
rule('each zone of the adventure leads from its entrance to its exit', function* () {
  const { OGExpelStageTypeEnter: enter, OGExpelStageTypeExit: exit } = gameconf.OuterGodsExpelStageType
  const stages = rows('wsqz', 'OuterGodsExpelStageConf').map(([, row]) => row)
  for (const [where, { ZoneId }] of rows('wsqz', 'OuterGodsExpelZoneConf')) {
    const own = new Map(stages.filter(each => each.ZoneId === ZoneId).map(each => [each.StageId, each]))
    const reached = new Set<number>()
    const open = [...own.values()].filter(each => each.StageType[0] === enter).map(each => each.StageId)
    // The loop also visits what is pushed to `open` while it runs, so this goes on until no new
    // stages turn up.
    for (const id of open) {
      // Stages can be reached by several ways or in a circle; without this the walk might not end.
      if (reached.has(id)) continue
      reached.add(id)
      // A child from another zone is not in `own`: it adds no further stages and cannot serve as
      // the exit.
      open.push(...(own.get(id)?.ChildStageIds ?? []))
    }
    if (![...reached].some(id => own.get(id)?.StageType[0] === exit)) yield `${where}: no way to the exit`
    for (const id of own.keys()) if (!reached.has(id)) yield `${where}: no way to stage ${id}`
  }
})

rule('a zone and its map warn of those who wait there, and of nobody else', function* () {
  const seats = rows('wsqz', 'OuterGodsExpelBattleSeatConf').map(([, row]) => row)
  const events = new Map(rows('wsqz', 'OuterGodsExpelEventConf').map(([, row]) => [row.EventId, row]))
  const zones = rows('wsqz', 'OuterGodsExpelZoneConf')
  // Goes from the zone to its stages, their events, the battles of these, and the heroes on seats
  // held by robots. Other seats do not count as foes.
  const foes = (zone: number) =>
    rows('wsqz', 'OuterGodsExpelStageConf').flatMap(([, { ZoneId, Events = [] }]) => {
      const battles = ZoneId === zone ? Events.map(id => events.get(id)?.BattleId) : []
      return seats.flatMap(({ BattleId, IsRobot, Hero = [] }) => (IsRobot && battles.includes(BattleId) ? Hero : []))
    })
  // Makes two lists comparable by dropping repeats and sorting. The sort is by text, which does no
  // harm since both sides go through it.
  const names = (ids: readonly number[] = []) => [...new Set(ids)].sort().join()
  for (const [where, { ZoneId, ShowMonsterIds }] of zones) {
    if (names(ShowMonsterIds) !== names(foes(ZoneId))) yield where
  }
  for (const [where, { MapId, MonsterIds }] of rows('wsqz', 'OuterGodsExpelMapConf')) {
    // A map has to name the foes of all its zones together.
    const met = zones.flatMap(([, zone]) => (zone.MapId === MapId ? foes(zone.ZoneId) : []))
    if (names(MonsterIds) !== names(met)) yield where
  }
})

rule('a map that asks for more tickets pays as much more', function* () {
  const maps = rows('wsqz', 'OuterGodsExpelMapConf')
  // Maps of land 1 are the measure for the others, matched by their place in the sheet: the second
  // map of a land with the second of land 1. So no land may have more maps than land 1.
  const first = maps.filter(([, { LandId }]) => LandId === 1)
  const places = new Map<number, number>()
  for (const [where, { LandId, Ticket = 0, PassReward = [] }] of maps) {
    const place = places.get(LandId) ?? 0
    places.set(LandId, place + 1)
    for (const { Id, Count } of first[place]![1].PassReward ?? []) {
      // If the measure pays 10 and the map asks for 3 tickets, it must pay at least 30. A reward
      // that is missing counts as 0, and a map without tickets owes nothing.
      if ((PassReward.find(each => each.Id === Id)?.Count ?? 0) < Count * Ticket) yield `${where}: too little of ${Id}`
    }
  }
})

rule('each of the things that may happen at a stop is told in one line, above its price', function* () {
  const events = new Map(rows('wsqz', 'OuterGodsExpelEventConf').map(([, row]) => [row.EventId, row]))
  for (const [where, { Events = [] }] of rows('wsqz', 'OuterGodsExpelStageConf')) {
    // Texts matter where there is a choice; a stop with a single event is not checked. More than
    // 12 characters are too long for the line.
    const told = Events.length > 1 ? Events.map(id => events.get(id)?.Desc ?? '') : []
    yield* told.filter(text => text.length > 12).map(text => `${where}: "${text}"`)
  }
})

rule('whatever a party finds on its way is good for something', function* () {
  const found = rows('wsqz', 'OuterGodsExpelEventConf').flatMap(([, row]) => row.FinishRewardForMap ?? [])
  const ids = new Set(found.map(({ Id }) => Id))
  // Undefined is in the list for items that leave the column out.
  const useless = [undefined, gameconf.OGExpelItemType.OGEITInvalid, gameconf.OGExpelItemType.OGEITOther]
  for (const [where, { Id, OGEItemType }] of rows('item', 'ItemConf')) {
    if (ids.has(Id) && useless.includes(OGEItemType)) yield where
  }
})

rule('where a way ends nobody leaves what helps only on it', function* () {
  const { OGExpelStageTypeExit: exit } = gameconf.OuterGodsExpelStageType
  // Zones that another zone names as the one before it. What a party finds there can still be used
  // further on.
  const followed = new Set(rows('wsqz', 'OuterGodsExpelZoneConf').map(([, { PreZoneId }]) => PreZoneId))
  const stages = rows('wsqz', 'OuterGodsExpelStageConf').map(([, row]) => row)
  // An exit counts wherever it stands in StageType, while the rule about ways through a zone looks
  // at the first entry.
  const last = stages.filter(({ ZoneId, StageType }) => StageType.includes(exit) && !followed.has(ZoneId))
  const events = new Set(last.flatMap(({ Events = [] }) => Events))
  for (const [where, { EventId, FinishRewardForMap }] of rows('wsqz', 'OuterGodsExpelEventConf')) {
    if (events.has(EventId) && FinishRewardForMap) yield where
  }
})

rule('no two expeditions of spirits are told in the same words', function* () {
  const told = new Set<string>()
  for (const [where, { Desc = '' }] of rows('herospirit', 'HeroSpiritQuestConf')) {
    // Reports the second and later rows with a text. Missing texts count as equal, so two of them
    // clash.
    if (told.has(Desc)) yield where
    told.add(Desc)
  }
})

rule('what a fight brings for certain is not promised as luck, too', function* () {
  // Events of stages that have no second one. An event that shares one stage but stands alone at
  // another is included.
  const alone = rows('wsqz', 'OuterGodsExpelStageConf').flatMap(([, { Events = [] }]) => (Events[1] ? [] : Events))
  for (const [where, event] of rows('wsqz', 'OuterGodsExpelEventConf')) {
    const { EventId, BattleId, FinishReward = [], FinishRewardForMap = [], ShowItem = [] } = event
    const certain = [...FinishReward, ...FinishRewardForMap].map(({ Id }) => Id)
    // Items are compared by Id; how many of them are promised makes no difference.
    if (BattleId && alone.includes(EventId) && ShowItem.some(({ Id }) => certain.includes(Id))) yield where
  }
})

test('no key stands twice', () => {
  const keys = [hero, skin, card, buildCard, template, spell, prompt, buff, item, good, quest, mode, map, zone, stage]
  for (const key of [...keys, dialog, 'wsqz/OuterGodsExpelEventConf/EventId', 'quest/QuestConditionConf/ConditionId']) {
    // `idsOf` folds repeats into one, so a key that stands twice makes the set smaller than the
    // sheet. The key is passed as the message to tell which one failed.
    expect(idsOf(key).size, key).toBe(sheet(key).length)
  }
})

/**
 * Names the parts of a table that are lists of rows. Returning an empty list inside `flatMap`
 * drops the others, such as single values.
 */
function sheetsOf(name: TableName): string[] {
  return Object.entries(shippedTable(name)).flatMap(([key, value]) =>
    Array.isArray(value) && key !== 'DoNotUseThis' ? key : [],
  )
}
