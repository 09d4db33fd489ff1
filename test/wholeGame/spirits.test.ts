/*
 * Takes a player through recruiting spirits, raising them, a quest, disbanding and reshaping,
 * against a live server in the same process. After every step the client's spirits must equal
 * those in the server's state. Some steps wait for the answer; others lose the connection, so that
 * the client can learn the result only by coming back. The steps build on each other and can't be
 * reordered.
 */
import { expect, test } from 'vitest'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { type MessageId, ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { gameconf, type gamedef } from '#schema/messages'
import { enter, next, startLive } from '#test/players/liveServer'

const [book, heart, hourglass, ticket] = [10_045, 10_047, 10_048, 10_039]
const { RCTHeroSpirit } = gameconf.RecruitCategoryType
const { RTTen } = gameconf.RecruitType

const client = WebSocketMgr.instance

test('whatever a player does with his spirits is there, also when the connection breaks before the answer', async () => {
  const server = await startLive()
  const { state } = server.game.player(await enter('13712345678'))!
  const { spiritData } = UserDataMgr
  // One line for each spirit, sorted, because the two sides need not keep them in the same order.
  const said = (all: readonly gamedef.HeroSpirit[]) =>
    all.map(({ id, hero_spirit_id, level, exp, status }) => [id, hero_spirit_id, level, exp, status].join()).sort()
  const agree = () => expect.poll(() => said(spiritData.spirit)).toEqual(said(Object.values(state.spirits)))

  const heard = async (reply: MessageId, request: () => void) => {
    // Starts listening before the request goes out, so that a quick answer is not missed.
    const answer = next(reply)
    request()
    await answer
    await agree()
  }
  /** The server hears it, but its answer never arrives. */
  const unheard = async (request: () => void) => {
    // Quests count too, since taking a reward may change them and leave the spirits as they were.
    const kept = () => JSON.stringify([state.spirits, state.spiritQuests])
    const before = kept()
    request()
    // Drops the connection only once the server's state has changed, or the request itself could
    // be lost.
    await expect.poll(kept).not.toBe(before)
    const back = next(ProtoBufId.CMSG_CNOTIFYRECONNECTINFO)
    server.console('drop')
    await back
    await agree()
  }

  for (const id of [book, heart, hourglass]) server.console(`grant ${id} 500`)
  server.console(`grant ${ticket} 10`)
  const before = spiritData.spiritCount
  await unheard(() => client.ReqRecruit(4, RCTHeroSpirit, RTTen, { Id: ticket, Count: 10 }))
  expect(spiritData.spiritCount).toBeGreaterThan(before)

  const [one, two, three] = spiritData.spirit.map(({ id }) => id) as [number, number, number]
  await heard(ProtoBufId.CMSG_CRESPHEROSPIRITADDEXP, () => client.ReqHeroSpiritAddExp(one, book, 10))
  expect(spiritData.getSpiritById(one)!.level).toBeGreaterThan(29)

  const { quest_id } = state.spiritQuests.quests[2]!
  await heard(ProtoBufId.CMSG_CRESPHEROSPIRITQUESTSTART, () => client.ReqSpiritQuestStart(quest_id, [one, two, three]))
  expect(spiritData.spiritIsIdle(two)).toBe(false)
  await heard(ProtoBufId.CMSG_CRESPHEROSPIRITQUESTSPEEDUP, () => client.ReqSpiritQuestSpeedUp(quest_id, hourglass, 100))
  // The status goes from 2, with the reward still to be taken, to 3 once it has been, and the
  // spirits sent out are idle again.
  expect(spiritData.getQuestById(quest_id)?.status).toBe(2)
  await unheard(() => client.ReqSpiritQuestReward(quest_id))
  expect([spiritData.spiritIsIdle(two), spiritData.getQuestById(quest_id)?.status]).toEqual([true, 3])

  await heard(ProtoBufId.CMSG_CRESPHEROSPIRITDISBAND, () => client.ReqHeroSpiritDisband(three))
  // With the 10 from before, this uses up all 500 that were granted.
  await heard(ProtoBufId.CMSG_CRESPHEROSPIRITADDEXP, () => client.ReqHeroSpiritAddExp(one, book, 490))
  await unheard(() => client.ReqHeroSpiritReshape(one))
  // One was reshaped and three disbanded, so the client may know neither id any more.
  expect([one, three].some(id => spiritData.hasSpirit(id))).toBe(false)
})
