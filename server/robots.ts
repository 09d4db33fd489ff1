import { gameconf, gamedef } from '#schema/messages'
import { firstItemOfType } from './bag'
import type { Player } from './Player'
import { rows } from './tables'

const FIRST_ROBOT = 200_001

const names = [
  '听风',
  '云中君',
  '青灯',
  '南山客',
  '小鹿撞神',
  '弥生',
  '北境孤狼',
  '醉卧星河',
  '阿努比斯的猫',
  '白泽',
  '烛九阴',
  '月下独酌',
  '雷神不打雷',
  '奥林匹斯外卖',
  '沧海一粟',
  '九尾',
  '长安故人',
  '尼罗河畔',
  '瓦尔哈拉酒保',
  '清欢',
  '凤鸣岐山',
  '夜航船',
  '橘子汽水',
  '世界树下',
]

/** A player whom the server plays: somebody to meet in lists, chat, guilds and rooms. */
export interface Robot {
  user_id: number
  nickname: string
  gender: gameconf.GenderType
  level: number
  avatar_data: gamedef.AvatarData
  vip_level: number
  is_vip_active: boolean
  ladder_score: number
  user_status: gamedef.UserGameStatus
}

let known: Robot[] | undefined

export function robots(): readonly Robot[] {
  return (known ??= names.map((nickname, i) => {
    const heads = rows('item', 'ItemConf').filter(each => each.ItemType === gameconf.ItemType.ITAvatarHead)
    const border = firstItemOfType(gameconf.ItemType.ITAvatarBorder)
    const vip_level = i % 4 === 0 ? (i % 12) + 1 : 0
    return {
      user_id: FIRST_ROBOT + i,
      nickname,
      gender: i % 3 === 1 ? gameconf.GenderType.GTFemale : gameconf.GenderType.GTMale,
      level: 8 + ((i * 13) % 50),
      avatar_data: new gamedef.AvatarData({
        head_item_id: heads[i % Math.max(1, heads.length)]?.Id,
        head_border_item_id: border?.Id,
      }),
      vip_level,
      is_vip_active: vip_level > 0,
      ladder_score: 1 + ((i * 7) % 20),
      user_status: [1, 1, 4, 0, 2][i % 5]!,
    }
  }))
}

export const robot = (user_id: number) => robots()[user_id - FIRST_ROBOT]

/** What everybody may see of a player. */
export type Person = Omit<Robot, 'user_status'> & { user_status: gamedef.UserGameStatus; last_offline_time: number }

export function personOf({ state: { user, ladders }, account, status }: Player): Person {
  return {
    user_id: user.user_id,
    nickname: user.nickname,
    gender: user.gender,
    level: user.level,
    avatar_data: user.avatar_data ?? new gamedef.AvatarData(),
    vip_level: user.vip_level,
    is_vip_active: user.is_vip_active,
    ladder_score: ladders[0]?.rank ?? 1,
    user_status: status,
    last_offline_time: account.lastSeen,
  }
}

/** Anybody of this world, played by a person or by the server. */
export function person(asking: Player, user_id: number): Person | undefined {
  const found = robot(user_id)
  if (found) {
    const isAway = found.user_status === gamedef.UserGameStatus.USER_GAME_STATUS_OFFLINE
    return { ...found, last_offline_time: isAway ? asking.server.now - found.level * 600 : 0 }
  }
  const player = asking.server.player(user_id)
  return player && personOf(player)
}

export const friendInfo = (one: Person) => ({
  ...one,
  ladder_info: [{ ladder_type: gameconf.LadderType.LT2V2, rank: one.ladder_score }],
})
