/*
 * Seats the other players around the table once the roles are known, and keeps their cards in
 * place when the view is resized or somebody joins later. The roles notice leads through the
 * mode's rule type to one layout, which puts seats on an edge or into measured places.
 * `placedSeats` and `measurePlaces` belong together index by index, so a layout has to set both
 * before anything is created at a place. Edge seats are remembered by their `Align` instead. The
 * spirit and the figure view are made by the first notice about the player's own role.
 */
import { sceneMethods } from '#battle/notices/sceneMethods'
import { HeroCardComp } from '#battle/seats/hero/HeroCardComp'
import { seatNode } from '#battle/seats/seatOf'
import { BattleMgr } from '#battle/state/BattleMgr'
import { DirectionType } from '#common/GameEnum'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { hearNotices, type Notices } from '#core/server/Notices'
import { TableDataMgr } from '#core/TableDataMgr'
import { Align, designHeight, view } from '#engine'
import { ProtoBufId } from '#network/ProtoBufId'
import { gameconf, type logicmsg } from '#schema/messages'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { createHeroCard } from '#ui/prefabs/widgetFactories'
import { BattleSceneBase } from './BattleSceneBase'
import { FigureInfoView } from './modes/FigureInfoView'
import { ModePrompts } from './modes/ModePrompts'
import { edgePlaces, fixedPlaces, noticePlace, pointOf, type SeatPlace, topRow } from './seatPlaces'
import { HeroSpiritComp } from './spirit/HeroSpiritComp'

const { GameRuleType } = gameconf
/** Its place in adventures is that of the player's spirit. */
const spiritSeat = 2

/** The table of three to eight players, of adventures and of lessons: its seats are made when it is known who plays. */
export class BattleSceneMultiplayer extends BattleSceneBase {
  /** The seats that do not hold on to an edge. Adventures know a place for every one, also while it is empty. */
  private measurePlaces = (): SeatPlace[] => []
  /**
   * Seat numbers: the one at index i belongs to place i of `measurePlaces()`. A seat missing from
   * the list gets index -1 and therefore no place.
   */
  private placedSeats: number[] = []
  private readonly edgeSeats = new Map<Align, keyof typeof edgePlaces>()
  /**
   * The node is asked for through a function, so `battleInfo` is read when needed and not while
   * the scene is still being constructed.
   */
  private readonly prompts = new ModePrompts(() => this.battleInfo.node)
  private figureInfo: FigureInfoView | null = null
  /**
   * Only narrows the inherited type. `declare` creates no field, so the value set by the base
   * class is not overwritten.
   */
  declare spirit: HeroSpiritComp | null

  override onLoad(): void {
    super.onLoad()
    view.on('resize', this.placeSeats, this)
  }

  protected override initEvents(): void {
    super.initEvents()
    const notices: Notices = {
      [ProtoBufId.LOGICMSG_CNOTIFYROLES]: () => this.takeSeats(),
      [ProtoBufId.LOGICMSG_CNOTIFYCREATEROLE]: notice => this.seatNewcomer(notice),
      [ProtoBufId.LOGICMSG_CNOTIFYROLEHEROSPIRIT]: notice => this.showSpirit(notice),
      [ProtoBufId.LOGICMSG_CNOTIFYROLEFIGURE]: notice => this.showFigure(notice),
      [ProtoBufId.LOGICMSG_CNOTIFYPHASE]: notice => this.prompts.onPhase(notice),
      [ProtoBufId.LOGICMSG_CNOTIFYSETHERO]: notice => this.prompts.onSetHero(notice),
    }
    hearNotices(notices, this, sceneMethods)
  }

  /**
   * Every layout counts from the player's own seat, so nothing happens without an own role.
   * Without mode data the own seat is still bound and the notices placed, but the others get no
   * seats.
   */
  private takeSeats(): void {
    const { selfRole } = BattleMgr
    if (!selfRole) return
    this.bindOwnSeat(selfRole)
    const { gameModeData } = TableDataMgr
    if (gameModeData) this.layoutRoles(selfRole.seat, gameModeData.RuleType)
    else GameCore.addActionInfo(words_ch.battle_modeerror)
    this.placeNotices()
  }

  private layoutRoles(ownSeat: number, rule: gameconf.GameRuleType): void {
    switch (rule) {
      case GameRuleType.GRTFactionBattle:
      case GameRuleType.GRTZhuShenZhengBa:
        this.layoutMuiltyPlayer(ownSeat)
        break
      case GameRuleType.GRT2v2:
        this.prompts.showGoal2v2()
        this.layout2v2(ownSeat)
        break
      case GameRuleType.GRTOGExpel:
        this.layoutByFixedPos(ownSeat)
        break
      default:
        this.layoutDefault(ownSeat)
        if (rule === GameRuleType.GRTBeginnerChallenge) this.prompts.showStageHint()
    }
  }

  private layoutDefault(ownSeat: number): void {
    const count = BattleMgr.roleIds.length
    const next = BattleMgr.getNextSeat(ownSeat)
    if (count < 2) return
    if (count === 2) this.putOnEdge(next, 'top')
    else if (count === 3) {
      this.putOnEdge(next, 'right')
      this.putOnEdge(BattleMgr.getNextSeat(next), 'top')
    } else if (count === 4) this.layout2v2(ownSeat)
    else this.layoutMuiltyPlayer(ownSeat)
  }

  /**
   * The last call goes round the other way, so the seat before the player's lands on the left. A
   * role that already has a seat node is not seated twice.
   */
  private layout2v2(ownSeat: number): void {
    const next = BattleMgr.getNextSeat(ownSeat)
    this.putOnEdge(next, 'right')
    this.putOnEdge(BattleMgr.getNextSeat(next), 'top')
    this.putOnEdge(BattleMgr.getNextSeat(ownSeat, true), 'left')
  }

  /**
   * The neighbours take the right and left edges, the rest the top row: of eight roles, 8 - 3 = 5
   * go there. With two roles both neighbours are the same seat, and the right edge is enough.
   */
  private layoutMuiltyPlayer(ownSeat: number): void {
    if (TableDataMgr.isBattleBoss) this.prompts.showGoalBoss()
    const right = BattleMgr.getNextSeat(ownSeat)
    const left = BattleMgr.getNextSeat(ownSeat, true)
    this.putOnEdge(right, 'right')
    if (left === right) return
    const last = this.putOnEdge(left, 'left')
    this.placedSeats = seatsAfter(right, BattleMgr.roleIds.length - 3)
    // A function and not a finished list, because widths change on resize. If no card was made on
    // the left, its width counts as 0.
    this.measurePlaces = () => topRow(this.node.width, last?.node.width ?? 0, this.placedSeats.length)
    for (const each of this.placedSeats) this.createAtPlace(each)
  }

  /**
   * Empty seats are included so that there are as many seats as places, and a role created later
   * finds its own waiting. The places must be known first, since their number says how many seats
   * to collect.
   */
  private layoutByFixedPos(ownSeat: number): void {
    this.measurePlaces = () => fixedPlaces(this.node.width, this.heroSelf.node.width)
    this.placedSeats = seatsAfter(ownSeat, this.measurePlaces().length, true)
    for (const role of BattleMgr.roles) if (!role.isSelf) this.createAtPlace(role.seat)
  }

  private placeOf(seat: number): SeatPlace | undefined {
    return this.measurePlaces()[this.placedSeats.indexOf(seat)]
  }

  private createAtPlace(seat: number): void {
    const place = this.placeOf(seat)
    if (place) this.put(seat, place)
    else this.createHero(seat)
  }

  /** Where there is room above the table, or few sit at it, they are seen from nearer; the effects of eight need all room. */
  private get seatScale(): number {
    // With a view 1.1 times as high as `designHeight`, four roles get 1.1 × 1.12 = 1.232, five to
    // seven get 1.1, and eight are held at 1.04.
    const { length } = BattleMgr.roleIds
    return Math.min(length < 8 ? 1.15 : 1.04, view.height / designHeight) * (length <= 4 ? 1.12 : 1)
  }

  /**
   * Renews scale and position only; directions stay as they were set when the card was made. The
   * player's own card is left out of the scaling.
   */
  private placeSeats(): void {
    for (const { isSelf, id } of BattleMgr.roles) {
      const seat = seatNode(id)
      if (seat && !isSelf) seat.scale = this.seatScale
    }
    this.holdToEdges()
    for (const [i, place] of this.measurePlaces().entries()) {
      const seat = seatNode(BattleMgr.getRoleBySeat(this.placedSeats[i]!)?.id ?? 0)
      if (seat) Object.assign(seat, pointOf(place))
    }
    this.placeSpirit()
    this.placeNotices()
  }

  /**
   * Only places in the top row count here. The width of a seat is taken from the player's own
   * card, at the scale of the others.
   */
  private placeNotices(): void {
    const row = this.measurePlaces().filter(({ isTop }) => isTop)
    const cardWidth = this.heroSelf.node.width * this.seatScale
    if (this._actionInfo) Object.assign(this._actionInfo.node, noticePlace(this.node.width, cardWidth, row))
  }

  private holdToEdges(): void {
    for (const [align, edge] of this.edgeSeats) Object.assign(align, edgePlaces[edge]()).apply()
  }

  private putOnEdge(seat: number, edge: keyof typeof edgePlaces): HeroCardComp | null {
    const card = this.createHero(seat)
    if (!card) return null
    card.isTopDir = edge === 'top'
    if (edge === 'left') {
      card.seatDirection = DirectionType.left
      card.buffIsRight = true
    }
    // Has to be entered before `holdToEdges`, which goes through this map and would otherwise
    // leave the new card unaligned.
    this.edgeSeats.set(card.node.add(Align), edge)
    this.holdToEdges()
    return card
  }

  /**
   * Direction and buff side are set only if the place names them; otherwise the card keeps its own
   * defaults.
   */
  private put(seat: number, place: SeatPlace): void {
    const card = this.createHero(seat)
    if (!card) return
    const { direction, isTop, buffToRight } = place
    Object.assign(card.node, pointOf(place))
    if (direction) card.seatDirection = direction
    card.isTopDir = isTop
    if (buffToRight) card.buffIsRight = true
  }

  /** It shows itself when its hero is set. */
  private createHero(seat: number): HeroCardComp | null {
    const role = BattleMgr.getRoleBySeat(seat)
    // An empty seat gives no card, and neither does a role already seated, so laying out again
    // makes no duplicates.
    if (!role || seatNode(role.id)) return null
    const card = (role.isBoss ? createPrefabNode('prefabs/game/boss') : createHeroCard())?.need(HeroCardComp)
    if (!card) return null
    card.enableTips = true
    card.node.scale = this.seatScale
    this.roleArea.addChild(card.node)
    card.node.active = false
    card.roleId = role.id
    return card
  }

  /**
   * The role is looked up in `BattleMgr`, so it must have been entered there before. The spirit
   * moves afterwards because the newcomer may have taken its place.
   */
  private seatNewcomer(notice: logicmsg.CNotifyCreateRole): void {
    const role = BattleMgr.getRoleById(notice.role?.id ?? 0)
    if (role) this.createAtPlace(role.seat)
    this.placeSpirit()
  }

  // What single modes add

  private showSpirit(notice: logicmsg.CNotifyRoleHeroSpirit): void {
    if (!BattleMgr.isSelf(notice.role_id)) return
    if (!this.spirit) {
      const node = createPrefabNode('prefabs/game/heroSpirit')
      if (!node) return
      this.spirit = this.roleArea.addChild(node).need(HeroSpiritComp)
      this.placeSpirit()
      this.operateArea.spiritComp = this.spirit
    }
    this.spirit.roleId = notice.role_id
  }

  /**
   * With seat 2 taken and `placedSeats` [3, 4, 5], the order tried is 2, 5, 4, 3, and the first
   * seat without a role wins. If none is free, or the seat has no place, the spirit stays where it
   * is.
   */
  private placeSpirit(): void {
    // Where somebody sits there, the place on the player's other side is free.
    const seat = [spiritSeat, ...this.placedSeats.toReversed()].find(each => !BattleMgr.getRoleBySeat(each))
    const place = TableDataMgr.isWSQZ && seat && this.placeOf(seat)
    if (place) this.spirit?.moveTo(pointOf(place))
  }

  override addSpiritSpell(spellId: number): void {
    this.spirit?.addSpell(spellId)
  }

  private showFigure(notice: logicmsg.CNotifyRoleFigure): void {
    const { selfRole } = BattleMgr
    if (!TableDataMgr.isZSZB || !selfRole || selfRole.id !== notice.role_id) return
    if (!this.figureInfo) {
      const node = createPrefabNode('prefabs/game/figureInfoView')
      if (!node) return
      this.figureInfo = this.battleInfo.node.addChild(node, 0).need(FigureInfoView)
    }
    // The notice only tells whose figure changed; the value comes from the role data, which must
    // be up to date by now.
    this.figureInfo.figure = selfRole.figure
  }

  /**
   * The base class first writes the figure into the role; the view exists only where `showFigure`
   * has made it.
   */
  override handleRevenge(notice: logicmsg.CNotifyOperateResult): void {
    super.handleRevenge(notice)
    if (notice.revenge_data) this.figureInfo?.setRevengeData(notice.revenge_data.figure)
  }
}

/**
 * Collects `first` too and cuts it off at the end: a count of 2 loops until there are three seats
 * and returns the last two. A count of 0 returns an empty list.
 */
function seatsAfter(first: number, count: number, includeEmpty = false): number[] {
  const seats = [first]
  while (seats.length <= count) seats.push(BattleMgr.getNextSeat(seats.at(-1)!, false, includeEmpty))
  return seats.slice(1)
}
