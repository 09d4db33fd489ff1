import { unpackTable } from '#assets/packedTable'
import type {
  CardsTable,
  HeroesTable,
  HeroSkinTable,
  HeroSpiritTable,
  ItemTable,
  QuestTable,
  ShopTable,
  SpellTable,
  WsqzTable,
} from '#common/tables/rows'
import { addStops } from './adventure/stops'
import { missed } from './core/loadState'
import { type ForceName, forceOrder } from './core/palette'

/** What a painter knows of the thing that it paints. */
export interface Thing {
  name: string
  /** 1 to 5 */
  quality: number
  force: ForceName
  /** What the thing does, for a picture that fits. */
  text: string
  isPublic?: boolean
  /** How a skill comes into play. */
  use?: 'limited' | 'active' | 'passive'
  /** The picture of what an item gives, where that has one. */
  shows?: string
}

/** Items that look like what they give, by their type. */
const appearances: Record<number, string> = {
  3: 'hero/',
  4: 'herospirit/',
  5: 'hero/',
  7: 'card_face/',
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

/** Of items that give a title. */
const titleType = 8

/** How the tables mark skills. */
const tags = { limited: 2, active: 6 }
const uses = Object.keys(tags) as (keyof typeof tags)[]

export type Kind = 'hero' | 'skin' | 'skinBook' | 'card' | 'item' | 'title' | 'spirit' | 'goods' | 'quest' | 'spell'
const kinds: Record<Kind, Map<number, Thing>> = {
  hero: new Map(),
  skin: new Map(),
  skinBook: new Map(),
  card: new Map(),
  item: new Map(),
  title: new Map(),
  spirit: new Map(),
  goods: new Map(),
  quest: new Map(),
  /** Skills, and what cards do: that looks like the card. */
  spell: new Map(),
}

const guess = (kind: Kind, id: number): Thing =>
  kinds[kind].get(id) ?? { name: '', quality: 1 + (id % 5), force: forceOrder[id % 6]!, text: '' }

/** The thing with this id; one that no table knows yet still gets a picture of its own. */
export function thing(kind: Kind, id: number): Thing {
  if (!kinds[kind].has(id)) missed(`${kind} ${id}`)
  return guess(kind, id)
}

const force = (n = 0): ForceName => forceOrder[n] ?? 'neutral'

/** Painters read the tables for themselves: they run beside the game. */
export async function loadWorld(): Promise<void> {
  const { default: tables } = await import('#assets/gameTables')
  const read = <T>(name: keyof typeof tables) => unpackTable(tables[name]) as Partial<T>
  const cards = read<CardsTable>('cards')
  addHeroes(read<HeroesTable>('heroes'), read<HeroSkinTable>('hero_skin'))
  addCards(cards)
  addSkills(read<SpellTable>('spell'))
  addItems(read<ItemTable>('item'), cards)
  addSpirits(read<HeroSpiritTable>('herospirit'))
  addStops(read<WsqzTable>('wsqz').OuterGodsExpelStageConf)
  addGifts(read<ShopTable>('shop'), read<QuestTable>('quest'))
}

function addHeroes(heroes: Partial<HeroesTable>, skins: Partial<HeroSkinTable>): void {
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
}

function addCards({ CardTemplate, BuildCardConf }: Partial<CardsTable>): void {
  for (const { Id, Name, Category, SpellId } of CardTemplate ?? []) {
    const card: Thing = { name: Name, quality: 1, force: 'neutral', text: '', isPublic: Category === 1 }
    kinds.card.set(Id, card)
    if (SpellId) kinds.spell.set(SpellId, card)
  }
  for (const { TemplateId, Quality, Story = '' } of BuildCardConf ?? []) {
    const card = kinds.card.get(TemplateId)
    if (card) Object.assign(card, { quality: Quality, text: Story })
  }
}

/** What cards do is known by then, and looks like them. */
function addSkills({ Spell, SpellPrompt }: Partial<SpellTable>): void {
  const texts = new Map(SpellPrompt?.map(({ SpellId, Desc = '' }) => [SpellId, Desc]))
  for (const { SpellId, Name, Tags = [] } of Spell ?? []) {
    if (kinds.spell.has(SpellId)) continue
    const use = uses.find(use => Tags.includes(tags[use])) ?? 'passive'
    kinds.spell.set(SpellId, { name: Name, quality: 1, force: 'neutral', text: texts.get(SpellId) ?? '', use })
  }
}

function addItems({ ItemConf }: Partial<ItemTable>, { BuildCardConf }: Partial<CardsTable>): void {
  const templates = new Map(BuildCardConf?.map(({ Id, TemplateId }) => [Id, TemplateId]))
  for (const { Id, Name, QualityType = 1, IconId = Id, Desc = '', ItemType, EffectId } of ItemConf ?? []) {
    if (kinds.item.has(IconId)) continue
    const appearance = appearances[ItemType]
    const shown = appearance === 'card_face/' ? templates.get(EffectId!) : EffectId
    const shows = appearance && shown ? appearance + shown : undefined
    const item: Thing = { name: Name, quality: QualityType, force: 'neutral', text: Desc, shows }
    kinds.item.set(IconId, item)
    if (ItemType === titleType && EffectId) kinds.title.set(EffectId, item)
  }
}

function addSpirits({ HeroSpiritConf }: Partial<HeroSpiritTable>): void {
  for (const { Id, Name, Rare = 1 } of HeroSpiritConf ?? []) {
    kinds.spirit.set(Id, { name: Name, quality: Rare, force: forceOrder[1 + (Id % 4)]!, text: '' })
  }
}

/** Goods and quests look like the first thing that they give. */
function addGifts({ ShopItemConf }: Partial<ShopTable>, { QuestConf }: Partial<QuestTable>): void {
  for (const { Id, Name, ItemPack } of ShopItemConf ?? []) {
    kinds.goods.set(Id, { ...guess('item', ItemPack?.[0]?.Id ?? 0), name: Name })
  }
  for (const { QuestId, Name, Reward } of QuestConf ?? []) {
    kinds.quest.set(QuestId, { ...guess('item', Reward?.[0]?.Id ?? 0), name: Name })
  }
}
