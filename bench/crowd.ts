import { once } from 'node:events'
import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { cmsg, gameconf, logicmsg, type Message, type MessageType } from '#schema/messages'
import { townspeople } from '#server/people/robots'
import { startServerProcess } from '#server/serverProcess'
import { TestClient } from '#server/testClient'

/** Players in a battle, lines on which nothing happens, and players who ask for long lists and never read them. */
const fightingPlayers = 1000
const idleLines = 3000
const deafPlayers = 100
const measuredSeconds = 20
/** Logins at a time. */
const loginsAtOnce = 8
/** Between two questions. */
const pauseMs = 10
/** The deaf ask so many things at once, as often as that. */
const requestsAtOnce = 20
const shoutingPause = 100

const phone = (i: number) => String(13_910_000_000 + i)

/** Plays a lesson by itself, and hears nothing of it. */
async function fight(port: number, i: number): Promise<void> {
  const client = await TestClient.login(port, phone(i))
  client.socket.removeAllListeners('message')
  client.send(cmsg.CReqBeginnerChallengeStart, { stage_id: 1 })
  client.send(logicmsg.CReqChangePlayerState, { state: logicmsg.PlayerState.PLAYER_STATE_TRUSTEESHIP })
}

type Question = (player: TestClient) => Promise<Message>
const question =
  <Q extends Message, R extends Message>(request: MessageType<Q>, reply: MessageType<R>, message: object = {}) =>
  (player: TestClient) =>
    player.ask(request, reply, message as never)

const ladder = { ranking_list_type: gameconf.RankingListType.RLTLadder, ladder_type: gameconf.LadderType.LT1V1 }
const questions: Record<string, Question> = {
  'heart beat': question(cmsg.CReqHeartBeat, cmsg.CRespHeartBeat),
  ranking: question(cmsg.CReqRankList, cmsg.CRespRankList, ladder),
  'friends to find': question(cmsg.CReqFriendRecommendList, cmsg.CRespFriendRecommendList),
  purchase: question(cmsg.CReqBuyShopItem, cmsg.CRespBuyShopItem, { shop_id: 5, count: 1, price: 10 }),
  profile: question(cmsg.CReqUserDetailInfo, cmsg.CRespUserDetailInfo, { user_id: townspeople()[100]!.user_id }),
}

/** Asks for long lists until the connection is closed, and reads none of them. */
async function shout(port: number, i: number): Promise<void> {
  const client = await TestClient.login(port, phone(i))
  client.socket.pause()
  const shouting = setInterval(() => {
    for (let n = 0; n < requestsAtOnce; n++) client.send(cmsg.CReqRankList, ladder)
  }, shoutingPause)
  client.socket.on('error', () => {}).once('close', () => clearInterval(shouting))
}

/** Runs it for every number below `count`, a few at a time. */
async function each(count: number, run: (i: number) => Promise<unknown>): Promise<void> {
  let next = 0
  const door = async () => {
    while (next < count) await run(next++)
  }
  await Promise.all(Array.from({ length: loginsAtOnce }, door))
}

async function longestWait(player: TestClient): Promise<string> {
  const waits: { name: string; time: number }[] = []
  for (const end = performance.now() + measuredSeconds * 1000; performance.now() < end; ) {
    for (const [name, ask] of Object.entries(questions)) {
      const start = performance.now()
      await ask(player)
      waits.push({ name, time: performance.now() - start })
      await new Promise(done => setTimeout(done, pauseMs))
    }
  }
  waits.sort((a, b) => b.time - a.time)
  const [longest] = waits
  const usual = waits[waits.length >> 1]!.time.toFixed(1)
  return `${longest!.time.toFixed(0)} ms (${longest!.name}), usually ${usual} ms`
}

/** How long somebody waits for answers while many others are there. */
export async function benchCrowd(): Promise<void> {
  const folder = mkdtempSync(join(tmpdir(), 'crowd-'))
  const { port, server } = await startServerProcess({ dataFile: join(folder, 'accounts.mdb') })
  try {
    await each(fightingPlayers, i => fight(port, i))
    const player = await TestClient.login(port, phone(fightingPlayers))
    console.log(`longest answer while ${fightingPlayers} players fight: ${await longestWait(player)}`)

    await each(idleLines, () => TestClient.connect(port))
    await each(deafPlayers, i => shout(port, fightingPlayers + 1 + i))
    console.log(`with ${idleLines} idle lines, and ${deafPlayers} players who never read: ${await longestWait(player)}`)
  } finally {
    server.stdin!.end()
    await once(server, 'exit')
    rmSync(folder, { recursive: true })
  }
}
