import { BattleOperateType } from '#common/enums'
import { ModeDataMgr } from '#common/ModeDataMgr'
import { runningBattle } from '#core/runningBattle'
import { TableDataMgr } from '#core/TableDataMgr'
import type { Node, Point } from '#engine'
import { connectClientState } from '#network/clientState'
import { gameconf, type logicmsg } from '#schema/messages'
import { calculateASpaceToBSpacePos } from '#ui/view/geometry'
import type { Spell } from '../spells/Spell'
import type { Battle } from './Battle'
import { BattleHub } from './BattleHub'
import type { BattleAnimations, GuidePrompts } from './battleViews'
import type { CardMoveData } from './CardMoveData'
import * as cards from './cardQueries'
import * as names from './names'
import * as operation from './operation'
import type { RoleData } from './RoleData'
import * as seating from './seating'
import * as sides from './sides'
import * as guides from './timingGuides'

type TableUser = NonNullable<ReturnType<TableDataMgr['getTableUserInfo']>>

/** The client's model of the running battle. The server decides every rule; here is what it has told so far. */
export class BattleMgr extends BattleHub {
  /** The round at which the main attributes awake. */
  static readonly ATTRI_SPELL_ROUND = 3

  // Set by the scene
  static animateMgr: BattleAnimations | null = null
  /** The layer across which cards fly. */
  static cardMoveNode: Node | null = null
  static guidePromptView: GuidePrompts | null = null

  /** In the order in which they came. */
  static readonly roleIds: number[] = []
  static readonly roleMap = new Map<number, RoleData>()
  /** The table's record of each player, by user id. */
  static readonly userBattleInfo = new Map<number, TableUser>()

  // Kept until the next turn, phase or wait
  static lastUseCard: logicmsg.CNotifyUseCard | null = null
  static lastUseSpell: logicmsg.CNotifyUseSpell | null = null

  /** In seconds of the server's clock */
  static startTime = 0
  static gameRound = 0

  // These two outlive a battle: a series has several.
  static currentBest1v1BattleSeq = 0
  static bestOfN1v1BattleResult: logicmsg.CNotifyBestOfN1v1BattleResult | null = null
  static readonly bestOfN1v1BattleState = new Map<number, logicmsg.CNotifyBestOfN1v1BattleState>()
  static readonly banHeroMap = new Map<number, logicmsg.CNotifyBanHeroList.Data>()
  static readonly banHeroId = new Map<number, number[]>()

  // What the player is doing

  /** He may play what he likes. */
  static get isActive(): boolean {
    return BattleMgr.instance?.isActive ?? false
  }
  static set isActive(isActive: boolean) {
    if (BattleMgr.instance) BattleMgr.instance.isActive = isActive
  }

  /** It decides what he may select. */
  static get lastOperateSpell(): Spell | null {
    return BattleMgr.instance?.lastOperateSpell ?? null
  }

  /** It asks for seats. */
  static get roleSelectable(): boolean {
    return (BattleMgr.lastOperateSpell?.roleFilter?.targetCntMin ?? 0) > 0
  }

  /** Offered to him; he has not decided yet. */
  static get lastTriggerSpell(): Spell | null {
    return BattleMgr.instance?.lastTriggerSpell ?? null
  }
  static set lastTriggerSpell(spell: Spell | null) {
    if (BattleMgr.instance) BattleMgr.instance.lastTriggerSpell = spell
  }

  static operateType = BattleOperateType.none
  /** Oldest first */
  static readonly selectedCardIds: number[] = []
  static readonly selectedRoleIds: number[] = []
  /** How many cards, pieces of equipment and skills may be used now. */
  static activeSpellCount = 0
  /** The player wants to be asked only about cards that hit himself. */
  static onlyCancelSelf = false
  static enableCardPrompt = false

  /** The step of a timing guide that is on screen. */
  static currentTimingIndexId = 0
  static readonly finishedTimingGuideIds = new Set<number>()

  static init(): void {
    BattleMgr.begin(TableDataMgr.instance.gameMode)
    BattleMgr.currentTimingIndexId = 0
    runningBattle.current = BattleMgr
  }

  static clear(): void {
    runningBattle.current = null
    BattleMgr.animateMgr?.clear()
    BattleMgr.animateMgr = null
    BattleMgr.cardMoveNode = null
    BattleMgr.guidePromptView = null
    BattleMgr.startTime = 0
    BattleMgr.clearLastUseData()
    BattleMgr.operateType = BattleOperateType.none
    BattleMgr.activeSpellCount = 0
    BattleMgr.selectedCardIds.length = 0
    BattleMgr.selectedRoleIds.length = 0
    for (const map of [BattleMgr.userBattleInfo, BattleMgr.bestOfN1v1BattleState]) map.clear()
    for (const map of [BattleMgr.banHeroMap, BattleMgr.banHeroId]) map.clear()
    for (const role of BattleMgr.roleMap.values()) role.clear()
    BattleMgr.roleIds.length = 0
    BattleMgr.roleMap.clear()
    BattleMgr.end()
    BattleMgr.gameRound = 0
    BattleMgr.onlyCancelSelf = false
    BattleMgr.finishedTimingGuideIds.clear()
    BattleMgr.enableCardPrompt = false
  }

  static clearLastUseData(): void {
    BattleMgr.lastUseCard = null
    BattleMgr.lastUseSpell = null
  }

  // Roles

  static getRoleById(id: number): RoleData | undefined {
    return BattleMgr.roleMap.get(id)
  }

  static get roles(): RoleData[] {
    return BattleMgr.roleIds.map(id => BattleMgr.roleMap.get(id)!)
  }

  static addRole(role: RoleData): void {
    BattleMgr.roleIds.push(role.id)
    BattleMgr.roleMap.set(role.id, role)
  }

  static deleteRole(id: number): void {
    const role = BattleMgr.roleMap.get(id)
    if (!role) return
    BattleMgr.roleIds.splice(BattleMgr.roleIds.indexOf(id), 1)
    BattleMgr.roleMap.delete(id)
    if (role.heroCardNode?.alive) role.heroCardNode.destroy()
    role.clear()
  }

  static get selfRoleId(): number {
    return BattleMgr.instance?.selfRoleId ?? 0
  }
  static set selfRoleId(id: number) {
    if (BattleMgr.instance) BattleMgr.instance.selfRoleId = id
  }

  static isSelf(id: number): boolean {
    return BattleMgr.instance?.selfRoleId === id
  }

  static get selfRole(): RoleData | null {
    return BattleMgr.roleMap.get(BattleMgr.selfRoleId) ?? null
  }

  static get bossRole(): RoleData | undefined {
    return BattleMgr.roles.find(role => role.isBoss)
  }

  static get aliveRoleCount(): number {
    return BattleMgr.roles.filter(role => !role.isDead).length
  }

  static getRoleIdByViewSeat(viewSeat: number): number | undefined {
    return BattleMgr.roles.find(role => role.fixedViewSeat === viewSeat)?.id
  }

  static getRoleByUid(userId: number): RoleData | undefined {
    return BattleMgr.roles.find(role => role.userId === userId)
  }

  static getRoleByFigure(figure: number, useOriginal = false, includeSelf = true): RoleData | undefined {
    return BattleMgr.roles.find(
      role => (useOriginal ? role.originFigure : role.figure) === figure && (includeSelf || !BattleMgr.isSelf(role.id)),
    )
  }

  static getRoleByFigureNoSelf(figure: number, useOriginal = false): RoleData | undefined {
    return BattleMgr.getRoleByFigure(figure, useOriginal, false)
  }

  static getUserInfoByRole(roleId: number): TableUser | undefined {
    return BattleMgr.userBattleInfo.get(BattleMgr.getRoleById(roleId)?.userId ?? 0)
  }

  static clearComboData(): void {
    for (const role of BattleMgr.roles) role.clearComboData()
  }

  static readonly getRoleBySeat = seating.getRoleBySeat
  static readonly getNextSeat = seating.getNextSeat
  static readonly isNeighbor = seating.isNeighbor

  // Sides and the mode that draws them

  static readonly isTargetSide = sides.isTargetSide
  static readonly isEnemy = sides.isEnemy
  static readonly getRoleCamps = sides.getRoleCamps
  static readonly getTeamerCount = sides.getTeamerCount

  static get TurnType(): number {
    return ModeDataMgr.getModeByid(BattleMgr.instance?.gameMode ?? 0)?.TurnType ?? 0
  }

  /** Turns go from role to role, and fights are duels of attack and defence cards. */
  static get isDuijue(): boolean {
    return BattleMgr.TurnType === gameconf.GameTurnType.GTTRole
  }

  // Cards and zones; these four are there while a battle is

  static get gamecards(): Battle['gamecards'] {
    return BattleMgr.instance!.gamecards
  }

  static get cardZoneData(): Battle['cardZoneData'] {
    return BattleMgr.instance!.cardZoneData
  }

  static get cards(): Battle['cards'] {
    return BattleMgr.instance!.cards
  }

  static get cardsMoveFromPos(): CardMoveData[] {
    return BattleMgr.instance!.cardsMoveFromPos
  }
  static set cardsMoveFromPos(moves: CardMoveData[]) {
    BattleMgr.instance!.cardsMoveFromPos = moves
  }

  static readonly getGamecardById = cards.getGamecardById
  static readonly getZoneData = cards.getZoneData
  static readonly getZoneByType = cards.getZoneByType
  static readonly getRoleIdByZone = cards.getRoleIdByZone
  static readonly getZoneTypeById = cards.getZoneTypeById
  static readonly getCardIdsByZone = cards.getCardIdsByZone
  static readonly getSelfCardIdsByZoneType = cards.getSelfCardIdsByZoneType
  static readonly getSelfTargetCards = cards.getSelfTargetCards
  static readonly getMyCardCountBy = cards.getMyCardCountBy
  static readonly getRoleCardcountByZoneType = cards.getRoleCardcountByZoneType
  static readonly hasComboCard = cards.hasComboCard
  static readonly getCardJinZhiBuffRemain = cards.getCardJinZhiBuffRemain
  static readonly getSwitchCardItem = cards.getSwitchCardItem
  static readonly buffHasEffectType = cards.buffHasEffectType

  static posConvert2CardMove(node: Node, position: Point): Point {
    return calculateASpaceToBSpacePos(node, BattleMgr.cardMoveNode!, position)
  }

  static posConvert2TargetNode(node: Node, position: Point): Point {
    return calculateASpaceToBSpacePos(BattleMgr.cardMoveNode!, node, position)
  }

  // Texts

  static readonly getRolesName = names.getRolesName
  static readonly getRolesName2 = names.getRolesName2
  static readonly getCardDesc = names.getCardDesc
  static readonly getCardCountDesc = names.getCardCountDesc
  static get selectedRolesname(): string {
    return names.getRolesName(BattleMgr.selectedRoleIds)
  }

  // The player's operation

  static readonly startActive = operation.startActive
  static readonly endOperate = operation.endOperate
  static readonly notifyEndOperate = operation.notifyEndOperate
  static readonly startTriggerSpell = operation.startTriggerSpell
  static readonly startSpellOperate = operation.startSpellOperate
  static readonly startAutoActiveSpellOperate = operation.startAutoActiveSpellOperate
  static readonly clearSpellOperate = operation.clearSpellOperate
  static readonly spellHasTargets = operation.spellHasTargets

  // Timing guides

  static readonly getTimingGuideId = guides.getTimingGuideId
  static readonly showTimingGuide = guides.showTimingGuide
  static readonly clearTimingGuide = guides.clearTimingGuide
  static readonly addFinishTimingGuide = guides.addFinishTimingGuide
  static readonly hideTimingGuide = guides.hideTimingGuide
  static readonly hideTimingGuide2 = guides.hideTimingGuide2
}

connectClientState({ selfRoleId: () => BattleMgr.selfRoleId })
