import { CardDataMgr } from '#common/tables/CardDataMgr'
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import type { BuildCardConfRow, ItemPair } from '#common/tables/rows'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Label, Node, Sprite, Touch } from '#engine'
import { gameconf } from '#schema/messages'
import { BaseComponent } from '#ui/controls/BaseComponent'
import type { CountdownLabel } from '#ui/controls/labels/CountdownLabel'
import type { NumLabel } from '#ui/controls/labels/NumLabel'
import { missingMark } from '#ui/look/look'
import { readable } from '#ui/look/phones'
import { LivingArt } from '#ui/runtime/LivingArt'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { CardTips } from '#ui/tips/CardTips'
import { TipsMgr } from '#ui/tips/TipsMgr'
import { openCardInfo } from '#ui/ways/openCardInfo'
import { type CardModel, cardOfTemplate } from './cardModel'
import { showRequirements } from './requirementBadges'

/** Of a card's name. */
const minNameSize = 20
/** Names of four letters fill the card then; a larger one would leave it. */
const maxNameSize = 40
/** Beside the name, both together. */
const nameMargins = 16
/** As the player sees it, however small the card is shown. */
const minSeenSize = 13

/** What the small and the large view of a deck's card share. */
export abstract class BuildCardView extends BaseComponent {
  cardImg!: RuntimeImg
  /** Everything that lies over the art. */
  over!: Node
  frame!: Sprite
  cardName!: Label
  /** The column of requirements. */
  buildComp!: Node
  numLabel!: NumLabel
  countdownLabel!: CountdownLabel
  itemIcon!: RuntimeImg
  countLabel!: Label
  /** Holds what tells that the card is not owned. */
  ownLabelNode!: Node
  usedNode!: Node
  selectedNode!: Node
  blackBg!: Node
  icon_new!: Node

  scale = 1
  showOwnstatu = true
  /** Whether a selected card shows it. */
  selectedable = false
  protected card = 0
  protected model: CardModel | null = null
  protected readonly living = new LivingArt(257, 350)
  private owned = false
  private fresh = false
  private chosen = false
  private tips = true
  private notOwned: Node | null = null

  /** The art's path without its id. */
  protected abstract readonly folder: string
  protected abstract readonly back: string

  get cardId(): number {
    return this.card
  }
  set cardId(id: number) {
    this.card = id
    this.showTemplate(this.row?.TemplateId ?? 0)
    this.node.scale = this.scale
    if (this.showOwnstatu) this.showOwnership()
  }

  /** Whether the player has the card, and for how long. */
  protected showOwnership(): void {
    const record = UserDataMgr.buildCardData.getCard(this.card)
    this.isOwn = !!record
    this.expiredTime = record?.expire_time ?? 0
  }

  get templateId(): number {
    return this.row?.TemplateId ?? 0
  }
  /** For cards that are no build cards. */
  set templateId(id: number) {
    this.card = 0
    this.showTemplate(id)
  }

  get isDynamic(): boolean {
    return this.row?.IsDynamic ?? false
  }

  protected get row(): BuildCardConfRow | undefined {
    return CardDataMgr.GetBuildCardData(this.card)
  }

  private showTemplate(id: number): void {
    this.model = cardOfTemplate(id)
    this.updateUI()
    this.enableTip = this.tips
  }

  updateUI(): void {
    const { model } = this
    const isBuildCard = model?.category === gameconf.CardCategoryType.CCATTBuild
    this.cardName.text = isBuildCard ? model.name : ''
    const quality = this.row?.Quality
    this.frame.picture = quality ? CardDataMgr.getCardQualityRes(quality) : ''
    if (isBuildCard) showRequirements(this.buildComp, model)
    else this.buildComp.destroyChildren()
    this.updateCardView()
  }

  /** The art: a card's back, a picture or a moving figure. */
  updateCardView(): void {
    const { model } = this
    if (model && this.isDynamic) {
      this.cardImg.load('')
      this.living.play(this.node, `card/${model.tmplId}/${model.tmplId}`)
    } else {
      this.living.stop()
      this.cardImg.load(model ? this.folder + model.tmplId : this.back)
    }
  }

  // Marks

  get isOwn(): boolean {
    return this.owned
  }
  set isOwn(own: boolean) {
    this.owned = own
    const missing = !own && this.showOwnstatu
    if (missing && !this.notOwned) {
      const { width, height } = this.node
      this.notOwned = missingMark({ w: width, h: height }, -0.09 * height)
      this.ownLabelNode.addChild(this.notOwned)
    }
    if (this.notOwned) this.notOwned.active = missing
  }

  get isNew(): boolean {
    return this.fresh
  }
  set isNew(isNew: boolean) {
    this.fresh = isNew
    this.icon_new.active = isNew
  }

  set expiredTime(seconds: number) {
    this.countdownLabel.expireTime = seconds
  }

  /** A view stands for one card, however many there are. */
  set count(_count: number) {
    this.numLabel.node.active = false
  }

  /** What came in place of a card that the player had. */
  set convertItem({ Id, Count }: ItemPair) {
    this.ownLabelNode.active = false
    this.itemIcon.load(ItemDataMgr.getItemIconRes(Id))
    this.countLabel.text = String(Count)
    this.blackBg.active = true
  }

  set isUsed(used: boolean) {
    this.usedNode.active = used
  }

  get selected(): boolean {
    return this.chosen
  }
  set selected(selected: boolean) {
    this.chosen = selected
    if (this.selectedable || !selected) this.selectedNode.active = selected
  }

  /** How small the row is in which the card lies: its name stays readable, or goes where there is no room for it. */
  set seenAt(scale: number) {
    const size = readable(scale, minSeenSize)
    this.cardName.size = Math.max(minNameSize, size)
    this.cardName.seenAt = scale
    this.cardName.node.active = size <= maxNameSize
  }

  /** Another card may lie over the right of it: its name keeps to what is seen. */
  set seenWidth(width: number) {
    this.cardName.node.width = width - nameMargins
    this.cardName.node.x = (width - this.node.width) / 2
  }

  setScale(scale: number): void {
    this.node.scale = scale
  }

  // Tips and lists

  set enableTip(enabled: boolean) {
    this.tips = enabled
    this.toolTip = enabled && this.model ? CardTips : null
  }

  override showTips(touch?: Touch): Node | null {
    return GameCore.isNative || !this.model ? null : TipsMgr.showTip(CardTips, 'CardTips', this.model, touch)
  }

  showCardInfoWin(): void {
    const tmplId = this.templateId || this.model?.tmplId
    if (tmplId) openCardInfo(this.node, { tmplId, isDynamic: this.isDynamic, enableOwnStatu: this.showOwnstatu })
  }

  isInViewRect(visible: boolean): void {
    if (visible && this.fresh) UserDataMgr.buildCardData.consumeNewGet(this.card)
  }

  clear(): void {
    this.card = 0
    this.model = null
    this.cardName.text = ''
    this.frame.picture = ''
    this.cardImg.load('')
    this.itemIcon.load('')
    this.countLabel.text = ''
    this.ownLabelNode.active = true
    this.living.stop()
  }
}
