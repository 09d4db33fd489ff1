import { ItemDataMgr } from '#common/ItemDataMgr'
import { StringUtils } from '#common/StringUtils'
import { word, words_ch } from '#common/words_ch'
import { UserDataMgr } from '#core/UserDataMgr'
import { Component, type Label } from '#engine'
import { SocialDataMgr } from '#features/social/data/SocialDataMgr'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { createPrefabNode } from '#ui/windows/createPrefabNode'
import { VipUpgradeItem } from './VipUpgradeItem'
import { vipName } from './vipName'

const LINK = 'e0bf84'
const VALUE = '47e8a2'

const linked = (itemId: number, text: string) =>
  `<color=#${LINK} click="previewReward" param="${itemId}"><u>${text}</u></color>`

function itemText(itemId: number, name: string): string {
  return ItemDataMgr.itemIsPreview(itemId) ? linked(itemId, name) : `<color=#${LINK}>${name}</color>`
}

/** What VIP levels bring. */
export class VipPrivilegesComp extends Component {
  ctrl!: ListViewCtrl
  titles!: Label
  /** Pictures of the lines: by privilege, and for things to own. */
  signs!: Readonly<Record<string, string>>
  private count = 0

  /** All that a level has, in numbered lines. */
  init(level: number): void {
    this.begin(level)
    if (level > 1) this.addNumbered(StringUtils.Format(words_ch.vip_defalt, vipName(level - 1)), 'all')
    this.describe(level, (text, sign) => this.addNumbered(text, sign))
    this.ctrl.resizeContent()
  }

  /** What a rise brings, the highest level first. A rise of one level tells of the new one only. */
  showRise(from: number, to: number): void {
    this.begin(to)
    const lowest = to - from > 1 ? from : to
    for (let level = to; level >= lowest; level--) {
      this.describe(level, (text, sign) => this.add(text, sign)?.showAsNew(this.count))
    }
    this.ctrl.resizeContent()
  }

  private begin(level: number): void {
    this.titles.text = StringUtils.Format(words_ch.vip_teqian, vipName(level))
    this.ctrl.removeAllItems()
    this.count = 0
  }

  private describe(level: number, tell: (text: string, sign: string) => void): void {
    const { vipData } = UserDataMgr
    const perks = vipData.vipConfigData[level - 1]
    const looks = [
      vipData.getUserTipsBgByVipLevel(level, false),
      vipData.getLoginCardItemInfo(level, false),
      vipData.getPostCardItemInfo(level, false),
    ].flatMap(look => look ?? [])
    if (perks) {
      for (const { itemId, name } of looks) tell(itemText(itemId, name), 'item')
      for (const id of perks.HideReward) {
        const row = ItemDataMgr.getItemDataById(id)
        if (row) tell(itemText(id, row.Name), 'item')
      }
      for (const [column, value] of Object.entries(perks)) {
        const text = word(`vip_${column}`)
        if (text && value && !Array.isArray(value)) tell(StringUtils.Format(text, VALUE, value), column)
      }
    }
    for (const { VipLevelReq, ItemId = 0, Name } of SocialDataMgr.chatStickerConfig) {
      if (VipLevelReq === level) tell(linked(ItemId, vipName(level) + words_ch.lock_emoji + Name), 'sticker')
    }
  }

  private addNumbered(text: string, sign: string): void {
    this.add(`${this.count + 1}.${text}`, sign)
  }

  private add(text: string, sign: string): VipUpgradeItem | null {
    const node = createPrefabNode('prefabs/win/recharge/vipUpgradeItem')
    if (!node) return null
    this.count++
    node.width = this.ctrl.scrollView.view.width - 2 * this.ctrl.spacingx
    const line = node.need(VipUpgradeItem)
    line.setRichTextData(text, this.signs[sign])
    this.ctrl.addItem(node, null, true)
    return line
  }
}
