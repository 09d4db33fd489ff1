/*
 * Puts the goal or stage line into the layer above the table, and marks seats with hints a player
 * has not met yet. The two goal methods share one prompt view and a battle id kept outside the
 * class, so a newly made ModePrompts still shows the goal in the battle where it was first
 * explained. The seat hints start from two notices: a phase that begins, and a hero that is set.
 * Spectators get no seat hints.
 */
import type { HeroCardComp } from '#battle/seats/hero/HeroCardComp'
import { markOnce } from '#battle/seats/hero/markOnce'
import { seatOf } from '#battle/seats/seatOf'
import { BattleMgr } from '#battle/state/BattleMgr'
import type { RoleData } from '#battle/state/roles/RoleData'
import { LocalDataMgr } from '#common/device/LocalDataMgr'
import { DirectionType, PhaseType } from '#common/GameEnum'
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { TableDataMgr } from '#core/TableDataMgr'
import type { Node } from '#engine'
import type { logicmsg } from '#schema/messages'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { ChallengePromptComp } from './ChallengePromptComp'
import { GamePromptView } from './GamePromptView'

/**
 * Goals go to updatePromptId and focus shapes to markOnce, so the equal numbers in the two pairs
 * have nothing to do with each other.
 */
const goal2v2 = 1
const goalBoss = 2
const circleFocus = 1
const boxFocus = 2

/** Who only watches has neither friends nor foes there, and reads it in a battle of his own. */
const isNew = (key: string) => !TableDataMgr.isSpectator && LocalDataMgr.getStorageValue(key) === 0

/** Its goal stays until its end, also after a lost line. */
let explainedBattle: bigint | null = null

/** Tells what a mode is about, and points at a seat the first time a player meets its kind. */
export class ModePrompts {
  private goal: GamePromptView | null = null

  /** `layer` holds the lines above the table. */
  constructor(private readonly layer: () => Node) {}

  showGoal2v2(): void {
    if (!this.explains(LocalDataMgr.GuidePrompt_2v2, goal2v2)) return
    this.createPrompt(words_ch.guidePrompt_2v2, words_ch.guidePrompt_2v2_title, 'prompt/prompt_2v2')
  }

  showGoalBoss(): void {
    if (!this.explains(LocalDataMgr.GuidePrompt_BATTLEBOSS, goalBoss)) return
    this.createPrompt(
      words_ch.guidePrompt_Battleboss,
      words_ch.guidePrompt_Battleboss_title,
      'prompt/prompt_battleboss',
    )
  }

  /**
   * True while the key still reads 0, and later only within the battle remembered then. Say battle
   * 7 starts with an unread key: 7 is remembered, the group is reported and the goal shows. Once
   * the key no longer reads 0, another call in battle 7 still gives true, but battle 8 gives
   * false.
   */
  private explains(key: string, group: number): boolean {
    const battle = BattleMgr.instance?.gameId ?? null
    // Both ids can be null, the remembered one before the first explanation and this one outside a
    // battle; without the null check these two would count as the same battle.
    if (!isNew(key)) return battle !== null && battle === explainedBattle
    explainedBattle = battle
    UserDataMgr.guideData.updatePromptId(group)
    return true
  }

  /**
   * The view is made at the first need and then only refilled. If the prefab gives no node, the
   * goal stays null, nothing is written, and the next call tries again.
   */
  private createPrompt(text: string, title: string, picture: string): void {
    this.goal ??= this.add('prefabs/game/gamePromptView')?.need(GamePromptView) ?? null
    this.goal?.setData(text, title, picture)
  }

  showStageHint(): void {
    const stage = ModeDataMgr.getChallengeStageData(TableDataMgr.instance.tableInfo?.stage_id ?? 0)
    // The stage is tested before the prefab is added, so a table without a known stage leaves no
    // empty line in the layer.
    const hint = stage && this.add('prefabs/game/challengePromptView')?.need(ChallengePromptComp)
    if (hint) hint.value = StringUtils.Format(words_ch.challengeIntro_desc, stage.StageIntro)
  }

  /** The record, once opened, lies over it. */
  private add(prefab: string): Node | null {
    const node = createPrefabNode(prefab)
    return node && this.layer().addChild(node, 0)
  }

  /** A seat begins its turn. */
  onPhase({ role_id, phase }: logicmsg.CNotifyPhase): void {
    const role = BattleMgr.getRoleById(role_id)
    const card = seatOf(role?.id ?? 0)
    if (!role || !card || phase !== PhaseType.PhaseTypeBegin || TableDataMgr.isSpectator) return
    if (TableDataMgr.is2v2) this.introduce2v2(role, card)
    else if (TableDataMgr.isBattleBoss) this.introduceInBossBattle(role, card)
  }

  /**
   * A foe is marked at his figure, a friend at his card count. The player's own seat passes both
   * tests and gets no mark.
   */
  private introduce2v2(role: RoleData, card: HeroCardComp): void {
    const { GuidePrompt_2v2_enemy, GuidePrompt_2v2_friend } = LocalDataMgr
    const roleId = role.id
    if (BattleMgr.isEnemy(roleId)) {
      markOnce(card, card.figureNode, GuidePrompt_2v2_enemy, { pid: 30001, focusType: circleFocus, roleId }, true)
    } else if (!role.isSelf) {
      markOnce(card, card.cardCountArea?.node, GuidePrompt_2v2_friend, { pid: 40001, focusType: boxFocus, roleId })
    }
  }

  /**
   * Being face down is asked before being the boss: a covered boss is introduced as a covered
   * hero, and the boss's own hint waits for a turn that he begins uncovered.
   */
  private introduceInBossBattle(role: RoleData, card: HeroCardComp): void {
    const {
      GuidePrompt_BATTLEBOSS_boss: boss,
      GuidePrompt_BATTLEBOSS_faceDown_self: ownCover,
      GuidePrompt_BATTLEBOSS_faceDown_other: cover,
    } = LocalDataMgr
    if (role.isFaceDown && role.isSelf) {
      markOnce(card, card.node, ownCover, { pid: 60001, arrowDirection: DirectionType.right })
    } else if (role.isFaceDown) markOnce(card, card.node, cover, { pid: 90001 }, true)
    else if (role.isBoss) markOnce(card, card.node, boss, { pid: 50001, roleId: role.id }, true)
  }

  /** A hero of a boss battle shows his face, and with it his side. */
  onSetHero({ id, is_face_down }: logicmsg.CNotifySetHero): void {
    const role = BattleMgr.getRoleById(id)
    const card = seatOf(role?.id ?? 0)
    if (!TableDataMgr.isBattleBoss || TableDataMgr.isSpectator || is_face_down) return
    // The player knows his own side, and the boss has his hint in introduceInBossBattle; only the
    // others are sorted into friend or foe, by comparing their force with the player's.
    if (!role || !card || role.isSelf || role.isBoss) return
    const { force } = role
    const { GuidePrompt_BATTLEBOSS_friend: friend, GuidePrompt_BATTLEBOSS_enemy: enemy } = LocalDataMgr
    if (force === BattleMgr.selfRole?.force) markOnce(card, card.node, friend, { pid: 80001, force }, true)
    else markOnce(card, card.node, enemy, { pid: 70001, force }, true)
  }
}
