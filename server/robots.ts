import { gameconf, gamedef } from '#schema/messages'
import { firstItemOfType } from './bag'
import type { Person } from './people'
import { starsOf } from './ranks'
import { rows } from './tables'

const { LT1V1, LT2V2, TTRTFactionBattle } = gameconf.LadderType
const { USER_GAME_STATUS_OFFLINE, USER_GAME_STATUS_FREE, USER_GAME_STATUS_MATCH, USER_GAME_STATUS_IN_GAME } =
  gamedef.UserGameStatus
const FIRST_RESIDENT = 200_001
/** From here on the client takes a user for a computer: no profile, no friendship. */
const FIRST_COMPUTER = 420_000_001

/** Items that are titles */
export const TITLES = { newcomer: 90_001, winner: 90_002, builder: 90_003, peak: 90_005, heaven: 90_007, gods: 90_008 }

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
const computerNames = ['石灵', '铜雀', '木人', '纸鹤', '陶俑', '玉兔', '金乌', '影子']

/** The best title that somebody could have earned by now. */
function titleFor({ vip_level, rank, win, level }: Pick<Person, 'vip_level' | 'rank' | 'win' | 'level'>): number {
  if (vip_level >= 12) return TITLES.gods
  if (vip_level >= 10) return TITLES.heaven
  if (rank >= 20) return TITLES.peak
  if (level >= 45) return TITLES.builder
  return win >= 100 ? TITLES.winner : TITLES.newcomer
}

function robotOf(user_id: number, nickname: string, i: number): Person {
  const heads = rows('item', 'ItemConf').filter(each => each.ItemType === gameconf.ItemType.ITAvatarHead)
  const isVip = i % 5 === 0
  const vip_level = isVip ? ((i * 7) % 12) + 1 : 1
  const rank = 1 + ((i * 7) % 20)
  const level = 8 + ((i * 13) % 50)
  const win = 20 + i * 9
  return {
    user_id,
    nickname,
    gender: i % 3 === 1 ? gameconf.GenderType.GTFemale : gameconf.GenderType.GTMale,
    level,
    avatar_data: new gamedef.AvatarData({
      head_item_id: heads[i % Math.max(1, heads.length)]?.Id,
      head_border_item_id: firstItemOfType(gameconf.ItemType.ITAvatarBorder)?.Id,
    }),
    // Not everybody shows off.
    title_id: i % 6 === 3 ? 0 : titleFor({ vip_level, rank, win, level }),
    game_border_item_id: 0,
    chat_bubble_item_id: 0,
    vip_level,
    is_vip_active: isVip,
    ladder_info: [LT1V1, LT2V2, TTRTFactionBattle].map(
      ladder_type => new gamedef.LadderSimpleInfo({ ladder_type, rank }),
    ),
    rank,
    ladder_score: (starsOf(rank) + 1) * 100,
    winning_streak: i % 5,
    win,
    lose: 15 + i * 8,
    user_status: USER_GAME_STATUS_FREE,
    last_offline_time: 0,
  }
}

/** What people do one after the other. */
const day = [
  USER_GAME_STATUS_FREE,
  USER_GAME_STATUS_MATCH,
  USER_GAME_STATUS_IN_GAME,
  USER_GAME_STATUS_FREE,
  USER_GAME_STATUS_IN_GAME,
  USER_GAME_STATUS_FREE,
  USER_GAME_STATUS_OFFLINE,
]

/** Where somebody is at a time, and since when. The first of them always has time. */
function whereabouts(user_id: number, now: number): Pick<Person, 'user_status' | 'last_offline_time'> {
  const lasts = 120 + (user_id % 7) * 30
  const turn = Math.floor(now / lasts)
  const user_status = user_id === FIRST_RESIDENT ? USER_GAME_STATUS_FREE : day[(turn + user_id) % day.length]!
  return { user_status, last_offline_time: turn * lasts }
}

let known: Person[] | undefined
let machines: Person[] | undefined

/** People whom the server plays: somebody to meet in lists, chat, guilds and battles. */
export const robots = (): readonly Person[] =>
  (known ??= names.map((nickname, i) => robotOf(FIRST_RESIDENT + i, nickname, i)))

/** Players that rooms fill their seats with, and that are nobody outside of them. */
export const computers = (): readonly Person[] =>
  (machines ??= computerNames.map((name, i) => {
    const prefix = rows('global_conf', 'GlobalConf')[0]?.RootNicknamePrefix ?? ''
    return { ...robotOf(FIRST_COMPUTER + i, `${prefix}${name}`, i), title_id: 0, vip_level: 1, is_vip_active: false }
  }))

export function robot(user_id: number, now: number): Person | undefined {
  if (user_id >= FIRST_COMPUTER) return computers()[user_id - FIRST_COMPUTER]
  const found = robots()[user_id - FIRST_RESIDENT]
  return found && { ...found, ...whereabouts(user_id, now) }
}
