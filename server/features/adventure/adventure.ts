import type { OuterGodsExpelBattleSeatConfRow } from '#common/tables'
import { cmsg, gameconf, gamedef } from '#schema/messages'
import type { Settled } from '../../battle'
import type { Fighter } from '../../battle/rules/heroes'
import type { Contestant } from '../../Contest'
import type { Feature } from '../../Feature'
import { modeOf, ownedHeroes } from '../../modes'
import type { Player } from '../../Player'
import { type Person, personOf, tableInfo } from '../../people'
import { ofSet, usualDeck } from '../../picks'
import { playContest, toLobby } from '../../playContest'
import { computers } from '../../robots'
import { row, rows } from '../../tables'
import { isSearching } from '../match/searches'
import { blessingsOf, hpAfter, recruit } from './party'
import { battleAt, type Place, placeOf } from './places'

declare module '../../Account' {
  interface PlayerState {
    /** Maps of the adventure by id, each with the party that walks there. */
    maps: Record<number, gamedef.OGExpelMapInfo>
  }
}

const { JOIN_TABLE_TYPE_MATCH } = gamedef.JoinTableType
/** How well monsters play. */
const MONSTER_SKILL = 0.1

/** The player's seat: he chooses among the heroes of the party who still stand, and they fight as they are. */
function ownSeat(player: Player, { land, map_id }: Place, skills: readonly number[] = []): Contestant {
  const party = player.state.maps[map_id]?.active_info?.heroes ?? []
  const standing = party.filter(({ base_data }) => base_data?.hp)
  const decks = standing.map(({ base_data, decks: held }) => ({
    hero_id: base_data!.hero_id,
    cards: Object.values(held).flatMap(({ card_ids }) => card_ids),
  }))
  return {
    seat: 1,
    user: personOf(player),
    player,
    total_win_count: 0,
    ...ofSet(decks),
    trained(id) {
      const { hp, max_hp, atk, strength, intellect, speed } = party.find(each => each.base_data?.hero_id === id)!
        .base_data!
      const stats = [strength, intellect, speed]
      const skin_id = player.state.heroes[id]?.skin_id
      return { skin_id, stats, hp, maxHp: max_hp, attack: atk, skills: [...skills, ...blessingsOf(land, id)] }
    },
  }
}

const monster = (hero: number, { Hp, Spells }: OuterGodsExpelBattleSeatConfRow): Fighter => ({
  hero,
  hp: Hp ?? row('heroes', 'HeroCardConf', 'Id', hero)?.Hp,
  cards: usualDeck(hero),
  skills: Spells,
})

/** Monsters go by their own names. */
const named = (i: number, hero = 0): Person => ({
  ...computers()[i]!,
  nickname: row('heroes', 'HeroCardConf', 'Id', hero)?.Name ?? '',
})

/** The battle that waits at a stage; without one, or without anybody to fight it, nothing happens. */
function fight(player: Player, place: Place): boolean {
  const seats = rows('wsqz', 'OuterGodsExpelBattleSeatConf').filter(
    ({ BattleId }) => BattleId === battleAt(place)?.BattleId,
  )
  const mode = modeOf(rows('wsqz', 'OuterGodsExpelGlobalConf')[0]?.GameModeId ?? 0)
  const own = ownSeat(player, place, seats.find(each => !each.IsRobot)?.Spells)
  const others = seats.filter(each => each.IsRobot)
  if (!mode || !others.length || !own.heroes.length) return false
  const contestants = [
    own,
    ...others.map(({ Hero = [] }, i): Contestant => {
      return { seat: i + 2, user: named(i, Hero[0]), heroes: [], decks: [], total_win_count: 0 }
    }),
  ]
  const settled: Record<number, Settled> = { 1: { side: seats.find(each => !each.IsRobot)?.Figure } }
  for (const [i, seat] of others.entries()) {
    const [fighter, ...reserves] = (seat.Hero ?? []).map(hero => monster(hero, seat))
    settled[i + 2] = { fighter, reserves, side: seat.Figure, skill: MONSTER_SKILL }
  }
  const table = {
    game_mode: mode.ModeId,
    stage_id: place.stage.StageId,
    join_type: JOIN_TABLE_TYPE_MATCH,
    user_info: contestants.map(({ seat, user }) => ({ seat, user_info: tableInfo(user) })),
  }
  player.show(cmsg.CNotifyTableInfo, table)
  playContest(player.server, { mode, contestants, table }, toLobby(mode.ModeId, false), { seats: settled })
  return true
}

/** The map begins anew with these heroes, or with the first that the player has. */
function setOut(player: Player, { map_id, land }: Place, heroes: readonly number[]): void {
  const count = row('wsqz', 'OuterGodsExpelMapConf', 'MapId', map_id)?.HeroCount
  const chosen = heroes.length ? heroes : ownedHeroes(player).slice(0, count)
  const active_info = new gamedef.OGExpelActiveMapInfo({ heroes: chosen.map(id => recruit(player, land, id)) })
  const base_data = { map_id, last_expel_start_time: player.server.now }
  player.state.maps[map_id] = new gamedef.OGExpelMapInfo({ base_data, is_active: true, active_info })
  player.tell(cmsg.CNotifyOGExpelMapStart, { map_id, map_info: active_info })
}

/** Battles of the adventure; what they leave of a hero stands in the party's record. */
export default {
  state: () => ({ maps: {} }),
  data({ state }) {
    const { UDTOGExpelBaseData, UDTOGExpelMap } = gamedef.UserDataType
    return {
      data_types: [UDTOGExpelBaseData, UDTOGExpelMap],
      og_expel_base_data: { last_refresh_time: state.day },
      og_expel_map_infos: Object.values(state.maps),
    }
  },
  played(player, { mode, stage_id, roles, isWon }) {
    const place = mode.RuleType === gameconf.GameRuleType.GRTOGExpel && placeOf(stage_id)
    const role = roles.find(each => each.user_id === player.id)
    if (!place || !role) return
    const { map_id, land } = place
    for (const { base_data: data } of player.state.maps[map_id]?.active_info?.heroes ?? []) {
      if (!data) continue
      const hp = hpAfter(land, data, role, isWon)
      if (hp === data.hp && data.hero_id !== role.hero) continue
      data.hp = hp
      player.tell(cmsg.CNotifyOGExpelUpdateHeroBaseInfo, { map_id, data })
    }
  },
  commands: {
    adventure: {
      usage: '关卡 [神灵,神灵,神灵]',
      help: '在远征的关卡中开战；指定神灵则重新出发，否则沿用该地图的队伍',
      run(player, [stage = '112', heroes = '']) {
        const place = placeOf(Number(stage))
        if (!place) return `没有关卡 ${stage}。`
        if (player.isBusy || isSearching(player)) return '该玩家正在对局或匹配中。'
        const chosen = heroes
          .split(',')
          .map(Number)
          .filter(id => row('heroes', 'HeroCardConf', 'Id', id))
        if (chosen.length || !player.state.maps[place.map_id]) setOut(player, place, chosen)
        return fight(player, place) ? undefined : '这里没有战斗，或队伍中无人能战。'
      },
    },
  },
} satisfies Feature
