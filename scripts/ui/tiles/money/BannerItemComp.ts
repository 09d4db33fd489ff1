/*
 * Shows points that are not items: an icon, their number and a word on their use. Setting
 * `bannerItemType` loads word and icon, shows the count and asks GameCore to call `updateCount`
 * for that type. The numbers come from `bannerPoints`, where each feature enters its own counter.
 */
import type { BannerItemType } from '#common/GameEnum'
import { word } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import type { Label, Node, Touch } from '#engine'
import { BaseComponent } from '#ui/controls/BaseComponent'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { CommonTips } from '#ui/tips/CommonTips'
import { TipsMgr } from '#ui/tips/TipsMgr'
import { WinMgr } from '#ui/windows/WinMgr'

/**
 * `count` is asked anew at each update. Without `describe` the word is shown as it is written.
 */
interface Points {
  count(): number
  /** Puts figures into the word on what they are for. */
  describe?(text: string): string
}

/** Who counts each kind of points, by its `BannerItemType`; its feature enters itself. */
export const bannerPoints: Partial<Record<number, Points>> = {}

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
        // Read at the tap, so the figures in the word are those of that moment.
        if (this.desc) WinMgr.showConfirm(this.desc)
      })
    }
  }

  get bannerItemType(): BannerItemType {
    return this.type
  }
  set bannerItemType(type: BannerItemType) {
    this.type = type
    this.desc = word(`bannerItemTip_${type}`) ?? ''
    this.iconImg.load(`banneritem/${type}`)
    this.updateCount()
    GameCore.onBannerItem(type, this.updateCount, this)
  }

  get desc(): string {
    // Reading can fill in figures, while `text` keeps the word as written, ready to be filled
    // again.
    return bannerPoints[this.type]?.describe?.(this.text) ?? this.text
  }
  set desc(text: string) {
    this.text = text
    this.toolTip = text ? CommonTips : null
    this.questionIcon.active = text !== ''
  }

  updateCount(): void {
    const points = bannerPoints[this.type]
    // Points nobody has entered leave the label as it is.
    if (points) this.itemCountLabel.text = String(points.count())
    // The word may hold figures that have just changed with the count.
    this.retellTips()
  }

  override showTips(touch?: Touch): Node | null {
    return this.text ? TipsMgr.showTip(CommonTips, 'CommonTips', this.desc, touch) : null
  }

  clickQuestion(touch: Touch): void {
    this.showTips(touch)
  }
}
