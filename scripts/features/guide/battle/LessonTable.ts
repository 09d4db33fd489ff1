/*
 * Sets up a scripted battle and moves its cards and life points. The constructor starts the
 * battle, fills both seats, ties the views to them and deals the opening cards. Later calls name
 * cards by their number in the card table; take turns such a number into one lasting Card, and the
 * card's zone tells who holds it. Moves go through moveCards and changes of life through change,
 * which also play what the player sees. clear must run before the seats are used for another
 * battle.
 */
import { GameAnimateMgr } from '#battle/playback/GameAnimateMgr'
import { beginBattle, makeCard, moveCards, takeSeat, zoneOf } from '#battle/scripted/scriptedBattle'
import { seatNode } from '#battle/seats/seatOf'
import type { Answers } from '#battle/state/Answers'
import { BattleMgr } from '#battle/state/BattleMgr'
import type { Card } from '#battle/state/cards/Card'
import type { RoleData } from '#battle/state/roles/RoleData'
import { CardDataMgr } from '#common/tables/CardDataMgr'
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import type { BattleGuideRow } from '#common/tables/rows'
import { GameCore } from '#core/GameCore'
import type { Node, Point } from '#engine'
import { gameconf, logicmsg } from '#schema/messages'
import type { GuideScene } from './GuideScene'

const { CZTHand, CZTEquip, CZTStack, CZTDiscard } = gameconf.CardZoneType
const { DTPhysical, DTSpell } = gameconf.DamageType

/** New cards come from above the hand. */
const pile = { x: 0, y: 300 }
/** Nobody is asked: the lesson knows what comes next. */
const noAnswers = {} as Answers

type LessonViews = Pick<
  GuideScene,
  | 'selfHero'
  | 'enemyHero'
  | 'handCardContainer'
  | 'selfEquipArea'
  | 'enemyEquipArea'
  | 'enemyTimebar'
  | 'stackCardContainer'
  | 'cardMove'
  | 'battleInfo'
>

/** The table of a lesson: two seats and their cards, moved by a script, shown as in every battle. */
export class LessonTable {
  readonly self: RoleData
  readonly enemy: RoleData
  readonly effects: GameAnimateMgr
  /** Those of the lesson, by their number in the card table. */
  private readonly cards = new Map<number, Card>()
  /**
   * Hits so far in the current row; -1 after showCombo has ended it.
   */
  combo = 0

  constructor(
    row: BattleGuideRow,
    private readonly views: LessonViews,
  ) {
    beginBattle(noAnswers)
    this.effects = new GameAnimateMgr(views.cardMove)
    // The shared battle code gets the same animation manager as the lesson, so both draw on one
    // node.
    Object.assign(BattleMgr, { cardMoveNode: views.cardMove, animateMgr: this.effects })
    this.self = takeSeat(-1, 1, GameCore.myUserData.userId)
    this.enemy = takeSeat(-2, 2, 0)
    this.seat(this.self, row.selfHeroId, [row.selfHp, row.selfAtk], row.selfAttri, row.selfSkinId)
    this.seat(this.enemy, row.enemyHeroId, [row.enemyHp, row.enemyAtk], row.enemyAttri)
    this.self.initHeroSpell(row.selfSpellIds)
    if (row.enemySpellIds) this.enemy.initHeroSpell(row.enemySpellIds)
    views.selfHero.roleId = this.self.id
    views.enemyHero.roleId = this.enemy.id
    // The views are tied to their roles and zones before any card is dealt: dealOwn looks for the
    // new cards in the hand right after moving them.
    views.handCardContainer.initEvent(this.self)
    views.selfEquipArea.roleId = this.self.id
    views.enemyEquipArea.roleId = this.enemy.id
    views.enemyTimebar.follow(this.enemy)
    views.stackCardContainer.initZoneEvent(0, zoneOf(CZTStack), 0)
    if (row.selfAttri) views.battleInfo.initAttriView(this.self)
    this.dealOwn(row.selfHandCardIds)
    this.dealEnemy(row.enemyHandCardIds)
    this.dealEnemy(row.enemyEquipCardIds ?? [], CZTEquip)
  }

  /** Also for those who join the story later. */
  seat(role: RoleData, heroId: number, [hp = 0, atk = 0]: number[], attributes: number[] = [], skinId = 0): void {
    role.skinId = skinId
    role.hero_id = heroId
    // Missing values count as 0: [3, 4] gives strength 3, intellect 4 and speed 0.
    const [strength = 0, intellect = 0, speed = 0] = attributes
    // The first battle does not speak of attributes.
    const mainStat = attributes.length > 0 ? (HeroDataMgr.getHeroCard(heroId)?.MainStat ?? -1) : -1
    Object.assign(role, { maxHp: hp, hp, atk, strength, intellect, speed, mainStat, game_borderid: 0, activate: true })
  }

  // Cards

  private take(id: number): Card {
    // One Card for each number, however often it is asked for. A second one would lose the zone
    // and the state of the first.
    const known = this.cards.get(id)
    if (known) return known
    const shared = CardDataMgr.GetCardData(id)
    const card = makeCard(CardDataMgr.getCardTmplIdBy(id), { suit: shared?.Suit ?? 0, num: shared?.Number ?? 0 })
    card.is_dynamic = CardDataMgr.GetBuildCardData(id)?.IsDynamic ?? false
    this.cards.set(id, card)
    return card
  }

  cardOf(id: number): Card | undefined {
    // Unlike take, this does not make the card, so a number not used so far gives undefined.
    return this.cards.get(id)
  }

  /** Its place in the player's hand. */
  viewOf(id: number): Node | null {
    const card = this.cards.get(id)
    // The hand knows cards by the id of the Card, which is not the table number that serves as the
    // key here.
    return (card && this.views.handCardContainer.getCardById(card.id)?.node) ?? null
  }

  private isIn(id: number, type: gameconf.CardZoneType, role: RoleData): boolean {
    // A card that was not made yet has no zone and is in none of them.
    return this.cards.get(id)?.zone?.id === zoneOf(type, role)
  }

  /** Shared cards stand before the built ones, the newest first among those that came together. */
  dealOwn(ids: readonly number[], from: Point = pile): void {
    moveCards(
      ids.map(id => this.take(id)),
      zoneOf(CZTHand, this.self),
      from,
    )
    const { cardComps, node } = this.views.handCardContainer
    const isBuilt = (view: (typeof cardComps)[number]) => view.card?.category === gameconf.CardCategoryType.CCATTBuild
    // Cards without a view in the hand are left out.
    const fresh = ids.flatMap(id => this.views.handCardContainer.getCardById(this.take(id).id) ?? [])
    const old = cardComps.filter(view => !fresh.includes(view))
    // With A and a built X in the hand, dealing B, C and a built Y gives A, C, B here and X, Y
    // after them.
    const shared = [...old, ...fresh.toReversed()].filter(view => !isBuilt(view))
    const order = [...shared, ...[...old, ...fresh].filter(isBuilt)]
    // Changed in place, so the container keeps its own array.
    cardComps.splice(0, cardComps.length, ...order)
    // Views that hang on another node, for example while they still move, must not be given an
    // index there.
    for (const [i, view] of order.entries()) if (view.node.parent === node) view.node.index = i
    this.views.handCardContainer.layoutmarkDirty = true
  }

  /**
   * The same way for hand and equipment; the zone decides. The player's hand is not sorted anew.
   */
  dealEnemy(ids: readonly number[], zone = CZTHand): void {
    moveCards(
      ids.map(id => this.take(id)),
      zoneOf(zone, this.enemy),
      pile,
    )
  }

  /** Those that somebody still holds go to the middle of the table. */
  play(ids: readonly number[], by: RoleData = this.self): void {
    // Who holds what is settled before the first move. Numbers that are unknown, or whose cards
    // already left the player's hand and equipment, are passed over.
    const held = ids.filter(id => this.isIn(id, CZTHand, by) || this.isIn(id, CZTEquip, by))
    for (const id of held) moveCards([this.take(id)], zoneOf(CZTStack))
  }

  /** A card that nobody held lies down in the middle. */
  lay(id: number, at: Node): Card {
    const card = this.take(id)
    moveCards([card], zoneOf(CZTStack), BattleMgr.posConvert2CardMove(at, { x: 0, y: 0 }))
    return card
  }

  /** What can be worn is worn from now on. */
  use(id: number): void {
    const card = this.take(id)
    // Does not ask who holds the card, unlike play, so it also works for one that was just made.
    moveCards([card], card.isEquip ? zoneOf(CZTEquip, this.self) : zoneOf(CZTStack))
  }

  takeFromEnemy(id: number): void {
    this.dealOwn([id])
  }

  private cardsIn(type: gameconf.CardZoneType, role: RoleData): number[] {
    // Read anew from the zones on every call, in the order in which the cards were first taken.
    // The result is a copy, so cards may be moved while going through it.
    return [...this.cards.keys()].filter(id => this.isIn(id, type, role))
  }

  get enemyHand(): number[] {
    return this.cardsIn(CZTHand, this.enemy)
  }

  get enemyEquipment(): number[] {
    return this.cardsIn(CZTEquip, this.enemy)
  }

  highlight(isOn: boolean, onlyBuilt = false): void {
    for (const view of this.views.handCardContainer.cardComps) {
      const isBuilt = view.card?.category === gameconf.CardCategoryType.CCATTBuild
      // Switching off reaches the whole hand; onlyBuilt limits just the switching on.
      view.updatePromptNode(isOn && (isBuilt || !onlyBuilt))
    }
  }

  /** The next battle finds an empty table, and both seats free. */
  clear(): void {
    const { selfHero, enemyHero, stackCardContainer, battleInfo } = this.views
    this.showCombo(-1)
    battleInfo.hideComboAndMainAttri()
    for (const role of [this.self, this.enemy]) {
      // change marks the beaten enemy as dead; the mark is taken back here.
      role.isDead = false
      for (const type of [CZTHand, CZTEquip]) {
        const left = this.cardsIn(type, role).map(id => this.take(id))
        // The cards leave hand and equipment while the seats still have their roles; those are
        // freed at the end.
        if (left.length > 0) moveCards(left, zoneOf(CZTDiscard))
      }
    }
    stackCardContainer.clearCards()
    for (const seat of [selfHero, enemyHero]) seat.roleId = 0
  }

  // Life

  seatOf(role: RoleData): Node {
    // The role must have a seat; the result is used without a check.
    return seatNode(role.id)!
  }

  /**
   * A positive amount heals, a negative one hurts. Life is not kept within limits: 3 with -4
   * becomes -1.
   */
  change(role: RoleData, amount: number, type = DTSpell, from: Node | null = null): void {
    const hero = this.seatOf(role)
    // Kept as a function because a spell with an origin shows a flying ball first. Until that
    // calls back, role.hp still has the old value.
    const show = () => {
      role.hp += amount
      if (amount > 0) this.effects.playHpAdd(hero, amount)
      else this.effects.playHurt(hero, amount, type)
      // The enemy falls below 1; the player is not marked, whatever his life.
      if (role === this.enemy && role.hp < 1) Object.assign(role, { activate: false, isDead: true })
    }
    if (amount < 0 && type === DTSpell && from) {
      this.effects.playMagicBall(from.toWorld(0, 0), hero.toWorld(0, 0), show)
    } else show()
  }

  /** 0 takes all that the enemy has left. */
  guideAttack(amount: number): void {
    // An enemy with 7 left loses 7 for amount 0, and 2 for amount 2.
    this.change(this.enemy, -(amount || this.enemy.hp), DTPhysical)
  }

  aim(from: Node, to: Node): void {
    this.effects.playDirectLine(from.toWorld(0, 0), to.toWorld(0, 0))
  }

  /** Hits in a row: counted over the player's hero, and explained at the edge of the table; -1 ends them. */
  showCombo(count: number): void {
    const { battleInfo } = this.views
    this.combo = count
    if (count < 0) {
      this.self.clearComboData()
      battleInfo.clearComboInfo()
      battleInfo.hideComboPrompt()
      return
    }
    // One entry more than the count: 2 gives [0, 1, 2], and 0 still gives one.
    const cards = Array.from({ length: count + 1 }, (_, i) => i)
    this.self.comboData = new logicmsg.RoleComboData({ is_open: true, cards })
    battleInfo.showComboInfo(count, gameconf.DuelResultType.DRTWin)
    battleInfo.updateComboViewGuide(true, count)
  }
}
