import { cmsg, gameconf, gamedef } from '#schema/messages'
import { modeOf, modeRefusal } from '#server/contests/modes'
import type { Feature } from '#server/Feature'
import type { GameServer } from '#server/GameServer'
import type { Player } from '#server/Player'
import { hears, type Person } from '#server/people/people'
import { robot, robots, whereabouts } from '#server/people/robots'
import { Sayings } from '#server/people/Sayings'
import { perServer } from '#server/perServer'
import { Random } from '#server/Random'
import { say } from '#server/say'
import { remarks } from './chat/smallTalk'
import { inviteIntoGuild } from './guild/invitations'
import { advertise, inviteInto } from './match/teams/friends'
import { teamOf } from './match/teams/Team'
import { inviteIntoRoom } from './rooms/friends'

const { USER_GAME_STATUS_FREE } = gamedef.UserGameStatus
const { FRIEND_GROUP_TYPE_MY_FRIEND } = gamedef.FriendGroupType
/** Between two remarks, two calls for a team, and until an idle player is invited. */
const remarkPauseSeconds = 45
const callPauseSeconds = 150
const invitePauseSeconds = 300
const teamMode = 7
const roomMode = 31

/** Dice of their own: what passes by must not change how battles fall. */
const lifeOf = perServer(({ now }) => ({
  random: new Random(now),
  remarks: new Sayings(remarks),
  remark: now + remarkPauseSeconds,
  call: now + callPauseSeconds,
  told: new Map<number, number>(),
}))
const idleSince = new WeakMap<Player, number>()

/** All who have time for company. */
const idlers = (now: number) =>
  robots()
    .filter(({ user_id }) => whereabouts(user_id, now).user_status === USER_GAME_STATUS_FREE)
    .map(({ user_id }) => robot(user_id, now)!)

/** Somebody of them whom anybody here would hear: one player's blacklist silences nobody for the others. */
function somebodyHeard(server: GameServer, random: Random): Person | undefined {
  const idle = idlers(server.now)
  const heardBy = (player: Player) => idle.filter(each => hears(player, each.user_id))
  const heard = server.online.flatMap(each => server.guard(`what ${each.id} hears`, () => heardBy(each)) ?? [])
  return heard.length ? random.anyOf([...new Set(heard)]) : undefined
}

/** Friends see them come, go and play. */
function tellStatus(server: GameServer): void {
  const { told } = lifeOf(server)
  const datas = robots().flatMap(({ user_id }) => {
    const { user_status, last_offline_time } = whereabouts(user_id, server.now)
    const before = told.get(user_id)
    told.set(user_id, user_status)
    return before === undefined || before === user_status ? [] : [{ user_id, user_status, last_offline_time }]
  })
  for (const player of datas.length ? server.online : []) {
    server.guard(`the friends of ${player.id}`, () => {
      const friends = datas.filter(each => each.user_id in player.state.friends)
      if (friends.length) player.show(cmsg.CNotifyUpdateFriendGameStatus, { datas: friends })
    })
  }
}

/** Only friends ask for company; a guild looks for members among all. */
function inviteIdle(player: Player): void {
  const { server, state } = player
  const since =
    player.status !== USER_GAME_STATUS_FREE || teamOf(player) ? server.now : (idleSince.get(player) ?? server.now)
  idleSince.set(player, since)
  if (server.now - since < invitePauseSeconds) return
  idleSince.set(player, server.now)
  const { random } = lifeOf(server)
  const friends = idlers(server.now).filter(each => state.friends[each.user_id] === FRIEND_GROUP_TYPE_MY_FRIEND)
  const ways: (() => void)[] = []
  if (friends.length) {
    const friend = random.anyOf(friends)
    ways.push(
      () => inviteInto(player, friend, teamMode),
      () => inviteIntoRoom(player, friend, roomMode),
    )
  }
  if (!state.guildId) ways.push(() => inviteIntoGuild(player))
  if (ways.length && !modeRefusal(player, modeOf(teamMode)!)) random.anyOf(ways)()
}

/** People whom the server plays go about their day. */
export default {
  // Whoever comes back has not been idle since yesterday.
  greet: player => void idleSince.delete(player),
  tickFor: inviteIdle,
  tick(server) {
    const life = lifeOf(server)
    tellStatus(server)
    if (server.now >= life.remark) {
      life.remark = server.now + remarkPauseSeconds
      const line = { channel: gameconf.ChatChannelType.ChatChannelWorld, msg: life.remarks.next(life.random) }
      const speaker = somebodyHeard(server, life.random)
      if (speaker) say(server, speaker, line)
    }
    if (server.now >= life.call) {
      life.call = server.now + callPauseSeconds
      const leader = somebodyHeard(server, life.random)
      if (leader) advertise(server, leader, teamMode)
    }
  },
} satisfies Feature
