import { once } from 'node:events'
import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { cmsg, gameconf, logicmsg, type Message, type MessageType } from '#schema/messages'
import { startAlone } from '../server/alone'
import { TestClient } from '../server/testClient'

const PLAYERS = 1000
const SECONDS = 20
/** Logins at a time. */
const DOORS = 8
/** Milliseconds between two questions. */
const PAUSE = 10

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
  profile: question(cmsg.CReqUserDetailInfo, cmsg.CRespUserDetailInfo, { user_id: 100_200 }),
}

/** How long somebody waits for answers while a thousand others play. */
export async function benchCrowd(): Promise<void> {
  const folder = mkdtempSync(join(tmpdir(), 'crowd-'))
  const { port, server } = await startAlone({ dataFile: join(folder, 'accounts.mdb') })
  try {
    let next = 0
    const door = async () => {
      while (next < PLAYERS) await fight(port, next++)
    }
    await Promise.all(Array.from({ length: DOORS }, door))

    const player = await TestClient.login(port, phone(PLAYERS))
    const waits: { name: string; time: number }[] = []
    for (const end = performance.now() + SECONDS * 1000; performance.now() < end; ) {
      for (const [name, ask] of Object.entries(questions)) {
        const start = performance.now()
        await ask(player)
        waits.push({ name, time: performance.now() - start })
        await new Promise(done => setTimeout(done, PAUSE))
      }
    }
    waits.sort((a, b) => b.time - a.time)
    const [longest] = waits
    const usual = waits[waits.length >> 1]!.time.toFixed(1)
    console.log(
      `longest of ${waits.length} answers while ${PLAYERS} players fight: ${longest!.time.toFixed(0)} ms (${longest!.name}), usually ${usual} ms`,
    )
  } finally {
    server.stdin!.end()
    await once(server, 'exit')
    rmSync(folder, { recursive: true })
  }
}
