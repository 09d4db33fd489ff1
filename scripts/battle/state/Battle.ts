import type { Spell } from '#battle/spells/Spell'
import { logicmsg } from '#schema/messages'
import type { Answers } from './Answers'
import { BattleEvents } from './BattleEvents'
import type { Card } from './cards/Card'
import type { CardMoveData } from './cards/CardMoveData'

type HeroPicks = logicmsg.CNotifyRoleSelectHeroList.Data

/** One running battle: its cards and zones, what the player is doing, and the events that the views follow. */
export class Battle extends BattleEvents {
  /** All cards that were ever shown; those outside the game lie in no zone. */
  readonly gamecards = new Map<number, Card>()
  readonly cardZoneData = new Map<number, logicmsg.CardZone>()
  /** What lies in a zone, in order. Hidden zones may have no list. */
  readonly cards = new Map<number, number[]>()
  /** Flights of the card move that is being shown. */
  cardsMoveFromPos: CardMoveData[] = []
  /** The player's seat, or that of whom he watches. */
  selfRoleId = 0
  /** The player may play what he likes. */
  isActive = false
  /** It decides what the player may select now. */
  lastOperateSpell: Spell | null = null
  /** Offered to the player, who has not decided yet. */
  lastTriggerSpell: Spell | null = null
  gameId: bigint | null = null
  /** The pick of somebody else whom the player watches choosing. */
  askSelectHero: logicmsg.CAskSelectHero | null = null
  /** What everybody is about to choose, or has chosen, as far as the player may know; by role. */
  readonly heroChoices = new Map<number, logicmsg.CNotifyPreSelectHero>()
  /** Whom everybody has banned. */
  readonly heroBans: logicmsg.CNotifyBanHeroResult.Data[] = []
  private readonly picks = new Map<number, HeroPicks>()

  /** `answers` takes what the player decides. */
  constructor(
    readonly gameMode: number,
    readonly answers: Answers,
  ) {
    super()
  }

  set roleSelectHeroList({ role_hero_list }: logicmsg.CNotifyRoleSelectHeroList) {
    for (const picks of role_hero_list) this.picks.set(picks.role_id, picks)
  }

  /** Empty lists change nothing. */
  updateRoleHeroList(roleId: number, heroes: readonly number[], decks: HeroPicks['decks']): void {
    if (!roleId) return
    const picks = this.picks.get(roleId) ?? new logicmsg.CNotifyRoleSelectHeroList.Data()
    this.picks.set(roleId, picks)
    if (heroes.length) picks.heroes = [...heroes]
    if (decks.length) picks.decks = decks
  }

  getHeroListByRoleId(roleId: number): HeroPicks | undefined {
    return this.picks.get(roleId)
  }

  clearAskInfo(): void {
    this.askSelectHero = null
    this.picks.clear()
    this.heroChoices.clear()
  }

  clearMove(): void {
    for (const move of this.cardsMoveFromPos.toReversed()) move.clear()
    this.cardsMoveFromPos = []
  }

  clear(): void {
    this.gameId = null
    for (const card of this.gamecards.values()) card.clear()
    this.gamecards.clear()
    this.cardZoneData.clear()
    this.cards.clear()
    this.clearMove()
    this.askSelectHero = null
    this.lastOperateSpell?.clear()
    this.lastTriggerSpell?.clear()
    this.lastOperateSpell = null
    this.lastTriggerSpell = null
  }
}
