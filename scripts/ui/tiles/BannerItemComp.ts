/*
 * Shows an icon, a count and an explanation for one kind of points. Setting the type drives
 * everything: it looks up the text, loads the icon, fills the count and subscribes to later
 * changes. The three parts must therefore be assigned before the type is.
 */
import { BannerItemType } from '#common/enums'
import { JsonUtil } from '#common/JsonUtil'
import { StringUtils } from '#common/StringUtils'
import { word } from '#common/words_ch'
import { GameCore } from '#core/GameCore'
import { type Label, type Node, register, type Touch } from '#engine'
import { WorkShopDataMgr } from '#features/workshop/data/WorkShopDataMgr'
import { BaseComponent } from '#ui/controls/BaseComponent'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { TipsMgr } from '#ui/tips/TipsMgr'
import { WinMgr } from '#ui/windows/WinMgr'

/** Points that are no item, with a word on what they are for. */
export class BannerItemComp extends BaseComponent {
  questionIcon!: Node
  iconImg!: RuntimeImg
  itemCountLabel!: Label
  private type = 0
  private text = ''

  override onLoad(): void {
    if (GameCore.isNative) {
      this.node.on('touch-end', () => {
        // Read at the tap, so the text carries the score of that moment.
        if (this.desc) WinMgr.showConfirm(this.desc)
      })
    }
  }

  get bannerItemType(): BannerItemType {
    return this.type
  }
  /**
   * The type is stored first, because the count and the description both depend on it.
   */
  set bannerItemType(type: BannerItemType) {
    this.type = type
    this.desc = word(`bannerItemTip_${type}`) ?? ''
    this.iconImg.load(`banneritem/${type}`)
    this.updateCount()
    GameCore.onBannerItem(type, this.updateCount, this)
  }

  get desc(): string {
    // Only this type has numbers filled in: a text '{0}/{1}' with a score of 40 and a price of 100
    // reads '40/100'. Missing data counts as 0.
    if (this.type !== BannerItemType.workshopScoreDesign) return this.text
    const { baseInfo } = WorkShopDataMgr.instance
    const price = JsonUtil.get('workshop')?.WorkshopGlobalConf[0]?.DesignHeroNeedScore ?? 0
    return StringUtils.Format(this.text, baseInfo?.design_score ?? 0, price)
  }
  set desc(text: string) {
    // Kept unformatted; without a text there is neither tooltip nor question icon.
    this.text = text
    this.toolTip = text ? 'CommonTips' : null
    this.questionIcon.active = text !== ''
  }

  updateCount(): void {
    const { baseInfo } = WorkShopDataMgr.instance
    // Types other than these two leave the label as it was.
    if (this.type === BannerItemType.workshopScoreDesign) this.itemCountLabel.text = String(baseInfo?.design_score ?? 0)
    if (this.type === BannerItemType.workshopScoreVip) this.itemCountLabel.text = String(baseInfo?.score ?? 0)
  }

  override showTips(touch?: Touch): Node | null {
    return this.text ? TipsMgr.showTip('CommonTips', this.desc, touch) : null
  }

  clickQuestion(touch: Touch): void {
    this.showTips(touch)
  }

  override onDestroy(): void {
    // Ends the subscription made with the type, so that no update reaches a destroyed item.
    GameCore.removeAll(this)
    super.onDestroy()
  }
}
register('BannerItemComp', BannerItemComp)
