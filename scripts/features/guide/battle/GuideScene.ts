import type { EquipCardComp } from '#battle/hand/equip/EquipCardComp'
import type { SelfEquipArea } from '#battle/hand/equip/SelfEquipArea'
import type { OperateArea } from '#battle/hand/OperateArea'
import { SpellComp } from '#battle/hand/spells/SpellComp'
import type { TimeBarSmall } from '#battle/seats/attachments/TimeBarSmall'
import type { OtherEquipArea } from '#battle/seats/equip/OtherEquipArea'
import type { HeroCardComp } from '#battle/seats/hero/HeroCardComp'
import { SpellMaps } from '#battle/spells/SpellMaps'
import { BattleMgr } from '#battle/state/BattleMgr'
import type { BattleInfo } from '#battle/table/info/BattleInfo'
import type { StackCardArea } from '#battle/table/StackCardArea'
import { GuideConf } from '#common/tables/GuideConf'
import type { GuideConfRow } from '#common/tables/rows'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Node } from '#engine'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import { GuideComp } from '#ui/guide/GuideComp'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { SceneBase } from '#ui/scene/SceneBase'
import { CardTips } from '#ui/tips/CardTips'
import { WinMgr } from '#ui/windows/WinMgr'
import type { Lesson } from './Lesson'
import { LessonChoice } from './LessonChoice'
import { LessonTable } from './LessonTable'

const spellOverlap = 6

/** The tutorial: three battles that no server plays, from the naming to the lobby. */
export class GuideScene extends SceneBase {
  protected override _bgUrl = 'popup/bg_battle'
  protected override _bgMusicName = ['battle']
  /** By the number of their battle. */
  lessons!: Readonly<Record<number, Lesson>>
  selfHero!: HeroCardComp
  enemyHero!: HeroCardComp
  /** All of a battle; hidden between two of them. */
  battleNode!: Node
  handCardContainer!: OperateArea
  selfEquipArea!: SelfEquipArea
  weapon!: EquipCardComp
  treasury!: EquipCardComp
  enemyEquipArea!: OtherEquipArea
  /** Runs while the enemy is to move. */
  enemyTimebar!: TimeBarSmall
  stackCardContainer!: StackCardArea
  cardMove!: Node
  spellArea!: Node
  battleInfo!: BattleInfo
  /** The bar of every battle; a lesson asks for its confirmation only. */
  btnNode!: Node
  confirmBtn!: CommonBtn
  cancelBtn!: CommonBtn
  endBtn!: CommonBtn
  multiNode!: Node
  /** Who comes when the last battle seems to be won. */
  boss: HeroCardComp | null = null
  /** Who joins it then. */
  friends: (Node | null)[] = []
  table!: LessonTable
  /** The skills of the player's god. */
  readonly spells: SpellComp[] = []
  choice = new LessonChoice(this)

  override onLoad(): void {
    if (!this.isTargetScene) return
    super.onLoad()
    for (const slot of [this.weapon, this.treasury]) {
      slot.node.on('touch-end', () => this.choice.tapEquip(slot), this)
    }
    // Before the overlay hears it and goes on to the next step.
    this.confirmBtn.node.on('capture:touch-end', () => this.choice.confirm(), this)
    for (const button of [this.cancelBtn, this.endBtn]) button.interactable = false
  }

  override start(): void {
    if (!this.isTargetScene) return
    super.start()
    GameCore.on(GameCore.ACTIVATE_GUIDE, this.onActivate, this)
    GameCore.on(GameCore.INIT_BATTLE_GUIDE, this.beginBattle, this)
    GameCore.on(GameCore.NOTIFY_GUIDE_STEP_COMPLETE, step => this.lessonOf(step)?.ends[step]?.(this), this)
    if (GameCore.myUserData.baseInfo?.complete_info_time) UserDataMgr.guideData.activateGuide()
    else WinMgr.showWin(WinMgr.createRole)
  }

  override onDestroy(): void {
    super.onDestroy()
    BattleMgr.clear()
  }

  // Steps

  get stepId(): number {
    return UserDataMgr.guideData.currentIndexedId
  }

  get step(): GuideConfRow | undefined {
    return GuideConf.getGuideDataByIndexedId(this.stepId)
  }

  get stepCards(): readonly number[] {
    return this.step?.targetCardIds ?? []
  }

  next(seconds = 0): void {
    if (seconds) this.later(seconds, () => UserDataMgr.guideData.gotoNext())
    else UserDataMgr.guideData.gotoNext()
  }

  /** Only while the scene is there. */
  later(seconds: number, run: () => void): void {
    this.after(seconds, run)
  }

  private lessonOf(step: number): Lesson | undefined {
    return this.lessons[GuideConf.getGuideId(step)]
  }

  private onActivate(guideId: number, indexedId = 0): void {
    if (guideId) {
      WinMgr.showWin(WinMgr.GuideInfoWin, WinMgr.None, guideId)
      return
    }
    const row = GuideConf.getGuideDataByIndexedId(indexedId)
    if (!row) return
    this.confirmBtn.interactable = this.confirmBtn.node.need(GuideComp).guideIds.includes(indexedId)
    if (row.needActivate || row.clickAreaType === undefined) {
      // Without a target the scene itself shows what is said.
      if (row.guideType) GameCore.showGuide(indexedId)
      this.lessonOf(indexedId)?.begins[indexedId]?.(this)
    } else if (row.cardId) this.choice.offerCard(row.cardId, indexedId)
    else if (row.spellId) this.choice.offerSpell(row.spellId, indexedId)
  }

  // A battle

  /** As they lie before the player. */
  get handCards(): Node[] {
    return this.handCardContainer.cardComps.map(({ node }) => node)
  }

  /** Oldest first. */
  get stackCards(): readonly Node[] {
    return this.stackCardContainer.node.children
  }

  private beginBattle(): void {
    const { guideData } = UserDataMgr
    const row = GuideConf.getBattleGuideData(guideData.currentGuideId)
    if (!row) return
    const seats = [this.selfHero, this.enemyHero]
    this.battleNode.active = true
    for (const seat of seats) seat.isGuide = true
    this.table = new LessonTable(row, this)
    for (const seat of seats) this.table.effects.playBorn(seat.node)
    this.showSpells(row.selfSpellIds)
    this.explain(row.guideId)
    guideData.gotoNext()
  }

  private showSpells(ids: readonly number[]): void {
    let y = 0
    for (const id of ids) {
      const view = createPrefabNode('prefabs/game/spell')?.need(SpellComp)
      if (!view) return
      this.spellArea.addChild(view.node)
      view.spell = SpellMaps.createSpell(id, this.table.self.id)
      view.activated = false
      view.node.y = y + view.node.height / 2
      y += view.node.height - spellOverlap
      view.node.on('touch-end', () => this.choice.tapSkill(view), this)
      this.spells.push(view)
    }
    this.spellArea.height = y
  }

  /** The first battle is about attack and life alone. */
  private explain(guideId: number): void {
    const { guideData } = UserDataMgr
    const isFirst = guideId === 1
    for (const seat of [this.selfHero, this.enemyHero]) if (seat.secAttriNode) seat.secAttriNode.active = !isFirst
    this.spellArea.active = !isFirst
    this.selfEquipArea.node.active = !isFirst
    this.enemyEquipArea.node.active = !isFirst
    if (isFirst) {
      guideData.checkAndAddGuide(this.enemyHero.attBg, 1001)
      if (this.enemyHero.hpBg) guideData.checkAndAddGuide(this.enemyHero.hpBg, 1002)
    } else if (guideId === 2) {
      guideData.checkAndAddGuide(this.spellArea, 2001)
    }
    this.explainSkills(true)
  }

  /** Phones do it by a long press, but not while the lesson asks for a skill: a slow tap is to use it. */
  explainSkills(byLongPress: boolean): void {
    for (const view of this.spells) {
      // A mouse that leaves does so.
      if (GameCore.isNative) view.hideTips()
      view.nativeEnableTips = byLongPress
      view.toolTip = CardTips
    }
  }

  endBattle(): void {
    this.table.clear()
    for (const { node } of this.spells.splice(0)) node.destroy()
    for (const friend of this.friends.splice(0)) friend?.destroy()
    this.boss?.node.destroy()
    this.boss = null
    this.multiNode.destroyChildren()
    this.choice = new LessonChoice(this)
    this.hideButtons()
    this.battleNode.active = false
    BattleMgr.clear()
  }

  showButtons(seconds = 0): void {
    if (seconds) this.later(seconds, () => this.showButtons())
    else this.btnNode.active = true
  }

  private hideButtons(): void {
    this.btnNode.active = false
  }
}
