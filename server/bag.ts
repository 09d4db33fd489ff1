/*
 * Moves currencies, items and collection entries into and out of a player's state and tells the
 * player what changed. Taking adds up the wanted packs, checks them all, and only then deducts.
 * Giving runs the packs through one `Gains` object, which changes the state at once but gathers
 * the messages, so they must be sent at the end with one of its two telling methods. Effects that
 * belong to other parts of the server are queued and run after those messages.
 */
import type { ItemPair } from '#common/tables'
import { cmsg, gameconf, gamedef, type Init } from '#schema/messages'
import { secondsOf } from './dates'
import { errors } from './errors'
import { tellUser } from './growth'
import { lose } from './lose'
import type { Player } from './Player'
import { type Bonus, withBonus } from './privileges'
import { row, rows } from './tables'

const { ItemType, CurrencyType } = gameconf
const { ItemChangeReason } = gamedef

export const GOLD = 100_099
export const DIAMOND = 100_088
/** What a card brings that the player has already and that cannot be composed from pieces. */
const GOLD_FOR_DOUBLE = 500

/** Of one spirit. The next ones leave, and something for the training of the others stays. */
export const MOST_ALIKE = 10

/**
 * These two are kept in the user's currencies and not among the items. The code tests the
 * looked-up type for truth, so a type of 0 would be treated as an ordinary item.
 */
const currencyOf: Record<number, gameconf.CurrencyType> = {
  [GOLD]: CurrencyType.CURTGold,
  [DIAMOND]: CurrencyType.CURTDiamond,
}

const itemRow = (id: number) => row('item', 'ItemConf', 'Id', id)
export const firstItemOfType = (type: gameconf.ItemType) =>
  rows('item', 'ItemConf').find(each => each.ItemType === type)

export function amount({ state }: Player, id: number): number {
  const currency = currencyOf[id]
  return currency ? (state.user.currency[currency] ?? 0) : (state.items[id]?.count ?? 0)
}

/** Takes all of the items or none. Answers with an error code, or 0. */
export function take(player: Player, packs: readonly ItemPair[]): number {
  // Packs of the same item are added up first. With 500 gold, two packs of 300 would each pass
  // alone, but together they ask for 600 and are refused.
  const wanted = new Map<number, number>()
  for (const { Id, Count } of packs) wanted.set(Id, (wanted.get(Id) ?? 0) + Count)
  // Nothing may change before this loop is through, or a refusal would leave the player with part
  // of the price paid.
  for (const [id, count] of wanted) {
    if (amount(player, id) >= count) continue
    if (id === GOLD) return errors.notEnoughGold
    return id === DIAMOND ? errors.notEnoughDiamonds : errors.notEnoughItems
  }
  const { state } = player
  player.server.store.keep(player.account)
  const changed: gamedef.Item[] = []
  const deleted: gamedef.Item[] = []
  for (const [id, count] of wanted) {
    // A count of 0 passes the check even for an item the player has never had, and there would be
    // no entry to deduct from below.
    if (!count) continue
    const currency = currencyOf[id]
    if (currency) {
      state.user.currency[currency]! -= count
      continue
    }
    // The entry must exist here: the check above found at least `count` of it, and `count` is not
    // 0.
    const item = state.items[id]!
    item.count -= count
    ;(item.count > 0 ? changed : deleted).push(item)
  }
  if ([...wanted.keys()].some(id => currencyOf[id])) tellUser(player)
  if (changed.length) player.tell(cmsg.CNotifyUpdateItem, { items: changed })
  // Used up items are reported through `lose` instead of the update, so an item appears in one of
  // the two lists only.
  if (deleted.length) lose(player, { items: deleted.map(each => each.item_id) })
  for (const [id, count] of wanted) if (count) player.server.spent(player, id, count)
  return 0
}

export type Gain = Init<Pick<cmsg.CNotifyGetItems, 'buy_param' | 'quest_id' | 'buy_bonus_multi'>>

/** Gives items and tells the player: first what they brought to the collections, then the items themselves. */
export function give(
  player: Player,
  packs: readonly ItemPair[],
  change_reason: gamedef.ItemChangeReason,
  more: Gain = {},
): void {
  const gains = new Gains(player, change_reason)
  for (const pack of packs) if (pack.Count > 0) gains.add(pack)
  gains.tell(more)
  player.server.store.keep(player.account)
}

/** Gives items that something else shows, as the result of a battle does. */
export function stock(player: Player, packs: readonly ItemPair[]): void {
  // The reason is fixed here, but only the queued gain handlers get to see it, because the quiet
  // way sends no `CNotifyGetItems`.
  const gains = new Gains(player, ItemChangeReason.ICR_GAME_REWARD)
  for (const pack of packs) if (pack.Count > 0) gains.add(pack)
  gains.tellQuietly()
  player.server.store.keep(player.account)
}

/**
 * Collects what one grant changes. Use a new one for each grant: nothing is cleared after telling,
 * so a second telling would repeat the messages and run the queued effects again.
 */
class Gains {
  private readonly got: ItemPair[] = []
  private readonly replaced: Init<cmsg.CNotifyGetItems.ReplaceItem>[] = []
  /**
   * Sets of the state's own objects: an entry touched by several packs is sent once, as it stands
   * when the message is made.
   */
  private readonly items = new Set<gamedef.Item>()
  private readonly heroes = new Set<gamedef.HeroCard>()
  private readonly skins = new Set<gamedef.Skin>()
  private readonly buildCards = new Set<gamedef.BuildCard>()
  private readonly titles = new Set<gamedef.Title>()
  private readonly spirits = new Set<gamedef.HeroSpirit>()
  private readonly after: (() => void)[] = []
  private isUserChanged = false

  constructor(
    private readonly player: Player,
    private readonly reason: gamedef.ItemChangeReason,
  ) {}

  /**
   * Three copies of a permanent hero the player lacks: the first round puts the hero and lists
   * one, the second finds it owned and turns the other two into pieces, listed as replaced. If the
   * hero was there before, all three are replaced in the first round.
   */
  add(pack: ItemPair): void {
    const { Id, Count } = pack
    const instead = this.put(pack)
    if (instead) this.replaced.push({ source_item: pack, new_items: [instead] })
    else if (Count > 1 && isOwnedOnce(Id)) {
      this.got.push({ Id, Count: 1 })
      this.add({ Id, Count: Count - 1 })
    } else this.got.push({ Id, Count })
  }

  /** Answers with what the player gets in its place, when it is there already. */
  private put({ Id, Count }: ItemPair): ItemPair | undefined {
    const { player } = this
    const { state } = player
    const currency = currencyOf[Id]
    if (currency) {
      state.user.currency[currency] = (state.user.currency[currency] ?? 0) + Count
      this.isUserChanged = true
      return
    }
    const conf = itemRow(Id)
    // The collections are keyed by this effect id, while plain items are keyed by the item's own
    // `Id`.
    const id = conf?.EffectId ?? 0
    // A handler registered for the item type takes the place of the whole switch below, and
    // nothing is stored here.
    const gain = conf && player.server.gains[conf.ItemType]
    if (gain) {
      this.after.push(() => gain(player, Count, this.reason))
      return
    }
    const now = player.server.now
    const time = { create_time: now, expire_time: this.expiry(Id) }
    switch (conf?.ItemType) {
      case ItemType.ITCardHero: {
        const known = state.heroes[id]
        const { ComposeReqItem, GiveItems = [] } = row('heroes', 'HeroCardConf', 'Id', id) ?? {}
        // Only a hero without an end counts as a double. One that was lent is extended or made
        // permanent in the next line instead.
        if (known && !known.expire_time) return this.double(tenthOf(ComposeReqItem), Count, 'HeroReturnBonus')
        this.heroes.add((state.heroes[id] = lasting(known, newHero(id, time))))
        // What comes along with who is here to stay, once.
        if (!time.expire_time) for (const each of GiveItems) if (!(each.Id in state.items)) this.put(each)
        return
      }
      case ItemType.ITSkinHero: {
        const known = state.skins[id]
        if (known && !known.expire_time)
          return this.double(
            tenthOf(row('hero_skin', 'HeroSkinConf', 'Id', id)?.ComposeReqItem),
            Count,
            'SkinReturnBonus',
          )
        this.skins.add((state.skins[id] = lasting(known, new gamedef.Skin({ skin_id: id, ...time }))))
        return
      }
      case ItemType.ITCardBuild: {
        const known = state.buildCards[id]
        if (known && !known.expire_time) return this.double(piecesFor(player, id), Count, 'BuildCardReturnBonus')
        this.buildCards.add(
          (state.buildCards[id] = lasting(known, new gamedef.BuildCard({ card_id: id, count: 1, ...time }))),
        )
        return
      }
      case ItemType.ITTitle:
        this.titles.add((state.titles[id] = lasting(state.titles[id], new gamedef.Title({ id, ...time }))))
        return
      case ItemType.ITHeroSpirit: {
        const alike = Object.values(state.spirits).filter(each => each.hero_spirit_id === id).length
        if (alike >= MOST_ALIKE) return this.dismissed(id, Count)
        for (let i = 0; i < Count; i++) {
          // Spirits do not stack: each gets its own number from the player's counter, which must
          // never go back, or a new spirit would overwrite an old one.
          const spirit = new gamedef.HeroSpirit({ id: ++state.lastNumber, hero_spirit_id: id, level: 1 })
          this.spirits.add((state.spirits[spirit.id] = spirit))
        }
        return
      }
      case ItemType.ITGuildExp:
      case ItemType.ITGuildActiveScore:
        this.after.push(() => player.server.credited(player, conf.ItemType, Count))
        return
      case ItemType.ITGodsToken: {
        // Tokens do not pile up, they last longer.
        const item = (state.items[Id] ??= new gamedef.Item({ item_id: Id, count: 1, create_time: now }))
        // With `now` at 1000, a token that ends at 1500, a `ValidTime` of 300 and two tokens, the
        // end moves to 2100. Had it ended at 400, the time would count from now and reach 1600.
        item.expire_time = Math.max(now, item.expire_time) + (conf.ValidTime ?? 0) * Count
        this.items.add(item)
        return
      }
      default: {
        // Unlike the guild types above, this one is credited and also stays in the bag as an item.
        if (conf?.ItemType === ItemType.ITZhanGong) {
          this.after.push(() => player.server.credited(player, conf.ItemType, Count))
        }
        const item = (state.items[Id] ??= new gamedef.Item({ item_id: Id, ...time }))
        item.count += Count
        // A stack has a single expiry, so the latest gain sets it for the copies that were there
        // already.
        item.expire_time = time.expire_time
        this.items.add(item)
      }
    }
  }

  /**
   * Answers with the moment the item ends; 0 means that it stays for good, and `lasting` and the
   * checks for doubles rely on that.
   */
  private expiry(id: number): number {
    const conf = itemRow(id)
    switch (conf?.ExpireType) {
      case gameconf.ItemExpireType.IETGain:
        return this.player.server.now + (conf.ValidTime ?? 0)
      case gameconf.ItemExpireType.IETFixedTime:
        return secondsOf(conf.ExpireTime)
      default:
        return 0
    }
  }

  /** Pieces instead of what the player has already, or gold. */
  private double(pieces: ItemPair | undefined, times: number, bonus: Bonus): ItemPair {
    // If composing takes 50 pieces, a tenth is 5, and three doubles bring 15 before the bonus.
    // Without pieces, three bring 1500 gold before the bonus.
    const { Id, Count } = pieces ?? { Id: GOLD, Count: GOLD_FOR_DOUBLE }
    const instead = { Id, Count: withBonus(this.player, bonus, Count * times) }
    // The replacement goes through `put` and not `add`, so it does not show up a second time in
    // the list of what was got.
    this.put(instead)
    return instead
  }

  /**
   * The spirit's rarity selects the payment, of which only the first item counts. If that is 20 of
   * something, three spirits bring 60, without a bonus.
   */
  private dismissed(id: number, count: number): ItemPair | undefined {
    const rare = row('herospirit', 'HeroSpiritConf', 'Id', id)?.Rare
    const pay = rows('herospirit', 'HeroSpiritRareConf').find(each => each.RareType === rare)?.DisbandReturnItems?.[0]
    const instead = pay && { Id: pay.Id, Count: pay.Count * count }
    if (instead) this.put(instead)
    return instead
  }

  /** What changed in the collections. */
  private tellChanges(): void {
    const { player } = this
    if (this.isUserChanged) tellUser(player)
    if (this.heroes.size) player.tell(cmsg.CNotifyUpdateHeroCard, { hero: [...this.heroes] })
    if (this.skins.size) player.tell(cmsg.CNotifyUpdateSkin, { skins: [...this.skins] })
    if (this.buildCards.size) player.tell(cmsg.CNotifyUpdateBuildCard, { build_cards: [...this.buildCards] })
    if (this.titles.size) player.tell(cmsg.CNotifyUpdateTitle, { title: [...this.titles] })
    if (this.spirits.size) player.tell(cmsg.CNotifyHeroSpiritUpdate, { spirits: [...this.spirits] })
  }

  /**
   * Sends items as a plain update, without the lists of what was got or replaced.
   */
  tellQuietly(): void {
    this.tellChanges()
    if (this.items.size) this.player.tell(cmsg.CNotifyUpdateItem, { items: [...this.items] })
    for (const tell of this.after) tell()
  }

  /**
   * The caller's extra fields are spread first, so they cannot override the lists gathered here.
   */
  tell(more: Gain): void {
    this.tellChanges()
    this.player.tell(cmsg.CNotifyGetItems, {
      ...more,
      change_reason: this.reason,
      get_items: this.got,
      replace_items: this.replaced,
      items: [...this.items],
    })
    // These run last, so that whatever they tell the player follows the message about the items.
    for (const tell of this.after) tell()
  }
}

/** Of the pieces that composing it takes. */
const tenthOf = ([piece]: readonly ItemPair[] = []): ItemPair | undefined =>
  piece && { Id: piece.Id, Count: Math.max(1, Math.floor(piece.Count / 10)) }

/** Once the player has the animated version, more copies of either are taken apart. */
function piecesFor({ state }: Player, card: number): ItemPair | undefined {
  const conf = row('cards', 'BuildCardConf', 'Id', card)
  // The plain and the animated version share a `TemplateId`, so this finds the same card from
  // either of them.
  const animated = rows('cards', 'BuildCardConf').find(each => each.IsDynamic && each.TemplateId === conf?.TemplateId)
  // An animated card that is only lent does not count, and neither does a missing one: its expiry
  // is undefined, not 0.
  const isUpgraded = animated && state.buildCards[animated.Id]?.expire_time === 0
  return isUpgraded ? conf?.DecomposeGetItem?.[0] : tenthOf(conf?.ComposeReqItem)
}

/** What was lent before stays as its player made it, and never goes earlier. */
function lasting<T extends { create_time: number; expire_time: number }>(lent: T | undefined, fresh: T): T {
  // The existing object is changed and returned, which keeps its other fields. Lent until 500 and
  // given again until 300, it stays until 500; if either has 0, the result is 0.
  if (!lent) return fresh
  const isForGood = !lent.expire_time || !fresh.expire_time
  const expire_time = isForGood ? 0 : Math.max(lent.expire_time, fresh.expire_time)
  return Object.assign(lent, { create_time: fresh.create_time, expire_time })
}

/** More of it than one turn into something else. */
function isOwnedOnce(itemId: number): boolean {
  // Lent cards are left out, since another copy of those does not become pieces while the first is
  // still lent.
  const { ItemType: type, ExpireType } = itemRow(itemId) ?? {}
  const { ITCardHero, ITSkinHero, ITCardBuild } = ItemType
  return !ExpireType && (type === ITCardHero || type === ITSkinHero || type === ITCardBuild)
}

function newHero(hero_id: number, time: { create_time: number; expire_time: number }): gamedef.HeroCard {
  const stats = row('heroes', 'HeroCardConf', 'Id', hero_id)?.DefaultStats ?? []
  // A stat that the table does not list starts at 0.
  const stat = (type: gameconf.HeroStatType) => stats.find(each => each.Stat === type)?.Value ?? 0
  return new gamedef.HeroCard({
    hero_id,
    ...time,
    strength: stat(gameconf.HeroStatType.HSTStrength),
    intellect: stat(gameconf.HeroStatType.HSTIntellect),
    speed: stat(gameconf.HeroStatType.HSTSpeed),
  })
}
