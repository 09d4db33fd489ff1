/*
 * Plays a running server through clients on its port and checks answers, notices and stored state
 * together. Before each test a new server starts and one client logs in; stateOf then reaches past
 * the network to arrange rare situations or to read results. Tests that depend on the date start a
 * second server with a clock they can move, and close it themselves. Where an earlier notice of
 * the same kind could be mistaken for the awaited one, the tests forget it first.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { daySeconds } from '#common/time/seconds'
import { ProtoBufId } from '#network/ProtoBufId'
import { cmsg, gameconf, gamedef, type Message, type MessageType } from '#schema/messages'
import { type RequestName, replyType } from '#server/connections/router'
import { errors } from '#server/errors'
import type { RunningServer } from '#server/index'
import { rows } from '#server/tables'
import { TestClient } from '#server/testClient'
import { startTestServer, testClock } from '#server/testServer'
import { features } from './index'
import residents from './residents'

const gold = 100_099

let server: RunningServer
let client: TestClient

beforeEach(async () => {
  server = await startTestServer({ pace: 0.1 })
  client = await TestClient.login(server.port)
})
afterEach(() => server.close())

/**
 * Looks the player up anew at each call, since server and client are replaced before every test.
 * What it returns is the live state, so writing to it changes what the server works with.
 */
const stateOf = (one = client) => server.game.player(one.id)!.state

test('every request is answered, and every error has a text', async () => {
  const texts = new Map(rows('global_conf', 'ErrorConf').map(each => [each.ErrorCode, each.Message]))
  // Logging out, cancelling the account or logging in again would disturb the session that the
  // other requests need.
  const last = new Set(['CReqLogout', 'CReqCancelAccount', 'CReqLogin', 'CReqAccountAuth'])
  const unanswered = new Set(['CReqQueryTaskRewardStatus', 'CReqGuildDeclineInvite'])
  const types = [...ProtoBufId.ProtocolDict!.values()] as unknown as MessageType<Message>[]
  for (const type of types) {
    if (!type.typeName.startsWith('CReq') || last.has(type.typeName) || unanswered.has(type.typeName)) continue
    const reply = replyType(type.typeName as RequestName) as unknown as MessageType<Message>
    const { error_code } = (await client.ask(type, reply)) as Message & { error_code: number }
    // The requests go out without fields, so a refusal is fine. What fails is the code 1000, or an
    // error for which ErrorConf has no text.
    expect(error_code, type.typeName).not.toBe(1000)
    if (error_code) expect(texts.get(error_code), `${type.typeName} ${error_code}`).toBeTruthy()
  }
})

test('no two services answer the same request or command', () => {
  // Names of all three kinds go into one list, so a command that is called like a request is
  // found, too.
  const names = features.flatMap(({ entry, requests, commands }) =>
    [entry, requests, commands].flatMap(answers => Object.keys(answers ?? {})),
  )
  // indexOf gives the first place of a name, so a smaller number than i marks a repeat. Comparing
  // the repeats with an empty list shows their names when the test fails.
  expect(names.filter((name, i) => names.indexOf(name) < i)).toEqual([])
})

test('a finished quest pays once', async () => {
  // Looks for a quest that is already complete after login, has a reward and can be completed
  // once. Without the last condition a second claim might be rightful.
  const quest_id = Object.values(stateOf().quests).find(({ quest_id, status }) => {
    const conf = rows('quest', 'QuestConf').find(each => each.QuestId === quest_id)!
    return status === gamedef.QuestStatus.QUEST_STATUS_COMPLETE && conf.Reward && (conf.MaxCompleteCount ?? 1) === 1
  })!.quest_id
  const claim = () => client.ask(cmsg.CReqQuestReward, cmsg.CRespQuestReward, { quest_id })
  expect((await claim()).error_code).toBe(0)
  // One claim brings three notices: the quest goes, its reward is recorded, and the items arrive
  // under its id.
  expect((await client.next(cmsg.CNotifyRemoveQuest)).quests).toEqual([quest_id])
  expect((await client.next(cmsg.CNotifyUpdateRewardedQuestData)).datas).toMatchObject({ quest_id, rewarded_count: 1 })
  expect((await client.next(cmsg.CNotifyGetItems)).quest_id).toBe(quest_id)
  expect((await claim()).error_code).toBe(10351)
})

test('a day is signed once, and missed days follow', async () => {
  // Counts the days already signed, so the test does not depend on how many the account starts
  // with. With 3 signed, day 5 is refused with 1010, day 4 succeeds, and day 5 is then refused
  // with 10400.
  const signed = Object.keys(stateOf().signIn.sign_data!.day_sign_in_datas).length
  const sign = (day: number, sign_in_type = 0) => client.ask(cmsg.CReqSignIn, cmsg.CRespSignIn, { day, sign_in_type })
  expect((await sign(signed + 2)).error_code).toBe(1010)
  expect((await sign(signed + 1)).error_code).toBe(0)
  expect((await client.next(cmsg.CNotifyUpdateDaySignInData)).data!.day).toBe(signed + 1)
  expect((await sign(signed + 2)).error_code).toBe(10400)
})

test('one notice reveals a hero, a card, a skin, plain items and what a double turned into', async () => {
  server.console('reveal')
  const { get_items, replace_items } = await client.next(cmsg.CNotifyGetItems)
  const types = get_items.map(each => rows('item', 'ItemConf').find(row => row.Id === each.Id)!.ItemType)
  const { ITCardHero, ITCardBuild, ITSkinHero, ITCurrency } = gameconf.ItemType
  expect(types).toEqual(expect.arrayContaining([ITCardHero, ITCardBuild, ITSkinHero, ITCurrency]))
  // The double shows up here instead of among the items that were got.
  expect(replace_items).toHaveLength(1)
  for (const type of [cmsg.CNotifyUpdateHeroCard, cmsg.CNotifyUpdateBuildCard, cmsg.CNotifyUpdateSkin]) {
    // Exactly one update per kind: the things must be told together, not one by one.
    expect(client.all<Message>(type)).toHaveLength(1)
  }
})

test('ten draws cost ten tickets and bring ten things', async () => {
  server.console('grant 4777779 10')
  await client.next(cmsg.CNotifyGetItems)
  // Read after the grant, because the player may have had tickets before.
  const tickets = stateOf().items[4_777_779]!.count
  expect((await client.ask(cmsg.CReqRecruit, cmsg.CRespRecruit, { id: 1, recruit_type: 3 })).error_code).toBe(0)
  const { get_items, replace_items } = await client.next(cmsg.CNotifyGetItems)
  // A double lands in replace_items, so just the sum is sure to be ten.
  expect(get_items.length + replace_items.length).toBe(10)
  // An item that is used up leaves the bag, hence the 0 for a missing entry.
  expect(stateOf().items[4_777_779]?.count ?? 0).toBe(tickets - 10)
})

test('after ten draws a god comes whom the player did not have', async () => {
  server.console('grant 4777779 10')
  await client.next(cmsg.CNotifyGetItems)
  await client.ask(cmsg.CReqRecruit, cmsg.CRespRecruit, { id: 1, recruit_type: 3 })
  // This notice belongs to the draws themselves; the next one brings the reward of quest 374, a
  // single thing that was not replaced.
  await client.next(cmsg.CNotifyGetItems)
  const { quest_id, get_items, replace_items } = await client.next(cmsg.CNotifyGetItems)
  expect([quest_id, get_items.length, replace_items.length]).toEqual([374, 1, 0])
  expect(stateOf().quests[375]).toBeDefined()
})

test('a friend whom the server plays answers a mail', async () => {
  const friend = Number(Object.keys(stateOf().friends)[0])
  // Mails that came with the login would otherwise be taken for the answer.
  await client.forget(cmsg.CNotifyMailNew)
  await client.ask(cmsg.CReqMailSend, cmsg.CRespMailSend, { receiver_id: friend, content: '在吗', send_type: 1 })
  const { mail_id } = await client.next(cmsg.CNotifyMailNew)
  expect(stateOf().mails[mail_id]).toMatchObject({ mail_type: 2, sender: { user_id: friend } })
})

test('an attachment is taken once, and a deleted mail stays away', async () => {
  // The quotes keep the text with its blank together as one argument of the command.
  server.console(`mail 补偿 "两行 正文" ${gold} 5`)
  // The first mail notice is not the one from the console, so the second is used.
  const { mail_id } = await client.next(cmsg.CNotifyMailNew).then(() => client.next(cmsg.CNotifyMailNew))
  const list = () => client.ask(cmsg.CReqMailGetList, cmsg.CRespMailGetList)
  expect((await list()).mails.find(each => each.mail_id === mail_id)).toMatchObject({ content: '两行 正文' })
  const take = () => client.ask(cmsg.CReqMailGetAttachment, cmsg.CRespMailGetAttachment, { mail_id })
  expect((await take()).error_code).toBe(0)
  expect((await take()).error_code).toBe(10701)
  await client.ask(cmsg.CReqMailDelete, cmsg.CRespMailDelete, { mail_id })
  // The list is asked for again, as the server's answer to the deletion alone would not show that
  // the mail is gone.
  expect((await list()).mails.some(each => each.mail_id === mail_id)).toBe(false)
})

test('a box of thousands of mails is emptied at once', async () => {
  const { mails } = stateOf()
  // Puts 3200 mails straight into the state, from 1001 to 4200, since sending them one by one
  // would take long.
  for (let mail_id = 1001; mail_id <= 4200; mail_id++) mails[mail_id] = new gamedef.Mail({ mail_id })
  // Sent without waiting for answers, so the requests pile up at the server; mails from the login
  // are deleted along with the rest.
  for (const mail_id of Object.keys(mails)) client.send(cmsg.CReqMailDelete, { mail_id: Number(mail_id) })
  await client.heardOf(cmsg.CRespMailDelete)
  expect(Object.keys(mails)).toEqual([])
})

test('players meet: chat, friends and a guild', async () => {
  const other = await TestClient.login(server.port, '13900000002')
  const [own, theirs] = [stateOf().user.user_id, stateOf(other).user.user_id]

  const line = { channel: gameconf.ChatChannelType.ChatChannelWorld, msg: '<b>你好</b>' }
  await client.ask(cmsg.CReqSendChatMessage, cmsg.CRespSendChatMessage, line)
  // The tags arrive exactly as written: the server does not change them.
  expect((await other.next(cmsg.CNotifyChatMessage)).chat_message).toMatchObject({ ...line, sender: { user_id: own } })

  await client.ask(cmsg.CReqFriendRequest, cmsg.CRespFriendRequest, { user_id: theirs })
  // Whoever is asked sees the other in group 3. After he agrees, the one who asked is told of him
  // in group 1.
  expect((await other.next(cmsg.CNotifyAddFriendData)).datas[0]).toMatchObject({ user_id: own, group_type: 3 })
  await other.ask(cmsg.CReqFriendRequestReply, cmsg.CRespFriendRequestReply, { user_id: own, agree: true })
  expect((await client.next(cmsg.CNotifyAddFriendData)).datas[0]).toMatchObject({ user_id: theirs, group_type: 1 })

  const asked = await other.ask(cmsg.CReqUserDetailInfo, cmsg.CRespUserDetailInfo, { user_id: own })
  // Somebody else's page shows no age, money or payments, though the player's own record may hold
  // them.
  expect(asked.info!.info).toMatchObject({ user_id: own, age: 0, currency: {}, pay_record: null })

  const guild = { name: '四海', emblem_id: 1, flag_id: 1 }
  const { info } = await client.ask(cmsg.CReqGuildCreate, cmsg.CRespGuildCreate, guild)
  const { guild_id } = info!
  expect((await other.ask(cmsg.CReqGuildJoinApply, cmsg.CRespGuildJoinApply, { guild_id })).error_code).toBe(0)
  expect((await client.next(cmsg.CNotifyGuildOtherMemberJoin)).member).toMatchObject({ user_id: theirs })
  const rename = await other.ask(cmsg.CReqGuildChangeName, cmsg.CRespGuildChangeName, { name: '八荒' })
  // A plain member may not rename the guild.
  expect(rename.error_code).toBe(60012)

  // The leader's account goes, but the guild stays: the member who is left becomes its leader, and
  // the old one is off the list.
  await client.ask(cmsg.CReqCancelAccount, cmsg.CRespCancelAccount)
  expect(await other.next(cmsg.CNotifyGuildLeaderChange)).toMatchObject({ new_leader_user_id: theirs })
  expect(server.game.store.world.guilds[guild_id]!.members).toEqual({
    [theirs]: gameconf.GuildRoleType.GuildRoleLeader,
  })
})

const { ChatChannelWorld, ChatChannelTeam, ChatChannelPrivate } = gameconf.ChatChannelType

test('what is written to somebody who is away is news once; a new page is told what was said before', async () => {
  const phone = '13900000002'
  const other = await TestClient.login(server.port, phone)
  other.socket.close()
  // The server notices a closed socket a little later. Until then the line would go to the old
  // connection instead of waiting for the next login.
  await vi.waitFor(() => expect(server.game.player(other.id)!.isOnline).toBe(false))
  // As an older server leaves it.
  const [sender, receiver] = [client, other].map(({ id }) => new gamedef.ChatMessage.User({ user_id: id }))
  stateOf(other).missedLines = [new gamedef.ChatMessage({ msg: '早', sender, receiver })]
  const write = (msg: string) =>
    client.ask(cmsg.CReqSendChatMessage, cmsg.CRespSendChatMessage, {
      channel: ChatChannelPrivate,
      msg,
      dest_user_id: other.id,
    })
  expect((await write('在吗')).error_code).toBe(0)
  const { FRIEND_GROUP_TYPE_MY_FRIEND } = gamedef.FriendGroupType
  stateOf(other).friends[client.id] = FRIEND_GROUP_TYPE_MY_FRIEND
  stateOf().friends[other.id] = FRIEND_GROUP_TYPE_MY_FRIEND
  // Each login stands for a newly opened page. Without a number it is the writer's own account;
  // other people's lines are left out, as the server's players may chat, too.
  const heard = async (mine?: string) => {
    const back = await TestClient.login(server.port, mine)
    const lines = await back.heardOf(cmsg.CNotifyChatMessage)
    // To older pages, which know no better, what is known is no news.
    return lines.flatMap(({ chat_message: line, is_known, is_news }) =>
      line?.sender?.user_id === client.id && line.receiver?.user_id === other.id
        ? [[line.msg, is_news && !is_known]]
        : [],
    )
  }
  // The first page gets both lines as news, the second gets the same lines as known.
  for (const isNews of [true, false]) {
    expect(await heard(phone)).toEqual([
      ['早', isNews],
      ['在吗', isNews],
    ])
  }
  // His line is dead, and nobody has noticed yet.
  const page = await TestClient.login(server.port, phone)
  // A paused socket stays open but reads nothing, so to the server the player still seems to be
  // there.
  page.socket.pause()
  // Written again until the line is accepted, because the next check needs one that was.
  await expect.poll(async () => (await write('人呢')).error_code).toBe(0)
  expect((await heard(phone)).at(-1)).toEqual(['人呢', true])
  // The writer sees his own two lines as known. The early one lay just in the receiver's
  // missedLines, so it is not here.
  expect(await heard()).toEqual([
    ['在吗', false],
    ['人呢', false],
  ])
  // heard has logged this account in again, so the request goes out over a fresh login. Once the
  // friendship is over, neither side is told the old lines.
  const back = await TestClient.login(server.port)
  await back.ask(cmsg.CReqFriendRemove, cmsg.CRespFriendRemove, { user_id: other.id })
  expect([await heard(), await heard(phone)]).toEqual([[], []])
})

test('nobody breaks the lines of others, turns their words round or piles up accents', async () => {
  const other = await TestClient.login(server.port, '13900000002')
  const written = `组队\n\n\n\t吗\u202e？a${'\u0301'.repeat(50)}`
  // In a chat line the breaks and the tab shrink to one blank, the mark that turns the direction
  // round goes, and 3 of the 50 accents stay.
  const read = `组队 吗？a${'\u0301'.repeat(3)}`
  const line = { channel: ChatChannelWorld, msg: written }
  await client.ask(cmsg.CReqSendChatMessage, cmsg.CRespSendChatMessage, line)
  expect((await other.next(cmsg.CNotifyChatMessage)).chat_message!.msg).toBe(read)

  const receiver_id = stateOf(other).user.user_id
  stateOf().friends[receiver_id] = gamedef.FriendGroupType.FRIEND_GROUP_TYPE_MY_FRIEND
  // The first 20 characters end within the accents: ten come before them, so the subject still has
  // ten and must also be cut to 3.
  const letter = { receiver_id, subject: written.slice(0, 20), content: written, send_type: 1 }
  await client.ask(cmsg.CReqMailSend, cmsg.CRespMailSend, letter)
  const { subject, content } = Object.values(stateOf(other).mails).at(-1)!
  // The body of a mail keeps its line breaks, unlike its subject, and loses just the tab.
  expect([subject, content]).toEqual([read, read.replace(' ', '\n\n\n')])
})
// Sticker 1001 passes in the team channel but not in the world channel, and 1010 fails where 1001
// passes, so both the channel and the sticker are put to the test.
test.each([
  { what: 'a system line', line: { msg_type: gameconf.ChatMsgType.ChatMsgStopServer }, code: 1010 },
  { what: 'a sticker to the world', line: { content_type: 1, msg: '1001' }, code: 1010 },
  { what: 'a locked sticker', line: { channel: ChatChannelTeam, content_type: 1, msg: '1010' }, code: 1010 },
  { what: 'a sticker', line: { channel: ChatChannelTeam, content_type: 1, msg: '1001' }, code: 0 },
])('a player who sends $what is answered with $code', async ({ line, code }) => {
  Object.assign(stateOf().vip, { level: 4, active_time: 1 })
  // The case is spread last, so that its channel and text replace the usual ones.
  const request = { channel: ChatChannelWorld, msg: '你好', ...line }
  expect((await client.ask(cmsg.CReqSendChatMessage, cmsg.CRespSendChatMessage, request)).error_code).toBe(code)
})

test('players who ask each other are friends; a blocked one is not heard', async () => {
  const other = await TestClient.login(server.port, '13900000002')
  const [own, theirs] = [stateOf().user.user_id, stateOf(other).user.user_id]
  await client.ask(cmsg.CReqFriendRequest, cmsg.CRespFriendRequest, { user_id: theirs })
  await other.ask(cmsg.CReqFriendRequest, cmsg.CRespFriendRequest, { user_id: own })
  // The second request counts as consent to the first; nobody has to reply.
  expect([stateOf().friends[theirs], stateOf(other).friends[own]]).toEqual([1, 1])

  await other.ask(cmsg.CReqFriendBlacklistAdd, cmsg.CRespFriendBlacklistAdd, { user_id: own })
  // Blocking ends the friendship on both sides: the blocker keeps the other in group 2, and the
  // blocked one has no entry left.
  expect([stateOf().friends[theirs], stateOf(other).friends[own]]).toEqual([undefined, 2])
  for (const channel of [ChatChannelPrivate, ChatChannelWorld]) {
    const line = { channel, msg: '在吗', dest_user_id: theirs }
    await client.ask(cmsg.CReqSendChatMessage, cmsg.CRespSendChatMessage, line)
    // The writer gets his own line back as usual, so nothing here tells him that he is blocked.
    expect((await client.next(cmsg.CNotifyChatMessage)).chat_message).toMatchObject({ channel, msg: '在吗' })
    await client.forget(cmsg.CNotifyChatMessage)
  }
  // Checked after both channels, so neither the private line nor the one to the world has reached
  // him.
  expect(await other.heardOf(cmsg.CNotifyChatMessage)).toEqual([])
})

test('nobody is proposed as a friend before he has learned the game', async () => {
  const { user } = stateOf(await TestClient.login(server.port, '13900000002'))
  // Watches the list from which the server draws its proposals. The proposals themselves are
  // random and could lack the player by chance.
  const chosenFrom = vi.spyOn(server.game.random, 'some')
  const isProposed = async (level: number) => {
    user.level = level
    await client.ask(cmsg.CReqFriendRecommendList, cmsg.CRespFriendRecommendList)
    // splice empties the record of calls, so the second round looks at its own call and not at the
    // first.
    return chosenFrom.mock.calls.splice(0)[0]![0].includes(user.user_id)
  }
  expect([await isProposed(5), await isProposed(6)]).toEqual([false, true])
})

test('whoever was blocked cannot take up what he was asked before, nor one whose friend has no room', async () => {
  const other = await TestClient.login(server.port, '13900000002')
  const [own, theirs] = [stateOf().user.user_id, stateOf(other).user.user_id]
  const ask = () => client.ask(cmsg.CReqFriendRequest, cmsg.CRespFriendRequest, { user_id: theirs })
  const accept = async () =>
    (await other.ask(cmsg.CReqFriendRequestReply, cmsg.CRespFriendRequestReply, { user_id: own, agree: true }))
      .error_code
  await ask()
  await client.ask(cmsg.CReqFriendBlacklistAdd, cmsg.CRespFriendBlacklistAdd, { user_id: theirs })
  // The request was made before the block, and still it cannot be accepted afterwards.
  expect(await accept()).toBe(errors.noPlayer)
  expect([stateOf().friends[theirs], stateOf(other).friends[own]]).toEqual([2, undefined])

  // Asking somebody whom one has blocked oneself lifts the block, for the end of this test finds
  // them as friends.
  await ask()
  const others = stateOf().friends
  // 500 made-up friends fill the list of the one who asked, not of the one who accepts.
  stateOf().friends = Object.fromEntries(Array.from({ length: 500 }, (_, i) => [i + 1, 1]))
  expect(await accept()).toBe(errors.theirFriendsFull)
  stateOf().friends = others
  // No new request is needed: the refusal for lack of room has left the old one standing.
  expect(await accept()).toBe(0)
  expect([stateOf().friends[theirs], stateOf(other).friends[own]]).toEqual([1, 1])

  await client.ask(cmsg.CReqCancelAccount, cmsg.CRespCancelAccount)
  expect(stateOf(other).friends[own]).toBeUndefined()
})

test('friends see each other come and go', async () => {
  const { id, server: game } = server.game.player(stateOf().user.user_id)!
  const other = await TestClient.login(server.port, '13900000002')
  const theirs = stateOf(other).user.user_id
  // Both lists are replaced, so that these two are each other's only friends.
  stateOf().friends = { [theirs]: 1 }
  game.player(theirs)!.state.friends = { [id]: 1 }
  /** Those whom the server plays come and go in between. */
  const last = () => {
    const told = client.all(cmsg.CNotifyUpdateFriendGameStatus).flatMap(({ datas }) => datas)
    return told.findLast(each => each.user_id === theirs)?.user_status
  }
  other.socket.close()
  // Asked repeatedly, because neither the closing of the socket nor the notice about it comes at
  // once.
  await expect.poll(last).toBe(gamedef.UserGameStatus.USER_GAME_STATUS_OFFLINE)
  await TestClient.login(server.port, '13900000002')
  await expect.poll(last).toBe(gamedef.UserGameStatus.USER_GAME_STATUS_FREE)
})

test('a list of requests for friendship has an end', async () => {
  const { user } = stateOf()
  // Exactly 100 open requests make the list full; with one deleted, 99 leave room for another.
  const asking = Array.from({ length: 100 }, (_, i) => [i + 1, gamedef.FriendGroupType.FRIEND_GROUP_TYPE_REQUEST])
  const friends = (stateOf().friends = Object.fromEntries(asking))
  const other = await TestClient.login(server.port, '13900000002')
  const request = { user_id: user.user_id }
  const ask = async () => (await other.ask(cmsg.CReqFriendRequest, cmsg.CRespFriendRequest, request)).error_code
  expect(await ask()).toBe(errors.theirRequestsFull)
  delete friends[1]
  expect(await ask()).toBe(0)
})

test('people whom the server plays talk, come and go, invite, and follow invitations', async () => {
  let now = testClock()
  // The clock is a function that reads now, so a later change to the variable moves the time of
  // the running server.
  const world = await startTestServer({ clock: () => now, pace: 0 })
  try {
    const player = await TestClient.login(world.port)
    const { friends } = world.game.player(player.id)!.state
    // Whoever only asks for friendship does not invite yet.
    for (const id of Object.keys(friends)) friends[Number(id)] = gamedef.FriendGroupType.FRIEND_GROUP_TYPE_REQUEST
    const lookAfter = vi.spyOn(residents, 'tickFor')
    // Waits until the server has looked after its players once before the time jumps, so that the
    // first look falls before the jump.
    await expect.poll(() => lookAfter).toHaveBeenCalled()
    now += 310_000
    expect((await player.next(cmsg.CNotifyUpdateFriendGameStatus)).datas).not.toHaveLength(0)
    await expect.poll(() => player.all(cmsg.CNotifyChatMessage).some(each => each.chat_message!.msg)).toBe(true)
    // A team_id in the parameters tells an invitation from ordinary talk.
    const call = () => player.all(cmsg.CNotifyChatMessage).find(each => each.chat_message!.param?.team_id)
    await expect.poll(call).toBeTruthy()
    expect((await player.next(cmsg.CNotifyGuildInvite)).invite_data!.guild_id).toBeGreaterThan(0)

    await player.ask(cmsg.CReqGuildCreate, cmsg.CRespGuildCreate, { name: '四海', emblem_id: 1, flag_id: 1 })
    const free = await player.ask(cmsg.CReqGuildRecommendRecruit, cmsg.CRespGuildRecommendRecruit)
    // Somebody from the server's own proposals is invited, and joins without any further step of
    // the test.
    const { user_id } = free.user_infos[0]!
    await player.ask(cmsg.CReqGuildInvite, cmsg.CRespGuildInvite, { user_id })
    expect((await player.next(cmsg.CNotifyGuildOtherMemberJoin)).member).toMatchObject({ user_id })
  } finally {
    // Also runs when a check fails, so the extra server does not go on running behind the next
    // tests.
    world.close()
  }
})

test('officers write to their guild: once a week for nothing, then for a stamp', async () => {
  const write = async () => {
    const letter = { subject: '周末', content: '一起远征', send_type: 2 }
    return (await client.ask(cmsg.CReqMailSend, cmsg.CRespMailSend, letter)).error_code
  }
  // Without a guild there is nobody to write to, and the letter is refused.
  expect(await write()).toBe(60004)
  await client.ask(cmsg.CReqGuildCreate, cmsg.CRespGuildCreate, { name: '四海', emblem_id: 1, flag_id: 1 })
  const { items } = stateOf()
  // Kept as text, because items is the live object and would be equal to itself even after a
  // change.
  const before = JSON.stringify(items)
  expect([await write(), JSON.stringify(items)]).toEqual([0, before])
  // The free letter of the week is spent and there is no stamp in the bag. With one stamp the next
  // letter goes out, and the stamp's entry disappears.
  expect(await write()).toBe(60030)
  server.console('grant 10033 1')
  expect([await write(), items[10_033]]).toEqual([0, undefined])
})

test('a guild has tasks for its members, and grows by them', async () => {
  const daily = rows('quest', 'QuestConf').filter(each => each.QuestType === gameconf.QuestType.QTGuildDaily)
  const state = stateOf()
  // Goes by the table and looks into the state each time, so other quests do not count and renewed
  // tasks show up.
  const tasks = () => daily.map(each => each.QuestId).filter(id => id in state.quests)
  expect(tasks()).toEqual([])
  const found = { name: '四海', emblem_id: 1, flag_id: 1 }
  const { info } = await client.ask(cmsg.CReqGuildCreate, cmsg.CRespGuildCreate, found)
  const dealt = tasks()
  expect(dealt).toHaveLength(4)
  // These two are among the four both now and after the renewal.
  expect(dealt).toEqual(expect.arrayContaining([24, 156]))

  // Takes a task other than the two fixed ones, so its place can be filled with something new
  // later.
  const id = dealt.find(each => each !== 24 && each !== 156)!
  server.console(`quest ${id}`)
  await client.ask(cmsg.CReqQuestReward, cmsg.CRespQuestReward, { quest_id: id })
  const reward = daily.find(each => each.QuestId === id)!.Reward!
  const countOf = (item: number) => reward.find(each => each.Id === item)?.Count ?? 0
  // One reward feeds two accounts: item 10031 becomes experience of the guild, and item 10032
  // becomes merit of the member.
  await expect.poll(() => server.game.store.world.guilds[info!.guild_id]!.info.exp).toBe(countOf(10_031))
  const { member } = (await client.next(cmsg.CNotifyUpdateGuildMember)) as cmsg.CNotifyUpdateGuildMember
  expect(member[0]!.total_merit).toBe(countOf(10_032))

  // A second task is finished but not claimed, to see that renewing pays for it instead of losing
  // its reward.
  const done = dealt.find(each => each !== 24 && each !== id)!
  server.console(`quest ${done}`)
  await client.forget(cmsg.CNotifyGetItems)
  state.items[10_036] = new gamedef.Item({ item_id: 10_036, count: 1 })
  const renew = () => client.ask(cmsg.CReqQuestRefreshGuildDaily, cmsg.CRespQuestRefreshGuildDaily)
  expect((await renew()).error_code).toBe(0)
  const { get_items } = await client.next(cmsg.CNotifyGetItems)
  expect(get_items).toEqual(
    expect.arrayContaining(
      daily.find(each => each.QuestId === done)!.Reward!.map(pack => expect.objectContaining(pack)),
    ),
  )
  expect(tasks()).toHaveLength(4)
  // Of the old four just the fixed two are left, so the other two are new.
  expect(tasks().filter(each => dealt.includes(each))).toEqual([24, 156])
  expect((await renew()).error_code).toBe(10_000)
})

test('everybody hears when somebody famous comes', async () => {
  const other = await TestClient.login(server.port, '13900000002')
  // The level alone might not do, so the status is set as active, too.
  Object.assign(stateOf(other).user, { vip_level: 8, is_vip_active: true })
  await other.ask(cmsg.CReqLogout, cmsg.CRespLogout)
  // Moves the last visit back, as if he had been away for longer than the moment between logout
  // and login.
  server.game.player(stateOf(other).user.user_id)!.account.lastSeen -= 600
  await client.forget(cmsg.CNotifyChatMessage)
  await TestClient.login(server.port, '13900000002')
  const { chat_message } = await client.next(cmsg.CNotifyChatMessage, 5000)
  expect(chat_message).toMatchObject({ msg_type: gameconf.ChatMsgType.ChatMsgVipUserOnline, sender: { vip_level: 8 } })
})

test('names hide nothing', async () => {
  const found = (name: string) =>
    client.ask(cmsg.CReqGuildCreate, cmsg.CRespGuildCreate, { name, emblem_id: 1, flag_id: 1 })
  // Among them are characters that show nothing at all or turn the direction of writing. They
  // stand in the middle of the name, where trimming would not remove them.
  for (const hidden of ['\u200b', '\u2800', '\u3164', '\u202e', ' ', '<', '\n']) {
    // The message spells the character as JSON, since most of these could hardly be recognised in
    // a failed test.
    expect((await found(`四${hidden}海`)).error_code, JSON.stringify(hidden)).toBe(60007)
  }
  // Keyboards leave a blank behind a word.
  expect((await found('四海 ')).info?.name).toBe('四海')
})

test('players are found by their names, also by one that is a number', async () => {
  const { user } = stateOf(await TestClient.login(server.port, '13900000002'))
  const { USER_ID, NICKNAME } = cmsg.CReqFriendSearch.SearchType
  // 520 is typed as a number and therefore searched for as an id, yet the player with that
  // nickname must be found.
  for (const [nickname, type] of [
    ['青丘', NICKNAME],
    ['520', USER_ID],
  ] as const) {
    user.nickname = nickname
    // The blank behind the name must not matter. A name that is no number gives NaN, which becomes
    // id 0.
    const wanted = { user_id: Number(nickname) || 0, nickname: `${nickname} `, type }
    const answer = await client.ask(cmsg.CReqFriendSearch, cmsg.CRespFriendSearch, wanted)
    expect(answer.user_id, nickname).toBe(user.user_id)
  }
})

test('a new day renews quests, limits of the day, free draws and the season', async () => {
  const state = stateOf()
  const daily = rows('quest', 'QuestConf').find(each => each.ResetType === 1)!.QuestId
  // The daily quest is made to look finished and rewarded, so its return must come from the new
  // day.
  state.rewardedQuests[daily] = new gamedef.RewardedQuest({ quest_id: daily })
  delete state.quests[daily]
  state.freeRecruits[1] = new cmsg.CNotifyRecruitFreeData.FreeData({ category: 1, total_times: 1, used_times: 1 })
  state.counters[3] = 50
  // An old season with a pass and a used-up purchase: the change of season has to take both away.
  state.battlePass.season_id = 1
  const [pass, passGoods] = [10016, 64]
  state.items[pass] = new gamedef.Item({ item_id: pass, count: 1 })
  state.shopLimits[passGoods] = new gamedef.UserShopItemLimitData({ data: { shop_item_id: passGoods, buy_count: 1 } })
  await client.forget(cmsg.CNotifyUpdateUserCounter)
  await client.forget(cmsg.CNotifyUserData)
  // Moves the player's day back instead of the clock, so the server finds today to be a new day
  // for him.
  state.day -= daySeconds
  const { quests } = await client.next(cmsg.CNotifyRemoveQuest)
  // No quest may be named twice, even if there is more than one reason to remove it.
  expect(new Set(quests).size).toBe(quests.length)
  expect((await client.next(cmsg.CNotifyUpdateUserCounter)).value).toMatchObject({ 1: 0, 3: 0, 4: 0 })
  expect(state.quests[daily]).toBeTruthy()
  expect(state.rewardedQuests[daily]).toBeUndefined()
  expect(state.freeRecruits).toEqual({})
  const { season_id, level } = state.battlePass
  expect((await client.next(cmsg.CNotifyUserData)).battle_pass).toMatchObject({ season_id, level })
  expect(season_id).toBeGreaterThan(1)
  expect([state.items[pass], state.shopLimits[passGoods]]).toEqual([undefined, undefined])
  const letters = Object.values(state.mails).filter(each => each.subject === '未领取的通行证奖励')
  // Exactly one letter must come; how many rewards it holds depends on the season and is left
  // open.
  expect(letters.map(({ items }) => items.length)).toEqual([expect.any(Number)])
})

test('a clock that is corrected around midnight brings no second day, and takes away nothing that was paid for', async () => {
  const midnight = new Date(2027, 0, 1).getTime()
  let now = midnight - 60_000
  const world = await startTestServer({ clock: () => now, pace: 0.05 })
  try {
    await TestClient.login(world.port)
    world.console('level 20')
    const { state } = world.game.online[0]!
    const [expeditions, pass] = [rows('wsqz', 'OuterGodsExpelGlobalConf')[0]!.TicketItemId, 10016]
    const tickets: number[] = []
    // Seconds from midnight: the clock steps back and forth over it, first by a second and then by
    // two hours.
    for (const seconds of [-1, 1, -1, 1, -7200, 1, -7200, 1]) {
      now = midnight + seconds * 1000
      await TestClient.login(world.port)
      // Bought in the first second of the season.
      if (seconds > 0) state.items[pass] ??= new gamedef.Item({ item_id: pass, count: 1 })
      tickets.push(state.items[expeditions]!.count)
      // The first round is left out, as the pass is bought in the second. The seconds are compared
      // along with it, so that a failure shows its step.
      expect([seconds, tickets.length < 2 || pass in state.items]).toEqual([seconds, true])
    }
    // The first crossing brings tickets; all later ones must leave the number as it is.
    expect(new Set(tickets.slice(1)).size).toBe(1)
    expect(tickets[1]).toBeGreaterThan(tickets[0]!)
  } finally {
    await world.close()
  }
})

test('a clock that was months ahead ends nothing for good that was paid for, and closes no day', async () => {
  let now = +new Date('2026-06-10T12:00')
  const world = await startTestServer({ clock: () => now, pace: 0.05 })
  // Logs in anew each time, so that the server meets the player under the date now set.
  const sign = async (day: number) => {
    const own = await TestClient.login(world.port)
    return (await own.ask(cmsg.CReqSignIn, cmsg.CRespSignIn, { day })).error_code
  }
  const card = rows('item', 'ItemConf').find(each => each.ItemType === gameconf.ItemType.ITMonthCard)!
  try {
    await TestClient.login(world.port)
    const { state } = world.game.online[0]!
    for (const id of [10016, card.Id]) world.console(`grant ${id}`)
    world.console('vip 5')
    // Object.assign returns the pass itself, so season and level 7 are remembered here for the
    // comparison at the end.
    const { season_id, level } = Object.assign(state.battlePass, { level: 7 })
    const paid = () => [10016 in state.items, state.monthCard.active_time > 0, state.user.is_vip_active]
    now = +new Date('2027-03-05T12:00')
    expect(await sign(1)).toBe(0)
    // Nearly nine months later, pass, month card and vip status have all run out.
    expect(paid()).toEqual([false, false, false])
    now = +new Date('2026-06-10T12:10')
    // Back in June the second day can be signed, although the first was signed under a date in the
    // following March.
    expect(await sign(2)).toBe(0)
    await expect.poll(paid).toEqual([true, true, true])
    // The old season returns with its level, not as a new one that starts from the beginning.
    expect(state.battlePass).toMatchObject({ season_id, level })
  } finally {
    await world.close()
  }
})

test('at midnight tournament tickets are back, and with a month the money that a minor may pay; both are told', async () => {
  // Months count from 0, so 10 is November: two seconds before December, when a day and a month
  // end together.
  let now = new Date(2026, 10, 30, 23, 59, 58).getTime()
  const world = await startTestServer({ clock: () => now, pace: 0.05 })
  try {
    const young = await TestClient.login(world.port)
    const { state } = world.game.online[0]!
    state.competition = new gamedef.CompetitionData({ id: 1, battle_ticket: 0 })
    state.user.pay_record = new gamedef.UserInfoForClient.PayRecord({ monthly_consumption: 40_000 })
    // Drops everything heard during the login, so whatever is found below came after midnight.
    young.heard.length = 0
    now += 5000
    expect((await young.next(cmsg.CNotifyUpdateCompetitionData)).data[0]!.battle_ticket).toBeGreaterThan(0)
    // Looks at the latest notice, and is undefined until one has come, which the poll waits out.
    const paid = () => young.all(cmsg.CNotifyUpdateUserBaseInfo).at(-1)?.user_info?.pay_record?.monthly_consumption
    await expect.poll(paid).toBe(0)
  } finally {
    await world.close()
  }
})
