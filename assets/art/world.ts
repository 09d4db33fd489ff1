import type {
  CardsTable,
  HeroesTable,
  HeroSkinTable,
  HeroSpiritTable,
  ItemTable,
  QuestTable,
  ShopTable,
  WsqzTable,
} from '#common/tables'
import { learnStops } from './adventure/stops'
import { missed } from './core/knowledge'
import type { ForceName } from './core/palette'

/** What a painter knows of the thing that it paints. */
export interface Thing {
  name: string
  /** 1 to 5 */
  quality: number
  force: ForceName
  /** What the thing does, for a picture that fits. */
  text: string
  isPublic?: boolean
  /** The picture of what an item gives, where that has one. */
  shows?: string
}

/** Items that look like what they give, by their type. */
const appearances: Record<number, string> = {
  3: 'hero/',
  5: 'hero/',
  9: 'emoji/',
  10: 'avatar/',
  11: 'avatar/',
  12: 'chatbubble/',
  32: 'gameborder/',
  39: 'guild/emblem_',
  40: 'guild/flag_',
  49: 'herospirit/',
  65: 'emoji/',
}

const forces: ForceName[] = ['neutral', 'greek', 'norse', 'china', 'egypt', 'neutral']
export type Kind = 'hero' | 'skin' | 'skinBook' | 'card' | 'item' | 'spirit' | 'goods' | 'quest' | 'spell'
const kinds: Record<Kind, Map<number, Thing>> = {
  hero: new Map(),
  skin: new Map(),
  skinBook: new Map(),
  card: new Map(),
  item: new Map(),
  spirit: new Map(),
  goods: new Map(),
  quest: new Map(),
  /** what a card does: looks like the card */
  spell: new Map(),
}

const guess = (kind: Kind, id: number): Thing =>
  kinds[kind].get(id) ?? { name: '', quality: 1 + (id % 5), force: forces[id % 6]!, text: '' }

/** The thing with this id; one that no table knows yet still gets a picture of its own. */
export function thing(kind: Kind, id: number): Thing {
  if (!kinds[kind].has(id)) missed(`${kind} ${id}`)
  return guess(kind, id)
}

const force = (n = 0): ForceName => forces[n] ?? 'neutral'

/** Painters read the tables for themselves: they run beside the game. */
export async function loadWorld(): Promise<void> {
  const tables = import.meta.glob('../config/{heroes,hero_skin,cards,item,herospirit,shop,quest,wsqz}.json', {
    import: 'default',
  })
  const load = async <T>(name: string): Promise<Partial<T>> =>
    ((await tables[`../config/${name}.json`]?.()) ?? {}) as Partial<T>
  const [heroes, skins, cards, items, spirits, shop, quests, adventure] = await Promise.all([
    load<HeroesTable>('heroes'),
    load<HeroSkinTable>('hero_skin'),
    load<CardsTable>('cards'),
    load<ItemTable>('item'),
    load<HeroSpiritTable>('herospirit'),
    load<ShopTable>('shop'),
    load<QuestTable>('quest'),
    load<WsqzTable>('wsqz'),
  ])
  for (const { Id, Name, Quality = 1, Force } of heroes.HeroCardConf ?? []) {
    const hero: Thing = { name: Name, quality: Quality, force: force(Force), text: '' }
    kinds.hero.set(Id, hero)
    kinds.skin.set(Id, hero)
  }
  for (const { Id, Name, Quality, HeroId } of skins.HeroSkinConf ?? []) {
    const hero = guess('hero', HeroId)
    kinds.skin.set(Id, { name: hero.name, quality: Math.min(Quality, 5), force: hero.force, text: Name })
  }
  for (const { Id, Name, SkinIds } of skins.HeroSkinCollectionConf ?? []) {
    const [first = 0] = SkinIds ?? []
    kinds.skinBook.set(Id, { ...guess('skin', first), name: Name, shows: `hero_big/${first}` })
  }
  for (const { Id, Name, Category, SpellId } of cards.CardTemplate ?? []) {
    const card: Thing = { name: Name, quality: 1, force: 'neutral', text: '', isPublic: Category === 1 }
    kinds.card.set(Id, card)
    if (SpellId) kinds.spell.set(SpellId, card)
  }
  for (const { TemplateId, Quality, Story = '' } of cards.BuildCardConf ?? []) {
    const card = kinds.card.get(TemplateId)
    if (card) Object.assign(card, { quality: Quality, text: Story })
  }
  for (const { Id, Name, QualityType = 1, IconId = Id, Desc = '', ItemType, EffectId } of items.ItemConf ?? []) {
    if (kinds.item.has(IconId)) continue
    const appearance = appearances[ItemType]
    const shows = appearance && EffectId ? appearance + EffectId : undefined
    kinds.item.set(IconId, { name: Name, quality: QualityType, force: 'neutral', text: Desc, shows })
  }
  for (const { Id, Name, Rare = 1 } of spirits.HeroSpiritConf ?? []) {
    kinds.spirit.set(Id, { name: Name, quality: Rare, force: forces[1 + (Id % 4)]!, text: '' })
  }
  learnStops(adventure.OuterGodsExpelStageConf)
  // Goods and quests look like the first thing that they give.
  for (const { Id, Name, ItemPack } of shop.ShopItemConf ?? []) {
    kinds.goods.set(Id, { ...guess('item', ItemPack?.[0]?.Id ?? 0), name: Name })
  }
  for (const { QuestId, Name, Reward } of quests.QuestConf ?? []) {
    kinds.quest.set(QuestId, { ...guess('item', Reward?.[0]?.Id ?? 0), name: Name })
  }
}
