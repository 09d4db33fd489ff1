// Whoever plays across midnight must know what a login after it tells, whether a week, a month or a season begins too.
import { expect, test } from 'vitest'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { type MessageId, type MessageOf, ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { gameconf, type Init } from '#schema/messages'
import { enter, next, startLive } from '#test/players/liveServer'

const phone = '13912345678'

/**
 * Letters are asked for later; people come and go; the client itself counts the seconds online and drops old limits, and
 * does not keep when a party set out. Whether somebody is a beginner who gets hints is decided at the login.
 */
const passing = /^\/mailData|operatePrompt|id=371\/count|shopLimits|last_offline_time|is_online|last_expel_start_time/

/** Lists may come in another order. */
const idOf = (one: Record<string, unknown> | null) =>
  one &&
  Object.entries(one)
    .find(([key, value]) => /(^|_)id$/i.test(key) && value)
    ?.join('=')

/** All that the client keeps of the player, by its path. */
function known(): Map<string, unknown> {
  const found = new Map<string, unknown>()
  const seen = new Set<object>()
  const walk = (value: unknown, path: string) => {
    if (typeof value !== 'object' || value === null) {
      if (typeof value !== 'function' && value) found.set(path, value)
      return
    }
    if (seen.has(value) || path.split('/').length > 9) return
    seen.add(value)
    const entries = value instanceof Map ? value : Object.entries(value)
    for (const [key, each] of entries) if (key !== 'parts') walk(each, `${path}/${idOf(each) ?? key}`)
    seen.delete(value)
  }
  walk({ ...UserDataMgr.instance, myUserData: GameCore.myUserData }, '')
  return found
}

/** Has a little of everything that a new day gives back, and a party on its way, which goes on. */
async function play(): Promise<void> {
  const client = WebSocketMgr.instance
  const ask = async <Id extends MessageId>(id: Id, message: Init<MessageOf<Id>>, reply: MessageId) => {
    const answered = next(reply)
    client.SendData(id, message)
    const { error_code } = (await answered) as { error_code: number }
    expect(error_code, String(id)).toBe(0)
  }
  const { CMSG_CREQRECRUIT, CMSG_CRESPRECRUIT, CMSG_CREQBUYSHOPITEM, CMSG_CRESPBUYSHOPITEM } = ProtoBufId
  const { CMSG_CREQCOMPETITIONSIGNUP, CMSG_CRESPCOMPETITIONSIGNUP } = ProtoBufId
  const { CMSG_CREQOGEXPELMAPSTART, CMSG_CRESPOGEXPELMAPSTART } = ProtoBufId
  await ask(CMSG_CREQRECRUIT, { id: 4, recruit_type: gameconf.RecruitType.RTFree }, CMSG_CRESPRECRUIT)
  await ask(CMSG_CREQBUYSHOPITEM, { shop_id: 46, count: 1, price: 800 }, CMSG_CRESPBUYSHOPITEM)
  await ask(CMSG_CREQCOMPETITIONSIGNUP, { comp_id: 1 }, CMSG_CRESPCOMPETITIONSIGNUP)
  await ask(CMSG_CREQOGEXPELMAPSTART, { map_id: 1 }, CMSG_CRESPOGEXPELMAPSTART)
}

test.each([
  ['a day', '2026-06-16 23:59:55'],
  ['a week', '2026-06-21 23:59:55'],
  ['a month', '2026-06-30 23:59:55'],
  ['a season', '2026-12-31 23:59:55'],
])('when %s begins, the client knows what the server knows', async (_, before) => {
  let now = +new Date(before)
  const server = await startLive({ clock: () => now })
  GameCore.clearWhenLogout()
  await enter(phone)
  server.console('level 30')
  server.console('guild')
  await play()
  now += 10_000
  await expect.poll(() => server.game.online[0]!.state.day).toBeGreaterThan(now / 1000 - 20)
  const beat = next(ProtoBufId.CMSG_CRESPHEARTBEAT)
  WebSocketMgr.instance.ReqHeartBeat()
  await beat
  const held = known()
  GameCore.clearWhenLogout()
  await enter(phone)
  const fresh = known()
  const paths = new Set([...held.keys(), ...fresh.keys()])
  const stale = [...paths].filter(path => !passing.test(path) && String(held.get(path)) !== String(fresh.get(path)))
  expect(held.size).toBeGreaterThan(1000)
  expect(stale.map(path => `${path}: ${held.get(path)} is ${fresh.get(path)}`)).toEqual([])
})
