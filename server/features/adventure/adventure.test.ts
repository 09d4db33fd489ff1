/*
 * Plays the adventure on a running test server, through a logged-in client and the server's
 * console. The first test sends the same party into two battles and compares the health of its
 * heroes in between; the second checks that a spirit bound to a party is released when the console
 * replaces that party. Each test gets a server of its own, so no progress carries over.
 */
import { afterEach, beforeEach, expect, test } from 'vitest'
import { cmsg, gamedef, logicmsg } from '#schema/messages'
import { battleOf } from '#server/contests/runningBattles'
import type { RunningServer } from '#server/index'
import { row } from '#server/tables'
import { TestClient } from '#server/testClient'
import { startTestServer } from '#server/testServer'

const { PLAYER_STATE_TRUSTEESHIP } = logicmsg.PlayerState
const { HERO_SPIRIT_STATUS_NONE, HERO_SPIRIT_STATUS_OG_EXPEL } = gamedef.HeroSpiritStatus
const [firstStage, nextStage] = [112, 113]

let server: RunningServer
beforeEach(async () => {
  server = await startTestServer({ pace: 0.005, seed: 5 })
})
afterEach(() => server.close())

test('heroes come to the next battle as the last one left them, and the land heals its own', async () => {
  const client = await TestClient.login(server.port)
  // Looked up anew at each call, since the second console command starts another battle.
  const self = () => battleOf(server.game.player(client.id)!)!.table.battle.roles[0]!
  const go = async (hero_id: number) => {
    await client.next(logicmsg.CAskSelectHero)
    await client.ask(logicmsg.CReqSelectHero, logicmsg.CRespSelectHero, { hero_id })
    return self()
  }

  server.console(`adventure ${firstStage} 13,3,16`)
  const { heroes } = (await client.next(cmsg.CNotifyOGExpelMapStart)).map_info!
  // The land shelters those who are at home in it.
  const shelter = heroes.map(
    ({ base_data }) => base_data!.max_hp - row('heroes', 'HeroCardConf', 'Id', base_data!.hero_id)!.Hp,
  )
  // In the order of the command: 13 gets nothing extra, while 3 and 16 each have 3 more than their
  // table row.
  expect(shelter).toEqual([0, 3, 3])
  expect((await client.next(cmsg.CNotifyTableInfo)).stage_id).toBe(firstStage)
  const rested = Object.values(server.game.player(client.id)!.state.maps)[0]!.active_info!.heroes[2]!.base_data!
  // Written straight into the server's state. Hero 16 sits out this battle with 4 missing, and the
  // 3 healed afterwards leave it 1 short of its maximum.
  rested.hp -= 4
  const role = await go(3)
  expect(role.maxHp).toBe(heroes[1]!.base_data!.max_hp)
  await client.ask(logicmsg.CReqChangePlayerState, logicmsg.CRespChangePlayerState, { state: PLAYER_STATE_TRUSTEESHIP })
  const { data } = await client.next(cmsg.CNotifyOGExpelUpdateHeroBaseInfo, 20_000)
  // A dead hero stays at 0. A living one gets 3 back, but not beyond its maximum: 9 of 10 becomes
  // 10.
  expect(data).toMatchObject({ hero_id: 3, hp: role.isDead ? 0 : Math.min(role.maxHp, role.hp + 3) })
  const other = await client.next(cmsg.CNotifyOGExpelUpdateHeroBaseInfo)
  expect(other.data).toMatchObject({ hero_id: 16, hp: rested.max_hp - 1 })
  await client.next(cmsg.CNotifyTableLeave)

  // No gods are named, so the party from before goes on.
  server.console(`adventure ${nextStage}`)
  const again = await go(3)
  expect([again.hp, again.maxHp]).toEqual([data!.hp, role.maxHp])
})

test('when the console sends out another party, who led the last one is free again', async () => {
  const client = await TestClient.login(server.port, '13700000001')
  const spirit = Object.values(server.game.player(client.id)!.state.spirits)[0]!
  const choice = { map_id: 1, hero_spirit_id: spirit.id }
  await client.ask(cmsg.CReqOGExpelMapStart, cmsg.CRespOGExpelMapStart, { map_id: 1 })
  await client.ask(cmsg.CReqOGExpelSetHeroSpirit, cmsg.CRespOGExpelSetHeroSpirit, choice)
  // Checked first, so that the free status below proves a release.
  expect(spirit.status).toBe(HERO_SPIRIT_STATUS_OG_EXPEL)
  server.console(`adventure ${firstStage} 13,3,16`)
  expect(spirit.status).toBe(HERO_SPIRIT_STATUS_NONE)
})
