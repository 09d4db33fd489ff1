/*
 * Manages what a player owns: items, heroes, skins and build cards. Most requests follow one
 * pattern: check against the tables and the player's state, take the price, give the result, and
 * return an error number if a step refuses. Heroes, skins and cards are granted through items,
 * which grantingItem finds by type and effect. prepare fills up a new player's collection, data
 * lists all of it for the client, and tick removes items whose time is over. Refining has two
 * steps, since a result can wait on the hero until it is kept or dropped.
 */
import type { ItemConfRow, ItemPair } from '#common/tables'
import { cmsg, gameconf, gamedef } from '#schema/messages'
import { amount, DIAMOND, firstItemOfType, GOLD, give, take, tellUser } from '../bag'
import type { Chance } from '../Chance'
import { errors } from '../errors'
import type { Feature } from '../Feature'
import type { Player } from '../Player'
import { row, rows } from '../tables'

const { ItemType, HeroStatType } = gameconf
const { ItemChangeReason, UserDataType } = gamedef

/**
 * Also bounds the loop in contents, which draws once for every item used.
 */
const MOST_USED = 999
const STARTING_HEROES = 14
const STARTING_CARDS = 40
const STARTING_GOLD = 80_000
const STARTING_DIAMONDS = 6000

/**
 * Kinds of which one at a time is in use. Using such an item puts it on and does not consume it.
 */
const worn = new Set<number>([
  ItemType.ITAvatarHead,
  ItemType.ITAvatarBorder,
  ItemType.ITGameBorder,
  ItemType.ITChatBubble,
])

/** Things that lie in a new player's bag besides what the tables give. */
const startingTypes = [
  ItemType.ITSpeaker,
  ItemType.ITLittleSpeaker,
  ItemType.ITHeroTicket,
  ItemType.ITBuildCardTicket,
  ItemType.ITHeroSpiritTicket,
  ItemType.ITRefineStone,
  ItemType.ITChangeNickname,
  ItemType.ITChest,
  ItemType.ITChooseGift,
  ItemType.ITHeroPieces,
  ItemType.ITGuildCreate,
  ItemType.ITOGExpelTicket,
  ItemType.ITLadderScoreProtect,
  ItemType.ITArenaHeroRefresh,
  ItemType.ITTicket,
  ItemType.ITChuanYinShi,
  ItemType.ITGuildZhaoMuLing,
]

/** The item that grants a hero, skin or card for good. */
export function grantingItem(type: gameconf.ItemType, effect: number): number | undefined {
  // Items that expire are passed over, so the grant is a lasting one. The first match in table
  // order wins, and callers must deal with finding none.
  return rows('item', 'ItemConf').find(each => each.ItemType === type && each.EffectId === effect && !each.ExpireType)
    ?.Id
}

/**
 * Shared by the three compose requests. Returns 0 on success; something without a price or a
 * granting item cannot be composed, and nothing is given unless take succeeded.
 */
function compose(
  player: Player,
  type: gameconf.ItemType,
  id: number,
  isOwned: boolean,
  cost: readonly ItemPair[] | undefined,
): number {
  const item = grantingItem(type, id)
  if (!cost?.length || !item) return errors.badRequest
  if (isOwned) return errors.alreadyOwned
  const error = take(player, cost)
  if (!error) give(player, [{ Id: item, Count: 1 }], ItemChangeReason.ICR_OTHER)
  return error
}

/** Puts one thing of a kind on and takes the others off. */
function wear(player: Player, type: gameconf.ItemType, id: number): void {
  const { items, user } = player.state
  // Collects just the items whose state must flip. Changing from item 5 to item 7 finds these two
  // and leaves others of the kind alone; an id of 0 matches no item and so takes everything of the
  // kind off.
  const changed = Object.values(items).filter(
    each => row('item', 'ItemConf', 'Id', each.item_id)?.ItemType === type && each.in_use !== (each.item_id === id),
  )
  for (const item of changed) item.in_use = item.item_id === id
  user.avatar_data ??= new gamedef.AvatarData()
  // The user's own data repeats the id that is worn, besides the flag on the item, so both must
  // change together.
  if (type === ItemType.ITAvatarHead) user.avatar_data.head_item_id = id
  if (type === ItemType.ITAvatarBorder) user.avatar_data.head_border_item_id = id
  if (type === ItemType.ITGameBorder) user.game_border_item_id = id
  if (type === ItemType.ITChatBubble) user.chat_bubble_item_id = id
  if (changed.length) player.tell(cmsg.CNotifyUpdateItem, { items: changed })
  tellUser(player)
}

function use(player: Player, { item_id, count, param }: cmsg.CReqUseItem) {
  const conf = row('item', 'ItemConf', 'Id', item_id)
  if (!conf || count < 1 || count > MOST_USED) return errors.badRequest
  if (amount(player, item_id) < count) return errors.notEnoughItems
  if (worn.has(conf.ItemType)) {
    wear(player, conf.ItemType, item_id)
    return { item_id, count }
  }
  // Worked out before anything is taken, so a refused use costs no item.
  const packs = contents(player.server.chance, conf, param?.params ?? [], count)
  if (typeof packs === 'number') return packs
  // The result can be ignored because the amount was checked above.
  take(player, [{ Id: item_id, Count: count }])
  const isChoice = conf.ItemType === ItemType.ITChooseGift
  give(player, packs, isChoice ? ItemChangeReason.ICR_OPEN_CHOOSE_GIFT : ItemChangeReason.ICR_OPEN_CHEST)
  return { item_id, count }
}

/** A number of the table: exact, or between two as in "1~3". */
function drawn(chance: Chance, count: string | number | undefined, otherwise: number): number {
  // "1~3" gives 1 and 3, a plain 5 gives 5 for both ends, and a missing count falls back to
  // otherwise for both.
  const [min = otherwise, max = min] = String(count ?? otherwise)
    .split('~')
    .map(Number)
  return chance.between(min, max)
}

/** What using an item brings, or the reason why it cannot be used. */
function contents(chance: Chance, conf: ItemConfRow, chosen: readonly number[], count: number): ItemPair[] | number {
  const { ItemType: type, EffectId = 0, ShowItems = [], ItemRandomCount = [] } = conf
  if (type === ItemType.ITChooseGift) {
    const gift = row('item', 'ChooseGiftItemEffectConf', 'Id', EffectId)
    // Filtering the gift's own list drops foreign ids and counts a repeated one once. With a
    // ChooseCount of 2, choosing the same id twice leaves one pack and is refused.
    const packs = gift?.ItemList.filter(each => chosen.includes(each.Id)) ?? []
    if (packs.length !== (gift?.ChooseCount ?? 1)) return errors.badRequest
    // The same choice holds for all gifts opened at once: three gifts give three times each chosen
    // pack.
    return packs.map(({ Id, Count }) => ({ Id, Count: Count * count }))
  }
  // The spirit item is found through the EffectId that it shares with this card, one for each card
  // used.
  if (type === ItemType.ITCardHeroSpirit) {
    const spirit = grantingItem(ItemType.ITHeroSpirit, EffectId)
    return spirit ? [{ Id: spirit, Count: count }] : errors.cannotUse
  }
  if (!ShowItems.length) return errors.cannotUse
  // ItemRandomCount goes by position alongside ShowItems. Each opened item draws for itself: two
  // with "1~3" are two draws added up, not one draw doubled.
  return ShowItems.map(({ Id, Count }, i) => {
    let all = 0
    for (let n = 0; n < count; n++) all += drawn(chance, ItemRandomCount[i], Count)
    return { Id, Count: all }
  })
}

function refine(player: Player, { hero_id, lock_stats, save }: cmsg.CReqRefineHeroCard) {
  const hero = player.state.heroes[hero_id]
  const conf = row('heroes', 'HeroCardConf', 'Id', hero_id)
  const global = rows('global_conf', 'GlobalConf')[0]
  if (!hero || !conf) return errors.notOwned
  const most = global?.HeroRefineMaxTimes ?? 10
  // Counts every refine that was paid for, including those whose result was dropped later.
  if ((hero.refine?.total_times ?? 0) >= most) return errors.limitReached
  if (lock_stats.length > (global?.HeroRefineLockStatMaxCount ?? 2)) return errors.badRequest
  // Each locked stat adds the whole lock price, so two locks put it on the bill twice.
  const locks = lock_stats.flatMap(() => global?.HeroRefineLockStatReqItem ?? [])
  // Everything is paid in one call, before any dice are thrown, so a player who cannot pay sees no
  // result.
  const error = take(player, [...(conf.RefineReqItem ?? []), ...locks, { Id: GOLD, Count: conf.RefineReqCoin ?? 0 }])
  if (error) return error
  const { Min = -2, Max = 3 } = conf.RefineStatRange ?? {}
  const stats: Record<number, number> = {}
  for (const stat of [HeroStatType.HSTStrength, HeroStatType.HSTIntellect, HeroStatType.HSTSpeed]) {
    // These are changes and not final values; a locked stat gets 0 and so stays as it is.
    stats[stat] = lock_stats.includes(stat) ? 0 : player.server.chance.between(Min, Max)
  }
  // Replaces a result that was still waiting, which is thereby lost, while the number of refines
  // goes on counting.
  hero.refine = new gamedef.HeroCard.Refine({ stats, total_times: (hero.refine?.total_times ?? 0) + 1 })
  if (save) keepRefine(hero)
  player.tell(cmsg.CNotifyUpdateHeroCard, { hero: [hero] })
  return { hero_id, stats }
}

/**
 * Adds the waiting changes to the hero for good.
 */
function keepRefine(hero: gamedef.HeroCard): void {
  const { stats = {}, total_times = 0 } = hero.refine ?? {}
  const most = row('heroes', 'HeroCardConf', 'Id', hero.hero_id)?.MaxStats ?? []
  // Keeps a stat between 0 and its limit, 99 if the table names none: 97 with a change of 3
  // becomes 99, and 1 with a change of -2 becomes 0.
  const kept = (value: number, stat: gameconf.HeroStatType) =>
    Math.max(0, Math.min(value + (stats[stat] ?? 0), most.find(each => each.Stat === stat)?.Value ?? 99))
  hero.strength = kept(hero.strength, HeroStatType.HSTStrength)
  hero.intellect = kept(hero.intellect, HeroStatType.HSTIntellect)
  hero.speed = kept(hero.speed, HeroStatType.HSTSpeed)
  // Leaves the count but no changes, so saving a second time cannot add the same ones again.
  hero.refine = new gamedef.HeroCard.Refine({ total_times })
}

/** Heroes, skins, cards and everything in the bag. */
export const collection: Feature = {
  // Each of the three parts looks at what is there already and fills up just what is missing, so a
  // player who has enough gets nothing more.
  prepare(player) {
    const { state } = player
    const silently = (packs: ItemPair[]) => give(player, packs, ItemChangeReason.ICR_OTHER)
    // Ids without a granting item become 0 and are filtered out, so the player may end up with
    // fewer than were asked for.
    const granting = (type: gameconf.ItemType, ids: number[]) =>
      ids.flatMap(id => ({ Id: grantingItem(type, id) ?? 0, Count: 1 })).filter(each => each.Id)

    if (!Object.keys(state.items).length) {
      // A type without any item in the tables is skipped.
      const ofTypes = startingTypes.flatMap(type => firstItemOfType(type) ?? [])
      silently([
        ...(rows('global_conf', 'GlobalConf')[0]?.DefaultItems ?? []),
        ...ofTypes.map(({ Id }) => ({ Id, Count: 10 })),
        ...[...worn].flatMap(type =>
          rows('item', 'ItemConf')
            .filter(each => each.ItemType === type && !each.ExpireType)
            .slice(0, 4)
            .map(({ Id }) => ({ Id, Count: 1 })),
        ),
        { Id: GOLD, Count: STARTING_GOLD },
        { Id: DIAMOND, Count: STARTING_DIAMONDS },
      ])
    }
    const owned = Object.keys(state.heroes).length
    if (owned < STARTING_HEROES) {
      const heroes = rows('heroes', 'HeroCardConf').filter(
        each => !each.HideInBook && !each.NotAvailable && !(each.Id in state.heroes),
      )
      // From all over the list, so that every force has some.
      const step = Math.max(1, Math.floor(heroes.length / (STARTING_HEROES - owned)))
      // With 50 heroes and 14 missing, step is 3 and picks places 0, 3, 6 up to 48. That makes 17,
      // which the slice below cuts to 14. A step of at least 1 keeps the remainder defined when
      // there are fewer heroes than missing ones.
      const ids = heroes.filter((_, i) => i % step === 0).map(each => each.Id)
      silently(granting(ItemType.ITCardHero, ids.slice(0, STARTING_HEROES - owned)))
    }
    const known = Object.keys(state.buildCards).length
    if (known < STARTING_CARDS) {
      // Dynamic cards are left out; they are what CReqUpgradeBuildCard leads to.
      const cards = rows('cards', 'BuildCardConf').filter(
        each => !each.HideInBook && !each.IsDynamic && !(each.Id in state.buildCards),
      )
      silently(
        granting(
          ItemType.ITCardBuild,
          cards.slice(0, STARTING_CARDS - known).map(each => each.Id),
        ),
      )
    }
  },

  data({ state }) {
    const { UDTItem, UDTHero, UDTSkin, UDTBuildCard, UDTTitle } = UserDataType
    // data_types names the kinds that this answer covers, and must match the lists that follow.
    return {
      data_types: [UDTItem, UDTHero, UDTSkin, UDTBuildCard, UDTTitle],
      items: Object.values(state.items),
      heros: Object.values(state.heroes),
      skins: Object.values(state.skins),
      build_cards: Object.values(state.buildCards),
      title: Object.values(state.titles),
    }
  },

  tick(server) {
    for (const player of server.online) {
      // An expire_time of 0 means that the item lasts, so it is never collected here.
      const ended = Object.values(player.state.items).filter(each => each.expire_time && each.expire_time <= server.now)
      if (!ended.length) continue
      for (const item of ended) delete player.state.items[item.item_id]
      player.tell(cmsg.CNotifyDeleteItem, { item_id: ended.map(each => each.item_id) })
    }
  },

  requests: {
    CReqUseItem: use,
    CReqCancelInUsedItem(player, { item_type }) {
      if (!worn.has(item_type)) return errors.cannotUse
      // 0 is no item's id, so wear takes off whatever is worn of this kind and clears the id in
      // the user's data.
      wear(player, item_type, 0)
    },
    CReqSellItem(player, { item_id, count }) {
      const returned = row('item', 'ItemConf', 'Id', item_id)?.SellReturnItems
      if (!returned?.length || !count) return errors.badRequest
      const error = take(player, [{ Id: item_id, Count: count }])
      if (error) return error
      give(
        player,
        returned.map(({ Id, Count }) => ({ Id, Count: Count * count })),
        ItemChangeReason.ICR_SELL_RETURN,
      )
    },
    CReqComposeHeroCard(player, { hero_id }) {
      // Owned means owned for good: a hero with an end date can still be composed, and one that is
      // missing gives undefined, which is not 0 either.
      const isOwned = player.state.heroes[hero_id]?.expire_time === 0
      const cost = row('heroes', 'HeroCardConf', 'Id', hero_id)?.ComposeReqItem
      // The id goes back with the code in every case, so a refusal also says which hero it was
      // about.
      return { error_code: compose(player, ItemType.ITCardHero, hero_id, isOwned, cost), hero_id }
    },
    CReqComposeHeroSkin(player, { skin_id }) {
      const isOwned = player.state.skins[skin_id]?.expire_time === 0
      const cost = row('hero_skin', 'HeroSkinConf', 'Id', skin_id)?.ComposeReqItem
      return { error_code: compose(player, ItemType.ITSkinHero, skin_id, isOwned, cost), skin_id }
    },
    CReqComposeBuildCard(player, { card_id }) {
      const isOwned = player.state.buildCards[card_id]?.expire_time === 0
      const cost = row('cards', 'BuildCardConf', 'Id', card_id)?.ComposeReqItem
      return { error_code: compose(player, ItemType.ITCardBuild, card_id, isOwned, cost), card_id }
    },
    CReqDecomposeBuildCard(player, { card_id }) {
      if (!player.state.buildCards[card_id]) return errors.notOwned
      const returned = row('cards', 'BuildCardConf', 'Id', card_id)?.DecomposeGetItem
      // Checked before the card is deleted, so a card that would bring nothing is not lost.
      if (!returned?.length) return errors.badRequest
      delete player.state.buildCards[card_id]
      player.tell(cmsg.CNotifyDeleteBuildCard, { build_card_id: [card_id] })
      give(player, returned, ItemChangeReason.ICR_BUILD_CARD_DECOMPOSE)
    },
    CReqUpgradeBuildCard(player, { card_id, new_card_id }) {
      const old = row('cards', 'BuildCardConf', 'Id', card_id)
      const next = row('cards', 'BuildCardConf', 'Id', new_card_id)
      const item = grantingItem(ItemType.ITCardBuild, new_card_id)
      // Both cards must come from the same template and the new one must be dynamic, otherwise any
      // card could be turned into any other.
      if (!old || !next?.IsDynamic || next.TemplateId !== old.TemplateId || !item) return errors.badRequest
      if (!player.state.buildCards[card_id]) return errors.notOwned
      if (player.state.buildCards[new_card_id]) return errors.alreadyOwned
      // The old card's price comes first, then the new card's; if neither names one, the upgrade
      // is free.
      const error = take(player, old.UpgradeToDynamicReqItem ?? next.UpgradeToDynamicReqItem ?? [])
      if (error) return error
      give(player, [{ Id: item, Count: 1 }], ItemChangeReason.ICR_OTHER)
      return { new_card_id }
    },
    CReqSetHeroSkin(player, { hero_id, skin_id }) {
      const hero = player.state.heroes[hero_id]
      // The skin a hero comes with needs no entry among the player's skins.
      const isOrigin = row('heroes', 'HeroCardConf', 'Id', hero_id)?.OriginSkin === skin_id
      if (!hero || !(isOrigin || player.state.skins[skin_id])) return errors.notOwned
      hero.skin_id = skin_id
      player.tell(cmsg.CNotifyUpdateHeroCard, { hero: [hero] })
      return { hero_id, skin_id }
    },
    CReqRefineHeroCard: refine,
    CReqRefineHeroSave(player, { hero_id, save }) {
      const hero = player.state.heroes[hero_id]
      if (!hero?.refine) return errors.notOwned
      // Dropping a result empties the changes but leaves total_times, so the attempt still counts
      // towards the limit.
      if (save) keepRefine(hero)
      else hero.refine.stats = {}
      player.tell(cmsg.CNotifyUpdateHeroCard, { hero: [hero] })
    },
  },

  commands: {
    reveal: {
      help: '一次获得新神灵、新卡牌、新皮肤、重复物品和普通物品',
      run(player) {
        const { heroes, skins, buildCards } = player.state
        const missing = (type: gameconf.ItemType, owned: object) =>
          rows('item', 'ItemConf').find(
            each => each.ItemType === type && !each.ExpireType && each.EffectId && !(each.EffectId in owned),
          )?.Id
        // Integer keys come in ascending order, so this is the owned hero with the lowest id.
        // Without heroes it is NaN, which matches no item and is dropped below.
        const hero = Number(Object.keys(heroes)[0])
        const ids = [
          missing(ItemType.ITCardHero, heroes),
          missing(ItemType.ITCardBuild, buildCards),
          missing(ItemType.ITSkinHero, skins),
          grantingItem(ItemType.ITCardHero, hero),
          GOLD,
          firstItemOfType(ItemType.ITSpeaker)?.Id,
        ]
        // Kinds of which nothing is missing, or which the tables lack, are left out here.
        const packs = ids.flatMap(Id => (Id ? { Id, Count: Id === GOLD ? 888 : 1 } : []))
        give(player, packs, ItemChangeReason.ICR_GM_ADD)
      },
    },
  },
}
