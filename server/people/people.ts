import { cmsg, gameconf, gamedef } from '#schema/messages'
import type { Player } from '#server/Player'
import { battlesWith } from './encounters'
import { robot } from './robots'
import { type Standing, standingIn } from './standing'

const { GRTWin, GRTLose } = gameconf.GameResultType

/** What everybody may see of a player, be it a person or the server. */
export interface Person extends Standing {
  user_id: number
  nickname: string
  gender: gameconf.GenderType
  level: number
  avatar_data: gamedef.AvatarData
  title_id: number
  game_border_item_id: number
  chat_bubble_item_id: number
  vip_level: number
  is_vip_active: boolean
  win: number
  lose: number
  user_status: gamedef.UserGameStatus
  last_offline_time: number
}

export function personOf({ state: { user, ladders, results }, account, status }: Player): Person {
  const records = Object.values(results.rule_record)
  return {
    user_id: user.user_id,
    nickname: user.nickname,
    gender: user.gender,
    level: user.level,
    avatar_data: user.avatar_data ?? new gamedef.AvatarData(),
    title_id: user.title_id,
    game_border_item_id: user.game_border_item_id,
    chat_bubble_item_id: user.chat_bubble_item_id,
    vip_level: user.vip_level,
    is_vip_active: user.is_vip_active,
    // The last record of a type is that of the running season.
    ...standingIn([...new Map(ladders.map(each => [each.ladder_type, each])).values()]),
    win: records.reduce((sum, each) => sum + each.win_count, 0),
    lose: records.reduce((sum, each) => sum + each.lose_count, 0),
    user_status: status,
    last_offline_time: account.lastSeen,
  }
}

/** Somebody in a room or team as he is by now: battles, names and ranks have come since he took his place. */
export const nowOf = ({ user, player }: { user: Person; player?: Player }): Person => (player ? personOf(player) : user)

/** Whom a player has blocked he neither hears nor is invited by; the other one is not told. */
export const hears = ({ state }: Player, user_id: number): boolean =>
  state.friends[user_id] !== gamedef.FriendGroupType.FRIEND_GROUP_TYPE_BLACKLIST

/** The same for a list, or nothing if it cannot be sent: all others are still shown. */
export const shown = (player: Player): Person | undefined =>
  player.server.guard(`showing ${player.id}`, () => {
    const one = personOf(player)
    gamedef.FriendUserInfo.encode(friendInfo(one))
    return one
  })

/** Anybody of this world. Whom the server plays has also won and lost what the player fought with him. */
export function person(asking: Player, user_id: number): Person | undefined {
  const { server } = asking
  const player = server.player(user_id)
  if (player) return shown(player)
  const one = robot(user_id, server.now)
  if (!one) return undefined
  const results = battlesWith(asking, user_id).map(({ result }) => result)
  const count = (wanted: gameconf.GameResultType) => results.filter(each => each === wanted).length
  return { ...one, win: one.win + count(GRTWin), lose: one.lose + count(GRTLose) }
}

const titleOf = ({ title_id }: Person) => (title_id ? { id: title_id } : null)

export const friendInfo = (one: Person) => ({ ...one, show_title: titleOf(one) })

/** As a card beside others who play the same ladder, or none. */
export const tableInfo = (one: Person, ladder_type = 0) =>
  new cmsg.CNotifyTableInfo.UserInfo({
    ...one,
    show_title: titleOf(one),
    rank: one.ladder_info.find(each => each.ladder_type === ladder_type)?.rank ?? 0,
  })

/** As one of a team: on a ladder, what he has reached there. */
export const teamInfo = (one: Person, ladder_type = 0) =>
  new cmsg.CNotifyTeamJoin.User({
    ...one,
    ...(ladder_type ? standingIn(one.ladders.filter(each => each.ladder_type === ladder_type)) : null),
    title_data: titleOf(one),
    show_title: titleOf(one),
  })
