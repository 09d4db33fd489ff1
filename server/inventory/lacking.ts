import type { ItemConfRow, ItemPair } from '#common/tables/rows'
import { gameconf } from '#schema/messages'
import type { Player } from '#server/Player'
import { row, rows } from '#server/tables'
import { itemRow } from './bag'

const { ITCardHero, ITCardBuild, ITSkinHero } = gameconf.ItemType
const kinds = new Set<number>([ITCardHero, ITCardBuild, ITSkinHero])

function held({ state }: Player, { ItemType, EffectId = 0 }: ItemConfRow) {
  const all = ItemType === ITCardHero ? state.heroes : ItemType === ITSkinHero ? state.skins : state.buildCards
  return all[EffectId]
}

function isOwned(player: Player, item: ItemConfRow): boolean {
  const own = held(player, item)
  return !!own && !own.expire_time
}

const skinOf = ({ EffectId = 0 }: ItemConfRow) => row('hero_skin', 'HeroSkinConf', 'Id', EffectId)
const worthOf = (item: ItemConfRow) => (item.ItemType === ITSkinHero ? skinOf(item)?.Quality : item.QualityType)

/** Not everything has an owner yet: some is exclusive, animated or still to come. */
function isForAll(item: ItemConfRow): boolean {
  const { ItemType, EffectId = 0 } = item
  if (ItemType === ITSkinHero) return !!skinOf(item)?.ComposeReqItem && !skinOf(item)?.IsDynamic
  if (ItemType === ITCardHero) {
    const hero = row('heroes', 'HeroCardConf', 'Id', EffectId)
    return !!hero && !hero.HideInBook && !hero.NotAvailable
  }
  const card = row('cards', 'BuildCardConf', 'Id', EffectId)
  return !!card && !card.HideInBook && !card.IsDynamic && !card.ExclusiveHeroId
}

const isKept = ({ Id }: ItemPair) => kinds.has(itemRow(Id)?.ItemType ?? 0)

/** A present brings what its player lacks: another god, card or skin of the same worth in place of one that he has. */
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
        worthOf(each) === worthOf(item) &&
        each.ValidTime === item.ValidTime &&
        !given.has(each.Id) &&
        isForAll(each) &&
        !isOwned(player, each),
    )
    if (!others.length) return pack
    // Rather not somebody who is here for some days already.
    const strangers = others.filter(each => !held(player, each))
    const { Id } = player.server.random.anyOf(strangers.length ? strangers : others)
    given.add(Id)
    return { ...pack, Id }
  })
}
