/*
 * Tests the guilds through real clients on a started server, together with the people whom the
 * server plays. The tests own the clock: the server reads the variable now, so adding to it lets
 * time pass, and life.tick can do the server's regular work without waiting. Two helpers lead to
 * the usual starting points, found for a guild with its founder and joined for a second member who
 * came in by application. Some tests reach into the server's state to prepare what would take too
 * many requests.
 */
import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterEach, beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { FunctionId } from '#common/GameEnum'
import { cmsg, gameconf, type Init, type Message, type MessageType } from '#schema/messages'
import { Store } from '#server/accounts/Store'
import { errors } from '#server/errors'
import { features } from '#server/features/index'
import type { RunningServer } from '#server/index'
import { itemRow } from '#server/inventory/bag'
import { rows } from '#server/tables'
import { TestClient } from '#server/testClient'
import { startTestServer, testClock } from '#server/testServer'
import { unlockLevel } from '#server/unlocks'
import { found as foundGuild, guildsOf, guildWith, touch } from './guilds'
import { invite, inviteIntoGuild } from './invitations'
import { follow, freePeople } from './joining'
import life from './life'
import { earn, tellMember } from './members'

const { GuildRoleNone, GuildRoleLeader, GuildRoleViceLeader, GuildRoleMember } = gameconf.GuildRoleType
const { GuildJoinPolicyValidate } = gameconf.GuildJoinPolicyType

let now: number
let server: RunningServer
let founder: TestClient

// The server gets a function, not a value, so that later changes of now reach it. The clock counts
// milliseconds.
beforeEach(async () => {
  now = testClock()
  server = await startTestServer({ pace: 0.1, clock: () => now })
  founder = await TestClient.login(server.port)
})
afterEach(() => server.close())

const guildOf = (client: TestClient) => guildWith(server.game, client.id)!

/**
 * Moves on minute by minute, 1440 times, with a tick after each, so that work due in between is
 * done at its time and not skipped by one large jump.
 */
function passDay(): void {
  for (let minute = 0; minute < 24 * 60; minute++) {
    now += 60_000
    life.tick(server.game)
  }
}

/**
 * By default the guild asks for approval, so that applications wait for the founder's answer.
 */
async function found(join_policy_type = GuildJoinPolicyValidate) {
  const face = { name: '四海', emblem_id: 1, flag_id: 1, join_policy_type }
  const { info } = await founder.ask(cmsg.CReqGuildCreate, cmsg.CRespGuildCreate, face)
  return info!.guild_id
}

/**
 * Goes the whole way of application, notice and acceptance. It waits for the notice of joining, so
 * that membership is settled on both sides when a test goes on.
 */
async function joined(): Promise<TestClient> {
  const guild_id = await found()
  const other = await TestClient.login(server.port, '13900000002')
  await other.ask(cmsg.CReqGuildJoinApply, cmsg.CRespGuildJoinApply, { guild_id })
  const { apply_infos } = await founder.next(cmsg.CNotifyGuildUpdateJoinApplyList)
  const { user_id } = apply_infos[0]!
  await founder.ask(cmsg.CReqGuildJoinApplyReply, cmsg.CRespGuildJoinApplyReply, { user_id, agree: true })
  await other.next(cmsg.CNotifyGuildJoin)
  return other
}

type Request = [MessageType<Message>, MessageType<Message>, Init<Message>?]
/**
 * Checks the message against its request type, then drops the types so that different requests fit
 * into one list. NoInfer makes the request type alone decide what the message may hold.
 */
const request = <T extends Message, R extends Message>(
  ask: MessageType<T>,
  reply: MessageType<R>,
  message: Init<NoInfer<T>> = {} as Init<T>,
) => [ask, reply, message] as unknown as Request

test('nothing but blanks leaves the notice as it is', async () => {
  await found()
  // The second notice is only blanks and has to leave the first one standing.
  for (const notice of ['今晚八点', '  '])
    await founder.ask(cmsg.CReqGuildSetNotice, cmsg.CRespGuildSetNotice, { notice })
  expect(guildOf(founder).info.notice).toBe('今晚八点')
})

test('the guild hears at once when a member takes another name', async () => {
  const other = await joined()
  // Drops the notices left over from joining, or the next one read could be an old one.
  await founder.forget(cmsg.CNotifyUpdateGuildMember)
  // Only the state is changed here; the guild must hear of it without a request.
  server.game.player(other.id)!.state.user.nickname = '北风'
  const { member } = await founder.next(cmsg.CNotifyUpdateGuildMember)
  expect(member.map(({ nickname }) => nickname)).toEqual(['北风'])
  // Nothing of those who hear it has changed that would have to be written down.
  const kept = vi.spyOn(server.game.store, 'save')
  // Telling the members is no change to the guild, so it must not cause a save.
  tellMember(server.game, guildOf(founder), other.id)
  expect(kept).not.toHaveBeenCalled()
})

test('a plain member governs nothing, whatever he sends', async () => {
  const other = await joined()
  const user_id = founder.id
  const face = { flag_id: 2, emblem_id: 2 }
  // Taken as text, because the objects are live and would change along with the guild.
  const before = JSON.stringify([guildOf(founder).info, guildOf(founder).members])
  // Complete requests that would have an effect if the founder sent them, among them one to make
  // himself leader and one to dismiss the founder.
  const attempts = [
    request(cmsg.CReqGuildModifyBaseInfo, cmsg.CRespGuildModifyBaseInfo, face),
    request(cmsg.CReqGuildChangeName, cmsg.CRespGuildChangeName, { name: '八荒' }),
    request(cmsg.CReqGuildSetNotice, cmsg.CRespGuildSetNotice, { notice: '我的' }),
    request(cmsg.CReqGuildSetRoleType, cmsg.CRespGuildSetRoleType, {
      user_id: other.id,
      role_type: GuildRoleLeader,
    }),
    request(cmsg.CReqGuildRemoveMember, cmsg.CRespGuildRemoveMember, { user_id }),
    request(cmsg.CReqGuildJoinApplyList, cmsg.CRespGuildJoinApplyList),
    request(cmsg.CReqGuildInvite, cmsg.CRespGuildInvite, { invite_all_user: true }),
    request(cmsg.CReqGuildRecommendRecruit, cmsg.CRespGuildRecommendRecruit),
    request(cmsg.CReqGuildDisband, cmsg.CRespGuildDisband),
  ]
  for (const [ask, reply, message] of attempts) {
    const answer = (await other.ask(ask, reply, message)) as Message & { error_code: number }
    // The type name is part of the comparison so that a failure shows which request got through.
    expect([ask.typeName, answer.error_code]).toEqual([ask.typeName, 60012])
  }
  expect(JSON.stringify([guildOf(founder).info, guildOf(founder).members])).toBe(before)
})

test('roles are those of the table, and there are only so many vice leaders', async () => {
  const other = await joined()
  const guild = guildOf(founder)
  // Two of the server's people and the member from joined make three candidates for two places.
  for (const { user_id } of freePeople(server.game).slice(0, 2)) follow(server.game, guild, user_id)
  const give = async (user_id: number, role_type: gameconf.GuildRoleType) =>
    (await founder.ask(cmsg.CReqGuildSetRoleType, cmsg.CRespGuildSetRoleType, { user_id, role_type })).error_code
  const members = Object.keys(guild.members).map(Number)
  expect(await give(other.id, GuildRoleNone)).toBe(1010)
  // Id 1 belongs to no member, which is a different error from the role that cannot be given.
  expect(await give(1, GuildRoleMember)).toBe(60024)
  const vices = members.filter(id => id !== founder.id)
  const answers: number[] = []
  for (const id of vices) answers.push(await give(id, GuildRoleViceLeader))
  // The first two become vice leaders, and the third is refused because the places are taken.
  expect(answers).toEqual([0, 0, 60027])
})

test('the server’s people ask to join a new guild, work and talk there', async () => {
  await found()
  const asked = async () => {
    // Each call moves the clock on by 41 seconds and then waits for an application to arrive.
    now += 41_000
    return founder.next(cmsg.CNotifyGuildUpdateJoinApplyList)
  }
  const { user_id } = (await asked()).apply_infos[0]!
  await founder.ask(cmsg.CReqGuildJoinApplyReply, cmsg.CRespGuildJoinApplyReply, { user_id, agree: true })
  expect((await founder.next(cmsg.CNotifyGuildOtherMemberJoin)).member).toMatchObject({ user_id })
  // The live info, so the poll below sees the experience grow without fetching it again.
  const { info } = guildOf(founder)
  const said = () =>
    founder
      .all(cmsg.CNotifyChatMessage)
      .some(each => each.chat_message!.channel === gameconf.ChatChannelType.ChatChannelGuild)
  await expect
    .poll(
      async () => {
        // Every round adds a minute of game time about 120 milliseconds apart, so the 40 seconds
        // allow for some hours in the guild.
        now += 60_000
        // Whoever is silent for too long loses the connection.
        await founder.ask(cmsg.CReqHeartBeat, cmsg.CRespHeartBeat)
        // Both have to happen: work brings the guild experience, and talk reaches its chat
        // channel.
        return info.exp > 0 && said()
      },
      { timeout: 40_000, interval: 120 },
    )
    .toBe(true)
})

test('where nobody answers applications, the server’s people leave room for those of players', async () => {
  await found()
  passDay()
  const { length } = Object.keys(guildOf(founder).applications)
  expect(length).toBeGreaterThan(0)
  // The server's people stop well short of the 100 applications at which a guild takes no more, so
  // players still find room.
  expect(length).toBeLessThan(20)
})

// The first day leaves unanswered applications behind; they must not keep the guild empty once it
// is open.
test('a guild that opens its doors after nobody was let in fills up', async () => {
  await found()
  passDay()
  // These are the guild's own objects, so the new policy takes effect at once and members shows
  // who comes in during the second day.
  const { info, members } = touch(server.game, guildOf(founder))
  info.join_policy_type = gameconf.GuildJoinPolicyType.GuildJoinPolicyOpen
  passDay()
  expect(Object.keys(members).length).toBeGreaterThan(5)
})

test('in a day the server’s people do no more for their guild than players could, and hardly anybody leaves it', async () => {
  await found(gameconf.GuildJoinPolicyType.GuildJoinPolicyOpen)
  const guild = guildOf(founder)
  passDay()
  // Amounts of one kind of item that the daily guild quests pay, largest first.
  const reward = (type: gameconf.ItemType) =>
    rows('quest', 'QuestConf')
      .filter(each => each.QuestType === gameconf.QuestType.QTGuildDaily)
      .flatMap(each => each.Reward ?? [])
      .filter(({ Id }) => itemRow(Id)?.ItemType === type)
      .map(({ Count }) => Count)
      .sort((a, b) => b - a)
  // The measure for a busy player: the four best rewards added up. Rewards of 50, 40, 30, 20 and
  // 10 would give 140.
  const most = (type: gameconf.ItemType) =>
    reward(type)
      .slice(0, 4)
      .reduce((sum, each) => sum + each, 0)
  const { ITGuildExp, ITZhanGong } = gameconf.ItemType
  // The founder is taken off, since he does nothing during this day.
  const others = Object.keys(guild.members).length - 1
  // With too few members the limits below would prove little.
  expect(others).toBeGreaterThan(5)
  expect(guild.info.exp).toBeLessThan(others * most(ITGuildExp))
  for (const weeks of Object.values(guild.weeks ?? {})) {
    // Merit is checked for each person and week, so one who does too much cannot hide behind idle
    // ones.
    for (const { merit } of Object.values(weeks)) expect(merit).toBeLessThanOrEqual(2 * most(ITZhanGong))
  }
  const left = guild.logs.filter(each => each.log_type === gameconf.GuildLogType.GuildLogLeave)
  expect(left.length).toBeLessThan(8)
})

test('who is refused hears so, and which guilds still think about him', async () => {
  const guild_id = await found()
  const other = await TestClient.login(server.port, '13900000002')
  await other.ask(cmsg.CReqGuildJoinApply, cmsg.CRespGuildJoinApply, { guild_id })
  // The same number logs in again, because the pending applications are sent with the guild data
  // at login.
  const back = await TestClient.login(server.port, '13900000002')
  expect((await back.next(cmsg.CNotifyGuildData)).applied_guild_ids).toEqual([guild_id])
  const answer = { user_id: back.id, agree: false }
  await founder.ask(cmsg.CReqGuildJoinApplyReply, cmsg.CRespGuildJoinApplyReply, answer)
  // The refusal empties the list and names the guild, and it comes without another login.
  expect(await back.next(cmsg.CNotifyGuildData)).toMatchObject({ applied_guild_ids: [], refused_by: '四海' })
})

test('whoever applies to a full guild keeps his application until there is room', async () => {
  const guild_id = await found()
  const other = await TestClient.login(server.port, '13900000002')
  await other.ask(cmsg.CReqGuildJoinApply, cmsg.CRespGuildJoinApply, { guild_id })
  const guild = guildOf(founder)
  const people = freePeople(server.game).map(each => each.user_id)
  // follow returns something falsy when it succeeds, so this keeps those who got in before the
  // guild was full.
  const followed = people.filter(id => !follow(server.game, guild, id))
  const accept = async () => {
    const answer = { user_id: other.id, agree: true }
    return (await founder.ask(cmsg.CReqGuildJoinApplyReply, cmsg.CRespGuildJoinApplyReply, answer)).error_code
  }
  // The failed acceptance must leave the application where it is.
  expect(await accept()).toBe(errors.guildFull)
  const [user_id] = followed
  await founder.ask(cmsg.CReqGuildRemoveMember, cmsg.CRespGuildRemoveMember, { user_id })
  // One place is free now, and the same application is accepted without a new one being sent.
  expect(await accept()).toBe(0)
  expect(guild.members[other.id]).toBe(GuildRoleMember)
})

test('no more apply to a guild than its officers can look through', async () => {
  const guild_id = await found()
  const other = await TestClient.login(server.port, '13900000002')
  const apply = async () =>
    (await other.ask(cmsg.CReqGuildJoinApply, cmsg.CRespGuildJoinApply, { guild_id })).error_code
  const { applications } = touch(server.game, guildOf(founder))
  // Fills the list directly with 100 made-up applicants, which saves as many logins.
  for (let id = 1; id <= 100; id++) applications[id] = server.game.now
  expect(await apply()).toBe(errors.applicationsFull)
  // With 99 left there is room for exactly this one.
  delete applications[1]
  expect(await apply()).toBe(0)
})

test('whoever was dismissed while he was away hears of it at the next login', async () => {
  const other = await joined()
  const user_id = other.id
  // Closed before the dismissal, so that the notice cannot reach him and the next login has to
  // tell it.
  other.socket.close()
  await founder.ask(cmsg.CReqGuildRemoveMember, cmsg.CRespGuildRemoveMember, { user_id })
  const back = await TestClient.login(server.port, '13900000002')
  // The guild data is sent even though he has no guild; the empty info is the news.
  expect((await back.next(cmsg.CNotifyGuildData)).info).toBeNull()
})

test('whoever leaves a guild gets by mail what he had earned there, once a day', async () => {
  const other = await joined()
  const player = server.game.player(other.id)!
  const { state } = player
  const { GuildSignInQuestId } = rows('guild', 'GuildGlobalConf')[0]!
  // The text picks out the letters about signing in at the guild, so other mail does not count.
  const letters = () => Object.values(state.mails).filter(each => each.content.includes('公会签到'))
  const guild_id = state.guildId
  // Leaves twice on the same day. Both times there must be one letter with two items, so the
  // second departure may not send another.
  for (let time = 0; time < 2; time++) {
    await other.ask(cmsg.CReqGuildLeave, cmsg.CRespGuildLeave)
    expect(state.guildId).toBe(0)
    expect(letters().map(each => each.items.length)).toEqual([2])
    // The guild's sign-in quest has to go with the membership, or it could still be claimed
    // outside.
    expect(Object.keys(state.quests)).not.toContain(String(GuildSignInQuestId))
    await other.ask(cmsg.CReqGuildJoinApply, cmsg.CRespGuildJoinApply, { guild_id })
    const answer = { user_id: player.id, agree: true }
    await founder.ask(cmsg.CReqGuildJoinApplyReply, cmsg.CRespGuildJoinApplyReply, answer)
  }
})

test('a guild that ends leaves nothing in the log of the next one', async () => {
  const other = await joined()
  // Forgets the entries from joining, so that whatever is heard below comes from the end of the
  // guild.
  await other.forget(cmsg.CNotifyGuildEventLog)
  await founder.ask(cmsg.CReqGuildDisband, cmsg.CRespGuildDisband)
  await other.next(cmsg.CNotifyGuildMemberLeave)
  expect(await other.heardOf(cmsg.CNotifyGuildEventLog)).toEqual([])
})

test('nobody follows into a guild that has ended meanwhile', async () => {
  await found()
  const { user_id } = freePeople(server.game)[0]!
  // Catches the delayed answer so that the test can decide when it comes.
  const later = vi.spyOn(server.game, 'later')
  invite(server.game.player(founder.id)!, guildOf(founder), user_id)
  const answer = later.mock.lastCall![1]
  await founder.ask(cmsg.CReqGuildDisband, cmsg.CRespGuildDisband)
  // Runs the caught answer after the guild has ended; the invited person must stay without a
  // guild.
  answer()
  expect(guildWith(server.game, user_id)).toBeUndefined()
})

test('guilds invite from the level on at which they take somebody in', async () => {
  const { state } = server.game.player(founder.id)!
  const opening = unlockLevel(FunctionId.GUILD_HALL)
  const [open] = Object.values(guildsOf(server.game)).filter(
    each => each.info.join_policy_type === gameconf.GuildJoinPolicyType.GuildJoinPolicyOpen,
  )
  // Tries both ways at one level: whether an invitation comes, and whether an application is
  // accepted.
  const at = async (level: number) => {
    state.user.level = level
    await founder.forget(cmsg.CNotifyGuildInvite)
    inviteIntoGuild(server.game.player(founder.id)!)
    const isInvited = (await founder.heardOf(cmsg.CNotifyGuildInvite)).length > 0
    const request = { guild_id: open!.info.guild_id }
    const { error_code } = await founder.ask(cmsg.CReqGuildJoinApply, cmsg.CRespGuildJoinApply, request)
    return [isInvited, error_code]
  }
  // One level below the opening both fail, and at the opening both succeed. If the two limits
  // differed, players would be invited to guilds that refuse them.
  expect([await at(opening - 1), await at(opening)]).toEqual([
    [false, errors.levelTooLow],
    [true, 0],
  ])
  // The unlock and the guild table state the level separately, so a change to one alone fails
  // here.
  expect(opening).toBe(rows('guild', 'GuildGlobalConf')[0]!.JoinReqLevel)
})

test('however many guilds there are, each is recommended at times, and found by who joins quickly', async () => {
  const guilds = guildsOf(server.game)
  // Adds 40 guilds to those already there, more than the 20 that one answer holds.
  for (let i = 0; i < 40; i++) {
    const name = `会${i}`
    foundGuild(server.game, { name, join_policy_type: gameconf.GuildJoinPolicyType.GuildJoinPolicyOpen })
  }
  const all = Object.values(guilds).map(each => each.info.name)
  const seen = new Set<string>()
  // Twelve answers of 20 are 240 places, enough to show every guild if the choice changes with
  // time.
  for (let minute = 0; minute < 12; minute++) {
    const { infos } = await founder.ask(cmsg.CReqGuildRecommend, cmsg.CRespGuildRecommend)
    expect(infos).toHaveLength(20)
    for (const { name } of infos) seen.add(name)
    now += 60_000
  }
  expect([...seen].sort()).toEqual(all.sort())
  const joined = new Set<number>()
  for (let time = 0; time < 8; time++) {
    await founder.ask(cmsg.CReqQuickJoinGuild, cmsg.CRespQuickJoinGuild)
    joined.add((await founder.next(cmsg.CNotifyGuildJoin)).info!.guild_id)
    await founder.ask(cmsg.CReqGuildLeave, cmsg.CRespGuildLeave)
    // Lets the waiting time between two quick joins pass; without it the next one would be
    // refused.
    now += 60_000
  }
  // Eight quick joins must spread over at least three guilds and not fill the same one again and
  // again.
  expect(joined.size).toBeGreaterThan(2)
})

test('whoever has joined the first best guild waits before he does so again', async () => {
  const join = async () => (await founder.ask(cmsg.CReqQuickJoinGuild, cmsg.CRespQuickJoinGuild)).error_code
  const leave = () => founder.ask(cmsg.CReqGuildLeave, cmsg.CRespGuildLeave)
  expect(await join()).toBe(0)
  await leave()
  expect(await join()).toBe(errors.tooOften)
  // The table gives the interval in seconds, the clock runs in milliseconds.
  now += rows('guild', 'GuildGlobalConf')[0]!.QuickJoinInterval * 1000
  expect(await join()).toBe(0)
})

test('guilds that the server’s people have filled make room, and whoever joins quickly finds them', async () => {
  const guilds = server.game.store.touch('guilds')
  // Leaves one guild, so that joining quickly has no other choice. Object.entries is a separate
  // list, which allows deleting during the loop.
  for (const [id, guild] of Object.entries(guilds)) if (id !== '3002') delete guilds[guild.info.guild_id]
  const guild = guilds[3002]!
  expect(guild.info.join_policy_type).toBe(GuildJoinPolicyValidate)
  // Sends in everybody who is free; those who come after the last place is taken are turned away.
  for (const { user_id } of freePeople(server.game)) follow(server.game, guild, user_id)
  const join = async () => (await founder.ask(cmsg.CReqQuickJoinGuild, cmsg.CRespQuickJoinGuild)).error_code
  expect(await join()).toBe(errors.guildFull)
  const { length } = Object.keys(guild.members)
  for (let minute = 0; minute < 5; minute++) {
    now += 60_000
    life.tick(server.game)
  }
  // In five minutes three of the server's people have made room, and no more than three.
  expect(Object.keys(guild.members)).toHaveLength(length - 3)
  // This guild asks for approval, yet the quick join leads straight in, as the notice that follows
  // shows.
  expect(await join()).toBe(0)
  expect((await founder.next(cmsg.CNotifyGuildJoin)).info!.guild_id).toBe(3002)
})

test('a guild keeps the merit of two years, and not each of their weeks', async () => {
  await found()
  const guild = guildOf(founder)
  // Earns 5 in each of 104 weeks, moving the clock by seven days after each.
  for (let week = 0; week < 104; week++) {
    earn(server.game, guild, founder.id, gameconf.ItemType.ITZhanGong, 5)
    now += 7 * 86_400_000
  }
  const told = await founder.heardOf(cmsg.CNotifyUpdateGuildMember)
  const { total_merit, week_data_map } = told.at(-1)!.member[0]!
  // The total, 520, has to survive although the weeks it came from are dropped; two of them
  // remain.
  expect(total_merit).toBe(5 * 104)
  expect([week_data_map, guild.info.week_activity_score].map(each => Object.keys(each).length)).toEqual([2, 2])
})

test('what a guild is told is written down before, and nobody writes guilds in which nothing has changed', async () => {
  const folder = mkdtempSync(join(tmpdir(), 'guilds-'))
  onTestFinished(() => rmSync(folder, { recursive: true }))
  const file = join(folder, 'accounts.mdb')
  const world = await startTestServer({ pace: 0.1, dataFile: file })
  onTestFinished(() => world.close())
  const leader = await TestClient.login(world.port)
  const face = { name: '四海', emblem_id: 1, flag_id: 1, join_policy_type: GuildJoinPolicyValidate }
  const { guild_id } = (await leader.ask(cmsg.CReqGuildCreate, cmsg.CRespGuildCreate, face)).info!
  // Opens the same file with a second store while the server is running, so it sees what has been
  // written and not what is held in memory. Each call closes its store again.
  const written = async () => {
    const store = new Store(file, features)
    const guild = store.world.guilds[guild_id]!
    await store.close()
    return guild
  }
  // The reply has arrived by now, so the new guild must already be in the file.
  expect((await written()).members[leader.id]).toBe(GuildRoleLeader)
  await leader.ask(cmsg.CReqGuildSetNotice, cmsg.CRespGuildSetNotice, { notice: '今晚八点' })
  expect((await written()).info.notice).toBe('今晚八点')
  const stranger = await TestClient.login(world.port, '13900000002')
  await stranger.ask(cmsg.CReqGuildJoinApply, cmsg.CRespGuildJoinApply, { guild_id })
  expect(Object.keys((await written()).applications)).toEqual([String(stranger.id)])
  const times = { own: 0, other: 0 }
  const guilds = { own: guildWith(world.game, leader.id)!, other: world.game.store.world.guilds[3001]! }
  for (const name of ['own', 'other'] as const) {
    // An enumerable getter is read whenever the guild is turned into data, so it counts how often
    // each guild is written.
    Object.defineProperty(guilds[name], 'times', { enumerable: true, get: () => ++times[name] })
  }
  // The stranger is in no guild, so these 30 requests change nothing and must not cause writing.
  for (let i = 0; i < 30; i++) await stranger.ask(cmsg.CReqGuildLeave, cmsg.CRespGuildLeave)
  expect(times.own).toBeLessThan(10)
  for (let i = 0; i < 30; i++) {
    await leader.ask(cmsg.CReqGuildSetNotice, cmsg.CRespGuildSetNotice, { notice: `今晚${i}点` })
  }
  // Each of the 30 notices is written on its own, while the other guild stays untouched
  // throughout.
  expect(times.own).toBeGreaterThanOrEqual(30)
  expect(times.other).toBeLessThan(10)
})
