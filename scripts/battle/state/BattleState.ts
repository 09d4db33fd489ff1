import type { Spell } from '#battle/spells/Spell'
import { BattleOperateType } from '#common/GameEnum'
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { TableDataMgr } from '#core/TableDataMgr'
import type { Node } from '#engine'
import { gameconf, type logicmsg } from '#schema/messages'
import { AnswerClock } from './AnswerClock'
import type { Answers } from './Answers'
import type { Battle } from './Battle'
import { BattleHub } from './BattleHub'
import type { GuidePrompts, TableEffects } from './battleViews'
import type { CardMoveData } from './cards/CardMoveData'
import type { RoleData } from './roles/RoleData'

type TableUser = NonNullable<ReturnType<TableDataMgr['getTableUserInfo']>>

/** What begins anew with each battle. */
const fresh = () => ({
  // Set by the scene; where nobody watches, they are missing.
  animateMgr: null as TableEffects | null,
  /** Cards fly over it. */
  cardMoveNode: null as Node | null,
  guidePromptView: null as GuidePrompts | null,

  /** In the order in which they came. */
  roleIds: [] as number[],
  roleMap: new Map<number, RoleData>(),
  /** The table's record of each player, by user id. */
  userBattleInfo: new Map<number, TableUser>(),

  // Kept until the next turn, phase or wait
  lastUseCard: null as logicmsg.CNotifyUseCard | null,
  lastUseSpell: null as logicmsg.CNotifyUseSpell | null,

  /** In seconds of the server's clock */
  startTime: 0,
  gameRound: 0,

  bestOfN1v1BattleState: new Map<number, logicmsg.CNotifyBestOfN1v1BattleState>(),
  banHeroMap: new Map<number, logicmsg.CNotifyBanHeroList.Data>(),
  banHeroId: new Map<number, number[]>(),

  /** The number of what was asked last. */
  question: 0,
  /** The offer of a skill that the player has taken, but not yet with everything that it needs. */
  takenOffer: 0,
  /** For this question the battle has stood still already. */
  waitedFor: 0,

  // What the player is doing
  operateType: BattleOperateType.none,
  /** Oldest first */
  selectedCardIds: [] as number[],
  selectedRoleIds: [] as number[],
  /** How many cards, pieces of equipment and skills may be used now. */
  activeSpellCount: 0,
  /** The player wants to be asked only about cards that hit himself. */
  onlyCancelSelf: false,
  enableCardPrompt: false,
  /** The step of a timing guide that is on screen. */
  currentTimingIndexId: 0,
  finishedTimingGuideIds: new Set<number>(),
})

const FreshHub = BattleHub as typeof BattleHub & ReturnType<typeof fresh>

/** What the server has told of the running battle, and what the player is doing in it. */
export class BattleState extends FreshHub {
  // Here, where `clear` does so too: what lay on the hub would stay for ever.
  static {
    Object.assign(BattleState, fresh())
  }

  /** The round at which the main attributes awake. */
  static readonly ATTRI_SPELL_ROUND = 3

  static readonly clock = new AnswerClock()

  // These two outlive a battle: a series has several.
  static currentBest1v1BattleSeq = 0
  static bestOfN1v1BattleResult: logicmsg.CNotifyBestOfN1v1BattleResult | null = null

  // What the player is doing

  /** He may play what he likes. */
  static get isActive(): boolean {
    return BattleState.instance?.isActive ?? false
  }
  static set isActive(isActive: boolean) {
    if (BattleState.instance) BattleState.instance.isActive = isActive
  }

  /** It decides what he may select. */
  static get lastOperateSpell(): Spell | null {
    return BattleState.instance?.lastOperateSpell ?? null
  }

  /** It asks for seats. */
  static get roleSelectable(): boolean {
    return (BattleState.lastOperateSpell?.roleFilter?.targetCntMin ?? 0) > 0
  }

  static get currentOperateSpellRoleCountMax(): number {
    return BattleState.lastOperateSpell?.roleFilter?.targetCntMax ?? 0
  }

  /** Offered to him; he has not decided yet. */
  static get lastTriggerSpell(): Spell | null {
    return BattleState.instance?.lastTriggerSpell ?? null
  }
  static set lastTriggerSpell(spell: Spell | null) {
    if (BattleState.instance) BattleState.instance.lastTriggerSpell = spell
  }

  static init(answers: Answers): void {
    BattleState.begin(TableDataMgr.instance.gameMode, answers)
  }

  static clear(): void {
    BattleState.animateMgr?.clear()
    BattleState.clock.goOn()
    for (const role of BattleState.roles) role.clear()
    BattleState.end()
    Object.assign(BattleState, fresh())
  }

  static clearLastUseData(): void {
    BattleState.lastUseCard = null
    BattleState.lastUseSpell = null
  }

  // Roles

  static getRoleById(id: number): RoleData | undefined {
    return BattleState.roleMap.get(id)
  }

  static get roles(): RoleData[] {
    return BattleState.roleIds.map(id => BattleState.roleMap.get(id)!)
  }

  static addRole(role: RoleData): void {
    // Who is told twice still has one place.
    if (!BattleState.roleMap.has(role.id)) BattleState.roleIds.push(role.id)
    BattleState.roleMap.set(role.id, role)
  }

  static deleteRole(id: number): void {
    const role = BattleState.roleMap.get(id)
    if (!role) return
    role.setSelected(false)
    BattleState.roleIds.splice(BattleState.roleIds.indexOf(id), 1)
    BattleState.roleMap.delete(id)
    role.emit('left')
    role.clear()
  }

  static get selfRoleId(): number {
    return BattleState.instance?.selfRoleId ?? 0
  }
  static set selfRoleId(id: number) {
    if (BattleState.instance) BattleState.instance.selfRoleId = id
  }

  static isSelf(id: number): boolean {
    return BattleState.instance?.selfRoleId === id
  }

  static get selfRole(): RoleData | null {
    return BattleState.roleMap.get(BattleState.selfRoleId) ?? null
  }

  static get bossRole(): RoleData | undefined {
    return BattleState.roles.find(role => role.isBoss)
  }

  static get aliveRoleCount(): number {
    return BattleState.roles.filter(role => !role.isDead).length
  }

  static getRoleIdByViewSeat(viewSeat: number): number | undefined {
    return BattleState.roles.find(role => role.fixedViewSeat === viewSeat)?.id
  }

  static getRoleByUid(userId: number): RoleData | undefined {
    return BattleState.roles.find(role => role.userId === userId)
  }

  static getRoleByFigure(figure: number, useOriginal = false, includeSelf = true): RoleData | undefined {
    return BattleState.roles.find(
      role =>
        (useOriginal ? role.originFigure : role.figure) === figure && (includeSelf || !BattleState.isSelf(role.id)),
    )
  }

  static getRoleByFigureNoSelf(figure: number, useOriginal = false): RoleData | undefined {
    return BattleState.getRoleByFigure(figure, useOriginal, false)
  }

  static getRolesName(roleIds: readonly number[]): string {
    return roleIds.map(id => BattleState.getRoleById(id)?.heroNameDesc ?? '').join(',')
  }

  static getRolesName2(targets: readonly Pick<logicmsg.TargetData, 'target_id'>[]): string {
    return BattleState.getRolesName(targets.map(({ target_id }) => target_id))
  }

  static get selectedRolesname(): string {
    return BattleState.getRolesName(BattleState.selectedRoleIds)
  }

  static getUserInfoByRole(roleId: number): TableUser | undefined {
    return BattleState.userBattleInfo.get(BattleState.getRoleById(roleId)?.userId ?? 0)
  }

  /** Whoever has left the table is still known to its battle. */
  static playerOf(userId: number): TableUser['user_info'] | undefined {
    return (TableDataMgr.instance.getTableUserInfo(userId) ?? BattleState.userBattleInfo.get(userId))?.user_info
  }

  static clearComboData(): void {
    for (const role of BattleState.roles) role.clearComboData()
  }

  // The mode

  static get TurnType(): number {
    return ModeDataMgr.getModeByid(BattleState.instance?.gameMode ?? 0)?.TurnType ?? 0
  }

  /** Turns go from role to role, and fights are duels of attack and defence cards. */
  static get isDuijue(): boolean {
    return BattleState.TurnType === gameconf.GameTurnType.GTTRole
  }

  // Cards and zones; these four are there while a battle is

  static get gamecards(): Battle['gamecards'] {
    return BattleState.instance!.gamecards
  }

  static get cardZoneData(): Battle['cardZoneData'] {
    return BattleState.instance!.cardZoneData
  }

  static get cards(): Battle['cards'] {
    return BattleState.instance!.cards
  }

  static get cardsMoveFromPos(): CardMoveData[] {
    return BattleState.instance!.cardsMoveFromPos
  }
  static set cardsMoveFromPos(moves: CardMoveData[]) {
    BattleState.instance!.cardsMoveFromPos = moves
  }
}
