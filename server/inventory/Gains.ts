/*
 * Books a batch of items straight into the player's state and gathers what has to be said about it
 * for one round of messages at the end. For each pack, add calls put, which picks a currency, a
 * handler of the server, a collection or a plain pile, and may answer with a replacement that it
 * has booked already. The sets hold the very objects that lie in the state, so the messages show
 * their final values. Handlers and credits wait in after, so a batch is finished by calling tell
 * or tellQuietly once, after the last add.
 */
import type { ItemConfRow, ItemPair } from '#common/tables/rows'
import { cmsg, gameconf, gamedef, type Init } from '#schema/messages'
import { secondsOf } from '#server/dates'
import type { Player } from '#server/Player'
import { row, rows } from '#server/tables'
import { currencyOf, goldId, itemRow } from './bag'
import { tellUser } from './growth'
import { type Bonus, withBonus } from './privileges'

const { ItemType } = gameconf

/** What a card brings that the player has already and that cannot be composed from pieces. */
const goldForDouble = 500

/** How many spirits of one kind a player can have. Further ones turn into things that train the others. */
export const maxAlike = 10

export type Gain = Init<Pick<cmsg.CNotifyGetItems, 'buy_param' | 'quest_id' | 'buy_bonus_multi'>>

/**
 * An expire_time of 0 stands for no end at all, so it must not be compared like an ordinary time.
 */
interface Times {
  create_time: number
  expire_time: number
}

/** Everything that a player gets at once, and what he hears of it. */
export class Gains {
  private readonly got: ItemPair[] = []
  private readonly replaced: Init<cmsg.CNotifyGetItems.ReplaceItem>[] = []
  /**
   * Sets, because several packs of a batch may touch the same object, which is then sent once.
   */
  private readonly items = new Set<gamedef.Item>()
  private readonly heroes = new Set<gamedef.HeroCard>()
  private readonly skins = new Set<gamedef.Skin>()
  private readonly buildCards = new Set<gamedef.BuildCard>()
  private readonly titles = new Set<gamedef.Title>()
  private readonly spirits = new Set<gamedef.HeroSpirit>()
  /**
   * Work for other parts of the server, held back until the player has heard of the batch itself.
   */
  private readonly after: (() => void)[] = []
  private isUserChanged = false

  constructor(
    private readonly player: Player,
    private readonly reason: gamedef.ItemChangeReason,
  ) {}

  /**
   * Three copies of a hero that he lacks: the first put books the hero and got lists one, then add
   * runs again with 2. Now the hero is there, so both copies become pieces, listed under replaced.
   * The recursion ends there, because a replaced pack is not split again.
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
    // Currencies are kept with the user and not among the items, so they are dealt with before the
    // item table is asked.
    if (currency) {
      state.user.currency[currency] = (state.user.currency[currency] ?? 0) + Count
      this.isUserChanged = true
      return
    }
    const conf = itemRow(Id)
    if (!conf) return this.pile(Id, Count)
    // A handler for the type takes the place of the cases below. It runs only when the batch is
    // told, so until then its effect is not in the state.
    const gain = player.server.gains[conf.ItemType]
    if (gain) {
      this.after.push(() => gain(player, Count, this.reason))
      return
    }
    switch (conf.ItemType) {
      case ItemType.ITCardHero:
        return this.addHero(conf, Count)
      case ItemType.ITSkinHero:
        return this.addSkin(conf, Count)
      case ItemType.ITCardBuild:
        return this.addBuildCard(conf, Count)
      case ItemType.ITTitle:
        return this.addTitle(conf)
      case ItemType.ITHeroSpirit:
        return this.addSpirits(conf, Count)
      case ItemType.ITGodsToken:
        return this.prolong(conf, Count)
      case ItemType.ITGuildExp:
      case ItemType.ITGuildActiveScore:
        return this.credit(conf, Count)
      // Unlike the two types above it this one does not return here: it is credited and also lands
      // in a pile below.
      case ItemType.ITZhanGong:
        this.credit(conf, Count)
    }
    return this.pile(Id, Count)
  }

  private addHero(item: ItemConfRow, count: number): ItemPair | undefined {
    const { state } = this.player
    const id = item.EffectId ?? 0
    const known = state.heroes[id]
    const { Rarity, ComposeReqItem, GiveItems = [] } = row('heroes', 'HeroCardConf', 'Id', id) ?? {}
    // Only a hero owned for good is doubled. One on loan goes on below, where the loan is
    // lengthened or made permanent.
    if (known && !known.expire_time) {
      // Who cannot be composed is worth as much as others of his rarity.
      const alike = rows('heroes', 'HeroCardConf').find(each => each.Rarity === Rarity && each.ComposeReqItem?.length)
      return this.double(tenthOf(ComposeReqItem ?? alike?.ComposeReqItem), count, 'HeroReturnBonus')
    }
    // The count plays no part from here on, since add has the further copies of a permanent hero
    // put separately. The things that come with him go through put and not add, so they are booked
    // without being listed in get_items.
    const times = this.timesOf(item)
    this.heroes.add((state.heroes[id] = lasting(known, newHero(id, times))))
    // Things that come with a hero who is owned for good, each only once.
    if (!times.expire_time) for (const each of GiveItems) if (!(each.Id in state.items)) this.put(each)
    return
  }

  private addSkin(item: ItemConfRow, count: number): ItemPair | undefined {
    const { skins } = this.player.state
    const id = item.EffectId ?? 0
    const known = skins[id]
    const pieces = tenthOf(row('hero_skin', 'HeroSkinConf', 'Id', id)?.ComposeReqItem)
    // As with heroes, a skin on loan is no double and has its time renewed instead.
    if (known && !known.expire_time) return this.double(pieces, count, 'SkinReturnBonus')
    this.skins.add((skins[id] = lasting(known, new gamedef.Skin({ skin_id: id, ...this.timesOf(item) }))))
    return
  }

  private addBuildCard(item: ItemConfRow, count: number): ItemPair | undefined {
    const { buildCards } = this.player.state
    const id = item.EffectId ?? 0
    const known = buildCards[id]
    // What a double is worth depends here on whether the animated version is owned too, see
    // piecesFor.
    if (known && !known.expire_time) return this.double(piecesFor(this.player, id), count, 'BuildCardReturnBonus')
    const card = new gamedef.BuildCard({ card_id: id, count: 1, ...this.timesOf(item) })
    this.buildCards.add((buildCards[id] = lasting(known, card)))
    return
  }

  private addTitle(item: ItemConfRow): undefined {
    const { titles } = this.player.state
    const id = item.EffectId ?? 0
    // A title that is there already brings no replacement. If either the old or the new one has no
    // end, the result has none.
    this.titles.add((titles[id] = lasting(titles[id], new gamedef.Title({ id, ...this.timesOf(item) }))))
  }

  private addSpirits(item: ItemConfRow, count: number): ItemPair | undefined {
    const { state } = this.player
    const id = item.EffectId ?? 0
    const alike = Object.values(state.spirits).filter(each => each.hero_spirit_id === id).length
    // With ten or more of the kind in hand the whole pack is turned into its return items, and no
    // spirit is made.
    if (alike >= maxAlike) return this.dismissed(id, count)
    for (let i = 0; i < count; i++) {
      // Spirits do not pile up: each copy is a record with a level of its own. Its id comes from
      // the counter that also numbers mails, so the counter may only go up.
      const spirit = new gamedef.HeroSpirit({ id: ++state.lastNumber, hero_spirit_id: id, level: 1 })
      this.spirits.add((state.spirits[spirit.id] = spirit))
    }
    return
  }

  /** Tokens do not pile up, they last longer. */
  private prolong({ Id, ValidTime = 0 }: ItemConfRow, count: number): undefined {
    const { state, server } = this.player
    const item = (state.items[Id] ??= new gamedef.Item({ item_id: Id, count: 1, create_time: server.now }))
    // Time is added to what is left. At 1000, with an end at 1500, two tokens of 100 reach to
    // 1700; had the end been 800, they would reach to 1200.
    item.expire_time = Math.max(server.now, item.expire_time) + ValidTime * count
    this.items.add(item)
  }

  private credit({ ItemType }: ItemConfRow, count: number): undefined {
    // Nothing enters the items here. The server hears of type and count once the messages are out.
    this.after.push(() => this.player.server.credited(this.player, ItemType, count))
  }

  private pile(id: number, count: number): undefined {
    const { items } = this.player.state
    const times = this.timesOf(itemRow(id))
    const item = (items[id] ??= new gamedef.Item({ item_id: id, ...times }))
    item.count += count
    // The latest gain sets the end for the whole pile, older pieces included, while create_time
    // stays that of the first.
    item.expire_time = times.expire_time
    this.items.add(item)
  }

  private timesOf(item: ItemConfRow | undefined): Times {
    const { now } = this.player.server
    // With a term of 300, something gained at 1000 ends at 1300. A fixed date is the same for
    // everybody, however late it is gained. Other kinds, and ids without a row, have no end.
    switch (item?.ExpireType) {
      case gameconf.ItemExpireType.IETGain:
        return { create_time: now, expire_time: now + (item.ValidTime ?? 0) }
      case gameconf.ItemExpireType.IETFixedTime:
        return { create_time: now, expire_time: secondsOf(item.ExpireTime) }
      default:
        return { create_time: now, expire_time: 0 }
    }
  }

  /** Pieces instead of what the player has already, or gold. */
  private double(pieces: ItemPair | undefined, times: number, bonus: Bonus): ItemPair {
    const { Id, Count } = pieces ?? { Id: goldId, Count: goldForDouble }
    // The bonus is reckoned on the total and not on each copy, so less is lost in rounding: 10
    // pieces for each of 2 copies at 15 percent are 20 + 3 = 23.
    const instead = { Id, Count: withBonus(this.player, bonus, Count * times) }
    this.put(instead)
    return instead
  }

  private dismissed(id: number, count: number): ItemPair | undefined {
    const rare = row('herospirit', 'HeroSpiritConf', 'Id', id)?.Rare
    // The return depends on the rarity of the spirit and not on its kind, and no privilege adds to
    // it: 5 for one makes 15 for a pack of 3.
    const pay = rows('herospirit', 'HeroSpiritRareConf').find(each => each.RareType === rare)?.DisbandReturnItems?.[0]
    const instead = pay && { Id: pay.Id, Count: pay.Count * count }
    if (instead) this.put(instead)
    return instead
  }

  /** What changed in the collections. */
  private tellChanges(): void {
    const { player } = this
    // Each of these messages is sent only if its part has changed, whatever the number of packs.
    if (this.isUserChanged) tellUser(player)
    if (this.heroes.size) player.tell(cmsg.CNotifyUpdateHeroCard, { hero: [...this.heroes] })
    if (this.skins.size) player.tell(cmsg.CNotifyUpdateSkin, { skins: [...this.skins] })
    if (this.buildCards.size) player.tell(cmsg.CNotifyUpdateBuildCard, { build_cards: [...this.buildCards] })
    if (this.titles.size) player.tell(cmsg.CNotifyUpdateTitle, { title: [...this.titles] })
    if (this.spirits.size) player.tell(cmsg.CNotifyHeroSpiritUpdate, { spirits: [...this.spirits] })
  }

  /**
   * The changed items go out as a plain update, without the list of what was got or replaced.
   */
  tellQuietly(): void {
    this.tellChanges()
    if (this.items.size) this.player.tell(cmsg.CNotifyUpdateItem, { items: [...this.items] })
    for (const tell of this.after) tell()
  }

  /**
   * This message is sent even if nothing was gained. The fields of the batch follow the caller's,
   * so they win over equal names in more.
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
    // Last, so that messages which these calls cause come after the news of the items.
    for (const tell of this.after) tell()
  }
}

/** Of the pieces that composing it takes. */
const tenthOf = ([piece]: readonly ItemPair[] = []): ItemPair | undefined =>
  piece && { Id: piece.Id, Count: Math.max(1, Math.floor(piece.Count / 10)) }

/** Once the player has the animated version, more copies of either are taken apart. */
function piecesFor({ state }: Player, card: number): ItemPair | undefined {
  const conf = row('cards', 'BuildCardConf', 'Id', card)
  const animated = rows('cards', 'BuildCardConf').find(each => each.IsDynamic && each.TemplateId === conf?.TemplateId)
  // The comparison with 0 demands an animated card owned for good. One that is absent or on loan
  // leaves the usual tenth in force.
  const isUpgraded = animated && state.buildCards[animated.Id]?.expire_time === 0
  return isUpgraded ? conf?.DecomposeGetItem?.[0] : tenthOf(conf?.ComposeReqItem)
}

/** What was on loan keeps what its player has changed, and is never taken back earlier than before. */
function lasting<T extends Times>(lent: T | undefined, fresh: T): T {
  if (!lent) return fresh
  // 0 has to be singled out, because Math.max would take it for the earliest end. Loans until 300
  // and 500 give 500; a loan until 500 and a permanent copy give 0.
  const isForGood = !lent.expire_time || !fresh.expire_time
  const expire_time = isForGood ? 0 : Math.max(lent.expire_time, fresh.expire_time)
  // The old object is changed in place, so its other fields, such as a hero's stats, survive the
  // renewal.
  return Object.assign(lent, { create_time: fresh.create_time, expire_time })
}

/** More of it than one turn into something else. */
function isOwnedOnce(itemId: number): boolean {
  // Copies with a term are not split by add, and an id without a row counts as an ordinary item.
  const { ItemType: type, ExpireType } = itemRow(itemId) ?? {}
  const { ITCardHero, ITSkinHero, ITCardBuild } = ItemType
  return !ExpireType && (type === ITCardHero || type === ITSkinHero || type === ITCardBuild)
}

function newHero(hero_id: number, time: Times): gamedef.HeroCard {
  const stats = row('heroes', 'HeroCardConf', 'Id', hero_id)?.DefaultStats ?? []
  // A stat that the table does not give starts at 0.
  const stat = (type: gameconf.HeroStatType) => stats.find(each => each.Stat === type)?.Value ?? 0
  return new gamedef.HeroCard({
    hero_id,
    ...time,
    strength: stat(gameconf.HeroStatType.HSTStrength),
    intellect: stat(gameconf.HeroStatType.HSTIntellect),
    speed: stat(gameconf.HeroStatType.HSTSpeed),
  })
}
