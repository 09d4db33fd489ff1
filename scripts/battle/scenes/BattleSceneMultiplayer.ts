import { HeroCardComp } from '#battle/seats/hero/HeroCardComp'
import { BattleMgr } from '#battle/state/BattleMgr'
import type { RoleData } from '#battle/state/RoleData'
import { DirectionType } from '#common/enums'
import { words_ch } from '#common/words_ch'
import { GameCore } from '#core/GameCore'
import { TableDataMgr } from '#core/TableDataMgr'
import { Align, type Fields, type Node } from '#engine'
import { gameconf, type logicmsg } from '#schema/messages'
import { createHeroCard } from '#ui/view/widgetFactories'
import { createPrefabNode } from '#ui/windows/createPrefabNode'
import { BattleSceneBase } from './BattleSceneBase'
import { FigureInfoView } from './modes/FigureInfoView'
import { ModePrompts } from './modes/ModePrompts'
import { edgePlaces, fixedPlaces, type SeatPlace, topRow } from './seatPlaces'
import { HeroSpiritComp } from './spirit/HeroSpiritComp'

const { GameRuleType } = gameconf

/** The table of three to eight players, of adventures and of lessons: its seats are made when it is known who plays. */
export class BattleSceneMultiplayer extends BattleSceneBase {
  roleArea!: Node
  /** Adventures know a place for every seat, also for those that are still empty. */
  private readonly places = new Map<number, SeatPlace>()
  private readonly prompts = new ModePrompts(() => this.battleInfo.node)
  private figureInfo: FigureInfoView | null = null
  declare spirit: HeroSpiritComp | null

  override onNotifyRoles(notice: logicmsg.CNotifyRoles): void {
    super.onNotifyRoles(notice)
    const { selfRole } = BattleMgr
    if (!selfRole) return
    this.bindOwnSeat(selfRole)
    const { gameModeData } = TableDataMgr
    if (gameModeData) this.layoutRoles(selfRole.seat, gameModeData.RuleType)
    else GameCore.addActionInfo(words_ch.battle_modeerror)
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

  private layout2v2(ownSeat: number): void {
    const next = BattleMgr.getNextSeat(ownSeat)
    this.putOnEdge(next, 'right')
    this.putOnEdge(BattleMgr.getNextSeat(next), 'top')
    this.putOnEdge(BattleMgr.getNextSeat(ownSeat, true), 'left')
  }

  private layoutMuiltyPlayer(ownSeat: number): void {
    if (TableDataMgr.isBattleBoss) this.prompts.showGoalBoss()
    const right = BattleMgr.getNextSeat(ownSeat)
    const left = BattleMgr.getNextSeat(ownSeat, true)
    this.putOnEdge(right, 'right')
    if (left === right) return
    const last = this.putOnEdge(left, 'left')
    let seat = right
    for (const place of topRow(this.node.width, last?.node.width ?? 0, BattleMgr.roleIds.length - 3)) {
      seat = BattleMgr.getNextSeat(seat)
      this.put(seat, place)
    }
  }

  private layoutByFixedPos(ownSeat: number): void {
    let seat = ownSeat
    for (const place of fixedPlaces(this.node.width, this.heroSelf.node.width)) {
      seat = BattleMgr.getNextSeat(seat, false, true)
      this.places.set(seat, place)
    }
    for (const role of BattleMgr.roles) if (!role.isSelf) this.createAtPlace(role)
  }

  private createAtPlace(role: RoleData): void {
    const place = this.places.get(role.seat)
    if (place) this.put(role.seat, place)
    else this.createHero(role.seat)
  }

  private putOnEdge(seat: number, edge: keyof typeof edgePlaces): HeroCardComp | null {
    const card = this.createHero(seat)
    if (!card) return null
    card.isTopDir = edge === 'top'
    if (edge === 'left') {
      card.seatDirection = DirectionType.left
      card.buffIsRight = true
    }
    const align = card.node.add(Align, edgePlaces[edge]() as Fields<Align>)
    align.apply()
    return card
  }

  private put(seat: number, { x, y, direction, isTop, buffToRight }: SeatPlace): void {
    const card = this.createHero(seat)
    if (!card) return
    Object.assign(card.node, { x, y })
    if (direction) card.seatDirection = direction
    card.isTopDir = isTop
    if (buffToRight) card.buffIsRight = true
  }

  /** It shows itself when its hero is set. */
  private createHero(seat: number): HeroCardComp | null {
    const role = BattleMgr.getRoleBySeat(seat)
    if (!role || role.heroCard) return null
    const card = (role.isBoss ? createPrefabNode('prefabs/game/boss') : createHeroCard())?.need(HeroCardComp)
    if (!card) return null
    card.enableTips = true
    this.roleArea.addChild(card.node)
    role.heroCard = card
    card.node.active = false
    return card
  }

  override onCreateRole(notice: logicmsg.CNotifyCreateRole): void {
    super.onCreateRole(notice)
    const role = BattleMgr.getRoleById(notice.role?.id ?? 0)
    if (role) this.createAtPlace(role)
  }

  // What single modes add

  override onNotifySpirit(notice: logicmsg.CNotifyRoleHeroSpirit): void {
    super.onNotifySpirit(notice)
    if (!BattleMgr.isSelf(notice.role_id)) return
    if (!this.spirit) {
      const node = createPrefabNode('prefabs/game/heroSpirit')
      if (!node) return
      this.spirit = this.roleArea.addChild(node).need(HeroSpiritComp)
      const { x, y } = this.places.get(2) ?? node
      Object.assign(node, { x, y })
      this.operateArea.spiritComp = this.spirit
    }
    this.spirit.roleId = notice.role_id
  }

  override addSpiritSpell(spellId: number): void {
    this.spirit?.addSpell(spellId)
  }

  override onNotifyRoleFigure(notice: logicmsg.CNotifyRoleFigure): void {
    super.onNotifyRoleFigure(notice)
    const { selfRole } = BattleMgr
    if (!TableDataMgr.isZSZB || !selfRole || selfRole.id !== notice.role_id) return
    if (!this.figureInfo) {
      const node = createPrefabNode('prefabs/game/figureInfoView')
      if (!node) return
      this.figureInfo = this.battleInfo.node.addChild(node, 0).need(FigureInfoView)
    }
    this.figureInfo.figure = selfRole.figure
  }

  override handleRevenge({ revenge_data }: logicmsg.CNotifyOperateResult): void {
    if (revenge_data) this.figureInfo?.setRevengeData(revenge_data.figure)
  }

  override onNotifyphase(notice: logicmsg.CNotifyPhase): void {
    super.onNotifyphase(notice)
    this.prompts.onPhase(notice)
  }

  override onNotifySetHero(notice: logicmsg.CNotifySetHero): void {
    super.onNotifySetHero(notice)
    this.prompts.onSetHero(notice)
  }
}
