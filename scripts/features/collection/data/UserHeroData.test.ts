/*
 * Checks the heroes, skins and build cards a player holds, read through UserDataMgr after a login.
 * Small tables are put in place once and the managers are initialised from them; a test then
 * starts on a new device at a fixed time, logs in with just the parts it needs and reads the
 * answers. A second logIn within a test replaces what the player holds, so marks kept on the
 * device can be told from what the login brings. Expected values rest on the rows below, so a
 * changed row can break several tests.
 */
import { afterAll, beforeAll, beforeEach, expect, test } from 'vitest'
import { WarningEvent } from '#common/GameEnum'
import { CardDataMgr } from '#common/tables/CardDataMgr'
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { gameconf, gamedef } from '#schema/messages'
import { clock, hear, hearWarning, logIn, newDevice } from '#test/players/player'
import { putTable, shipTables } from '#test/tables'

const { BuildCardQualityType, HeroForceType, HeroRarityType, HeroSkinQualityType } = gameconf
const forces = [
  HeroForceType.HFTGreece,
  HeroForceType.HFTNorthernEurope,
  HeroForceType.HFTHuaXia,
  HeroForceType.HFTEgypt,
]

afterAll(shipTables)

beforeAll(() => {
  // Hero 1 is the one super rare, the first skins run from 101 to 108, and book 1 needs heroes 1
  // and 2.
  putTable('heroes', {
    // Two of each force
    HeroCardConf: Array.from({ length: 8 }, (_, i) => ({
      Id: i + 1,
      Force: forces[i % 4],
      Rarity: i ? HeroRarityType.HRTCommon : HeroRarityType.HRTSuperRare,
      OriginSkin: 100 + i + 1,
    })),
    HeroCollectionConf: [{ Id: 1, HeroIds: [1, 2], QuestIds: [900], page: 1 }],
  })
  // Skin 101 speaks through dubId 77, 201 has no voice, and 202 has one but no dubId. Skin 301 has
  // quality 0, so it shows up in the total of a count but under no quality.
  putTable('hero_skin', {
    HeroSkinConf: [
      { Id: 101, HeroId: 1, Quality: HeroSkinQualityType.HSQTOriginal, hasDubbing: true, dubId: 77 },
      { Id: 201, HeroId: 1, Quality: HeroSkinQualityType.HSQTEpic },
      { Id: 202, HeroId: 1, Quality: HeroSkinQualityType.HSQTEpic, hasDubbing: true },
      { Id: 301, HeroId: 1, Quality: 0 },
    ],
    HeroSkinCollectionConf: [{ Id: 5, SkinIds: [201, 202], QuestIds: [901], page: 1 }],
  })
  // The shared TemplateId makes these two twins: card 1 is the plain one, card 2 the animated one.
  putTable('cards', {
    BuildCardConf: [
      { Id: 1, TemplateId: 1, Quality: BuildCardQualityType.BCQTCommon },
      { Id: 2, TemplateId: 1, Quality: BuildCardQualityType.BCQTEpic, IsDynamic: true },
    ],
  })
  // Mode 1 asks for a number of heroes, mode 2 for two of each force, mode 3 for nothing.
  putTable('mode', {
    LadderScoreConf: [],
    ModeConf: [
      { ModeId: 1, HeroCountReq: 8 },
      { ModeId: 2, HeroFroceCountReq: forces.map(Force => ({ Force, Count: 2 })) },
      { ModeId: 3 },
    ],
  })
  putTable('item', { ItemConf: [] })
  // This has to follow the putTable calls, since the managers take their rows from those tables.
  for (const manager of [HeroDataMgr, CardDataMgr, ModeDataMgr, ItemDataMgr]) manager.init()
})

beforeEach(async () => {
  await newDevice()
  clock('2026-01-05 12:00')
})

/**
 * Ids and create times both start at 1, with the permanent heroes first: heroes(5, 3) holds 1 to 5
 * for good and 6 to 8 for a limited time.
 */
const heroes = (permanent: number, expiring = 0) =>
  Array.from({ length: permanent + expiring }, (_, i) => ({
    hero_id: i + 1,
    create_time: i + 1,
    expire_time: i < permanent ? 0 : 9e9,
  }))

// Seven heroes leave out number 8, the second of HFTEgypt, so the modes that count heroes and
// forces both refuse while mode 3 still lets the player in.
test.each([
  ['heroes for a limited time count', heroes(5, 3), [], [true, true, true]],
  ['one is missing', heroes(7), [], [false, false, true]],
  ['the token counts for all', [], [{ item_id: ItemDataMgr.GODSTOKENFREE, count: 1 }], [true, true, true]],
])('modes ask for heroes: %s', (_, heros, items, results) => {
  logIn({ heros, items })
  const answers = [1, 2, 3].map(mode => UserDataMgr.heroData.hasEnoughHeroInmode(mode))
  expect(answers.map(answer => answer.result)).toEqual(results)
  // A prompt must come with a refusal and stay empty otherwise.
  expect(answers.map(answer => answer.prompt !== '')).toEqual(results.map(result => !result))
})

test('a book is active with permanent heroes only, but dated as soon as all are there', () => {
  const { heroData } = UserDataMgr
  const state = () => [heroData.getBookIsActive(1), heroData.getBookActiveTime(1), heroData.getHeroOwnCountInBook(1)]
  logIn({ heros: heroes(1) })
  expect(state()).toEqual([false, 0, 1])
  // Hero 2 is only lent here: its create time 2 already dates the book, yet the count stays at 1
  // and the book inactive.
  logIn({ heros: heroes(1, 1) })
  expect(state()).toEqual([false, 2, 1])
  logIn({ heros: heroes(2) })
  expect(state()).toEqual([true, 2, 2])
  // Book 8 has no row, and an empty list of heroes must not pass for a complete one.
  expect([heroData.getBookIsActive(8), heroData.getBookActiveTime(8)]).toEqual([false, 0])
})

// With skin 0 or the voiceless 201 the voice comes from first skin 101 and its dubId 77. Skin 202
// has no dubId, so its own id is the answer.
test.each([
  ['no skin', 0, 101, 77],
  ['a skin without voice lines', 201, 201, 77],
  ['a skin with its own', 202, 202, 202],
])('looks and voice of a hero with %s', (_, skin_id, look, voice) => {
  logIn({ heros: [{ hero_id: 1, skin_id }] })
  const { heroData } = UserDataMgr
  expect([heroData.getHeroSkinId(1), heroData.getDubHeroId(1)]).toEqual([look, voice])
  expect(heroData.getHeroSkinId(1, true)).toBe(101)
})

test('new heroes stay marked until they were looked at and the view closed', () => {
  const { heroData } = UserDataMgr
  const get = (...ids: number[]) => heroData.addHeros(ids.map(hero_id => new gamedef.HeroCard({ hero_id })))
  logIn({ heros: heroes(1) })
  const dots = hearWarning(WarningEvent.illustrated)
  // Hero 1 was there since the login, so it gets no mark although it is in the same call.
  expect(get(1, 2, 3)).toBe(true)
  expect(heroData.newGet).toEqual([2, 3])
  heroData.consumeNewGet(2)
  // Looking at a hero is not enough to drop its mark; that happens in updateNewGet.
  expect(heroData.isNewget(2)).toBe(true)
  heroData.updateNewGet()
  expect(dots).toHaveLength(2)
  logIn({ heros: heroes(3) })
  // The mark of 3 comes from the device, as this login reports all three heroes alike.
  expect(heroData.newGet).toEqual([3])
  // Its time ran out while the player was away.
  logIn({ heros: heroes(2) })
  expect(heroData.hasNewget).toBe(false)
  logIn({ user: { user_id: 8 } })
  expect(heroData.hasNewget).toBe(false)
  // An expire_time other than 0 makes the answer false, because no hero in the list is there to
  // stay.
  expect(heroData.addHeros([new gamedef.HeroCard({ hero_id: 4, expire_time: 5 })])).toBe(false)
})

test('what comes before the login is through joins the marks of earlier days', () => {
  const { heroData } = UserDataMgr
  const get = (hero_id: number) => heroData.addHeros([new gamedef.HeroCard({ hero_id })])
  logIn({})
  get(1)
  // Hero 2 arrives between clear and the next login, when the stored mark of hero 1 is not back
  // yet. The login must merge both rather than let one list replace the other.
  heroData.clear()
  get(2)
  logIn({ heros: heroes(2) })
  expect(heroData.newGet).toEqual([2, 1])
})

test('complete quests of the book raise its red dot until they are rewarded', () => {
  const quest = (quest_id: number) => ({ quest_id, status: gamedef.QuestStatus.QUEST_STATUS_COMPLETE })
  // Quest 900 belongs to hero book 1 and quest 901 to skin book 5. That book also lists skin 202,
  // which is why 202 reports a complete quest though the player lacks it.
  logIn({ heros: heroes(2), skins: [{ skin_id: 201 }], quests: [quest(900), quest(901)] })
  const { heroData, skinData } = UserDataMgr
  const dot = () => UserDataMgr.instance.userDataNeedwarning(WarningEvent.illustrated)
  expect([heroData.collectionHasCompleteQuest(1), skinData.skinHasCompleteQuest(202)]).toEqual([true, true])
  heroData.deleteCollectionQuest(900)
  // One dot serves both books, so the skin quest keeps it lit after the hero quest is gone.
  expect(dot()).toBe(true)
  skinData.deleteRewardedQuest(901)
  expect(dot()).toBe(false)
})

test('the first skin belongs to whoever keeps the hero', () => {
  const { skinData } = UserDataMgr
  const origin = () => [skinData.isOwnSkin(101), skinData.skinIsUsing(101)]
  logIn({ heros: [{ hero_id: 1 }], skins: [{ skin_id: 201, expire_time: 9e9 }] })
  expect(origin()).toEqual([true, true])
  // A lent skin counts as owned but not as held for good, and book 5 therefore counts 0 below.
  expect([skinData.isOwnSkin(201), skinData.hasSkin(201), skinData.skinIsUsing(201)]).toEqual([true, false, false])
  expect(skinData.getHeroOwnCountInBook(5)).toBe(0)
  logIn({ heros: [{ hero_id: 1, skin_id: 201 }] })
  expect(origin()).toEqual([true, false])
  // A lent hero does not bring its first skin along.
  logIn({ heros: [{ hero_id: 1, expire_time: 9e9 }] })
  expect(origin()).toEqual([false, false])
})

test('collections are counted by rarity and quality', () => {
  const skins = [{ skin_id: 201 }, { skin_id: 301 }]
  logIn({ heros: heroes(2, 1), skins, build_cards: [{ card_id: 1, count: 3 }, { card_id: 2 }] })
  // Key 0 is the total: three heroes, of which hero 1 is the super rare one.
  expect(UserDataMgr.heroData.getHeroCountByrare()).toEqual({ 0: 3, 1: 2, 2: 1 })
  expect(UserDataMgr.skinData.getSkinCountByquality()).toEqual({ 0: 2, 2: 0, 3: 0, 4: 1, 5: 0, 6: 0, 7: 0 })
  // Different cards are counted, not copies, so three copies of card 1 still add one.
  expect(UserDataMgr.buildCardData.getBuildCardCountByquality()).toEqual({ 0: 2, 1: 1, 2: 0, 3: 1, 4: 0, 5: 0 })
})

test('build cards: borrowed ones cannot be spent, animated twins count apart', () => {
  const { buildCardData } = UserDataMgr
  const changes = hear(GameCore.NOTIFY_UPDATEBUILDCARD)
  logIn({ build_cards: [{ card_id: 1, count: 3 }] })
  expect([buildCardData.getOwnCardCount(1), buildCardData.hasDynamicCard(1)]).toEqual([3, false])
  buildCardData.addBuildcards([new gamedef.BuildCard({ card_id: 2, count: 1, expire_time: 9e9 })])
  // The lent card 2 gives no copies to spend but does count as the animated twin of card 1, unless
  // the second argument asks for permanent cards.
  expect([buildCardData.getOwnCardCount(2), buildCardData.hasDynamicCard(1)]).toEqual([0, true])
  expect(buildCardData.hasDynamicCard(1, true)).toBe(false)
  buildCardData.deleteBuildcards([2])
  expect(buildCardData.hasNewget).toBe(false)
  // One notice for the login, one for the gain and one for the loss.
  expect(changes).toHaveLength(3)
})

test('whoever has seen the animated card has seen its plain twin, which no list shows any more', () => {
  const { buildCardData } = UserDataMgr
  logIn({ build_cards: [{ card_id: 2, count: 1 }] })
  buildCardData.addBuildcards([new gamedef.BuildCard({ card_id: 1, count: 1 })])
  // The mark was set by plain card 1 and is seen on its animated twin 2; looking at 2 must
  // therefore settle it.
  expect(buildCardData.isNewget(2)).toBe(true)
  buildCardData.consumeNewGet(2)
  buildCardData.updateNewGet()
  expect(buildCardData.hasNewget).toBe(false)
})

test('what was seen, lost and won again is new', () => {
  const { buildCardData } = UserDataMgr
  logIn({})
  const win = () => buildCardData.addBuildcards([new gamedef.BuildCard({ card_id: 1, count: 1 })])
  win()
  buildCardData.consumeNewGet(1)
  buildCardData.updateNewGet()
  // Losing the card has to wipe the memory of having looked at it. Otherwise the last updateNewGet
  // would drop the mark of the second win.
  buildCardData.deleteBuildcards([1])
  win()
  buildCardData.updateNewGet()
  expect(buildCardData.isNewget(1)).toBe(true)
})
