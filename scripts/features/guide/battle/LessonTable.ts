import type { ownHand } from '#battle/hand/ownHand.pieces'
import { stage } from '#battle/playback/stage'
import { beginBattle, makeCard, moveCards, takeSeat, zoneOf } from '#battle/scripted/scriptedBattle'
import type { HeroCardComp } from '#battle/seats/hero/HeroCardComp'
import type { Answers } from '#battle/state/Answers'
import { BattleMgr } from '#battle/state/BattleMgr'
import type { Card } from '#battle/state/Card'
import type { RoleData } from '#battle/state/RoleData'
import type { StackCardArea } from '#battle/table/StackCardArea'
import { CardDataMgr } from '#common/CardDataMgr'
import { HeroDataMgr } from '#common/HeroDataMgr'
import type { BattleGuideRow } from '#common/tables'
import { GameCore } from '#core/GameCore'
import type { Node, Point } from '#engine'
import { gameconf, logicmsg } from '#schema/messages'

const { CZTHand, CZTEquip, CZTStack } = gameconf.CardZoneType
const { CTWeapon, CTTreasure } = gameconf.CardType
const { DTPhysical, DTSpell } = gameconf.DamageType

/** New cards come from above the hand. */
const pile = { x: 0, y: 300 }
/** Nobody is asked: the lesson knows what comes next. */
const noAnswers = {} as Answers

export type LessonHand = Pick<ReturnType<typeof ownHand>, 'operateArea' | 'equipSelf'>

/** The table of a lesson: two seats and their cards, moved by a script, shown as in every battle. */
export class LessonTable {
  readonly self: RoleData
  readonly enemy: RoleData
  /** Those of the lesson, by their number in the card table. */
  private readonly cards = new Map<number, Card>()
  combo = 0

  constructor(
    row: BattleGuideRow,
    private readonly seats: { self: HeroCardComp; enemy: HeroCardComp },
    private readonly hand: LessonHand,
    stack: StackCardArea,
  ) {
    beginBattle(noAnswers)
    this.self = takeSeat(-1, 1, GameCore.myUserData.userId)
    this.enemy = takeSeat(-2, 2, 0)
    this.seat(this.self, row.selfHeroId, [row.selfHp, row.selfAtk], row.selfAttri, row.selfSkinId)
    this.seat(this.enemy, row.enemyHeroId, [row.enemyHp, row.enemyAtk], row.enemyAttri)
    seats.self.roleId = this.self.id
    seats.enemy.roleId = this.enemy.id
    hand.operateArea.initEvent(this.self)
    hand.equipSelf.roleId = this.self.id
    stack.initZoneEvent(0, zoneOf(CZTStack), 0)
    this.dealOwn(row.selfHandCardIds)
    this.dealEnemy(row.enemyHandCardIds)
  }

  /** Also for those who join the story later. */
  seat(role: RoleData, heroId: number, [hp = 0, atk = 0]: number[], attributes: number[] = [], skinId = 0): void {
    role.skinId = skinId
    role.hero_id = heroId
    const [strength = 0, intellect = 0, speed = 0] = attributes
    // The first battle does not speak of attributes.
    const mainStat = attributes.length > 0 ? (HeroDataMgr.getHeroCard(heroId)?.MainStat ?? -1) : -1
    Object.assign(role, { maxHp: hp, hp, atk, strength, intellect, speed, mainStat, game_borderid: 0, activate: true })
  }

  // Cards

  private take(id: number): Card {
    const known = this.cards.get(id)
    if (known) return known
    const shared = CardDataMgr.GetCardData(id)
    const card = makeCard(CardDataMgr.getCardTmplIdBy(id), { suit: shared?.Suit ?? 0, num: shared?.Number ?? 0 })
    card.is_dynamic = CardDataMgr.GetBuildCardData(id)?.IsDynamic ?? false
    this.cards.set(id, card)
    return card
  }

  cardOf(id: number): Card | undefined {
    return this.cards.get(id)
  }

  /** Its place in the player's hand. */
  viewOf(id: number): Node | null {
    const card = this.cards.get(id)
    return (card && this.hand.operateArea.getCardById(card.id)?.node) ?? null
  }

  private isIn(id: number, type: gameconf.CardZoneType, role: RoleData): boolean {
    return this.cards.get(id)?.zone?.id === zoneOf(type, role)
  }

  /** Shared cards stand before the built ones, the newest first among those that came together. */
  dealOwn(ids: readonly number[], from: Point = pile): void {
    moveCards(
      ids.map(id => this.take(id)),
      zoneOf(CZTHand, this.self),
      from,
    )
    const { cardComps, node } = this.hand.operateArea
    const isBuilt = (view: (typeof cardComps)[number]) => view.card?.category === gameconf.CardCategoryType.CCATTBuild
    const fresh = ids.flatMap(id => this.hand.operateArea.getCardById(this.take(id).id) ?? [])
    const old = cardComps.filter(view => !fresh.includes(view))
    const shared = [...old, ...fresh.toReversed()].filter(view => !isBuilt(view))
    const order = [...shared, ...[...old, ...fresh].filter(isBuilt)]
    cardComps.splice(0, cardComps.length, ...order)
    for (const [i, view] of order.entries()) if (view.node.parent === node) view.node.index = i
    this.hand.operateArea.layoutmarkDirty = true
  }

  dealEnemy(ids: readonly number[]): void {
    moveCards(
      ids.map(id => this.take(id)),
      zoneOf(CZTHand, this.enemy),
      pile,
    )
  }

  /** Those that somebody still holds go to the middle of the table. */
  play(ids: readonly number[], by: RoleData = this.self): void {
    const held = ids.filter(id => this.isIn(id, CZTHand, by) || this.isIn(id, CZTEquip, by))
    for (const id of held) moveCards([this.take(id)], zoneOf(CZTStack))
  }

  /** A card that nobody held lies down in the middle. */
  lay(id: number, at: Node): Card {
    const card = this.take(id)
    moveCards([card], zoneOf(CZTStack), stage.fromNode(at, { x: 0, y: 0 }))
    return card
  }

  /** What can be worn is worn from now on. */
  use(id: number): void {
    const card = this.take(id)
    const isWorn = card.type === CTWeapon || card.type === CTTreasure
    moveCards([card], isWorn ? zoneOf(CZTEquip, this.self) : zoneOf(CZTStack))
  }

  takeFromEnemy(id: number): void {
    this.dealOwn([id])
  }

  get enemyCardCount(): number {
    return BattleMgr.getCardIdsByZone(zoneOf(CZTHand, this.enemy))?.length ?? 0
  }

  highlight(isOn: boolean, onlyBuilt = false): void {
    for (const view of this.hand.operateArea.cardComps) {
      const isBuilt = view.card?.category === gameconf.CardCategoryType.CCATTBuild
      view.updatePromptNode(isOn && (isBuilt || !onlyBuilt))
    }
  }

  // Life

  seatOf(role: RoleData): Node {
    return (role === this.self ? this.seats.self : this.seats.enemy).node
  }

  change(role: RoleData, amount: number, type = DTSpell, from: Node | null = null): void {
    const hero = this.seatOf(role)
    const show = () => {
      role.hp += amount
      if (amount > 0) stage.effects?.playHpAdd(hero, amount)
      else stage.effects?.playHurt(hero, amount, type)
      if (role === this.enemy && role.hp < 1) role.isDead = true
    }
    if (amount < 0 && type === DTSpell && from) {
      stage.effects?.playMagicBall(from.toWorld(0, 0), hero.toWorld(0, 0), show)
    } else show()
  }

  /** 0 takes all that the enemy has left. */
  guideAttack(amount: number): void {
    this.change(this.enemy, -(amount || this.enemy.hp), DTPhysical)
  }

  aim(from: Node, to: Node): void {
    stage.effects?.playDirectLine(from.toWorld(0, 0), to.toWorld(0, 0))
  }

  /** Hits in a row, counted over the player's hero; -1 ends them. */
  showCombo(count: number): void {
    this.combo = count
    if (count < 0) this.self.clearComboData()
    else {
      const cards = Array.from({ length: count + 1 }, (_, i) => i)
      this.self.comboData = new logicmsg.RoleComboData({ is_open: true, cards })
    }
  }
}
