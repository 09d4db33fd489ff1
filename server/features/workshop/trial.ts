import { client } from '#schema/messages'
import type { Fighter } from '#server/battle/rules/heroes'
import { events } from '#server/battle/spells/designed/events'
import { modeOf } from '#server/contests/modes'
import { usualDeck } from '#server/contests/picks'
import { meet } from '#server/features/match/meet'
import type { Player } from '#server/Player'
import { personOf } from '#server/people/people'
import { computers } from '#server/people/robots'
import { rows } from '#server/tables'
import { designsOf, type Published, showDesigns } from './designs'

function fighterOf({ info: { hero_base_data, spell_ids } }: Published): Fighter {
  const { hero_id, hp, atk, strength, intellect, speed, main_stats } = hero_base_data!
  const mainStats = rows('global_conf', 'GlobalConf')[0]?.HeroMainStatsSpell ?? []
  const mainSkill = mainStats.find(({ StatsType = 0 }) => StatsType === main_stats)
  return {
    hero: hero_id,
    hp,
    attack: atk,
    stats: [strength, intellect, speed],
    ownSkills: [...spell_ids, ...(mainSkill ? [mainSkill.SpellId] : [])],
    cards: usualDeck(hero_id),
  }
}

/** Whether nobody falls by it before his first turn. */
const waits = ({ spells }: Published) =>
  spells.every(({ eca_data }) => !events[client.WorkShopECAData.decode(eca_data).event?.optionId ?? 0]?.battleStart)

/** The player fights with the designed god. Everybody else comes with a design too: those are as strong as his. */
export function tryOut(player: Player, design: Published, mode_id: number): boolean {
  const { server } = player
  const mode = modeOf(mode_id)
  if (!mode) return false
  const others = computers().slice(0, mode.MinPlayerCount - 1)
  const members = [{ user: personOf(player), player }, ...others.map(user => ({ user }))]
  const designs = [design, ...server.random.some(designsOf(server).filter(each => each !== design && waits(each)))]
  // Designs strike hard: he sees what his god can do before he is hit.
  const seats = members.map((_, i) => [i + 1, { fighter: fighterOf(designs[i % designs.length]!), begins: i === 0 }])
  // Those whom he meets may be newer than the list that he knows.
  showDesigns(player)
  meet(server, mode, members, { seats: Object.fromEntries(seats) })
  return true
}
