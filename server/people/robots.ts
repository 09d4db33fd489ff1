import { FunctionId } from '#common/GameEnum'
import { daySeconds } from '#common/time/seconds'
import { gameconf, gamedef } from '#schema/messages'
import { rankAt } from '#server/ladders/ranks'
import { row, rows } from '#server/tables'
import { unlockLevel } from '#server/unlocks'
import type { Person } from './people'
import { careers, fate, favourites, firstNewcomer } from './residents/Career'
import { names, newcomerNames } from './residents/names'
import { travel } from './residents/travels'
import { standingIn } from './standing'

const { ItemType } = gameconf
const { USER_GAME_STATUS_OFFLINE, USER_GAME_STATUS_FREE, USER_GAME_STATUS_MATCH, USER_GAME_STATUS_IN_GAME } =
  gamedef.UserGameStatus
const firstResident = 200_001
const firstLand = 1
/** So many of them know each other, the guilds and every newcomer. */
const acquaintances = 24
/** From here on the client takes a user for a computer: no profile, no friendship. */
const firstComputer = 420_000_001
export const isComputer = ({ user_id }: Person) => user_id >= firstComputer

/** Items that are titles */
export const titles = {
  newcomer: 1,
  winner: 2,
  builder: 3,
  pioneer: 4,
  peak: 90_005,
  wits: 90_006,
  heaven: 90_007,
  gods: 90_008,
}

/** What earns them. */
export const feats = { wins: 100, cards: 50, rank: 20 }
/** A resident earns one title in each such span. */
const titleDays = 40

const computerNames = ['石灵', '铜雀', '木人', '纸鹤', '陶俑', '玉兔', '金乌', '影子']

/** How well somebody plays, from 0 to 1. */
export const skillOf = (user_id: number) => (user_id < firstNewcomer ? fate(user_id, 7) : 0)

/** Levels of those who have come lately: from the one after the first battle on. */
const newLevels = { from: 3, count: 9 }
const highestLevel = 60

const levelOf = (user_id: number) =>
  user_id >= firstNewcomer && user_id < firstComputer
    ? newLevels.from + ((user_id - firstNewcomer) % newLevels.count)
    : 8 + Math.floor(skillOf(user_id) * 40 + fate(user_id, 8) * 12)

/** Build cards that a resident owns for each of his levels. */
export const cardsPerLevel = 2

/** Whether somebody of the level has been to the adventure's lands. */
export const canTravel = ({ level }: Pick<Person, 'level'>) => level >= unlockLevel(FunctionId.ADVENTURE)

type Fame = Pick<Person, 'user_id' | 'level' | 'vip_level' | 'win'>

/** What a resident has earned until now, the best last. */
export function titlesOf({ user_id, level, vip_level, win }: Fame, now: number): gamedef.Title[] {
  const seasons = careersOf(user_id, now)
  const rank = rankAt(Math.max(0, ...seasons.map(each => each.mostStars))).Rank
  const earned = [
    titles.newcomer,
    win >= feats.wins && titles.winner,
    level * cardsPerLevel >= feats.cards && titles.builder,
    canTravel({ level }) && travel(user_id, skillOf(user_id), firstLand, now) && titles.pioneer,
    rank >= feats.rank && titles.peak,
    vip_level >= 10 && titles.heaven,
    vip_level >= 12 && titles.gods,
  ]
  const start = seasons[0]?.start ?? now
  return earned.flatMap((id, i) => {
    const days = (i + fate(user_id, i, 32)) * titleDays
    return id ? new gamedef.Title({ id, create_time: Math.min(now, Math.floor(start + days * daySeconds)) }) : []
  })
}

/** Most show one of their best; not everybody shows off. */
const shownTitle = (all: readonly gamedef.Title[], user_id: number) =>
  user_id % 6 === 3 ? 0 : (all[Math.ceil((1 - fate(user_id, 33) ** 2) * all.length) - 1]?.id ?? 0)

const ofType = (type: gameconf.ItemType) =>
  rows('item', 'ItemConf').filter(each => each.ItemType === type && !each.ExpireType && !each.Tags?.length)

function robotOf(user_id: number, nickname: string, i: number): Person {
  const [skill, level] = [skillOf(user_id), levelOf(user_id)]
  const isVip = i % 5 === 0
  const [dearest] = favourites(user_id)
  const borders = ofType(ItemType.ITAvatarBorder)
  const worn = (type: gameconf.ItemType) => {
    const all = ofType(type)
    // Most people never change it, newcomers have no other.
    return (user_id < firstNewcomer && all[Math.floor(fate(user_id, type) * all.length * 3)]?.Id) || 0
  }
  return {
    user_id,
    nickname,
    gender: i % 3 === 1 ? gameconf.GenderType.GTFemale : gameconf.GenderType.GTMale,
    level,
    avatar_data: new gamedef.AvatarData({
      head_item_id: row('heroes', 'HeroCardConf', 'Id', dearest ?? 0)?.AvatarHeadId,
      head_border_item_id: borders[Math.floor(skill * borders.length)]?.Id,
    }),
    title_id: 0,
    game_border_item_id: worn(ItemType.ITGameBorder),
    chat_bubble_item_id: worn(ItemType.ITChatBubble),
    vip_level: isVip ? Math.ceil((((i * 7) % 12) + 1) * (level / highestLevel)) : 1,
    is_vip_active: isVip,
    ...standingIn([]),
    win: 0,
    lose: 0,
    user_status: USER_GAME_STATUS_FREE,
    last_offline_time: 0,
  }
}

/** What somebody has played until now, the running season last. */
export const careersOf = (user_id: number, now: number) => careers(user_id, skillOf(user_id), levelOf(user_id), now)

function reached(one: Person, now: number): Partial<Person> {
  const seasons = careersOf(one.user_id, now)
  const ladders = seasons.at(-1)?.ladders ?? []
  if (!ladders.length) return {}
  const records = seasons.flatMap(each => Object.values(each.results))
  const win = records.reduce((sum, each) => sum + each.win_count, 0)
  return {
    ...standingIn(ladders),
    win,
    lose: records.reduce((sum, each) => sum + each.lose_count, 0),
    title_id: shownTitle(titlesOf({ ...one, win }, now), one.user_id),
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
export function whereabouts(user_id: number, now: number): Pick<Person, 'user_status' | 'last_offline_time'> {
  const lasts = 120 + (user_id % 7) * 30
  const turn = Math.floor(now / lasts)
  const user_status = user_id === firstResident ? USER_GAME_STATUS_FREE : day[(turn + user_id) % day.length]!
  return { user_status, last_offline_time: turn * lasts }
}

let known: Person[] | undefined
let fresh: Person[] | undefined
let machines: Person[] | undefined

/** Everybody whom the server plays, and who has been here for long. */
export const townspeople = (): readonly Person[] =>
  (known ??= names.map((nickname, i) => robotOf(firstResident + i, nickname, i)))

/** Whom newcomers meet: they are no further than they are. */
export const newcomers = (): readonly Person[] =>
  (fresh ??= newcomerNames.map((nickname, i) => ({
    ...robotOf(firstNewcomer + i, nickname, i),
    vip_level: 1,
    is_vip_active: false,
  })))

/** Those of them whom one meets in chat, guilds and mails. */
export const robots = (): readonly Person[] => townspeople().slice(0, acquaintances)

const teacherId = firstComputer + computerNames.length

/** Whom a newcomer meets in the first match. */
export const teacher = (): Person => ({
  ...robotOf(teacherId, '激流巨人', 0),
  level: 1,
  vip_level: 1,
  is_vip_active: false,
})

/** Players that rooms fill their seats with, and that are nobody outside of them. */
export const computers = (): readonly Person[] =>
  (machines ??= computerNames.map((name, i) => {
    const prefix = rows('global_conf', 'GlobalConf')[0]?.RootNicknamePrefix ?? ''
    return { ...robotOf(firstComputer + i, `${prefix}${name}`, i), vip_level: 1, is_vip_active: false }
  }))

/** Whether somebody whom the server plays is called so: nobody else may pass for him. */
export const isRobotName = (nickname: string) =>
  [...townspeople(), ...newcomers(), ...computers(), teacher()].some(each => each.nickname === nickname)

/** As he is at that time. */
export function robot(user_id: number, now: number): Person | undefined {
  if (user_id === teacherId) return teacher()
  if (user_id >= firstComputer) return computers()[user_id - firstComputer]
  const found = townspeople()[user_id - firstResident] ?? newcomers()[user_id - firstNewcomer]
  return found && { ...found, ...reached(found, now), ...whereabouts(user_id, now) }
}
