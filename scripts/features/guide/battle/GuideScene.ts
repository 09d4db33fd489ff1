import type { EquipCardComp } from '#battle/hand/equip/EquipCardComp'
import { SpellComp } from '#battle/hand/spells/SpellComp'
import { GameAnimateMgr } from '#battle/playback/GameAnimateMgr'
import { stage } from '#battle/playback/stage'
import type { HeroCardComp } from '#battle/seats/hero/HeroCardComp'
import type { Spell } from '#battle/spells/Spell'
import { SpellIds } from '#battle/spells/SpellIds'
import { SpellMaps } from '#battle/spells/SpellMaps'
import { BattleMgr } from '#battle/state/BattleMgr'
import type { StackCardArea } from '#battle/table/StackCardArea'
import { GuideConf } from '#common/GuideConf'
import type { GuideConfRow } from '#common/tables'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/UserDataMgr'
import type { Node } from '#engine'
import type { CommonBtn } from '#ui/controls/CommonBtn'
import { SceneBase } from '#ui/scene/SceneBase'
import { createPrefabNode } from '#ui/windows/createPrefabNode'
import { WinMgr } from '#ui/windows/WinMgr'
import { battle1 } from './battle1'
import { battle2 } from './battle2'
import { battle3 } from './battle3'
import type { Lesson } from './Lesson'
import { type LessonHand, LessonTable } from './LessonTable'

const lessons: Record<number, Lesson> = { 1: battle1, 2: battle2, 3: battle3 }
const lessonOf = (step: number): Lesson | undefined => lessons[GuideConf.getGuideId(step)]
/** Selecting them asks for a target first. */
const cardsForTargets = [7, 69, 233]
/** From here on the player may use his skills. */
const firstSkillStep = 2003
const spellOverlap = 6
/** What a card does as soon as it is played, by its template. */
const uses: Record<number, (scene: GuideScene) => void> = {
  13: ({ table }) => table.change(table.self, 4),
  8: ({ table }) => {
    table.change(table.self, -6)
    table.change(table.enemy, -3)
  },
  39: ({ table }) => table.change(table.enemy, -3, undefined, table.seatOf(table.self)),
}

/** The tutorial: three battles that no server plays, from the naming to the lobby. */
export class GuideScene extends SceneBase {
  protected override _bgUrl = 'popup/bg_battle'
  protected override _bgMusicName = ['battle']
  selfHero!: HeroCardComp
  enemyHero!: HeroCardComp
  /** All of a battle; hidden between two of them. */
  battleNode!: Node
  hand!: LessonHand
  weapon!: EquipCardComp
  treasury!: EquipCardComp
  stack!: StackCardArea
  cardMove!: Node
  spellArea!: Node
  btnNode!: Node
  confirmBtn!: CommonBtn
  multiNode!: Node
  /** Who joins the last battle. */
  friends: (Node | null)[] = []
  table!: LessonTable
  private spells: SpellComp[] = []
  private selectedCard = 0
  private lastCard = 0
  private selectedSpell: SpellComp | null = null
  private selectedEquip: EquipCardComp | null = null

  override onLoad(): void {
    if (!this.isTargetScene) return
    super.onLoad()
    this.battleNode.active = false
    for (const slot of [this.weapon, this.treasury]) {
      slot.node.on('touch-end', () => this.onEquipTapped(slot), this)
    }
    // Before the overlay hears it and goes on to the next step.
    this.confirmBtn.node.on('capture:touch-end', this.confirm, this)
  }

  override start(): void {
    if (!this.isTargetScene) return
    super.start()
    GameCore.on(GameCore.ACTIVATE_GUIDE, this.onActivate, this)
    GameCore.on(GameCore.INIT_BATTLE_GUIDE, this.beginBattle, this)
    GameCore.on(GameCore.NOTIFY_GUIDE_STEP_COMPLETE, step => lessonOf(step)?.ends[step]?.(this), this)
    if (GameCore.myUserData.baseInfo?.complete_info_time) UserDataMgr.guideData.activateGuide()
    else WinMgr.showWin(WinMgr.createRole)
  }

  override onDestroy(): void {
    super.onDestroy()
    stage.clear()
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

  private onActivate(guideId: number, indexedId = 0): void {
    if (guideId) {
      WinMgr.showWin(WinMgr.GuideInfoWin, WinMgr.None, guideId)
      return
    }
    const row = GuideConf.getGuideDataByIndexedId(indexedId)
    if (!row) return
    if (row.needActivate || row.clickAreaType === undefined) {
      // Without a target the scene itself shows what is said.
      if (row.guideType) GameCore.showGuide(indexedId)
      lessonOf(indexedId)?.begins[indexedId]?.(this)
    } else if (row.cardId) this.offerCard(row.cardId, indexedId)
    else if (row.spellId) this.offerSpell(row.spellId, indexedId)
  }

  // A battle

  /** As they lie before the player. */
  get handCards(): Node[] {
    return this.hand.operateArea.cardComps.map(({ node }) => node)
  }

  /** Oldest first. */
  get stackCards(): readonly Node[] {
    return this.stack.node.children
  }

  private beginBattle(): void {
    const { guideData } = UserDataMgr
    const row = GuideConf.getBattleGuideData(guideData.currentGuideId)
    if (!row) return
    const { selfHero: self, enemyHero: enemy } = this
    this.battleNode.active = true
    Object.assign(stage, { layer: this.cardMove, effects: new GameAnimateMgr(this.cardMove) })
    for (const seat of [self, enemy]) seat.isGuide = true
    this.table = new LessonTable(row, { self, enemy }, this.hand, this.stack)
    for (const seat of [self, enemy]) stage.effects?.playBorn(seat.node)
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
      view.node.on('touch-end', () => this.onSpellTapped(view), this)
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
    this.hand.equipSelf.node.active = !isFirst
    if (isFirst) {
      guideData.checkAndAddGuide(this.enemyHero.attBg, 1001)
      if (this.enemyHero.hpBg) guideData.checkAndAddGuide(this.enemyHero.hpBg, 1002)
    } else if (guideId === 2) guideData.checkAndAddGuide(this.spellArea, 2001)
  }

  endBattle(): void {
    this.table.showCombo(-1)
    this.table.enemy.isDead = false
    for (const { node } of this.spells.splice(0)) node.destroy()
    for (const friend of this.friends.splice(0)) friend?.destroy()
    this.multiNode.destroyChildren()
    this.forgetSelection()
    this.lastCard = 0
    this.btnNode.active = false
    this.battleNode.active = false
    stage.clear()
    BattleMgr.clear()
  }

  // What the lesson asks for

  private offerCard(id: number, indexedId: number): void {
    const wanted = this.table.viewOf(id)
    for (const view of this.hand.operateArea.cardComps) {
      const { card } = view
      if (card && !card.selected) card.activated = view.node === wanted
    }
    if (!wanted) return
    UserDataMgr.guideData.checkAndAddGuide(wanted, indexedId)
    wanted.off('guideClicked', this.selectOffered, this)
    wanted.on('guideClicked', this.selectOffered, this)
  }

  private selectOffered(): void {
    this.selectCard(this.step?.cardId ?? 0)
  }

  private offerSpell(id: number, indexedId: number): void {
    const skill = this.spells.find(({ spellId }) => spellId === id)
    if (skill) {
      this.selectedSpell = skill
      skill.activated = true
      UserDataMgr.guideData.checkAndAddGuide(skill.node, indexedId)
      return
    }
    const { treasury } = this
    if (treasury.card?.spellId !== id) return
    this.selectedEquip = treasury
    treasury.card.activated = true
    UserDataMgr.guideData.checkAndAddGuide(treasury.node, indexedId)
  }

  showButtons(seconds = 0): void {
    if (seconds) this.later(seconds, () => this.showButtons())
    else this.btnNode.active = true
  }

  // What the player taps

  private selectCard(id: number): void {
    AudioMgr.inst.playClick()
    const card = this.table.cardOf(id)
    if (!card) return
    this.selectedCard = id
    this.lastCard = id
    card.selected = true
    this.hand.operateArea.layoutmarkDirty = true
    this.btnNode.active = !cardsForTargets.includes(id)
    this.aimWith(card.spell)
  }

  get lastSpellId(): number {
    return this.table.cardOf(this.lastCard)?.spellId ?? 0
  }

  private onSpellTapped(view: SpellComp): void {
    if (this.stepId < firstSkillStep || view !== this.selectedSpell) return
    AudioMgr.inst.playClick()
    view.selected = true
    this.aimWith(view.spell)
  }

  private onEquipTapped(slot: EquipCardComp): void {
    if (slot.card && slot === this.selectedEquip) this.aimWith(slot.card.spell)
  }

  /** Shows whom it will be used on. */
  private aimWith(spell: Spell | null): void {
    this.clearTargets()
    if (!spell) return
    const { self, enemy } = this.table
    const isAttack = spell.id === SpellIds.JINGONG
    const { roleFilter } = spell
    const isForOne = roleFilter?.targetCntMin === 1 && roleFilter.targetCntMax === 1
    if (!isAttack && spell.id !== SpellIds.QISHIERBIAN && !isForOne) return
    const isForEnemy = isAttack || !isForOne || !roleFilter.isAllow(self)
    const seat = isForEnemy ? this.enemyHero : this.selfHero
    const role = isForEnemy ? enemy : self
    role.activate = true
    role.setSelected(true, false)
    seat.updateActiveAndSelect(isAttack)
  }

  clearTargets(): void {
    for (const role of BattleMgr.roles) role.clearOperateStat()
    for (const seat of [this.selfHero, this.enemyHero]) seat.clearActiveSpine()
  }

  private confirm(): void {
    AudioMgr.inst.playClick()
    this.btnNode.active = false
    this.clearTargets()
    const { selectedSpell, selectedEquip, selectedCard, table } = this
    const card = table.cardOf(selectedCard)
    const through = selectedSpell?.spell ?? selectedEquip?.card?.spell
    if (selectedSpell?.spell) this.announce(selectedSpell.spell)
    if (through) {
      this.drawAim(through)
      table.play([selectedCard])
    } else if (card) {
      this.voice(selectedCard)
      table.use(selectedCard)
      uses[card.tmplId]?.(this)
      this.drawAim(card.spell)
    }
    this.forgetSelection()
  }

  private announce(spell: Spell): void {
    const { self } = this.table
    stage.effects?.playSpell(this.selfHero.node, spell)
    AudioMgr.inst.playDub(`${self.hero_id}_spell_${spell.id}`)
  }

  private voice(id: number): void {
    const { self } = this.table
    AudioMgr.inst.playDub(`card_${this.table.cardOf(id)?.spellId}_${self.heroData?.Gender ?? 0}`)
  }

  private drawAim(spell: Spell | null): void {
    const { self } = this.table
    if (spell?.roleFilter?.targetCntMin && !spell.roleFilter.isAllow(self)) {
      this.table.aim(this.selfHero.node, this.enemyHero.node)
    }
  }

  /** The card whose target has just been chosen. */
  playSelected(): void {
    if (!this.selectedCard) return
    this.voice(this.selectedCard)
    this.table.play([this.selectedCard])
    this.forgetSelection()
  }

  private forgetSelection(): void {
    if (this.selectedSpell) Object.assign(this.selectedSpell, { selected: false, activated: false })
    if (this.selectedEquip?.card) this.selectedEquip.card.activated = false
    this.selectedSpell = null
    this.selectedEquip = null
    this.selectedCard = 0
  }
}
