import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Component, type Label, type Node, Sprite, sprite } from '#engine'
import { seenScale } from '#ui/look/phones'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'

const series = 'battle/selectbest2v2'

/** The head of a hero in lists from which he is picked. It has room for one badge: the last one written. */
export class LadderHeroItemComp extends Component {
  bgSp!: Sprite
  selectedNode!: Node
  forceSp!: Sprite
  rareSp!: Sprite
  heroImg!: RuntimeImg
  freeNode!: Node
  statuSp!: Sprite
  heroNameLabel!: Label
  deckCountLabel!: Label
  /** Behind the number of decks. */
  deckCountNode!: Node
  showDeckCountLabel = true
  /** What the list keeps with the head. */
  deckId = 0
  userId = 0
  roleId = 0
  private _heroId = 0
  private _self = false
  /** As last written. */
  private readonly marks = { selected: false, isPreselect: false, isBan: false, isRecommend: false, isConfirm: false }

  override start(): void {
    for (const words of [this.heroNameLabel, this.deckCountLabel]) words.seenAt = seenScale(words.node)
  }

  get heroId(): number {
    return this._heroId
  }

  setData(heroId: number, isFree = false): void {
    this._heroId = heroId
    this.freeNode.active = isFree
    this.deckCountNode.active = false
    const hero = HeroDataMgr.getHeroCard(heroId)
    if (!hero) return
    this.heroNameLabel.text = hero.Name
    this.showHero(heroId)
    this.forceSp.picture = `base/baseui/force_${hero.Force}`
    this.rareSp.node.active = !!hero.Rarity
    this.rareSp.picture = `base/baseui/head_rare_${hero.Rarity ?? 0}`
    this.deckCount = UserDataMgr.deckData.getHeroDeckCount(heroId)
  }

  protected showHero(heroId: number): void {
    this.heroImg.loadHeroHead(heroId)
  }

  /** The player's own decks of the hero, unless the list is somebody else's. */
  set deckCount(decks: number) {
    this.deckCountNode.active = this.showDeckCountLabel && decks > 0
    this.deckCountLabel.text = String(decks)
  }

  // How far the choice has come

  get selected(): boolean {
    return this.marks.selected
  }
  set selected(selected: boolean) {
    this.marks.selected = selected
    this.selectedBorder = selected
  }

  /** The frame alone. */
  set selectedBorder(shown: boolean) {
    this.selectedNode.active = shown
    this.selectedNode.y = 0
  }

  /** Chosen, but not yet for good. */
  get isPreselect(): boolean {
    return this.marks.isPreselect
  }
  set isPreselect(preselected: boolean) {
    this.marks.isPreselect = preselected
    this.selectedNode.active = preselected
    if (!preselected) return
    this.selectedNode.y = 16
    this.selectedNode.need(Sprite).picture = `${series}/preselect`
  }

  get isSelf(): boolean {
    return this._self
  }
  /** Of the player's own list; set before `isRecommend`. */
  set isSelf(own: boolean) {
    this._self = own
    this.bgSp.picture = `popup/ladder/herohead_bg${own ? 'hover' : 'normal'}`
  }

  private badge(picture: string, y = 0): void {
    this.statuSp.picture = picture
    this.statuSp.node.active = picture !== ''
    this.statuSp.node.y = y
  }

  set hasChoosed(chosen: boolean) {
    this.badge(chosen ? 'popup/ladder/bg_ts_ysz' : '')
  }

  set isOwn(own: boolean) {
    this.badge(own ? '' : 'popup/ladder/bg_ts_wyy')
  }

  get isBan(): boolean {
    return this.marks.isBan
  }
  set isBan(banned: boolean) {
    this.marks.isBan = banned
    this.badge(banned ? `${series}/bg_ts_jy` : '')
  }

  get isRecommend(): boolean {
    return this.marks.isRecommend
  }
  set isRecommend(recommended: boolean) {
    this.marks.isRecommend = recommended
    this.badge(recommended ? `${series}/bg_ts_${this._self ? 'hytj' : 'wdtj'}` : '', -22)
  }

  get isSelectConfirm(): boolean {
    return this.marks.isConfirm
  }
  set isSelectConfirm(confirmed: boolean) {
    this.marks.isConfirm = confirmed
    this.badge(confirmed ? `${series}/bg_ts_yxz` : '')
  }

  /** Stays as long as the head. */
  set isTeamerSelectConfirm(confirmed: boolean) {
    if (confirmed && !this.node.child('mate'))
      this.node.addChild(sprite('mate', { picture: `${series}/teamer_selected`, y: -22 }).node)
  }

  set otherSideSelected(selected: boolean) {
    this.heroImg.gray = selected
    this.bgSp.grey = selected
  }
}
