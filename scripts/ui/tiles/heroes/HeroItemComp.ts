/*
 * Draws one hero as a tile: picture, border, numbers and the marks that say whether he is owned,
 * chosen, banned or new. Setting heroId drives the rest: it looks up the table row, picks the skin
 * and fills the labels, or empties the tile when there is no row. The switches usePveAttri,
 * enableOrginSkin and showZsl are read when heroId or isOwn is set, so they have to be set first.
 * Several marks share one mask and one icon, where the last one set wins. Nodes come from a static
 * pool, and clear takes a tile back to its starting state.
 */
import { HeroAliveState, WarningType } from '#common/GameEnum'
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import { TilePool } from '#core/assets/TilePool'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { type Label, type Node, node, Opacity, Sprite, type Touch } from '#engine'
import { PbValueUtil } from '#network/PbValueUtil'
import { BaseComponent } from '#ui/controls/BaseComponent'
import { CountdownLabel } from '#ui/controls/labels/CountdownLabel'
import type { NumLabel } from '#ui/controls/labels/NumLabel'
import { badges, setMark } from '#ui/controls/marks/marks'
import { updateAttriView } from '#ui/describe/attributes'
import { getGameBorder, getSkinResId } from '#ui/describe/paths'
import { missingMark } from '#ui/look/look'
import { growth, seenScale } from '#ui/look/phones'
import { createCountdownLabel, createHeroItem } from '#ui/prefabs/widgetFactories'
import { LivingSkin } from '#ui/runtime/LivingArt'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { EfeMgr } from '#ui/scene/EfeMgr'
import { HeroTips } from '#ui/tips/HeroTips'
import { TipsMgr } from '#ui/tips/TipsMgr'

/**
 * Whatever PbValueUtil.tonumber accepts, so numbers from tables and from the player's data can be
 * passed in unconverted.
 */
type Value = Parameters<typeof PbValueUtil.tonumber>[0]

const veil = 'battle/select2v2/mask'
/** How much larger the attributes become: there is room for no more. Where they could not be read then, they go. */
const attributes = { most: 1.15, needed: 1.6 }
/**
 * The empty picture of None takes the mark off.
 */
const aliveStates = {
  [HeroAliveState.Lost]: 'battle/hero/icon_defeated',
  [HeroAliveState.Win]: 'battle/hero/icon_winner',
  [HeroAliveState.Ban]: 'battle/hero/bg_jy',
  [HeroAliveState.None]: '',
}
/** The tile of a hero, with all marks that lists and pick windows put on it. */
export class HeroItemComp extends BaseComponent {
  private static readonly nodePool = new TilePool(createHeroItem, node => node.get(HeroItemComp))

  img!: RuntimeImg
  borderNode!: RuntimeImg
  /** Of the hero's quality, until the player's own border takes its place. */
  frame!: Sprite
  /** All that is written on the tile. */
  info!: Node
  force!: Sprite
  hero_name!: Label
  hpLabel!: NumLabel
  attLabel!: NumLabel
  /** Life and attack, in the upper right corner. */
  values!: Node
  /**
   * Hidden in two independent ways: hideAttriNode switches it off, seenAt scales it to 0.
   * Switching it on again in clear therefore leaves the scale alone.
   */
  attriNode!: Node
  strengthbg!: Sprite
  intellectBg!: Sprite
  speedBg!: Sprite
  strengthLabel!: NumLabel
  intellectLabel!: NumLabel
  speedLabel!: NumLabel
  rareIcon!: Node
  selectedBorder!: Node
  /**
   * Shared by preSelected, selectedComfirm, usedInLadder and setAliveState. Taking one of these
   * marks off can also remove the shade that another put there.
   */
  mask!: Sprite
  /** Chosen for good, or in the team already. */
  usedIcon!: Sprite
  preNode!: Sprite
  recommendNode!: Sprite
  heroAliveState!: Sprite
  /** Free with the gods' token. */
  zslNode!: Node
  newIcon!: Sprite

  /** A hero who is not owned may be marked as free with the gods' token. */
  showZsl = false
  /** The attributes that the player has trained, not those of the table. */
  usePveAttri = false
  /** Off: the skin that the player has chosen. */
  enableOrginSkin = true
  /** The tip ends above this height of the screen. */
  tipFloor = Number.NEGATIVE_INFINITY

  private hero = 0
  /**
   * 0 stands for no skin. As the setter ignores an id equal to this one, showNobody must bring it
   * back to 0, or the same hero would get no picture on a reused tile.
   */
  private skin = 0
  private tips = false
  private isSelected = false
  private isRecommended = false
  private isPreSelected = false
  private isConfirmed = false
  private isBanned = false
  private fresh = false
  /**
   * This and the three nodes below are made when first needed, then kept and reused for later
   * heroes.
   */
  private notOwned: Node | null = null
  private newGetMask: Node | null = null
  private countdown: CountdownLabel | null = null
  private shine: Node | null = null
  private readonly living = new LivingSkin()

  // Tiles for reuse

  static createNode(forceNew = false): Node | null {
    return HeroItemComp.nodePool.take(forceNew)
  }

  static returnNode(tile: Node): void {
    HeroItemComp.nodePool.giveBack(tile)
  }

  static clearPool(): void {
    HeroItemComp.nodePool.clear()
  }

  /** As wide as its place in a list. */
  fitWidth(width: number): void {
    // A tile 200 wide in a place of 150 gets the scale 0.75; the height shrinks along with it.
    this.node.scale = width / this.node.width
  }

  override start(): void {
    // Nothing else here sets seenAt, so a fitWidth after this point does not adjust the letters
    // again.
    this.seenAt = seenScale(this.node)
  }

  /** How small it is shown: what is written on it can still be read. */
  private set seenAt(scale: number) {
    this.hero_name.seenAt = scale
    this.values.scale = growth(this.attLabel.letters, scale)
    const needed = growth(this.strengthLabel.letters, scale)
    // A needed growth of 1.1 is used as it is, 1.4 is cut to 1.15, and at 1.7 the attributes
    // vanish.
    this.attriNode.scale = needed > attributes.needed ? 0 : Math.min(needed, attributes.most)
  }

  // The hero

  get id(): number {
    return this.hero
  }

  get heroId(): number {
    return this.hero
  }
  set heroId(id: number) {
    // Kept even when the tables do not know the id: the tile is then empty, and showTips finds no
    // row either.
    this.hero = id
    const row = HeroDataMgr.getHeroCard(id)
    if (!row) {
      this.showNobody()
      return
    }
    this.skinId = UserDataMgr.heroData.getHeroSkinId(id, this.enableOrginSkin)
    this.initHpAndAtk(row.Hp, row.Atk)
    this.info.active = true
    this.force.picture = `battle/hero/force_${row.Force ?? 0}`
    this.hero_name.text = row.Name
    this.borderNode.load('battle/hero/border')
    this.frame.picture = `kit/hero_${row.Quality ?? 1}`
    this.updateAttributes(row)
    // A hero whom the player does not have gives no record here, so the table's defaults are shown
    // even with usePveAttri on.
    const own = this.usePveAttri ? UserDataMgr.heroData.getHeroById(id) : undefined
    if (own) this.initAttribute(own.strength, own.intellect, own.speed)
    else {
      this.initAttribute(
        HeroDataMgr.getHeroStengthDefault(id),
        HeroDataMgr.getHeroIntelelctDefault(id),
        HeroDataMgr.getHeroSpellDefault(id),
      )
    }
    this.isSuperRare = HeroDataMgr.isSuperRare(row)
    // Assigns the stored choice again, so that toolTip is set anew for the changed hero.
    this.enableTips = this.tips
  }

  get skinId(): number {
    return this.skin
  }
  set skinId(id: number) {
    if (id === this.skin) return
    this.skin = id
    this.img.load(id ? `hero/${getSkinResId(id)}` : '')
    // Runs for 0 as well, so that the living picture is told about the change when the tile is
    // emptied.
    this.living.show(this.img.node, HeroDataMgr.getHeroSkinData(id))
  }

  initHpAndAtk(hp: Value, atk: Value): void {
    const life = PbValueUtil.tonumber(hp)
    this.hpLabel.num = life
    // Beside the heart there is room for two digits.
    this.hpLabel.node.scale = life < 100 ? 1 : 0.8
    this.attLabel.num = PbValueUtil.tonumber(atk)
  }

  initAttribute(strength: Value, intellect: Value, speed: Value): void {
    this.strengthLabel.num = PbValueUtil.tonumber(strength)
    this.intellectLabel.num = PbValueUtil.tonumber(intellect)
    this.speedLabel.num = PbValueUtil.tonumber(speed)
  }

  updateAttributeView(mainStat = -1): void {
    // The empty row says nothing about the hero, so the main attribute can only come from
    // mainStat.
    this.updateAttributes({}, mainStat)
  }

  hideAttriNode(): void {
    this.attriNode.active = false
  }

  set isSuperRare(rare: boolean) {
    this.rareIcon.active = rare
    // The effect is played once and hangs on rareIcon, so it hides and returns with the icon for
    // later heroes.
    if (rare) this.shine ??= EfeMgr.playRuntimeSpine(this.rareIcon, 'UI/superrace/superrace', true, 0.8)
  }

  setMask(grey: boolean): void {
    this.img.gray = grey
  }

  /** 0 is the border that everybody has. */
  setHeroBorder(itemId: number): void {
    // Call it after heroId, which loads the common border and the quality frame again. An effect
    // from vipData goes before the EffectId of the item's row; with neither, the frame stays as it
    // is.
    const { vipData } = UserDataMgr
    const id = itemId || vipData.defaultGameBorderID
    const effect = vipData.getGameBorderIdIsEff(id) ? vipData.getEffPath(id) : undefined
    const row = ItemDataMgr.getItemDataById(id)
    // Effects are children of the border, so an earlier one has to go before the next is played.
    this.borderNode.node.destroyChildren()
    if (effect || row?.EffectId) this.frame.picture = ''
    if (effect) EfeMgr.playRuntimeSpine(this.borderNode.node, effect.path, true, 0.75)
    else if (row?.EffectId) this.borderNode.load(getGameBorder(row.EffectId))
  }

  private updateAttributes(row: Parameters<typeof updateAttriView>[0], mainStat?: number): void {
    updateAttriView(
      row,
      this.strengthbg,
      this.strengthLabel,
      this.speedBg,
      this.speedLabel,
      this.intellectBg,
      this.intellectLabel,
      mainStat,
    )
  }

  private showNobody(): void {
    // Through the setter, which also clears the picture.
    this.skinId = 0
    this.borderNode.node.destroyChildren()
    this.borderNode.load('')
    this.frame.picture = ''
    this.info.active = false
    this.isSuperRare = false
    this.retellTips()
  }

  // Marks

  set isOwn(own: boolean) {
    // Depends on showZsl and the current hero, so set it after both. A hero who is neither owned
    // nor free gets the mark of a missing one; owned heroes get neither sign.
    const free = !own && this.showZsl && UserDataMgr.itemData.hasGodsToken && HeroDataMgr.heroCanTokenFree(this.hero)
    this.zslNode.active = free
    const missing = !own && !free
    if (missing && !this.notOwned) {
      this.notOwned = missingMark({ w: 191, h: 266 }, -40)
      // Placed two short of the end, so that the last two children stay behind it in the order.
      this.node.addChild(this.notOwned, this.node.children.length - 2)
    }
    if (this.notOwned) this.notOwned.active = missing
  }

  get isNew(): boolean {
    return this.fresh
  }
  /** Nothing dims a new hero. */
  set isNew(isNew: boolean) {
    // The same flag that setWarningType sets, but without touching the badge.
    this.fresh = isNew
    this.mask.picture = isNew ? '' : veil
  }

  setWarningType(type = WarningType.None, isNew = false): void {
    // The flag does not follow from the type: a badge may be shown while isNew is false, and then
    // isInViewRect reports nothing.
    this.fresh = isNew
    setMark(this.newIcon, badges[type])
  }

  /** Received things that were owned before lie in the shade. */
  isNewGet(isNew: boolean): void {
    if (!this.newGetMask) {
      // No shade is needed and none was made yet, so a tile that never needs one does without the
      // node.
      if (isNew) return
      this.newGetMask = node('newGetMask')
      this.newGetMask.add(Sprite, { picture: veil })
      this.newGetMask.add(Opacity, { value: 150 })
      this.node.addChild(this.newGetMask, this.node.children.length - 1)
    }
    this.newGetMask.active = !isNew
  }

  get expiredTime(): number {
    return this.countdown?.expireTime ?? 0
  }
  set expiredTime(seconds: number) {
    // A time of 0 creates no label, but is passed on to one that exists. If no label can be made,
    // the getter goes on answering 0.
    if (seconds && !this.countdown) {
      this.countdown = createCountdownLabel()?.need(CountdownLabel) ?? null
      if (this.countdown) {
        this.countdown.node.y = -50
        this.node.addChild(this.countdown.node)
      }
    }
    if (this.countdown) this.countdown.expireTime = seconds
  }

  get usedInLadder(): boolean {
    // Read from the icon, which selectedComfirm uses too, and not from a field of its own.
    return this.usedIcon.node.active
  }
  set usedInLadder(used: boolean) {
    setMark(this.usedIcon, used ? 'battle/hero/used_inladder' : '')
    setMark(this.mask, used ? 'battle/hero/role_mask_8' : '')
  }

  /** How the hero fared in a series of games. */
  setAliveState(state: HeroAliveState): void {
    setMark(this.heroAliveState, aliveStates[state])
    // None lifts the mask whoever put it on, so set the state before marks that need the mask.
    setMark(this.mask, state === HeroAliveState.None ? '' : veil)
  }

  get selected(): boolean {
    return this.isSelected
  }
  set selected(selected: boolean) {
    this.isSelected = selected
    this.selectedBorder.active = selected
  }

  get recommend(): boolean {
    return this.isRecommended
  }
  set recommend(recommended: boolean) {
    this.isRecommended = recommended
    this.recommendNode.node.active = recommended
  }

  /** By the player or by a teammate. */
  setRecommend(own = true): void {
    this.recommendNode.picture = `battle/select2v2/${own ? 'recommend' : 'recommendFriend'}`
  }

  get preSelected(): boolean {
    return this.isPreSelected
  }
  set preSelected(selected: boolean) {
    this.isPreSelected = selected
    // The mask goes along with the sign in both directions, which selectedComfirm has to allow
    // for.
    setMark(this.preNode, selected ? 'battle/select2v2/preselect' : '')
    setMark(this.mask, selected ? veil : '')
  }

  get selectedComfirm(): boolean {
    return this.isConfirmed
  }
  set selectedComfirm(confirmed: boolean) {
    this.isConfirmed = confirmed
    setMark(this.usedIcon, confirmed ? 'battle/select2v2/select' : '')
    // Taking the confirmation back only removes the icon: an earlier preselection or
    // recommendation does not return.
    if (!confirmed) return
    if (this.isPreSelected) {
      this.preSelected = false
      // Ending the preselection has just lifted the mask, but a confirmed hero stays dimmed.
      setMark(this.mask, veil)
    }
    if (this.isRecommended) this.recommend = false
  }

  get selectedBan(): boolean {
    return this.isBanned
  }
  set selectedBan(banned: boolean) {
    this.isBanned = banned
    // Lifting the ban leaves the sign in place; setAliveState(None) removes it, as clear does.
    if (banned) this.setAliveState(HeroAliveState.Ban)
  }

  // Tips and lists

  get enableTips(): boolean {
    return this.tips
  }
  set enableTips(enabled: boolean) {
    this.tips = enabled
    this.toolTip = enabled ? HeroTips : null
  }

  override showTips(_touch?: Touch): Node | null {
    if (!HeroDataMgr.getHeroCard(this.hero)) return null
    const tip = TipsMgr.showTip(HeroTips, 'HeroTips', { heroId: this.hero }, null, this.node.toWorld(222, -100))
    // With a floor of 100 and a tip 300 high, a y of 250 is raised to 400. The default of minus
    // infinity changes nothing.
    if (tip) tip.y = Math.max(tip.y, this.tipFloor + tip.height)
    return tip
  }

  isInViewRect(visible: boolean): void {
    // The tile keeps its own flag, so another call with true reports the hero again.
    if (visible && this.isNew) UserDataMgr.heroData.consumeNewGet(this.hero)
  }

  recover(): void {
    HeroItemComp.returnNode(this.node)
  }

  /** As a new tile, whatever it showed. */
  clear(): void {
    // Set directly, as there is no row to look up; showNobody then empties what heroId had filled.
    this.hero = 0
    this.showNobody()
    this.showZsl = false
    this.usePveAttri = false
    this.enableOrginSkin = true
    this.tipFloor = Number.NEGATIVE_INFINITY
    this.attriNode.active = true
    // Hides both the token sign and the mark of a missing hero, whatever the player owns.
    this.isOwn = true
    this.isNewGet(true)
    this.setWarningType()
    this.expiredTime = 0
    this.selected = false
    this.recommend = false
    this.preSelected = false
    this.selectedComfirm = false
    this.selectedBan = false
    // Needed after selectedBan, which does not take the sign of the ban away by itself.
    this.setAliveState(HeroAliveState.None)
    this.setMask(false)
    this.enableTips = false
  }
}
