import type { ItemConfRow, ItemPair } from '#common/tables/rows'
import { gameconf } from '#schema/messages'
import type { Player } from '#server/accounts/Player'
import { row, rows } from '#server/tables'
import { itemRow } from './bag'

const { ITCardHero, ITCardBuild } = gameconf.ItemType

function isOwned({ state }: Player, { ItemType, EffectId = 0 }: ItemConfRow): boolean {
  const owned = ItemType === ITCardHero ? state.heroes[EffectId] : state.buildCards[EffectId]
  return !!owned && !owned.expire_time
}

/** Not everything has an owner yet: some is exclusive, animated or still to come. */
function isForAll({ ItemType, EffectId = 0 }: ItemConfRow): boolean {
  if (ItemType === ITCardHero) {
    const hero = row('heroes', 'HeroCardConf', 'Id', EffectId)
    return !!hero && !hero.HideInBook && !hero.NotAvailable
  }
  const card = row('cards', 'BuildCardConf', 'Id', EffectId)
  return !!card && !card.HideInBook && !card.IsDynamic && !card.ExclusiveHeroId
}

const isKept = ({ Id }: ItemPair) => [ITCardHero, ITCardBuild].includes(itemRow(Id)?.ItemType ?? 0)

/** A present brings what its player lacks: another god or card of the same worth in place of one that he has. */
export function lacking(player: Player, packs: readonly ItemPair[]): ItemPair[] {
  // Of two alike the second is one that he has.
  const all = packs.flatMap(pack => (isKept(pack) ? Array<ItemPair>(pack.Count).fill({ ...pack, Count: 1 }) : pack))
  const given = new Set(all.map(({ Id }) => Id))
  return all.map((pack, i) => {
    const item = itemRow(pack.Id)
    const isFirst = all.findIndex(({ Id }) => Id === pack.Id) === i
    if (!item || !isKept(pack) || (isFirst && !isOwned(player, item))) return pack
    const others = rows('item', 'ItemConf').filter(
      each =>
        each.ItemType === item.ItemType &&
        each.QualityType === item.QualityType &&
        each.ValidTime === item.ValidTime &&
        !given.has(each.Id) &&
        isForAll(each) &&
        !isOwned(player, each),
    )
    if (!others.length) return pack
    const { Id } = player.server.chance.anyOf(others)
    given.add(Id)
    return { ...pack, Id }
  })
}
