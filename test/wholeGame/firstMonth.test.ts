// A player comes every day, does all that there is to do, and takes what it brings.

import { expect, test, vi } from 'vitest'
import { ClientQuestTagType, WarningEvent } from '#common/GameEnum'
import { daySeconds } from '#common/time/seconds'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { deliveryOf } from '#features/activity/charge/deliveries'
import { QuestDataMgr } from '#features/quest/data/QuestDataMgr'
import { parseConfData } from '#hotUpdate/InitRes'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { cmsg, gameconf } from '#schema/messages'
import { enter, next, startLive } from '#test/players/liveServer'

const dayMilliseconds = daySeconds * 1000
const { QCTGetQuestScore, QCTGetNewbieScore, QCTLogin } = gameconf.QuestConditionType
const { QTNewbie, QTNewbieSignIn, QTExpLevel, QTFirstRecharge } = gameconf.QuestType
/** These follow from what the player does elsewhere, and from the days. */
const byThemselves = [QCTGetQuestScore, QCTGetNewbieScore, QCTLogin]
const dots = [
  WarningEvent.pbpass,
  WarningEvent.sevenDay,
  WarningEvent.kaifu,
  WarningEvent.quest_win_lobby,
  WarningEvent.newBielevel,
]

test('a month of a new player: everything can be reached and taken, and no dot stays', async () => {
  let now = +new Date('2026-03-02 12:00')
  // The clock reads the variable anew at each call, so moving now forward in the loop below moves
  // the server's day.
  const server = await startLive({ clock: () => now, pace: 0.02 })
  vi.spyOn(GameCore, 'addActionInfo').mockReturnValue()
  parseConfData()
  await enter('13912349999')
  server.console('level 40')
  const client = WebSocketMgr.instance
  // The spy still lets the real visit run; it is there to count the calls.
  const everySecond = vi.spyOn(server.game, 'visit')
  const answered = () => {
    const beat = next(ProtoBufId.CMSG_CRESPHEARTBEAT)
    client.ReqHeartBeat()
    return beat
  }
  /** The server has done what it was asked for, and what follows from it a second later; the client knows of both. */
  const settle = async () => {
    await answered()
    // Counted only after the first answer, so the visit waited for comes after the requests were
    // handled. Counting earlier could accept a visit that knew nothing of them. The second
    // heartbeat then brings its results to the client.
    const before = everySecond.mock.calls.length
    await vi.waitUntil(() => everySecond.mock.calls.length > before, { interval: 5, timeout: 20_000 })
    await answered()
  }
  const { questData, bpData } = UserDataMgr
  const { ALL } = cmsg.CReqBattlePassGetReward.GetType

  const doAll = () => {
    // Goes through a copy, so changes to the list of quests cannot disturb the loop.
    for (const { quest_id } of [...questData.quests]) {
      const conditions = QuestDataMgr.getQuestCondition(quest_id) ?? []
      // One condition of that kind is enough to leave a quest alone. A quest without conditions is
      // finished here like the rest.
      if (!conditions.some(each => byThemselves.includes(each.ConditionType))) server.console(`quest ${quest_id}`)
    }
  }
  const takeAll = async () => {
    // Only what the client itself shows as claimable is asked for, so a reward that it fails to
    // show stays untaken and is noticed at the end.
    const done = questData.quests.map(each => each.quest_id).filter(id => deliveryOf(id).state === 'claimable')
    if (done.length > 0) client.ReqQuestsReward(done)
    if (bpData.canReward) client.ReqGetBattlePassReward(bpData.currentLevel, ALL)
    await settle()
  }

  const lasting: string[] = []
  for (let day = 1; day <= 30; day++, now += dayMilliseconds) {
    // The client counts in seconds, while now is in milliseconds.
    GameCore.serverTimeStamp = now / 1000
    await settle()
    // What was taken opens more.
    for (let round = 0; round < 4; round++) {
      // Each round finishes the open quests, waits until the client knows, and then takes the
      // rewards. Quests opened by one round are thus done in the next, up to four deep in a day.
      doAll()
      await settle()
      await takeAll()
    }
    for (const dot of dots) {
      // Dots are looked at only after the last round of the day, when nothing should be left to
      // take. They are gathered with their day, so one run shows them all.
      if (UserDataMgr.instance.userDataNeedwarning(dot)) lasting.push(`day ${day}: ${WarningEvent[dot]}`)
    }
  }
  expect(lasting).toEqual([])

  const events = [QTNewbie, QTNewbieSignIn, QTExpLevel, QTFirstRecharge].flatMap(
    type => QuestDataMgr.getQuestIdsByType(type) ?? [],
  )
  const opening = QuestDataMgr.getQuestIdsByClientTag(ClientQuestTagType.KaiFu) ?? []
  // Lists the ids that were never rewarded, so a failure names the very quests.
  expect([...events, ...opening].filter(id => !questData.questIsRewarded(id))).toEqual([])
  // Quests are not the only measure: the pass must have climbed beyond half of its levels within
  // the 30 days.
  expect(bpData.currentLevel).toBeGreaterThan(bpData.maxLevel / 2)
})
