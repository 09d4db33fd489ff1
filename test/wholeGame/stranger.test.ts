// Prepared accounts have played for a while, and hide what a real newcomer meets: this one starts from zero.
import { expect, test } from 'vitest'
import { GuideConf } from '#common/tables/GuideConf'
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { QuestDataMgr } from '#features/quest/data/QuestDataMgr'
import { parseConfData } from '#hotUpdate/InitRes'
import { cmsg, gameconf } from '#schema/messages'
import { measures } from '#server/features/questConditions'
import { row, rows } from '#server/tables'
import { TestClient } from '#server/testClient'
import { startTestServer } from '#server/testServer'
import { enter, startLive } from '#test/players/liveServer'

const { QCTLogin, QCTTodayOnlineTime, QCTGetQuestScore, QCTGetNewbieScore } = gameconf.QuestConditionType
const { QTExpLevel, QTFirstRecharge, QTNewbie, QTNewbieSignIn } = gameconf.QuestType
/**
 * Kinds of quest whose rewards count as gifts in the last test.
 */
const gifts: readonly number[] = [QTFirstRecharge, QTNewbie, QTNewbieSignIn]
/**
 * Conditions that may have moved by the mere act of logging in.
 */
const atOnce = [QCTLogin, QCTTodayOnlineTime, QCTGetQuestScore, QCTGetNewbieScore]

test('a stranger has done nothing yet', async () => {
  await startLive()
  parseConfData()
  GameCore.clearWhenLogout()
  await enter('18812340001')
  const { questData, signinData, bpData } = UserDataMgr
  // Lists each quest that shows progress a stranger can't have made, as text, so that a failure
  // names the quest and its numbers. Only the first condition and its count are looked at; a quest
  // without a condition counts as type 0.
  const begun = questData.quests.flatMap(({ quest_id, progress }) => {
    const condition = QuestDataMgr.getQuestFirstCondition(quest_id)
    const type = condition?.ConditionType ?? 0
    // What follows from the state of the account, like cards that everybody owns, is true.
    const isTrue = atOnce.includes(type) || measures[type] !== undefined
    const count = progress[0]?.count ?? 0
    return count > 0 && !isTrue ? [`${quest_id} ${condition?.Desc}: ${count} of ${condition?.Count}`] : []
  })
  expect(begun).toEqual([])
  // No day signed, no days in a row, but level 1, as the pass does not begin at 0.
  expect([signinData.signedCount, signinData.consecutive_sign_in_days, bpData.currentLevel]).toEqual([0, 0, 1])
})

test('a newcomer fights with his own gods after the guided match, is asked for friendship, and calls a new god', async () => {
  const server = await startTestServer({ pace: 0.05, seed: 7 })
  const client = await TestClient.login(server.port, '15826630499')
  await client.ask(cmsg.CReqCompleteUserInfo, cmsg.CRespCompleteUserInfo, { nickname: '云上小鹿', gender: 1 })
  const { state } = server.game.online[0]!
  expect(Object.keys(state.friends)).toEqual([])
  server.console('guide 4')
  // Goes through a match as a client must: ask, hear of the match, confirm, and wait for the table
  // before the battle can be won.
  const win = async (mode_id: number) => {
    await client.ask(cmsg.CReqStartMatch, cmsg.CRespStartMatch, { mode_id })
    await client.next(cmsg.CNotifyMatchSuccess)
    await client.ask(cmsg.CReqMatchConfirm, cmsg.CRespMatchConfirm, { is_ready: true })
    await client.next(cmsg.CNotifyTableStart)
    // The battle may not be there yet when the table starts. Each poll gives the command again
    // until it finds one, so the poll itself is what wins.
    await expect.poll(() => server.console('win')).not.toContain('in no battle')
    await client.next(cmsg.CNotifyGameOver)
  }
  await win(ModeDataMgr.GUIDE_MODE)
  // Until then the client starts the guided match instead of every battle of two.
  await expect.poll(() => state.user.is_beginner_mode_finished).toBe(true)
  await win(ModeDataMgr.NORMAL_MODE_1V1)
  // Nobody was a friend before, so the one entry stems from the battles just fought.
  await expect.poll(() => Object.keys(state.friends).length).toBe(1)

  // Tasks bring the rest of the way, and his level the first ticket.
  server.console('level 6')
  const { QuestId: quest_id } = rows('quest', 'QuestConf').find(each => each.QuestType === QTExpLevel)!
  await client.ask(cmsg.CReqQuestReward, cmsg.CRespQuestReward, { quest_id })
  // Counted after the reward and before the draw. Heroes are kept by id, so one more key means a
  // new god and not a second copy.
  const known = Object.keys(state.heroes).length
  const { RCTHero } = gameconf.RecruitCategoryType
  const id = rows('recruit', 'RecruitConf').find(each => each.Category === RCTHero)!.Id
  const recruit_type = gameconf.RecruitType.RTOne
  await client.ask(cmsg.CReqRecruit, cmsg.CRespRecruit, { id, recruit_type })
  await expect.poll(() => Object.keys(state.heroes).length).toBe(known + 1)
  await server.close()
})

test('no gift brings a god whom another one has brought', () => {
  // Follows packs to items and on to the names of heroes. Cards that expire are left out, because
  // they only lend a god. No packs at all give an empty list.
  const godsOf = (packs: readonly { Id: number }[] = []) =>
    packs
      .map(({ Id }) => row('item', 'ItemConf', 'Id', Id)!)
      .filter(item => item.ItemType === gameconf.ItemType.ITCardHero && !item.ExpireType)
      .map(item => row('heroes', 'HeroCardConf', 'Id', item.EffectId!)!.Name)
  // Everything a newcomer is handed without choosing: the first items, the guide before
  // `TIMING_GUIDE`, the journey and the gift quests.
  const given = [
    ...godsOf(rows('global_conf', 'GlobalConf')[0]!.DefaultItems),
    ...rows('guide', 'GuideConf').flatMap(each => godsOf(each.guideId < GuideConf.TIMING_GUIDE ? each.Reward : [])),
    ...rows('heroes', 'HeroJourneyHeroConf').flatMap(each => godsOf(each.Rewards)),
    ...rows('quest', 'QuestConf')
      .filter(({ QuestType }) => gifts.includes(QuestType ?? 0))
      .flatMap(each => godsOf(each.Reward)),
  ]
  // Without this the next check would also pass if the tables were read wrongly and gave no names.
  expect(given.length).toBeGreaterThan(12)
  // Keeps a name that already stood further ahead: of A, B, A the last A remains, and the failure
  // shows which god comes twice.
  expect(given.filter((name, i) => given.indexOf(name) < i)).toEqual([])
})
