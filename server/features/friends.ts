/*
 * Each player's state holds one map from another person's user id to a group: friend, blocked or
 * pending request. The request handlers change it through put and remove, which also send the
 * owner a notice, so his client follows the stored map. A friendship between two players with
 * state is stored twice, once on each side, and the helpers that make or end it change both. The
 * server's own people have no such state: for them only the player's side exists, and their
 * answers or requests come from delayed callbacks. Separately, changes in what a player does are
 * compared with what was last told and passed on to his friends.
 */
import { cmsg, gamedef } from '#schema/messages'
import type { Played } from '#server/contests/Contest'
import { errors } from '#server/errors'
import type { Feature } from '#server/Feature'
import { forgetTalk } from '#server/features/chat/talks'
import { roomOf } from '#server/features/rooms/Room'
import type { GameServer } from '#server/GameServer'
import type { Player } from '#server/Player'
import { friendInfo, type Person, person, personOf } from '#server/people/people'
import { isComputer, newcomers, robots, townspeople } from '#server/people/robots'
import { row, rows } from '#server/tables'

declare module '#server/accounts/Account' {
  // One value per user id means that a person is in one group at a time: putting him into another
  // replaces the former.
  interface PlayerState {
    /** Friends, blocked players and requests, by the group. */
    friends: Record<number, gamedef.FriendGroupType>
  }
}

const { FRIEND_GROUP_TYPE_MY_FRIEND, FRIEND_GROUP_TYPE_BLACKLIST, FRIEND_GROUP_TYPE_REQUEST } = gamedef.FriendGroupType
const answerDelayMs = 4000

/** Somebody who knows fewer people than this is asked by those whom he plays with. */
const minFriends = 4

/**
 * Read anew at each call. The table may have no rows, which is why the callers use optional access
 * and carry their own defaults.
 */
const conf = () => rows('global_conf', 'GlobalConf')[0]
/** Privileges make room for more. */
function limitOf({ state: { user } }: Player, group: gamedef.FriendGroupType): number {
  // Requests have a flat limit, so this returns before privileges are looked up.
  if (group === FRIEND_GROUP_TYPE_REQUEST) return conf()?.FriendRequestLimit ?? 100
  // An inactive VIP, or a level without a row, adds nothing. With no configured limit and a
  // privilege of 20 more friends, the result is 100 + 20 = 120.
  const privileges = user.is_vip_active ? row('user', 'VipLevelConf', 'Level', user.vip_level) : undefined
  return group === FRIEND_GROUP_TYPE_BLACKLIST
    ? (conf()?.BlacklistLimit ?? 100) + (privileges?.BlackListLimit ?? 0)
    : (conf()?.FriendLimit ?? 100) + (privileges?.FriendLimit ?? 0)
}

/** What somebody plays, and the room where anybody may watch him, or 0. */
function playOf(player: Player | undefined) {
  const room = player && roomOf(player)
  // A room with a password is reported as table 0 even if it allows spectators, and so is having
  // no room.
  const isOpen = room?.setting.is_spectate_allowed && !room.setting.pw
  return { mode_id: player?.mode_id ?? 0, table_id: isOpen ? room.id : 0 }
}

/** As his friends know him. */
export const knownAs = (server: GameServer, one: Person) => ({
  ...friendInfo(one),
  ...playOf(server.player(one.user_id)),
})

/** Where somebody plays only his friends may know: whoever is blocked cannot follow him. */
function entry(player: Player, user_id: number, group_type: gamedef.FriendGroupType) {
  // The result is a list of one or none, so that callers can send it as it is or flatten several;
  // somebody who cannot be found simply drops out.
  const found = person(player, user_id)
  if (!found) return []
  const isFriend = group_type === FRIEND_GROUP_TYPE_MY_FRIEND
  return [{ user_id, group_type, user_base_info: isFriend ? knownAs(player.server, found) : friendInfo(found) }]
}

/**
 * Checks no limit and overwrites whatever group was there, so the callers have to test isFull and
 * clear an old entry first where that matters.
 */
function put(player: Player, user_id: number, group: gamedef.FriendGroupType): void {
  player.state.friends[user_id] = group
  player.tell(cmsg.CNotifyAddFriendData, { datas: entry(player, user_id, group), finish_mark: true })
}

/**
 * Changes this player's side only. Without an entry it does nothing and sends no notice, so
 * callers need not check beforehand.
 */
function remove(player: Player, user_id: number): void {
  const { friends } = player.state
  if (!(user_id in friends)) return
  // Must come before the delete, since the group is what tells a friend from a request or a block.
  if (friends[user_id] === FRIEND_GROUP_TYPE_MY_FRIEND) forgetTalk(player, user_id)
  delete friends[user_id]
  player.tell(cmsg.CNotifyFriendRemove, { user_id: [user_id] })
}

/** Friendship ends for both. */
function part(player: Player, user_id: number): void {
  // Read before remove, which deletes the entry it depends on.
  const wasFriend = player.state.friends[user_id] === FRIEND_GROUP_TYPE_MY_FRIEND
  remove(player, user_id)
  const other = player.server.player(user_id)
  // The other side goes only if it is a friendship too, so a block that the other has placed
  // survives.
  if (wasFriend && other?.state.friends[player.id] === FRIEND_GROUP_TYPE_MY_FRIEND) remove(other, player.id)
}

/**
 * Full means at the limit: with a limit of 100, the hundredth friend still fits and the next is
 * refused.
 */
const isFull = (player: Player, group: gamedef.FriendGroupType) =>
  Object.values(player.state.friends).filter(each => each === group).length >= limitOf(player, group)

function befriend(player: Player, user_id: number): void {
  remove(player, user_id)
  put(player, user_id, FRIEND_GROUP_TYPE_MY_FRIEND)
}

/** Why the two cannot become friends, or 0. */
function friendshipRefusal(player: Player, other: Player | undefined): number {
  // The player's own list is checked first. Without another player's state, only this check
  // applies.
  if (isFull(player, FRIEND_GROUP_TYPE_MY_FRIEND)) return errors.friendsFull
  return other && isFull(other, FRIEND_GROUP_TYPE_MY_FRIEND) ? errors.theirFriendsFull : 0
}

/** Whoever blocks somebody does not want to be his friend any more, whatever he asked before. */
function block(player: Player, user_id: number): void {
  part(player, user_id)
  const other = player.server.player(user_id)
  // A request that the blocker had sent lies in the other's list, where part leaves it, so it is
  // withdrawn here.
  if (other?.state.friends[player.id] === FRIEND_GROUP_TYPE_REQUEST) remove(other, player.id)
  put(player, user_id, FRIEND_GROUP_TYPE_BLACKLIST)
}

/**
 * Returns an error code, or 0 when the request was accepted for handling. A request is stored with
 * the one who is asked, never with the asker.
 */
function ask(player: Player, user_id: number): number {
  if (!person(player, user_id) || user_id === player.id) return errors.noPlayer
  const { friends } = player.state
  if (friends[user_id] === FRIEND_GROUP_TYPE_MY_FRIEND) return errors.alreadyAsked
  // Tested before the block is lifted, so that an asker with a full list keeps his block.
  if (isFull(player, FRIEND_GROUP_TYPE_MY_FRIEND)) return errors.friendsFull
  // Whoever asks somebody he had blocked has changed his mind.
  if (friends[user_id] === FRIEND_GROUP_TYPE_BLACKLIST) remove(player, user_id)
  const other = player.server.player(user_id)
  if (!other) {
    // The server's own players like company.
    player.server.later(answerDelayMs, () => {
      // Looked up again because the player may have blocked or befriended this person during the
      // delay; asking twice thus gives one friendship.
      const group = friends[user_id]
      if (group === FRIEND_GROUP_TYPE_MY_FRIEND || group === FRIEND_GROUP_TYPE_BLACKLIST) return
      // Several answers can be pending at once, so room is checked at each. With 98 friends of 100
      // and three requests waiting, the first two succeed and the third ends silently.
      if (friendshipRefusal(player, other)) return
      player.tell(cmsg.CNotifyFriendRequestReplyResult, { user_id, agree: true })
      befriend(player, user_id)
    })
  } else if (friends[user_id] === FRIEND_GROUP_TYPE_REQUEST) {
    // Both have asked.
    const error = friendshipRefusal(player, other)
    // On refusal the request stays in the list and can be accepted once there is room.
    if (error) return error
    befriend(player, user_id)
    befriend(other, player.id)
  } else if (other.state.friends[player.id] === undefined) {
    if (isFull(other, FRIEND_GROUP_TYPE_REQUEST)) return errors.theirRequestsFull
    put(other, player.id, FRIEND_GROUP_TYPE_REQUEST)
  }
  return 0
}

/** Whoever has just played with a newcomer asks him. */
function meet(player: Player, contestants: Played['contestants']): void {
  const { friends } = player.state
  // Picks the first contestant who has no player behind him and is not a computer.
  const other = contestants.find(each => !each.player && !isComputer(each.user))?.user.user_id
  // Entries of every group count here, blocked people and requests too: with three he is still
  // asked, with four no longer.
  if (!other || other in friends || Object.keys(friends).length >= minFriends) return
  player.server.later(answerDelayMs, () => {
    if (!(other in friends)) put(player, other, FRIEND_GROUP_TYPE_REQUEST)
  })
}

/** What friends were last told of a player. */
const toldStatus = new WeakMap<Player, string>()

/** Friends see each other come, go and play. */
function tellStatus(player: Player): void {
  const { user_id, user_status, last_offline_time } = personOf(player)
  const play = playOf(player)
  // The offline time is not part of the comparison, so a change in it alone sends nothing.
  const status = [user_status, play.mode_id, play.table_id].join()
  const before = toldStatus.get(player)
  toldStatus.set(player, status)
  if (before === status) return
  const datas = [{ user_id, user_status, last_offline_time, ...play }]
  for (const id of Object.keys(player.state.friends)) {
    const friend = player.server.player(Number(id))
    // The friend's own list decides, so somebody who has blocked or dropped this player hears
    // nothing.
    if (friend?.state.friends[user_id] === FRIEND_GROUP_TYPE_MY_FRIEND) {
      friend.show(cmsg.CNotifyUpdateFriendGameStatus, { datas })
    }
  }
}

/** Of whoever goes by that name, or 0. */
function idOf({ store }: GameServer, written: string): number {
  const nickname = written.trim()
  if (!nickname) return 0
  // The match is exact apart from outer spaces, and an account wins over one of the server's own
  // people with the same name.
  const account = [...store.accounts].find(each => each.state.user.nickname === nickname)
  return (account ?? [...townspeople(), ...newcomers()].find(each => each.nickname === nickname))?.user_id ?? 0
}

/** Friends, blocked players, requests, and finding others. */
export default {
  // A new object at each call, so that no two players share a map.
  state: () => ({ friends: {} }),
  away: tellStatus,
  /** Nobody keeps a place for somebody who is gone. */
  cancel({ id, server }) {
    // Entries about the departed lie in other people's maps, so every account has to be searched.
    for (const { user_id, state } of server.store.accounts) {
      server.guard(`the friends of ${user_id}`, () => {
        if (id in state.friends) remove(server.player(user_id)!, id)
      })
    }
  },
  tickFor: tellStatus,
  // Writes the map directly, without notices: robots 0 to 6 become friends, 7 and 8 requests, and
  // 9 is blocked.
  fillTestAccount({ state }) {
    robots().forEach(({ user_id }, i) => {
      if (i < 7) state.friends[user_id] = FRIEND_GROUP_TYPE_MY_FRIEND
      else if (i < 9) state.friends[user_id] = FRIEND_GROUP_TYPE_REQUEST
      else if (i === 9) state.friends[user_id] = FRIEND_GROUP_TYPE_BLACKLIST
    })
  },
  played: (player, { contestants }) => meet(player, contestants),
  greet(player) {
    const datas = Object.entries(player.state.friends).flatMap(([id, group]) => entry(player, Number(id), group))
    player.tell(cmsg.CNotifyFriendData, { datas, finish_mark: true })
  },
  // The notice of a removal clears every group, so what is put anew must follow it, and the replies redraw both.
  noticesFirst: ['CReqFriendRequest', 'CReqFriendRequestReply', 'CReqFriendBlacklistAdd', 'CReqFriendRemove'],
  limits: {
    CReqFriendRequest: { atOnce: 20, seconds: 3 },
    CReqFriendSearch: { atOnce: 3, seconds: conf()?.FriendSearchInterval ?? 5 },
    CReqFriendRecommendList: { atOnce: 3, seconds: conf()?.FriendRecommendInterval ?? 5 },
  },
  requests: {
    CReqFriendRequest: (player, { user_id }) => ({ error_code: ask(player, user_id), user_id }),
    CReqFriendRequestReply(player, { user_id, agree }) {
      if (player.state.friends[user_id] !== FRIEND_GROUP_TYPE_REQUEST) return errors.noPlayer
      const other = player.server.player(user_id)
      // Declining needs no room, so the limits matter only when he agrees.
      const error = agree ? friendshipRefusal(player, other) : 0
      if (error) return error
      remove(player, user_id)
      other?.tell(cmsg.CNotifyFriendRequestReplyResult, { user_id: player.id, agree })
      if (agree) {
        put(player, user_id, FRIEND_GROUP_TYPE_MY_FRIEND)
        if (other) befriend(other, player.id)
      }
      return { user_id, agree }
    },
    CReqFriendRemove(player, { user_id, group_type }) {
      // The stored entry decides what ends, so this also lifts a block or drops a request;
      // group_type is merely sent back.
      part(player, user_id)
      return { user_id, group_type }
    },
    CReqFriendBlacklistAdd(player, { user_id }) {
      if (!person(player, user_id) || user_id === player.id) return errors.noPlayer
      // Checked before block runs, so a refusal leaves an existing friendship intact.
      if (isFull(player, FRIEND_GROUP_TYPE_BLACKLIST)) return errors.blacklistFull
      block(player, user_id)
    },
    CReqFriendNote(player, { user_id, note }) {
      if (!(user_id in player.state.friends)) return errors.notFriend
      player.tell(cmsg.CNotifyUpdateFriendNote, { user_id, note: note.slice(0, 20) })
    },
    CReqFriendSearch(player, { user_id, nickname, type }) {
      const next_search_time = player.server.now + (conf()?.FriendSearchInterval ?? 5)
      const isById = type === cmsg.CReqFriendSearch.SearchType.USER_ID
      // Some have a number for a name.
      const found = (isById && person(player, user_id)) || person(player, idOf(player.server, nickname))
      if (!found) return { error_code: errors.noPlayer, next_search_time }
      return { user_id: found.user_id, user_base_info: friendInfo(found), next_search_time }
    },
    CReqFriendRecommendList(player) {
      const { server, state } = player
      const { FriendRecommendCount: count = 10, FriendRecommendMinLevel: least = 0 } = conf() ?? {}
      const others = [...[...server.store.accounts].map(each => each.state.user), ...townspeople()]
        .filter(({ user_id, level }) => user_id !== player.id && level >= least)
        .map(each => each.user_id)
      // Anybody with an entry is left out, so blocked people and those with pending requests are
      // not proposed.
      const strangers = others.filter(id => !(id in state.friends))
      // Friends take at most one place: with a count of 10, nine strangers and one friend are
      // drawn.
      const friends = others.filter(id => state.friends[id] === FRIEND_GROUP_TYPE_MY_FRIEND)
      // Proposals are made ahead: somebody among them may have become a friend since.
      const proposed = [...server.random.some(strangers, count - 1), ...server.random.some(friends, 1)]
      const datas = proposed.flatMap(user_id => {
        const found = person(player, user_id)
        return found ? [{ user_id, user_base_info: friendInfo(found) }] : []
      })
      return { datas, next_recommend_time: server.now + (conf()?.FriendRecommendInterval ?? 5) }
    },
  },
} satisfies Feature
