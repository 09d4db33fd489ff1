/*
 * Sends the server requests whose fields hold values that nobody could mean, and checks that
 * nobody gains by it, that a bystander stays as he was and that no error is logged. Each kind of
 * wrong value is one test, run in rounds with a new player from enter: first everything is wrong,
 * then one field at a time, then nothing. The player's state is put back before each request;
 * filled then builds the message from its protobuf type, and faultOf sends it and compares what
 * owned counts before and after.
 */
import { isDeepStrictEqual } from 'node:util'
import type protobuf from 'protobufjs'
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { type MessageId, ProtoBufId } from '#network/ProtoBufId'
import { cmsg, gameconf, gamedef, type Message, type MessageType } from '#schema/messages'
import type { PlayerState } from '#server/accounts/Account'
import { activityOf } from '#server/features/workshop/activity'
import type { RunningServer } from '#server/index'
import { currencyOf, diamondId } from '#server/inventory/bag'
import { seasons } from '#server/ladders/seasons'
import type { Player } from '#server/Player'
import { rows } from '#server/tables'
import { TestClient } from '#server/testClient'
import { startTestServer } from '#server/testServer'
import { allTypes } from '#test/sampleMessages'
import type { RequestName } from './router'
import { isTransient } from './transient'

/**
 * A well-meant CReqBuyShopItem buys this: its shop_id is not among the rights and gets the default
 * 1.
 */
const trumpet = { shop_id: 1, item: 10_011, price: 20 }
const [book, hourglass, chest, ticket] = [10_044, 10_048, 700_001, 4_777_779]
const plenty = 50

/** These end the connection. */
const farewells = ['CReqLogout', 'CReqCancelAccount', 'CReqAccountAuth']
const requests = allTypes.flatMap(type => {
  // The full name begins with a dot: .cmsg.CReqLogin becomes CMSG_CREQLOGIN. The cast only
  // satisfies the compiler; a type without an id is dropped on the next line.
  const id = ProtoBufId[type.fullName.slice(1).replace('.', '_').toUpperCase() as 'CMSG_CREQLOGIN']
  return id && type.name.startsWith('CReq') && !farewells.includes(type.name) ? [{ type, id }] : []
})
/** What these bring was earned before. */
const isReward = (name: string) => /Reward$|SignIn|Attachment$|GetGift|GuideStep/.test(name)

type Wrong = (field: protobuf.Field) => unknown
const isText = ({ type }: protobuf.Field) => type === 'string'
const wrongs: Record<string, Wrong> = {
  // For filled, null means that the field is left out altogether.
  absent: () => null,
  negative: field => (isText(field) ? '' : -1),
  huge: field => (isText(field) ? 'x'.repeat(1000) : field.type === 'uint64' ? Number.MAX_SAFE_INTEGER : 0x7fffffff),
  invented: field => (isText(field) ? '没有这个' : 77_777_777),
}

/** What a field would hold if the player meant it; 1 is good for all others. */
function rights({ state, server }: Player, friend: number): Record<string, unknown> {
  const first = (owned: object) => Number(Object.keys(owned)[0])
  return {
    user_id: friend,
    receiver_id: friend,
    dest_user_id: friend,
    hero_id: first(state.heroes),
    card_id: first(state.buildCards),
    cards: first(state.buildCards),
    deck_id: first(state.decks),
    mail_id: first(state.mails),
    quest_id: first(state.quests),
    quest_ids: first(state.quests),
    spirit_id: first(state.spirits),
    spirit_ids: first(state.spirits),
    item_id: chest,
    Id: ticket,
    recruit_type: gameconf.RecruitType.RTOne,
    price: trumpet.price,
    game_mode: 31,
    mode_id: 7,
    activity_id: activityOf(server).Id,
    season_id: seasons(server.now)[0]!.SeasonId,
  }
}

/** The same field where it means something else. */
const elsewhere = ({ state }: Player): Record<string, Record<string, unknown>> => {
  const { quest_id } = state.spiritQuests.quests[0]!
  return {
    CReqHeroSpiritAddExp: { item_id: book },
    CReqHeroSpiritQuestSpeedUp: { quest_id, item_id: hourglass },
    CReqHeroSpiritQuestReward: { quest_id },
    CReqPayCreateOrder: { shop_item_id: 190, price: 600 },
  }
}

function filled(type: protobuf.Type, choose: (field: protobuf.Field) => unknown): Record<string, unknown> {
  const value = (field: protobuf.Field) => {
    const inner = field.resolvedType && 'fieldsArray' in field.resolvedType ? field.resolvedType : null
    // For an inner message, choose decides only whether it is there; its fields are then asked for
    // one by one. So when this field alone is wrong, what is inside stays right, unless the whole
    // is absent.
    if (inner) return choose(field) === null ? null : filled(inner, choose)
    if (field.type === 'bool') return true
    if (field.type === 'bytes') return new Uint8Array()
    return field.type === 'fixed64' ? 1n : choose(field)
  }
  // One entry is enough for a list, so rights can give plain numbers: quest_ids 12 goes out as
  // [12].
  const whole = (field: protobuf.Field) =>
    field.map ? { 1: value(field) } : field.repeated ? [value(field)] : value(field)
  return Object.fromEntries(
    type.fieldsArray.flatMap(field => (choose(field) === null ? [] : [[field.name, whole(field)]])),
  )
}

/** Everything that the player has, counted. */
function owned({ items, user, heroes, skins, buildCards, titles, spirits, maxDecks, workshop }: PlayerState) {
  const counts: Record<string, number> = { decks: maxDecks, votes: workshop.score, designs: workshop.design_score }
  for (const [id, { count }] of Object.entries(items)) counts[id] = count
  for (const [id, currency] of Object.entries(currencyOf)) counts[id] = user.currency[currency] ?? 0
  for (const [kind, all] of Object.entries({ heroes, skins, buildCards, titles, spirits })) {
    counts[kind] = Object.keys(all).length
  }
  return counts
}

let phone = 13_700_000_100
let server: RunningServer
let stranger: Player
let friend: Player
// Seconds do not pass: only requests change anything.
beforeAll(async () => {
  server = await startTestServer({ pace: 1000 })
  for (let i = 0; i < 2; i++) await TestClient.login(server.port, String(phone++))
  ;[stranger, friend] = server.game.online as [Player, Player]
})
afterAll(() => server.close())

/** A player who has plenty of everything, and whose ship came home while he was away. */
async function enter(): Promise<[TestClient, Player]> {
  const client = await TestClient.login(server.port, String(phone++))
  const player = server.game.online.at(-1)!
  const { state } = player
  for (const { Id: item_id } of rows('item', 'ItemConf')) {
    if (!currencyOf[item_id]) state.items[item_id] = new gamedef.Item({ item_id, count: plenty })
  }
  const [ship] = state.spiritQuests.quests
  // The second spirit is sent away, because rights names the first, which has to stay free for
  // other requests.
  const crew = Object.values(state.spirits)[1]!
  crew.status = gamedef.HeroSpiritStatus.HERO_SPIRIT_STATUS_QUEST
  Object.assign(ship!, {
    status: gamedef.HeroSpiritQuestStatus.HERO_SPIRIT_QUEST_STATUS_INCOMPLETE,
    complete_time: server.game.now - 70_000,
    spirit_ids: [crew.id],
  })
  return [client, player]
}

/** Asks for it, and tells what is wrong with the bag afterwards. */
async function faultOf(
  client: TestClient,
  { state }: Player,
  id: MessageId,
  message: object,
): Promise<string | undefined> {
  const before = owned(state)
  const type = ProtoBufId.GetProto(id) as unknown as MessageType<Message>
  const name = type.typeName as RequestName
  // Kept only for requests that may change nothing. The later comparison clones the state too:
  // clones lose the classes of messages, and isDeepStrictEqual also compares prototypes.
  const seen = isTransient(name) && structuredClone(state)
  // Each call leaves the reply to its heartbeat behind, which would otherwise be found as the
  // answer to CReqHeartBeat itself.
  client.heard.length = 0
  client.send(type, message as never)
  // The request may bring no reply to wait for, so the heartbeat's reply is taken as the sign that
  // it is done. A heartbeat is read-only and does not disturb the comparison.
  await client.ask(cmsg.CReqHeartBeat, cmsg.CRespHeartBeat)
  const reply = client.heard.find(each => (each.constructor as MessageType).typeName === name.replace('CReq', 'CResp'))
  const after = owned(state)
  // Only what may change something is written down.
  if (seen && !isDeepStrictEqual(structuredClone(state), seen)) return `${name} does not only look`
  // Keys from both sides, so that new and vanished things count: 3 before and none afterwards is
  // -3.
  const changes = Object.keys({ ...before, ...after }).flatMap(key => {
    const change = (after[key] ?? 0) - (before[key] ?? 0)
    return change ? [[key, change] as const] : []
  })
  const told = `${name} ${JSON.stringify(message, (_, value) => (typeof value === 'bigint' ? `${value}` : value))}: ${changes}`
  if (reply && 'error_code' in reply && reply.error_code) return changes.length ? `refused, ${told}` : undefined
  if (changes.length && !isReward(name) && changes.every(([, change]) => change > 0)) return `for nothing, ${told}`
  // Trumpets gained must match diamonds lost: 2 for 40 diamonds agrees, as 2 * 20 is 40, while 2
  // for 20 is a fault.
  const { [trumpet.item]: got = 0, [diamondId]: paid = 0 } = Object.fromEntries(changes)
  return name === 'CReqBuyShopItem' && got * trumpet.price !== -paid ? `price, ${told}` : undefined
}

test.each(Object.entries(wrongs))(
  '%s values in any request bring nothing that was not paid for',
  async (_kind, wrong) => {
    const told = vi.spyOn(console, 'error')
    const before = structuredClone(stranger.state)
    const faults: string[] = []
    const most = Math.max(...requests.map(({ type }) => type.fieldsArray.length))
    // First everything is wrong, then one field after the other, and at last none.
    for (let at = -1; at <= most; at++) {
      const [client, player] = await enter()
      const state = structuredClone(player.state)
      for (const { type, id } of requests) {
        // A type with 2 fields takes part in rounds -1, 0, 1 and 2. In the last, fieldsArray[2] is
        // undefined, so no field is wrong; further rounds would only repeat it.
        if (at > type.fieldsArray.length) continue
        // Copied anew each time, since a request may write into what it finds. The state object
        // itself stays; only its properties are replaced.
        Object.assign(player.state, structuredClone(state))
        player.turnTo()
        // Read after the state is back, because the ids come from it. What elsewhere says wins
        // over the general rights.
        const right = { ...rights(player, friend.id), ...elsewhere(player)[type.name] }
        const isWrong = (field: protobuf.Field) => at < 0 || field === type.fieldsArray[at]
        const message = filled(type, field =>
          isWrong(field) ? wrong(field) : (right[field.name] ?? (isText(field) ? '四海' : 1)),
        )
        const fault = await faultOf(client, player, id, message)
        if (fault) faults.push(fault)
      }
      client.socket.terminate()
    }
    expect(faults).toEqual([])
    expect(stranger.state).toEqual(before)
    expect(told.mock.calls).toEqual([])
    told.mockRestore()
  },
)
