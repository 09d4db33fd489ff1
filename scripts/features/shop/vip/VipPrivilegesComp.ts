import { chatStickerConfig } from '#common/tables/chatStickers'
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { word, words_ch } from '#common/texts/words_ch'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Component, type Label } from '#engine'
import type { VipPerks } from '#features/shop/data/UserVipData'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { VipUpgradeItem } from './VipUpgradeItem'
import { vipName } from './vipName'

const linkColor = 'e0bf84'
const valueColor = '47e8a2'

const linked = (itemId: number, text: string) =>
  `<color=#${linkColor} click="previewReward" param="${itemId}"><u>${text}</u></color>`

const minLineHeight = 62
/** A single row of tiles that would be higher than this, by their width, lies below each other instead. */
const maxTileRatio = 1.5

/** What VIP levels bring: numbered, or as news that come one after the other. */
export class VipPrivilegesComp extends Component {
  ctrl!: ListViewCtrl
  titles!: Label
  /** Pictures of the lines by privilege; things to own have their own unless one is named for them. */
  signs!: Readonly<Record<string, string>>
  /** Of a grid. */
  tileWidth = 0
  private areNews = false
  private count = 0

  init(level: number, areNews = false): void {
    this.areNews = areNews
    this.count = 0
    this.titles.text = StringUtils.Format(words_ch.vip_teqian, vipName(level))
    this.ctrl.removeAllItems()
    if (level > 1 && !areNews) this.showVipDefault(level)
    this.appendVipItem(level, UserDataMgr.vipData.vipConfigData[level - 1])
    this.share()
  }

  /** The list has got another size. */
  override onChildren(): void {
    this.share()
  }

  /** Few lines of a grid are large, many are small: together they fill it. */
  private share(): void {
    const { ctrl, tileWidth } = this
    const { items, spacingx, spacingy, scrollView } = ctrl
    const { view } = scrollView
    if (!tileWidth || items.length === 0) return
    ctrl.initListCtrl(tileWidth)
    if (items.length <= ctrl.column && view.height > maxTileRatio * tileWidth)
      ctrl.initListCtrl(view.width - 2 * spacingx)
    const rows = Math.ceil(items.length / ctrl.column)
    const height = Math.max(minLineHeight, (view.height - spacingy) / rows - spacingy)
    for (const line of items) line.need(VipUpgradeItem).fill(ctrl.itemWidth, height)
    ctrl.initListCtrl(undefined, height)
    ctrl.relayoutItems()
    ctrl.resizeContent()
  }

  /** The levels below are not listed again. */
  private showVipDefault(level: number): void {
    this.add(StringUtils.Format(words_ch.vip_defalt, vipName(level - 1)), this.signs.all)
  }

  appendVipItem(level: number, perks: VipPerks | undefined): void {
    if (perks) {
      const { vipData } = UserDataMgr
      const looks = [
        vipData.getUserTipsBgByVipLevel(level, false),
        vipData.getLoginCardItemInfo(level, false),
        vipData.getPostCardItemInfo(level, false),
      ]
      for (const look of looks) if (look) this.createrNode(look.id, look.name)
      for (const id of perks.HideReward) {
        const row = ItemDataMgr.getItemDataById(id)
        if (row) this.createrNode(id, row.Name)
      }
      for (const [column, value] of Object.entries(perks)) {
        const text = word(`vip_${column}`)
        if (text && value && !Array.isArray(value))
          this.add(StringUtils.Format(text, valueColor, value), this.signs[column])
      }
      this.showVipOther(level)
    }
    this.ctrl.resizeContent()
  }

  /** A thing to own, which can be looked at where there is something to see. */
  private createrNode(itemId: number, name: string): void {
    const text = ItemDataMgr.itemIsPreview(itemId) ? linked(itemId, name) : `<color=#${linkColor}>${name}</color>`
    this.add(text, this.signs.item ?? ItemDataMgr.getItemIconRes(itemId))
  }

  /** Stickers for the chat. */
  private showVipOther(level: number): void {
    for (const { VipLevelReq, ItemId = 0, Name } of chatStickerConfig()) {
      if (VipLevelReq === level)
        this.add(linked(ItemId, vipName(level) + words_ch.lock_emoji + Name), this.signs.sticker)
    }
  }

  private add(text: string, sign?: string): void {
    const node = createPrefabNode('prefabs/win/recharge/vipUpgradeItem')
    if (!node) return
    this.count++
    const isGrid = this.tileWidth > 0
    if (!isGrid) node.width = this.ctrl.scrollView.view.width - 2 * this.ctrl.spacingx
    const line = node.need(VipUpgradeItem)
    line.setRichTextData(this.areNews ? text : `${this.count}.${text}`, sign)
    this.ctrl.addItem(node, null, !isGrid)
    if (this.areNews) line.showAsNew(this.count)
  }
}
