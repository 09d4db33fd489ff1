/*
 * Checks the tables of spirits and what the player's data make of messages from the server. The
 * table tests ask HeroSpiritDataMgr directly, while those of owned spirits start a new device, log
 * in, let the server tell something and then read UserDataMgr or the events heard. Listeners are
 * set after the login in these tests, so that they collect what the later messages cause.
 */
import { beforeAll, describe, expect, test } from 'vitest'
import { LocalDataMgr } from '#common/device/LocalDataMgr'
import { WarningEvent } from '#common/GameEnum'
import { HeroSpiritDataMgr } from '#common/tables/HeroSpiritDataMgr'
import { SpellDataMgr } from '#common/tables/SpellDataMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { parseConfData } from '#hotUpdate/InitRes'
import { ProtoBufId } from '#network/ProtoBufId'
import { gameconf, gamedef } from '#schema/messages'
import { hearServer } from '#test/battles/scenes'
import { hear, hearWarning, logIn, newDevice } from '#test/players/player'
import { shipTables } from '#test/tables'
import { describeStep } from '#ui/describe/spiritSpells'

const { HeroSpiritSpellTypeGame } = gameconf.HeroSpiritSpellType

// The managers asked below read parsed tables, so both steps run before the first test, the
// shipping ahead of the parsing.
beforeAll(() => {
  shipTables()
  parseConfData()
})

describe('what spirits learn', () => {
  // By level 30 step 111002 has taken the place of 111001, while 112001 is still the same. Type 0
  // does not filter; the game type leaves out 109001 and 110001.
  test.each([
    { level: 1, type: 0, spells: [111001, 112001] },
    { level: 30, type: 0, spells: [109001, 110001, 111002, 112001] },
    { level: 30, type: HeroSpiritSpellTypeGame, spells: [111002, 112001] },
  ])('at level $level', ({ level, type, spells }) => {
    expect(HeroSpiritDataMgr.getSpiritSpells(3, level, type)).toEqual(spells)
  })

  // The level plays no part here: 109001 and 110001 are listed although a spirit of level 1 has
  // not learned them.
  test('begins with the lowest step of each family', () => {
    expect(HeroSpiritDataMgr.getSpiritMinReqSpells(3)).toEqual([109001, 110001, 111001, 112001])
  })
})

test('a skill says the same on its page, as a step of its kind, and in battle', () => {
  // Tags are cut out, so the comparison is about the words and not about how each place colours
  // them.
  const plain = (text?: string) => text?.replace(/<[^>]*>/g, '')
  // Spirits without Spells add nothing, and the Set below checks a step that several spirits share
  // just once.
  const steps = HeroSpiritDataMgr.heroSpirits.flatMap(({ Spells }) => Spells ?? [])
  for (const step of new Set(steps)) {
    const { Desc, GameSpellId } = HeroSpiritDataMgr.getSpiritSpellData(step)!
    expect(plain(describeStep(step))).toBe(plain(Desc))
    // Steps without a GameSpellId have no text in battle to compare.
    if (GameSpellId) expect(SpellDataMgr.getSpellPromptData(GameSpellId)?.Desc).toBe(plain(Desc))
  }
})

test.each([
  { value: 40, band: 4 },
  { value: 36, band: 3 },
  { value: 13, band: 1 },
])('spirits worth $value have chance $band for a quest of 40', ({ value, band }) => {
  const quest = 11
  // Pins the difficulty first, since the values above mean something else once the table changes.
  expect(HeroSpiritDataMgr.getSpiritQuest(quest)?.DifficultyValue).toBe(40)
  expect(HeroSpiritDataMgr.getQuestPerfectRateRes(quest, value)).toBe(`adventure/herospirit/quest_rate_${band}`)
})

// Level 100 has no further level to measure, so it must give the 895 of level 99 and not nothing.
test('the last level is as wide as the one before', () => {
  expect([99, 100].map(level => HeroSpiritDataMgr.getNextLevelExp(4, level))).toEqual([895, 895])
})

describe('owned spirits', () => {
  // Level 1 and kind 3 unless a test says otherwise.
  const spirit = (id: number, level = 1, hero_spirit_id = 3) => ({ id, level, hero_spirit_id })
  // Every test here begins with its own device, so that nothing kept on it by another test counts
  // as known.
  const begin = async () => {
    const server = await newDevice()
    hearServer()
    return server
  }

  // The same message comes twice. The first lifts spirit 71 from 3 to 7 and tells the former level
  // 3; the second finds him at 7 already and tells an empty record, though the event itself still
  // comes.
  test('tell once from which level they rose', async () => {
    const server = await begin()
    logIn({ hero_spirits: [spirit(71, 3)] })
    const risen = hear(GameCore.NOTIFY_UPDATESPIRIT)
    for (let i = 0; i < 2; i++) server.tell(ProtoBufId.CMSG_CNOTIFYHEROSPIRITUPDATE, { spirits: [spirit(71, 7)] })
    expect(risen).toEqual([[{ 71: 3 }], [{}]])
  })

  // The sync names 72 and 73 but not 71. After ready, 71 is dropped, 72 is kept once and 73 is
  // added.
  test('that are gone after a lost line are gone here too', async () => {
    await begin()
    logIn({ hero_spirits: [spirit(71), spirit(72)] })
    const { spiritData } = UserDataMgr
    spiritData.sync([72, 73].map(id => new gamedef.HeroSpirit(spirit(id))))
    spiritData.ready()
    expect(spiritData.spirit.map(({ id }) => id)).toEqual([72, 73])
  })

  // Spirit 71 came with the login and is not new; 72 came by a later message and is. One message
  // gives one warning, however many spirits it names.
  test('are new until they were looked at, on this device', async () => {
    const server = await begin()
    logIn({ hero_spirits: [spirit(71)] })
    const dots = hearWarning(WarningEvent.spiritData)
    server.tell(ProtoBufId.CMSG_CNOTIFYHEROSPIRITUPDATE, { spirits: [spirit(71), spirit(72)] })
    const { spiritData } = UserDataMgr
    const isNew = () => [71, 72].map(id => spiritData.isNewget(id))
    expect([isNew(), dots.length]).toEqual([[false, true], 1])
    expect(UserDataMgr.instance.userDataNeedwarning(WarningEvent.spiritData)).toBe(true)
    // Looking at him does not change the answer yet. It takes updateNewGet to make him old and to
    // empty the list kept on the device.
    spiritData.consumeNewGet(72)
    expect(isNew()).toEqual([false, true])
    spiritData.updateNewGet()
    expect([isNew(), LocalDataMgr.readArrayValue(LocalDataMgr.NEW_SPIRIT, false)]).toEqual([[false, false], []])
  })

  // The news about 72 are kept on the device, but user 8 gets no dot from them. When the first
  // player logs in again and still owns 72, his dot is back.
  test('that somebody else has called on this device are news for him alone', async () => {
    const server = await begin()
    logIn({ hero_spirits: [spirit(71)] })
    server.tell(ProtoBufId.CMSG_CNOTIFYHEROSPIRITUPDATE, { spirits: [spirit(72)] })
    const dot = () => UserDataMgr.instance.userDataNeedwarning(WarningEvent.spiritData)
    logIn({ user: { user_id: 8 }, hero_spirits: [spirit(71)] })
    expect(dot()).toBe(false)
    logIn({ hero_spirits: [spirit(71), spirit(72)] })
    expect(dot()).toBe(true)
  })

  // For 71 the answer brings a successor, so the new spirit is told together with the former id,
  // and the deletion that follows tells nothing more. For 72 the answer has is_decompose and no
  // successor, so he is told as gone.
  test('become others by a reshape, whatever window is open', async () => {
    const server = await begin()
    logIn({ hero_spirits: [spirit(71), spirit(72)] })
    const reborn = hear(GameCore.NOTIFY_UPDATENEWSPIRIT)
    const gone = hear(GameCore.NOTIFY_DELETESPIRIT)
    const reshape = ProtoBufId.CMSG_CRESPHEROSPIRITRESHAPE
    server.tell(reshape, { spirit_id: 71, new_spirit: { spirit: spirit(73, 1, 1) } })
    server.tell(ProtoBufId.CMSG_CNOTIFYHEROSPIRITDELETE, { spirit_id: [71] })
    server.tell(reshape, { spirit_id: 72, new_spirit: { is_decompose: true } })
    expect(reborn).toMatchObject([[{ id: 73 }, 71]])
    expect(gone).toEqual([[72]])
    expect(UserDataMgr.spiritData.spirit.map(({ id }) => id)).toEqual([73])
  })

  // With no data types in the login questData stays null, and an update that comes then changes
  // nothing and tells nobody.
  test('an expedition that is deleted and told again comes last; news before the data of the login are dropped', async () => {
    const server = await begin()
    logIn({ data_types: [] })
    const news = hear(GameCore.NOTIFY_SPIRITQUEST_UPDATE)
    const told = (quests: number[], more = {}) =>
      server.tell(ProtoBufId.CMSG_CNOTIFYHEROSPIRITQUESTUPDATE, {
        quests: quests.map(quest_id => ({ quest_id })),
        ...more,
      })
    told([3])
    expect([UserDataMgr.spiritData.questData, news]).toEqual([null, []])
    // Stands for the data of the login, so that the next updates have something to change.
    UserDataMgr.spiritData.questData = new gamedef.HeroSpiritQuest()
    told([3, 4, 5], { free_refresh_count: 1 })
    expect(UserDataMgr.spiritData.questFreeRefreshCount).toBe(1)
    // The deletion must work before the addition: 3, 4, 5 becomes 3, 5 and then 3, 5, 4. The other
    // way round 4 would be lost.
    told([4], { delete_quest_ids: [4] })
    expect(UserDataMgr.spiritData.questData?.quests.map(({ quest_id }) => quest_id)).toEqual([3, 5, 4])
  })
})
