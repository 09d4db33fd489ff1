/*
 * Lists what the client's battle model would let the player do, can carry it out, and can also
 * test a choice made elsewhere against the same filters. Offers are generated lazily: in free play
 * from hand, skills and attack, otherwise from the options, window or spell that the model's
 * events have left behind. Listing and testing both write to the shared selection through
 * `select`, so neither leaves the model untouched. `sitDown` initialises the model before the seat
 * subscribes to it, and `standUp` clears it again.
 */
import { vi } from 'vitest'
import { serverAnswers } from '#battle/notices/serverAnswers'
import type { Spell } from '#battle/spells/Spell'
import { SpellIds } from '#battle/spells/SpellIds'
import { BattleMgr } from '#battle/state/BattleMgr'
import type { Card } from '#battle/state/cards/Card'
import type { MultiSelectData } from '#battle/state/MultiSelectData'
import { isPlayable, isUsable } from '#battle/state/usable'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { gameconf, type logicmsg } from '#schema/messages'
import type { Choice } from '#server/battle/state/asks'
import { WinMgr } from '#ui/windows/WinMgr'
import { select } from './battle'
import { QuietTable } from './quietTable'

const { CZTHand, CZTEquip } = gameconf.CardZoneType

/** Something that the client lets the player do, with all that he selected for it. */
export interface Offer {
  what: string
  detail?: string
  /** Sends the request, as the confirm button does. */
  confirm(): void
}

interface Filter {
  targetCntMin: number
  targetCntMax: number
}

/** A hand on the table notes which of its cards are banned, and none any more. */
function own(...zones: number[]): Card[] {
  const ids = zones.flatMap(zone => BattleMgr.getSelfCardIdsByZoneType(zone) ?? [])
  const cards = ids.flatMap(id => BattleMgr.getGamecardById(id) ?? [])
  // Written on the card itself at each call, so the filters and playability checks that follow
  // find the current value.
  for (const card of cards) card.banRemain = BattleMgr.getCardJinZhiBuffRemain(card.id)
  return cards
}

/**
 * A minimum of 0 yields no cards at all, so a spell with an optional selection is treated as one
 * that takes none.
 */
const selectableCards = ({ cardFilter }: Spell) =>
  cardFilter?.targetCntMin ? own(CZTHand, CZTEquip).filter(card => cardFilter.isAllow(card)) : []

const selectableRoles = ({ roleFilter }: Spell) =>
  roleFilter?.targetCntMin ? BattleMgr.roles.filter(role => roleFilter.isAllow(role)) : []

const suits = [1, 2, 3, 4].map(data => ({ data, label: `suit ${data}` }))

/** Each one alone, or as few and as many as may be selected. */
function ways<T>(all: readonly T[], filter: Filter | null): (readonly T[])[] {
  // Of five items, a minimum of 2 and a maximum of 4 give the first two, then the first four; 1
  // and 3 give five single ones, then the first three. Without a minimum there is one empty
  // selection, so that the caller's loop still runs once. Too few items give no selection, and
  // nothing is offered.
  const { targetCntMin: least = 0, targetCntMax: most = 0 } = filter ?? {}
  if (!least) return [[]]
  if (all.length < least) return []
  const few = least === 1 ? all.map(one => [one]) : [all.slice(0, least)]
  return most > least && all.length > least ? [...few, all.slice(0, most)] : few
}

/** What the client's model lets the player do at the moment, without any views. */
export class ClientSeat {
  /** The choice that the player is offered in place of a selection. */
  private options: readonly MultiSelectData[] = []
  /** Cards of others that he chooses from in a window. */
  private window: logicmsg.CAskChooseCard | null = null

  constructor() {
    BattleMgr.on('multiSelect', options => {
      this.options = options
    })
    // Both a new question and the end of one drop what was offered before, so stale options cannot
    // be answered.
    const forget = () => {
      this.options = []
      this.window = null
    }
    BattleMgr.on('askOperate', forget)
    BattleMgr.on('endOperate', forget)
    vi.spyOn(WinMgr, 'openSelectCard').mockImplementation(ask => {
      this.window = ask as logicmsg.CAskChooseCard
      BattleMgr.onRemoveTime(BattleMgr.selfRoleId, forget, this)
    })
    vi.spyOn(WinMgr, 'showWin').mockImplementation((...[key]) => {
      // These options carry data but no spell, so taking 'suit 3' sends ReqOperate with [3].
      if (key === WinMgr.SelectSuitWin) this.options = suits
      return null
    })
  }

  *offers(): Generator<Offer> {
    if (BattleMgr.isActive) yield* this.freePlay()
    else yield* this.answers()
  }

  private *freePlay(): Generator<Offer> {
    for (const card of this.hand) {
      // Attack cards are skipped here, because they come in through the attack spell below as soon
      // as one of them is playable.
      if (isPlayable(card) && !this.attacksWith(card)) yield* this.operate(card.name, card.spell!, card)
    }
    for (const spell of this.skills) if (isUsable(spell)) yield* this.operate(spell.spellName, spell)
    if (this.hand.some(card => this.attacksWith(card) && isPlayable(card))) yield* this.operate('attack', this.attack)
  }

  private *answers(): Generator<Offer> {
    const { lastOperateSpell: asked, lastTriggerSpell: offered } = BattleMgr
    const { instance } = WebSocketMgr
    const { selfRoleId } = BattleMgr
    // An option with a spell leads to a selection of its own. Without a spell, only undefined data
    // means cancelling; a 0 is sent as an answer.
    for (const { spell, label, data } of this.options) {
      if (spell) yield* this.operate(label, spell)
      else if (data === undefined) yield { what: label, confirm: () => instance.ReqCancel(selfRoleId) }
      else yield { what: label, confirm: () => instance.ReqOperate(selfRoleId, [data]) }
    }
    // The window goes before an asked spell, and that before an offered one. The options above are
    // yielded in addition to whichever applies.
    if (this.window) yield* this.pick(this.window)
    else if (asked) yield* this.operate(`answer to ${asked.spellName}`, asked)
    else if (offered) yield* this.operate(`trigger ${offered.spellName}`, offered)
  }

  /** Cards that lie face down are only counted. */
  private *pick({ datas, min_count }: logicmsg.CAskChooseCard): Generator<Offer> {
    const choose = (what: string, groups: Parameters<WebSocketMgr['ReqChooseCard']>[1]) => ({
      what,
      confirm: () => WebSocketMgr.instance.ReqChooseCard(BattleMgr.selfRoleId, groups),
    })
    for (const { zone_id, cards, card_count } of datas) {
      // With a `min_count` of 2, a zone that shows three cards offers its first two, while one
      // that shows a single card and counts four offers two hidden ones by number. No offer mixes
      // zones.
      const ids = cards.slice(0, min_count).map(({ id }) => id)
      if (ids.length === min_count) yield choose('shown cards', [{ zone_id, cards: ids, card_count: 0 }])
      else if (card_count >= min_count) yield choose('hidden cards', [{ zone_id, cards: [], card_count: min_count }])
    }
  }

  private *operate(what: string, spell: Spell, source: Card | null = null): Generator<Offer> {
    for (const cards of ways(selectableCards(spell), spell.cardFilter)) {
      // The cards are selected before the roles are filtered, so that a role filter which looks at
      // the selection finds the right cards.
      select({ cards })
      const roles = selectableRoles(spell).map(({ id }) => id)
      for (const chosen of ways(roles, spell.roleFilter)) {
        select({ cards, roles: chosen })
        const detail = `[${cards.map(({ name }) => name)}] on [${chosen}]`
        // Runs after the listing may have moved on and changed the selection, so the spell is
        // started afresh and the same cards and roles are selected again. The throw exposes an
        // offer that passed the filters although the client does not regard its selection as
        // complete.
        const confirm = (data?: number) => () => {
          BattleMgr.startSpellOperate(spell, source)
          select({ cards, roles: chosen })
          if (!spell.selectComplete) throw new Error(`${what} ${detail} cannot be confirmed`)
          spell.use(data)
        }
        const options = spell.operateDataWhenComplete
        if (!options) yield { what, detail, confirm: confirm() }
        else for (const { label, data } of options) yield { what: `${what}: ${label}`, detail, confirm: confirm(data) }
      }
    }
  }

  /** Whether the player could have chosen this as well. */
  allows(choice: Choice | null): boolean {
    // A null choice means passing, which free play permits at any time.
    if (BattleMgr.isActive) return !choice || this.allowsMove(choice)
    const { lastOperateSpell: asked, lastTriggerSpell: offered } = BattleMgr
    if (!choice) return (asked ?? offered)?.canCancel ?? true
    // Numbers share the variable with card ids: { numbers: [3] } becomes cards [3], whose first
    // entry can then match an option's data.
    const { spell, card, numbers, cards = numbers ?? (card ? [card] : []), targets = [], hidden = [] } = choice
    if (this.window) {
      const shown = this.window.datas.flatMap(zone => zone.cards.map(({ id }) => id))
      const hiddenIn = (id: number) => this.window!.datas.find(({ zone_id }) => zone_id === id)?.card_count ?? 0
      return cards.every(id => shown.includes(id)) && hidden.every(({ zone, count }) => count <= hiddenIn(zone))
    }
    if (this.options.length) return this.options.some(one => one.spell?.id === spell || cards[0] === one.data)
    // A card that was won in a duel is used, and lies in no hand.
    if (asked) return this.fits(asked, asked.cardId === card ? [] : cards, targets)
    return offered?.id === spell
  }

  canPlay(cardId: number): boolean {
    const card = BattleMgr.getSelfCardIdsByZoneType(CZTHand)?.includes(cardId) && BattleMgr.getGamecardById(cardId)
    if (!card) return false
    card.banRemain = BattleMgr.getCardJinZhiBuffRemain(cardId)
    return isPlayable(card)
  }

  canUse(spellId: number): boolean {
    return this.skills.some(spell => spell.id === spellId && isUsable(spell))
  }

  private allowsMove({ spell, card, cards = [], targets = [] }: Choice): boolean {
    const played = this.hand.find(({ id }) => id === card)
    // The played card is the source of the spell and not part of its selection, hence the empty
    // list of cards.
    if (played) return isPlayable(played) && this.fits(played.spell!, [], targets)
    // A skill attacks through the rule of attacks.
    const ways = [...this.skills, this.attack].filter(
      ({ id }) => id === spell || (id === SpellIds.STLB && spell === SpellIds.JINGONG_SCENE),
    )
    return ways.some(way => isUsable(way) && this.fits(way, cards, targets))
  }

  private fits(spell: Spell, cards: readonly number[], roles: readonly number[]): boolean {
    // With a minimum of 0 the count goes unchecked, but the selectable list is then empty, so any
    // id given still fails.
    const fits = (ids: readonly number[], all: readonly { id: number }[], filter: Filter | null) =>
      ids.every(id => all.some(one => one.id === id)) &&
      (!filter?.targetCntMin || (ids.length >= filter.targetCntMin && ids.length <= filter.targetCntMax))
    if (!fits(cards, selectableCards(spell), spell.cardFilter)) return false
    // Needed before the roles are checked, as in `operate`; the cards stay selected afterwards.
    select({ cards: cards.flatMap(id => BattleMgr.getGamecardById(id) ?? []) })
    return fits(roles, selectableRoles(spell), spell.roleFilter)
  }

  get hand(): Card[] {
    return own(CZTHand)
  }

  private get skills(): Spell[] {
    return [...own(CZTEquip).flatMap(card => card.spell ?? []), ...BattleMgr.selfRole!.spells]
  }

  private get attack(): Spell {
    return BattleMgr.selfRole!.getSpell(SpellIds.JINGONG_SCENE)!
  }

  private attacksWith(card: Card): boolean {
    return card.spell?.autoActiveSpell === SpellIds.JINGONG_SCENE
  }
}

/** The client enters a battle that nobody watches. */
export function sitDown() {
  BattleMgr.init(serverAnswers)
  return { table: new QuietTable(), client: new ClientSeat() }
}

export function standUp(table: QuietTable): void {
  BattleMgr.clear()
  // Drops the listeners that the table registered on the shared socket, which would otherwise
  // outlive the battle.
  WebSocketMgr.instance.removeAll(table)
}
