import protobuf from 'protobufjs'
import { definition } from '#schema/definition'
import { row } from '#server/tables'
import type { RequestName } from './router'

type IsKnown = (number: number) => boolean

const hero: IsKnown = id => !!row('heroes', 'HeroCardConf', 'Id', id)
const skin: IsKnown = id => !!row('hero_skin', 'HeroSkinConf', 'Id', id)
const card: IsKnown = id => !!row('cards', 'BuildCardConf', 'Id', id)
const item: IsKnown = id => !!row('item', 'ItemConf', 'Id', id)
const title: IsKnown = id => !!row('user', 'TitleConf', 'Id', id)
const mode: IsKnown = id => !!row('mode', 'ModeConf', 'ModeId', id)
const lesson: IsKnown = id => !!row('mode', 'BeginnerChallengeStageConf', 'StageId', id)
const goods: IsKnown = id => !!row('shop', 'ShopItemConf', 'Id', id)
const quest: IsKnown = id => !!row('quest', 'QuestConf', 'QuestId', id)
const voyage: IsKnown = id => !!row('herospirit', 'HeroSpiritQuestConf', 'QuestId', id)
const map: IsKnown = id => !!row('wsqz', 'OuterGodsExpelMapConf', 'MapId', id)
const stage: IsKnown = id => !!row('wsqz', 'OuterGodsExpelStageConf', 'StageId', id)
const event: IsKnown = id => !!row('wsqz', 'OuterGodsExpelEventConf', 'EventId', id)

/**
 * Validates requests: what their numbers stand for, by their field. 0 stands for nothing, which some requests mean.
 * Whom and what there is besides the tables, as players, decks and rooms, the features know.
 */
const numbers: Record<string, IsKnown> = {
  hero_id: hero,
  src_hero_id: hero,
  target_hero: hero,
  skin_id: skin,
  card_id: card,
  new_card_id: card,
  cards: card,
  card_ids: card,
  item_id: item,
  require_item_id: item,
  head_item_id: item,
  head_border_item_id: item,
  title_id: title,
  mode_id: mode,
  game_mode: mode,
  shop_item_id: goods,
  shop_item_ids: goods,
  quest_id: quest,
  quest_ids: quest,
  map_id: map,
  expel_map_id: map,
  stage_id: stage,
  event_id: event,
  root_event_id: event,
}

/** Requests in which a field stands for something else. */
const exceptions: { [N in RequestName]?: Record<string, IsKnown> } = {
  CReqBeginnerChallengeStart: { stage_id: lesson },
  CReqBuyShopItem: { shop_id: goods },
  CReqHeroSpiritQuestStart: { quest_id: voyage },
  CReqHeroSpiritQuestReward: { quest_id: voyage },
  CReqHeroSpiritQuestRefresh: { quest_id: voyage },
  CReqHeroSpiritQuestSpeedUp: { quest_id: voyage },
}

/** So many of something: none at all is never meant. */
const counts = new Set(['count', 'item_count'])

/** Choices that may be left open: it is clear what is meant, or nobody asks. */
const open = new Set([
  'gender',
  'seat_mode',
  'req_type',
  'price_type',
  'currency_type',
  'category',
  'ladder_type',
  'arena_type',
  'msg_type',
  'group_type',
  'status',
])

/** Whether an enumeration begins with a name for no choice at all. */
const hasNone = ({ valuesById }: protobuf.Enum) => /(none|invalid)$/i.test(valuesById[0] ?? '')

/**
 * Whether somebody can have meant the request: every choice in it is one that can be made, and every number stands for
 * something that exists. Features see no others.
 */
export function isValid(name: RequestName, request: object): boolean {
  const type = definition.lookup(`cmsg.${name}`)
  if (type instanceof protobuf.Type) return isFine(request, type, { ...numbers, ...exceptions[name] })
  // What the numbers of a battle stand for only its table knows.
  return isFine(request, definition.lookupType(`logicmsg.${name}`), {})
}

function isFine(message: object, type: protobuf.Type, known: Record<string, IsKnown>): boolean {
  return type.fieldsArray.every(field => {
    const value = (message as Record<string, unknown>)[field.name]
    const values = field.map || field.repeated ? Object.values(value as object) : [value]
    return values.every(each => holds(field, each, known))
  })
}

function holds({ name, resolvedType }: protobuf.Field, value: unknown, known: Record<string, IsKnown>): boolean {
  if (resolvedType instanceof protobuf.Type) return !value || isFine(value, resolvedType, known)
  if (typeof value !== 'number') return true
  if (resolvedType) return value || !hasNone(resolvedType) ? value in resolvedType.valuesById : open.has(name)
  return value ? (known[name]?.(value) ?? true) : !counts.has(name)
}
