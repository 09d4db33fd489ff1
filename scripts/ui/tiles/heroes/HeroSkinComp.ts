import { WarningType } from '#common/GameEnum'
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import type { HeroSkinConfRow } from '#common/tables/rows'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Component, clamp, Label, type Node, type Sprite } from '#engine'
import { badges, setMark } from '#ui/controls/marks/marks'
import { readable } from '#ui/look/phones'
import { LivingSkin } from '#ui/runtime/LivingArt'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { WinMgr } from '#ui/windows/WinMgr'
import { besideSign } from './movingSign.pieces'

/** Letters of a name that have room beside each other; a longer one parts after that of the hero. */
const oneLine = () => (readable() > 17 ? 6 : 8)
/** The ribbon grows upwards with the name. */
const ribbon = { foot: -115, heights: () => [40, Math.max(58, 2.8 * readable())] } as const

/** The tile of a hero's skin. */
export class HeroSkinComp extends Component {
  runtimeImg!: RuntimeImg
  frame!: Sprite
  ribbon!: Sprite
  skin_name!: Label
  hero_name!: Label
  qualityIcon!: Sprite
  newIcon!: Sprite
  selectedBorder!: Node
  isUsing!: Node
  notOwnNode!: Node
  /** The mark of skins that move. */
  dymic!: Node
  /** Received things that were owned before lie in the shade. */
  mask!: Node

  showDymic = true
  isNew = false
  /** Lists set it on all their tiles; a skin has no tip. */
  enableTips = false
  private skin = 0
  private hero = 0
  private chosen = false
  private readonly living = new LivingSkin()

  get id(): number {
    return this.skin
  }

  get skinId(): number {
    return this.skin
  }
  set skinId(id: number) {
    this.skin = id
    this.updateView()
  }

  get heroId(): number {
    return this.hero
  }

  private get row(): HeroSkinConfRow | undefined {
    return HeroDataMgr.getHeroSkinData(this.skin)
  }

  updateView(): void {
    const { row } = this
    this.hero = row?.HeroId ?? 0
    if (row) this.runtimeImg.loadSkinIcon(row.Id, true)
    else this.runtimeImg.load('')
    this.living.show(this.runtimeImg.node, row)
    const name = besideSign(row?.Name ?? '')
    const parts = name.length > oneLine() && name.includes('·')
    const height = ribbon.heights()[Number(parts)]!
    Object.assign(this.ribbon.node, { height, y: ribbon.foot + height / 2 })
    this.skin_name.node.height = height - 4
    this.skin_name.text = parts ? name.replace('·', '\n') : name
    const heroName = HeroDataMgr.getHeroCard(this.hero)?.Name ?? ''
    this.hero_name.text = heroName
    // Most skins carry the hero's name in their own.
    this.hero_name.node.active = !row?.Name.includes(heroName)
    // The first quality is that of the look a hero comes with.
    const quality = clamp((row?.Quality ?? 0) - 1, 1, 5)
    this.frame.picture = row ? `kit/skin_${quality}` : ''
    this.ribbon.node.active = !!row
    this.qualityIcon.picture = row ? HeroDataMgr.getSkinQualityRes(row.Quality) : ''
    this.notOwnNode.active = !!row && !this.isOwn(row)
    this.showDymicTag()
  }

  private isOwn({ Id, HeroId }: HeroSkinConfRow): boolean {
    if (UserDataMgr.skinData.isOwnSkin(Id)) return true
    return HeroDataMgr.getHeroCard(HeroId)?.OriginSkin === Id && UserDataMgr.heroData.hasHero(HeroId)
  }

  showDymicTag(): void {
    this.dymic.active = this.showDymic && !!this.row?.IsDynamic
  }

  /** How small the list shows it: that much larger its letters must be. */
  set seenAt(scale: number) {
    for (const words of [this.skin_name, this.dymic.getDeep(Label)!]) words.seenAt = scale
  }

  set skinIsUsing(using: boolean) {
    this.isUsing.active = using
  }

  get notOwnActive(): boolean {
    return this.notOwnNode.active
  }

  get selected(): boolean {
    return this.chosen
  }
  set selected(selected: boolean) {
    this.chosen = selected
    this.selectedBorder.active = selected
  }

  setWarningType(type = WarningType.None, isNew = false): void {
    this.isNew = isNew
    setMark(this.newIcon, badges[type])
  }

  isNewGet(isNew: boolean): void {
    this.mask.active = !isNew
  }

  /** Tells how to come by the skin. */
  onClickGetWay(): void {
    const text = this.row?.HowToGet
    if (text) WinMgr.showConfirm(text)
  }

  isInViewRect(visible: boolean): void {
    if (visible && this.isNew) UserDataMgr.skinData.consumeNewGet(this.skin)
  }
}
