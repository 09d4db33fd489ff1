import type { OuterGodsExpelBattleSeatConfRow, OuterGodsExpelEventConfRow } from '#common/tables/rows'
import { cmsg, gamedef } from '#schema/messages'
import type { Fighter } from '#server/battle/rules/heroes'
import type { Role } from '#server/battle/state/Role'
import type { Contestant } from '#server/contests/Contest'
import { modeOf } from '#server/contests/modes'
import { ofSet, usualDeck } from '#server/contests/picks'
import { playContest, toLobby } from '#server/contests/playContest'
import type { Settled } from '#server/contests/runningBattles'
import { companion } from '#server/features/spirits/spiritInfo'
import type { Player } from '#server/Player'
import { type Person, personOf, tableInfo } from '#server/people/people'
import { computers } from '#server/people/robots'
import { row, rows } from '#server/tables'
import { blessingsOf, hpAfter } from './party'
import { isExit, rules, stageRow } from './places'
import type { Run } from './Run'
import { coinFactor } from './supplies'

/** A newcomer's party comes home from six of ten runs of the first map. */
const monsterSkill = 0.1

const { JOIN_TABLE_TYPE_MATCH } = gamedef.JoinTableType
const { ICR_OG_EXPEL_MAP_EVENT_REWARD } = gamedef.ItemChangeReason

/** The player's seat: he chooses among the heroes of the party who still stand, and they fight as they are. */
function ownSeat(run: Run, skills: readonly number[] = []): Contestant {
  const { player, land, info } = run
  const spirit = player.state.spirits[info.hero_spirit?.spirit_id ?? 0]
  const standing = info.heroes.filter(({ base_data }) => base_data?.hp)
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
      const { hp, max_hp, atk, strength, intellect, speed } = run.hero(id)!.base_data!
      const { skin_id } = player.state.heroes[id] ?? {}
      const stats = [strength, intellect, speed]
      const blessed = [...skills, ...blessingsOf(land, id)]
      return { skin_id, stats, hp, maxHp: max_hp, attack: atk, skills: blessed, spirit: spirit && companion(spirit) }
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

/** Who meets in a battle, by seat: the party first. */
export function opponents(run: Run, { BattleId }: OuterGodsExpelEventConfRow) {
  const seats = rows('wsqz', 'OuterGodsExpelBattleSeatConf').filter(each => each.BattleId === BattleId)
  const own = seats.find(each => !each.IsRobot)
  const foes = seats.filter(each => each.IsRobot)
  const settled: Record<number, Settled> = { 1: { side: own?.Figure } }
  for (const [i, seat] of foes.entries()) {
    const [fighter, ...reserves] = (seat.Hero ?? []).map(hero => monster(hero, seat))
    settled[i + 2] = { fighter, reserves, side: seat.Figure, skill: monsterSkill }
  }
  const others = foes.map(({ Hero = [] }, i): Contestant => {
    return { seat: i + 2, user: named(i, Hero[0]), heroes: [], decks: [], total_win_count: 0 }
  })
  return { contestants: [ownSeat(run, own?.Spells), ...others], settled }
}

/** What players fight for at the moment. */
const fought = new WeakMap<Player, OuterGodsExpelEventConfRow>()

/** Begins a battle; without anybody who could fight it, nothing happens. */
export function fight(run: Run, stage_id: number, event: OuterGodsExpelEventConfRow): boolean {
  const mode = modeOf(rules().GameModeId)
  const { contestants, settled } = opponents(run, event)
  if (!mode || contestants.length < 2 || !contestants[0]!.heroes.length) return false
  const table = {
    game_mode: mode.ModeId,
    stage_id,
    join_type: JOIN_TABLE_TYPE_MATCH,
    user_info: contestants.map(({ seat, user }) => ({ seat, user_info: tableInfo(user) })),
  }
  fought.set(run.player, event)
  run.player.show(cmsg.CNotifyTableInfo, table)
  playContest(run.player.server, { mode, contestants, table }, toLobby(mode.ModeId, false), { seats: settled })
  return true
}

/** What the guard of a zone leaves behind is handed out when the party comes home. */
function rewardFor(run: Run, stage_id: number, event: OuterGodsExpelEventConfRow): void {
  const factor = coinFactor(run)
  const found = (event.FinishRewardForMap ?? []).map(({ Id, Count }) => ({
    Id,
    Count: Id === rules().CurrencyItemId ? Count * factor : Count,
  }))
  const own = isExit(stageRow(stage_id)!) ? [] : (event.FinishReward ?? [])
  run.reward([...own, ...found], ICR_OG_EXPEL_MAP_EVENT_REWARD)
}

/** Wounds stay, and a victory opens the way. */
export function afterBattle(run: Run, stage_id: number, role: Role, isWon: boolean, event = fought.get(run.player)) {
  for (const { base_data: data } of run.info.heroes) {
    if (!data) continue
    const hp = hpAfter(run.land, data, role, isWon)
    if (hp === data.hp && data.hero_id !== role.hero) continue
    data.hp = hp
    run.tellHero(data)
  }
  const stage = run.stage(stage_id)
  const record = stage?.events[event?.EventId ?? 0]
  // The party may have taken something else at this stop since the fight began.
  if (!isWon || !stage || stage.finish_time || !record || !event) return
  rewardFor(run, stage_id, event)
  run.finishEvent(stage, record)
}
