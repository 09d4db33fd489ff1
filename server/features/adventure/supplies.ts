import type { ItemConfRow } from '#common/tables/rows'
import { cmsg, gameconf, gamedef } from '#schema/messages'
import { errors } from '#server/errors'
import type { Player } from '#server/Player'
import { row } from '#server/tables'
import { rules } from './places'
import { Run } from './Run'

const { OGEITChest, OGEITShopDiscount, OGEITConsumable, OGEITCaiShenZhuFu } = gameconf.OGExpelItemType
const { ItemTagTypeOGExpelDeadHero, ItemTagTypeOGExpelHeroHp, ItemTagTypeOGExpelSelectHero } = gameconf.ItemTagType
const { ItemTagTypeOGExpelSelectAllHero } = gameconf.ItemTagType
type Hero = gamedef.OGExpelMapHero.BaseData

/** Fruits that make a god better at something, by the item. */
const fruits: Record<number, 'strength' | 'intellect' | 'speed'> = {
  6000014: 'strength',
  6000015: 'intellect',
  6000016: 'speed',
}

/** The god of wealth doubles the coins of so many battles. */
const blessedBattles = 3

/** Changes a hero of the party; false if this does nothing for him. */
function apply({ Id, Tags = [], EffectValues: [value = 0] = [] }: ItemConfRow, hero: Hero): boolean {
  const fruit = fruits[Id]
  const wakes = Tags.includes(ItemTagTypeOGExpelDeadHero)
  // Whatever heals also helps the fallen up again: with nothing else in the bag nobody could go on.
  if (fruit ? !hero.hp : wakes ? hero.hp : hero.hp === hero.max_hp) return false
  if (fruit) hero[fruit] += value
  else if (wakes) hero.hp = Math.ceil((hero.max_hp * value) / 100)
  else hero.hp = Math.min(hero.max_hp, hero.hp + value)
  return true
}

function consume(run: Run, conf: ItemConfRow, targets: readonly number[]): number {
  const { Id, Tags = [], EffectValues: [value = 0] = [] } = conf
  const isForOne = Tags.includes(ItemTagTypeOGExpelSelectHero)
  const isForAll = Tags.includes(ItemTagTypeOGExpelSelectAllHero)
  if (!isForOne && !isForAll && !Tags.includes(ItemTagTypeOGExpelHeroHp)) {
    run.add([
      { Id, Count: -1 },
      { Id: rules().SanItemId, Count: value },
    ])
    return 0
  }
  const chosen = run.info.heroes.filter(({ base_data }) => isForAll || base_data?.hero_id === targets[0])
  const changed = chosen.flatMap(({ base_data }) => (base_data && apply(conf, base_data) ? base_data : []))
  if (!changed.length) return errors.cannotUse
  run.add([{ Id, Count: -1 }])
  for (const hero of changed) run.tellHero(hero)
  return 0
}

/** The party carries one blessing at a time: a new one lasts its full time. */
function bless({ info, player, map_id }: Run, spell_id: number): void {
  const delete_spell_ids = info.spell.map(each => each.spell_id)
  info.spell = [new gamedef.OGExpelMapSpell({ spell_id, max_used_times: blessedBattles })]
  player.tell(cmsg.CNotifyOGExpelUpdateSpell, { map_id, delete_spell_ids, spells: info.spell })
}

/** Uses up a battle's share of the blessing. Answers with how many times the coins count. */
export function coinFactor({ info, player, map_id }: Run): number {
  const [spell] = info.spell
  if (!spell) return 1
  spell.used_times++
  if (spell.used_times >= spell.max_used_times) info.spell = []
  player.tell(cmsg.CNotifyOGExpelUpdateSpell, { map_id, delete_spell_ids: [spell.spell_id], spells: info.spell })
  return 2
}

/** Answers with an error code, or 0. */
export function useOnTheWay(player: Player, { item_id, expel_map_id, param }: cmsg.CReqUseItem): number {
  const run = Run.of(player, expel_map_id)
  const conf = row('item', 'ItemConf', 'Id', item_id)
  const item = run?.info.items.find(({ id }) => id === item_id)
  if (!run || !conf || !item) return errors.notEnoughItems
  switch (conf.OGEItemType) {
    case OGEITConsumable:
      return consume(run, conf, param?.target_hero ?? [])
    case OGEITShopDiscount: {
      // One after the other.
      for (const each of run.info.items) if (each.in_use) return errors.discountInUse
      item.in_use = true
      run.tellItems([item])
      return 0
    }
    case OGEITChest: {
      run.add([{ Id: item_id, Count: -1 }])
      const { ShowItems = [], ItemRandomCount = [] } = conf
      const found = ShowItems.map(({ Id, Count }, i) => ({
        Id,
        Count: player.server.random.within(ItemRandomCount[i], Count),
      }))
      run.reward(found, gamedef.ItemChangeReason.ICR_OG_EXPEL_OPEN_CHEST)
      return 0
    }
    case OGEITCaiShenZhuFu:
      run.add([{ Id: item_id, Count: -1 }])
      bless(run, conf.EffectId ?? 0)
      return 0
    default:
      return errors.cannotUse
  }
}
