// Somebody new plays half an hour each evening, and takes what it brings.
import { FunctionId } from '#common/GameEnum'
import { cmsg, gameconf, gamedef } from '#schema/messages'
import type { Played } from '#server/contests/Contest'
import { roleDay } from '#server/features/questConditions'
import { amount } from '#server/inventory/bag'
import type { Player } from '#server/Player'
import { townspeople } from '#server/people/robots'
import { row, rows } from '#server/tables'
import { TestClient } from '#server/testClient'
import { startTestServer } from '#server/testServer'
import { isUnlocked } from '#server/unlocks'

/** A battle with its search and its result lasts some five minutes. */
const battlesPerEvening = 6
/**
 * In seconds. Six battles of 300 make the 1,800 of half an hour.
 */
const battleTime = 5 * 60
const daySeconds = 86_400
const { GRTWin, GRTLose } = gameconf.GameResultType
const { RTOne } = gameconf.RecruitType
const { QUEST_STATUS_COMPLETE } = gamedef.QuestStatus
const { SIGN_IN_TYPE_SIGN } = gamedef.SignInType
const { HERO, BUILD_CARD } = cmsg.CNotifyArenaSelectData.SelectType
const casual = 3
const ladder = 2
const arena = 4
/** For gold. */
const arenaTicket = { shop_id: 47, count: 1, price: 1000 }
const arenaTicketId = 10_055

/** What the server does after a battle that ended so. */
export function fight(player: Player, mode_id: number, isWon: boolean): void {
  // No battle is played; the result is made up. The hero is the one with the lowest id, since
  // number keys of an object come in ascending order.
  const result = new cmsg.CNotifyGameOver.Result({
    user_id: player.id,
    result: isWon ? GRTWin : GRTLose,
    hero_id: Number(Object.keys(player.state.heroes)[0]),
    statistics_datas: { [gameconf.GameStatisticsDataType.GSDTPKWin]: 2 },
  })
  // The start is set back by the length of a battle, which fits the seconds that `spendEvening`
  // has let pass before.
  player.server.played(player, {
    game_id: 1n,
    startTime: player.server.now - battleTime,
    roles: [] as Played['roles'],
    series: [],
    results: [result],
    escaped: new Map(),
    mode: row('mode', 'ModeConf', 'ModeId', mode_id)!,
    stage_id: 0,
    contestants: [],
    result,
    isWon,
    isEscaped: false,
    marks: new Set(),
    stars: 0,
  })
}

async function drawAll(client: TestClient, player: Player): Promise<void> {
  for (const { Id: id, Category: category, Params = [], EndTime } of rows('recruit', 'RecruitConf')) {
    const ticket = Params.find(each => each.RecruitType === RTOne)?.ReqItemId
    if (EndTime || !ticket || !isUnlocked(player, FunctionId.RECRUITMENT)) continue
    if (category === gameconf.RecruitCategoryType.RCTHeroSpirit) continue
    // The tickets are counted once, before the first draw. So the loop ends even if draws are
    // refused, and tickets won on the way wait for the next call.
    for (let left = amount(player, ticket); left > 0; left--) {
      await client.ask(cmsg.CReqRecruit, cmsg.CRespRecruit, { id, category, recruit_type: RTOne })
    }
  }
}

/** Takes what is done, as long as that opens more. */
async function takeAll(client: TestClient, player: Player): Promise<void> {
  // A reward taken may finish or open further quests, so the look at what is done is repeated. The
  // six rounds are a fixed bound and run even when nothing is left.
  for (let round = 0; round < 6; round++) {
    player.server.visit(player)
    const done = Object.values(player.state.quests).filter(({ status }) => status === QUEST_STATUS_COMPLETE)
    client.send(cmsg.CReqMultiQuestReward, { quest_ids: done.map(each => each.quest_id) })
    await drawAll(client, player)
    // The reward request above is sent without waiting. The heartbeat follows it on the same
    // connection, and its answer is awaited before the quests are read again.
    await client.ask(cmsg.CReqHeartBeat, cmsg.CRespHeartBeat)
  }
}

/**
 * Answers whether an arena battle can be fought now. A run under way is continued without a new
 * ticket; otherwise he needs the level and a ticket, bought if he has none, and then takes the
 * first hero and the first cards offered.
 */
async function enterArena(client: TestClient, player: Player): Promise<boolean> {
  // Read anew at each call, since the requests in between change the state.
  const data = () => player.state.arena!.base_data!
  if (player.state.user.level < row('mode', 'ModeConf', 'ModeId', arena)!.LevelReq!) return false
  const { ARENA_STATUS_CHALLENGE, ARENA_STATUS_SEL_BUILD_CARD } = gamedef.ArenaStatus
  if (data().status === ARENA_STATUS_CHALLENGE) return true
  const buy = () => client.ask(cmsg.CReqBuyShopItem, cmsg.CRespBuyShopItem, arenaTicket)
  // The purchase is tried only without a ticket in the bag; if the shop refuses, there is no arena
  // this evening.
  if (!amount(player, arenaTicketId) && (await buy()).error_code) return false
  const arena_type = gameconf.GameArenaType.GAT1v1
  await client.ask(cmsg.CReqArenaJoin, cmsg.CRespArenaJoin, { arena_type })
  const choose = (id: number, select_type: cmsg.CNotifyArenaSelectData.SelectType) =>
    client.ask(cmsg.CReqArenaSelect, cmsg.CRespArenaSelect, { arena_type, id, select_type })
  await choose(player.state.arena!.wait_select_hero!.hero_ids[0]!, HERO)
  // Each choice is awaited, because the next cards on offer are read from the state it leaves
  // behind.
  while (data().status === ARENA_STATUS_SEL_BUILD_CARD) {
    await choose(player.state.arena!.wait_select_build_card!.card_ids[0]!, BUILD_CARD)
  }
  return true
}

async function meetPeople(client: TestClient, player: Player): Promise<void> {
  const { ChatChannelWorld } = gameconf.ChatChannelType
  client.send(cmsg.CReqSendChatMessage, { channel: ChatChannelWorld, msg: '大家好' })
  // Asked again each evening until he has a friend; the guild below likewise.
  if (!Object.keys(player.state.friends).length) {
    client.send(cmsg.CReqFriendRequest, { user_id: townspeople()[0]!.user_id })
  }
  if (!player.state.guildId) client.send(cmsg.CReqQuickJoinGuild)
}

/** Names himself, is through with the lessons, and chooses a god for the seven days. */
export async function begin(client: TestClient): Promise<void> {
  await client.ask(cmsg.CReqCompleteUserInfo, cmsg.CRespCompleteUserInfo, { nickname: '新月' })
  await client.ask(cmsg.CReqSaveGuideStep, cmsg.CRespSaveGuideStep, { step: 99 })
  const [god] = rows('heroes', 'HeroJourneyHeroConf')
  await client.ask(cmsg.CReqHeroJourneySetHero, cmsg.CRespHeroJourneySetHero, { hero_id: god!.HeroId })
}

/** Half an hour, of which `pass` lets a second go by. */
export async function spendEvening(client: TestClient, player: Player, pass: () => void): Promise<void> {
  await takeAll(client, player)
  // Counts the days signed, not those of the calendar: after three signings this is day 4.
  const day = Object.keys(player.state.signIn.sign_data!.day_sign_in_datas).length + 1
  await client.ask(cmsg.CReqSignIn, cmsg.CRespSignIn, { day, sign_in_type: SIGN_IN_TYPE_SIGN })
  await meetPeople(client, player)
  for (let battle = 0; battle < battlesPerEvening; battle++) {
    for (let second = 0; second < battleTime; second++) {
      pass()
      player.server.visit(player)
    }
    // From the third day on, the first two battles are in the arena. The order of the conditions
    // keeps `enterArena` from buying a ticket for a battle that would not use it.
    const isArena = battle < 2 && roleDay(player) > 2 && (await enterArena(client, player))
    const ranked = isUnlocked(player, FunctionId.LADDER) ? ladder : casual
    // Battles 0, 2 and 4 are lost, 1, 3 and 5 won, so the arena brings one of each.
    fight(player, isArena ? arena : ranked, battle % 2 === 1)
    await takeAll(client, player)
  }
}

/** Calls back at the end of each evening. */
export async function playEvenings(
  count: number,
  ended: (player: Player, evening: number, client: TestClient) => void | Promise<void>,
  seed = 1,
): Promise<void> {
  const start = +new Date('2026-03-02T20:00:00') / 1000
  // The server's clock reads this variable at each call, so raising it by one lets a second go by
  // for the server.
  let now = start
  const server = await startTestServer({ clock: () => now * 1000, pace: 0.01, seed })
  try {
    const client = await TestClient.login(server.port, '13612345678')
    const [player] = server.game.online as [Player]
    await begin(client)
    for (let evening = 1; evening <= count; evening++) {
      // The second evening starts 86,400 seconds after the first. An evening takes 1,800, so the
      // clock does not run backwards here.
      now = start + (evening - 1) * daySeconds
      await spendEvening(client, player, () => now++)
      await ended(player, evening, client)
      // Emptied after the callback, which can still read what the client heard this evening.
      client.heard.length = 0
    }
  } finally {
    // Also when an evening or the callback throws, so no server outlives the test.
    await server.close()
  }
}
