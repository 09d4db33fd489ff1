import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import { Align, type Node } from '#engine'
import { gamedef } from '#schema/messages'
import { createItem } from '#ui/prefabs/widgetFactories'
import { ItemComp } from '#ui/tiles/items/ItemComp'

const { MAIL_TYPE_USER } = gamedef.MailType
/** Above the letter's foot; letters of players go on where others have their attachments. */
const textFoot = { low: 61, high: 240 }
/** With attachments the answer makes room for taking them. */
const replyFoot = { low: 61, high: 192 }

function standAt(part: Node, foot: number): void {
  const align = part.need(Align)
  align.bottom = foot
  align.apply()
}

/** How far the text of a letter reaches down, and where the button for an answer stands. */
export function makeRoom({ mail_type, items }: gamedef.Mail, text: Node, reply: Node): void {
  const isLow = mail_type === MAIL_TYPE_USER && !items.length
  standAt(text, isLow ? textFoot.low : textFoot.high)
  standAt(reply, items.length ? replyFoot.high : replyFoot.low)
}

/** What came with a letter. */
export function giftTiles({ items, is_get_item }: gamedef.Mail): Node[] {
  return items.flatMap(pair => {
    const tile = createItem()
    if (!tile) return []
    const view = tile.need(ItemComp)
    view.item = ItemDataMgr.createItemData(pair)
    view.isRewarded = is_get_item
    view.enableTips = true
    tile.scale = 0.8
    return tile
  })
}
