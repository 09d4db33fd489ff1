/*
 * Turns the state of one role into what his seat shows. Setting `roleId` ties card and role
 * together and lets `followRole` take over; `init` fills in the hero and may run again when he
 * changes. The setters write to labels or pass values on to the `Seat…` helpers, which get the
 * card itself to reach its nodes. Parts that a layout may leave out are null and are checked
 * before use. The life bar is the exception to writing at once: it waits for `update`.
 */
import type { CardCountArea } from '#battle/seats/attachments/CardCountArea'
import type { HeldCards } from '#battle/seats/attachments/HeldCards'
import { SeatBubble } from '#battle/seats/SeatBubble'
import { BattleMgr } from '#battle/state/BattleMgr'
import { tellWhyNotRole } from '#battle/state/tellWhy'
import { LoopingMark } from '#battle/table/LoopingMark'
import { DirectionType } from '#common/GameEnum'
import { HeroDataMgr, type HeroItemRecord } from '#common/tables/HeroDataMgr'
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { TableDataMgr } from '#core/TableDataMgr'
import { Clips, type Label, type Node, type Skeleton, type Sprite, type Touch } from '#engine'
import { gameconf, type gamedef } from '#schema/messages'
import { BaseComponent } from '#ui/controls/BaseComponent'
import type { NumLabel } from '#ui/controls/labels/NumLabel'
import { getGameBorder } from '#ui/describe/paths'
import { LivingSkin } from '#ui/runtime/LivingArt'
import { playOnce } from '#ui/runtime/playOnce'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { HeroTips } from '#ui/tips/HeroTips'
import { TipsMgr } from '#ui/tips/TipsMgr'
import { WinMgr } from '#ui/windows/WinMgr'
import { fitSeat } from './fitSeat'
import { followRole } from './followRole'
import type { LifeBar } from './LifeBar'
import { SeatAttachments } from './SeatAttachments'
import { SeatBuffs } from './SeatBuffs'
import { SeatDefeat } from './SeatDefeat'
import { SeatFaceDown } from './SeatFaceDown'
import { SeatFigure } from './SeatFigure'
import { SeatMarks } from './SeatMarks'
import { SeatNumbers } from './SeatNumbers'
import { SeatWatching } from './SeatWatching'

const { HSTStrength, HSTIntellect, HSTSpeed } = gameconf.HeroStatType

/**
 * These are the names of clips on the seat's own node, so a new gesture needs a clip of the same
 * name there.
 */
export type SeatGesture = 'hit' | 'heavy' | 'parry' | 'heal' | 'strike' | 'rise' | 'born'

/** A hero at the table. It follows his role, and decides how each change looks. */
export class HeroCardComp extends BaseComponent {
  // Layouts leave out what they do not show.
  img!: RuntimeImg
  /** Blows shake it; the seat itself belongs to the table's layout. */
  jolt!: Node
  hero_name: Label | null = null
  forceSp!: Sprite
  seatSp: Sprite | null = null
  hpBg: Node | null = null
  hpLabel: NumLabel | null = null
  /** In place of the hit points of a boss who never falls. */
  endlessNode: Node | null = null
  lifeBar: LifeBar | null = null
  /** Where the effects of weapons land. */
  attBg!: Node
  attLabel: NumLabel | null = null
  attriNode: Node | null = null
  secAttriNode: Node | null = null
  strengthNode: Node | null = null
  strengthLabel: NumLabel | null = null
  intellectNode: Node | null = null
  intellectLabel: NumLabel | null = null
  speedNode: Node | null = null
  speedLabel: NumLabel | null = null
  actioningNode: Node | null = null
  actionSkel: Skeleton | null = null
  selectedNode: Node | null = null
  selectSkel: Skeleton | null = null
  cardCountArea: CardCountArea | null = null
  pubCardLabel: Label | null = null
  buildCardLabel: Label | null = null
  held: HeldCards | null = null
  shieldNode: Node | null = null
  borderNode: Node | null = null
  otherUINode: Node | null = null
  /** The pieces of a defeated hero, in the measure of his picture. */
  splitNode: Node | null = null
  comboLabel: Label | null = null
  playerStateIcon: Sprite | null = null
  defeatedNode: Node | null = null
  nicknameLabel: Label | null = null
  figureNode: Node | null = null

  /** Desktops show a tip; set before the role. */
  enableTips = false
  /** It belongs to a scripted lesson. */
  isGuide = false
  currentGuideId = 0
  seatDirection = DirectionType.right
  isTopDir = false

  private role = 0
  /**
   * Null until `init`; `heroId` reads 0 then, just as for a hidden hero.
   */
  private _hero: HeroItemRecord | null = null
  /** 0 is a hidden hero's. */
  private skin: number | null = null
  /**
   * Several changes within a frame set this once, and `update` then draws the bar a single time.
   */
  private hpIsStale = false
  private readonly numbers = new SeatNumbers(this)
  private readonly figureMark = new SeatFigure(this)
  private readonly living = new LivingSkin()
  private readonly marks = new SeatMarks(this)
  readonly buffs = new SeatBuffs(this)
  private readonly bubble = new SeatBubble(this)
  private readonly defeat = new SeatDefeat(this)
  /**
   * Takes `figureMark`, and `faceDown` takes this in turn. Fields are initialised from top to
   * bottom, so the three must keep their order.
   */
  private readonly attachments = new SeatAttachments(this, this.figureMark)
  private readonly faceDown = new SeatFaceDown(this, this.attachments)
  private readonly watching = new SeatWatching(this)
  private readonly focus = new LoopingMark(() => this.node, 'battle/card_prompt/card_prompt', undefined, fitSeat)

  override start(): void {
    this.followMouse = false
    this.node.on('touch-end', this.onClick, this)
    this.figureMark.follow()
  }

  override onDestroy(): void {
    super.onDestroy()
    this.buffs.clear()
    this.bubble.clear()
  }

  // Who sits here

  get roleId(): number {
    return this.role
  }
  set roleId(id: number) {
    // Without this, setting the same id again would attach and follow the role a second time.
    if (id === this.role) return
    this.role = id
    if (this.cardCountArea) this.cardCountArea.roleId = id
    const role = BattleMgr.getRoleById(id)
    // The new id stays even if there is no role yet, and setting it again later does nothing; the
    // role must exist first.
    if (!role) return
    role.heroCard = this
    if (id > 0) this.attachments.attach(role)
    // Comes last, so that `role.heroCard` and the attachments are in place for whatever this
    // brings to the card.
    followRole(this, role)
  }

  /** Spectators who see no hand see no hidden hero either. */
  private get isOther(): boolean {
    // An id of 0 or below is nobody's seat and is treated like the own one.
    return this.role > 0 && (!BattleMgr.isSelf(this.role) || TableDataMgr.isSpectatorNoCard)
  }

  init(hero: HeroItemRecord, skinId = 0): void {
    // Must run before `_hero` is replaced, as `heroId` still has to give the old hero. For the
    // same hero nothing is expected anew, and his next change counts as one.
    if (hero.Id !== this.heroId) this.numbers.expect(hero.Id)
    this._hero = hero
    this.skinId = skinId
    // Written straight to the labels, past `numbers.set`: these are starting values, not changes
    // to be shown.
    if (this.hpLabel) this.hpLabel.num = hero.Hp
    if (this.attLabel) this.attLabel.num = hero.Atk
    // The label was written without the `hp` setter, so the bar has to be told separately.
    this.measureHp()
    this.force = hero.Force
    this.heroName = hero.Name
    this.watching.showPlayer()
    const role = BattleMgr.getRoleById(this.role)
    if (!role) return
    // A known hero of somebody else is turned up. A hidden one has id 0 and stays as he is.
    if (hero.Id && !role.isSelf) this.isFacedown = false
    if (!GameCore.isNative && this.enableTips && !role.isBoss) this.toolTip = HeroTips
    if (!role.isSelf && TableDataMgr.selfIsJudge) this.watching.initSpectatorJudgeNode()
  }

  // How he looks

  get isLeftDir(): boolean {
    return this.seatDirection === DirectionType.left
  }

  get hero(): HeroItemRecord | null {
    return this._hero
  }

  get heroId(): number {
    return this._hero?.Id ?? 0
  }

  get skinId(): number {
    return this.skin ?? 0
  }
  set skinId(skinId: number) {
    // `skin` begins as null and not as 0, so that a hidden hero's 0 still differs at first and
    // loads his picture. Compared with the getter, which gives 0 for null, it would be skipped.
    if (skinId === this.skin) return
    this.skin = skinId
    this.img.loadGameHeroSkin(skinId)
    this.living.show(this.img.node, HeroDataMgr.getHeroSkinData(skinId))
  }

  /** 0 is the border that everybody has. */
  setHeroBorder(itemId: number): void {
    const { borderNode } = this
    if (!borderNode) return
    const { vipData } = UserDataMgr
    const id = itemId || vipData.defaultGameBorderID
    const effect = vipData.getGameBorderIdIsEff(id) ? vipData.getEffPath(id) : undefined
    const picture = ItemDataMgr.getItemDataById(id)?.EffectId
    // An effect hangs below the border node, so the one before must go first. An effect goes
    // before a picture if the border has both.
    borderNode.destroyChildren()
    if (effect) BattleMgr.animateMgr?.playGameBorder(borderNode, effect.path)
    else if (picture) borderNode.need(RuntimeImg).load(getGameBorder(picture))
  }

  set force(force: number) {
    this.forceSp.picture = `battle/hero/force_${force}`
  }

  set heroName(name: string) {
    if (this.hero_name) this.hero_name.text = name
  }

  set playerState(state: number) {
    if (this.playerStateIcon) this.playerStateIcon.picture = `battle/hero/playerstate_${state}`
  }

  set figure(figure: number) {
    this.figureMark.showFigure(figure)
  }

  showTeamFigure(offsetY = 10): void {
    this.figureMark.showTeam(offsetY)
  }

  clickFigure(): void {
    this.figureMark.tap()
  }

  set buffIsRight(isRight: boolean) {
    this.attachments.buffIsRight = isRight
  }

  // Numbers

  /** A boss who can fall counts his hit points like everybody. */
  countHp(): void {
    // The number and the endless sign stand in the same place, so one is switched on as the other
    // goes off.
    if (this.hpLabel) this.hpLabel.node.active = true
    if (this.endlessNode) this.endlessNode.active = false
  }

  set hp(hp: number) {
    if (this.hpLabel) this.numbers.set(this.hpLabel, hp)
    // Needed even without a label, and cheap to repeat: it only marks the bar for the next
    // `update`.
    this.measureHp()
  }

  /** Those that are left, or those that he can have, have changed. */
  measureHp(): void {
    this.hpIsStale = true
  }

  get atk(): number {
    return this.attLabel?.num || 0
  }
  set atk(atk: number) {
    if (this.attLabel) this.numbers.set(this.attLabel, atk)
  }

  set strength(strength: number) {
    this.numbers.setStat(HSTStrength, strength)
  }
  set intellect(intellect: number) {
    this.numbers.setStat(HSTIntellect, intellect)
  }
  set speed(speed: number) {
    this.numbers.setStat(HSTSpeed, speed)
  }

  /** Without any effect. */
  initAttribute(strength: number, intellect: number, speed: number): void {
    // Assigned directly, whereas the setters above go through `setStat`, which may start effects.
    if (this.strengthLabel) this.strengthLabel.num = strength
    if (this.intellectLabel) this.intellectLabel.num = intellect
    if (this.speedLabel) this.speedLabel.num = speed
  }

  initAttriView(): void {
    this.numbers.paintIcons()
  }

  get mainStat(): number {
    return this.numbers.mainStat
  }
  set mainStat(stat: number) {
    this.numbers.showMainStat(stat)
  }

  get mainStatIsStrength(): boolean {
    return this.mainStat === HSTStrength
  }

  playMainStatSpine(trigger: boolean): void {
    this.numbers.playMainStat(trigger)
  }

  set pubCount(count: number) {
    if (this.pubCardLabel) this.pubCardLabel.text = String(count)
    // Row 0 of `held` is for this count, row 1 for the one in `buildCount`.
    this.held?.show(0, count)
  }

  /** A boss counts what he can still draw. */
  set buildCount(count: number) {
    if (this.buildCardLabel) this.buildCardLabel.text = String(count)
    this.held?.show(1, count)
  }

  set comboCount(count: number) {
    if (!this.comboLabel) return
    // A count of 0 hides the label, though its text is still written.
    this.comboLabel.node.active = count > 0
    this.comboLabel.text = StringUtils.Format(words_ch.commbo_count, count)
  }

  override update(): void {
    if (!this.hpIsStale) return
    this.hpIsStale = false
    // Until the role has his highest hit points, those of the hero's record serve; 0 means that
    // neither is known.
    const full = BattleMgr.getRoleById(this.role)?.maxHp || this._hero?.Hp || 0
    // 5 of 20 gives 0.25, while 25 of 20 is held at 1 and -2 at 0. If the full number is unknown
    // the bar is full, which also avoids dividing by 0.
    const share = full ? Math.min(1, Math.max(0, this.hpLabel?.num || 0) / full) : 1
    this.lifeBar?.show(share)
  }

  // Choice and turn

  get activate(): boolean {
    // The marks may have no value before the first choice; that reads as false.
    return this.marks.activate ?? false
  }
  set activate(activate: boolean) {
    this.marks.setActivate(activate)
  }

  get selected(): boolean {
    return this.marks.selected
  }
  set selected(selected: boolean) {
    this.marks.setSelected(selected)
  }

  set isActioning(isActioning: boolean) {
    this.marks.setActioning(isActioning)
    // The end of a turn only takes the mark away; gesture and sound belong to its beginning.
    if (!isActioning) return
    this.play('rise')
    // Heard for the own turn only, not for the turns of others.
    if (!this.isOther) AudioMgr.inst.playUIEffect('ui_match')
  }

  updateActiveAndSelect(attack = false): void {
    this.marks.updateTarget(attack)
  }

  clearActiveSpine(): void {
    this.marks.clearTarget()
  }

  activeTimingGuide(guideId: number): void {
    this.currentGuideId = guideId
    this.focus.show('hero')
  }

  disableTimingGuide(): void {
    this.currentGuideId = 0
    this.focus.hide()
  }

  onClick(): void {
    AudioMgr.inst.playClick()
    const role = BattleMgr.getRoleById(this.role)
    // While the battle waits for a seat, a tap never opens the information. It chooses the seat or
    // tells why that is not possible, and once the choice is decided it does nothing.
    if (BattleMgr.roleSelectable) {
      if (BattleMgr.isDecided()) return
      if (role?.activate) role.tap()
      else if (role) tellWhyNotRole(role)
    } else if (role && UserDataMgr.guideData.isFinishAll && this.heroId) {
      // Reached only when no seat is asked for, the guide is finished and the hero is known; a
      // hidden one has id 0.
      WinMgr.showBattleinfoNatvie(role.id, this.heroId)
    }
  }

  /** In teams of two: the way to the teammate's hand. */
  addOtherUI(): void {
    const role = BattleMgr.getRoleById(this.role)
    if (role) this.attachments.addOtherUI(role)
  }

  // Life and death

  set isDying(isDying: boolean) {
    this.defeat.setDying(isDying)
  }

  get isDead(): boolean {
    return this.defeat.isDead
  }
  set isDead(isDead: boolean) {
    // The way to the teammate's hand closes with his death and opens again if he is revived.
    this.attachments.handIsOpen = !isDead
    this.defeat.setDead(isDead)
  }

  clearShakeTween(): void {
    this.defeat.stopShake()
  }

  stopExplosion(): void {
    this.defeat.stopExplosion()
  }

  set isFacedown(isFaceDown: boolean) {
    // The own hidden hero and those of others look different, so the seat decides here which way
    // applies.
    if (this.isOther) this.faceDown.showOther(isFaceDown)
    else this.faceDown.showOwn(isFaceDown)
  }

  set hpLost(lost: number) {
    this.faceDown.hpLost = lost
  }

  /** Next to him, within `parent`. */
  showChat(message: gamedef.ChatMessage, parent: Node): void {
    this.bubble.show(message, parent)
  }

  hideBubble(): void {
    this.bubble.hide()
  }

  // Effects

  play(gesture: SeatGesture): void {
    // A layout without clips simply shows no gesture.
    this.node.get(Clips)?.play(gesture)
  }

  /** All points of one kind of shield together. */
  updateShieldUI(buffId: number, count: number): void {
    this.buffs.shields.update(buffId, count)
  }

  /** A seal lies on the picture: the hero cannot act. */
  updateFengjinEffect(path: string, show = true): void {
    this.buffs.hold(this.img.node, path, show)
  }

  updateBuffEffect(path: string, show = true): void {
    // Held by the whole seat, while the seal above is held by the picture alone.
    this.buffs.hold(this.node, path, show)
  }

  playHero(path: string): void {
    // The effect starts in the next frame, so it is not in the tree yet when this returns.
    this.nextFrame(() => playOnce(this.node, path))
  }

  updateForceFilter(): void {
    this.attachments.updateForceFilter()
  }

  // The mouse

  override onMouseEnter(touch: Touch): void {
    // A hidden hero gets no tip, but `watching` has to know of the pointer in both cases, as it is
    // told when the pointer leaves too.
    if (this.heroId > 0) super.onMouseEnter(touch)
    this.watching.enter()
  }

  override onMouseLeave(): void {
    super.onMouseLeave()
    this.watching.leave()
  }

  /**
   * Gives null on phones, without a role, or while his highest hit points are 0. The tip gets the
   * role itself rather than its numbers, so it can read later values as well.
   */
  override showTips(touch?: Touch): Node | null {
    const role = BattleMgr.getRoleById(this.role)
    // The card may come under a resting pointer before its numbers are there.
    return GameCore.isNative || !role?.maxHp ? null : TipsMgr.showTip(HeroTips, 'HeroTips', { role }, touch)
  }
}
