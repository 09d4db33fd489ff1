/*
 * Lets a player pay for random changes to three attributes of a hero. What is drawn waits in
 * hero.refine.stats until the player adds it to the hero or drops it, or is added at once if the
 * request says so. While something waits, another refining is refused, so a result that was paid
 * for is not overwritten.
 */
import { cmsg, gameconf, gamedef } from '#schema/messages'
import { errors } from '#server/errors'
import type { Feature } from '#server/Feature'
import { advance } from '#server/features/quests'
import { goldId, take } from '#server/inventory/bag'
import type { Player } from '#server/Player'
import { row, rows } from '#server/tables'

const { HSTStrength, HSTIntellect, HSTSpeed } = gameconf.HeroStatType
const fields = { [HSTStrength]: 'strength', [HSTIntellect]: 'intellect', [HSTSpeed]: 'speed' } as const
const stats = [HSTStrength, HSTIntellect, HSTSpeed] as const

const conf = () => rows('global_conf', 'GlobalConf')[0]
const mostOf = (hero: gamedef.HeroCard, stat: gameconf.HeroStatType) =>
  row('heroes', 'HeroCardConf', 'Id', hero.hero_id)?.MaxStats?.find(each => each.Stat === stat)?.Value ?? 99

/** What the next refining changes: a little up or down, and at every tenth something surely rises. */
function changes(player: Player, hero: gamedef.HeroCard, locked: readonly number[], times: number) {
  const { random } = player.server
  const free = stats.filter(stat => !locked.includes(stat))
  const { Min = -1, Max = 1 } = row('heroes', 'HeroCardConf', 'Id', hero.hero_id)?.RefineStatRange ?? {}
  const drawn: Record<number, number> = {}
  for (const stat of free) {
    const value = hero[fields[stat]]
    const change = random.between(Min, Max)
    // The sum is clamped, not the change: at 98 with a limit of 99, a draw of 3 is stored as 1.
    drawn[stat] = Math.max(0, Math.min(value + change, mostOf(hero, stat))) - value
  }
  const able = free.filter(stat => hero[fields[stat]] < mostOf(hero, stat))
  const isSure = times % (conf()?.HeroRefineMaxTimes ?? 10) === 0
  // Attributes at their limit cannot rise, so when all free ones are there the sure rise is left
  // out. Otherwise one that can rise gets 1 in place of its draw.
  if (isSure && able.length && !Object.values(drawn).some(change => change > 0)) drawn[random.anyOf(able)] = 1
  return drawn
}

function refine(player: Player, { hero_id, lock_stats, save }: cmsg.CReqRefineHeroCard) {
  const hero = player.state.heroes[hero_id]
  const hero_conf = row('heroes', 'HeroCardConf', 'Id', hero_id)
  if (!hero || !hero_conf) return errors.notOwned
  const isPending = Object.keys(hero.refine?.stats ?? {}).length > 0
  // A stat that is named twice counts, and is paid for, once.
  const locked = [...new Set<number>(lock_stats)]
  if (isPending || locked.length > (conf()?.HeroRefineLockStatMaxCount ?? 2)) return errors.badRequest
  // The whole list of lock items is due per locked stat, so two locks cost it twice.
  const locks = locked.flatMap(() => conf()?.HeroRefineLockStatReqItem ?? [])
  const { RefineReqItem = [], RefineReqCoin = 0 } = hero_conf
  const error = take(player, [...RefineReqItem, ...locks, { Id: goldId, Count: RefineReqCoin }])
  if (error) return error
  for (const { Id } of RefineReqItem) advance(player, gameconf.QuestConditionType.QCTUseItem, 1, Id)
  const total_times = (hero.refine?.total_times ?? 0) + 1
  const drawn = changes(player, hero, locked, total_times)
  // total_times outlives the pending changes, because the sure rise is counted by it.
  hero.refine = new gamedef.HeroCard.Refine({ stats: drawn, total_times })
  if (save) keep(hero)
  player.tell(cmsg.CNotifyUpdateHeroCard, { hero: [hero] })
  // Answers with drawn, since keep may already have emptied the pending stats.
  return { hero_id, stats: drawn }
}

function keep(hero: gamedef.HeroCard): void {
  // Locked stats have no entry and so add 0.
  for (const stat of stats) hero[fields[stat]] += hero.refine?.stats[stat] ?? 0
  hero.refine!.stats = {}
}

/** Training the attributes of a hero. */
export default {
  noticesFirst: ['CReqRefineHeroCard', 'CReqRefineHeroSave'],
  requests: {
    CReqRefineHeroCard: refine,
    CReqRefineHeroSave(player, { hero_id, save }) {
      const hero = player.state.heroes[hero_id]
      if (!hero?.refine) return errors.notOwned
      if (save) keep(hero)
      else hero.refine.stats = {}
      player.tell(cmsg.CNotifyUpdateHeroCard, { hero: [hero] })
    },
  },
} satisfies Feature
