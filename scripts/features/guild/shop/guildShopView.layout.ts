// The treasury of a guild: its goods stand in the niches of the hall, paid for in merit.
import { label, node, sprite } from '#engine'
import noFlag from '#ui/controls/marks/noFlag.layout'
import { buyRow } from '#ui/look/controls'
import { coverLater, hangPage, hold, listView, reachDown } from '#ui/look/frames'
import { tall } from '#ui/look/higher'
import { color, commonButton, letters, panel, rule } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { GuildShopView } from './GuildShopView'

/**
 * Builds the panel for the chosen good. The parts are returned under the field names of
 * GuildShopView, so the caller can spread them straight into the component.
 */
function info() {
  const picture = sprite('shopItemImg', { w: 426, h: 473, y: 144 }).node
  const shopItemName = label('shopItemName', { ...letters, size: 36, y: -34 })
  const desc = label('desc', { size: 18, color: color.text, maxWidth: 380, lineHeight: 28, y: -82 })
  const limitCountLabel = label('limitCountLabel', { size: 18, color: 0xa9b7dd, y: -135 })
  // The node is called buying, but the view knows it as buyRow and listens there for the buy
  // event.
  const buying = buyRow('buying', { y: -270 })
  buying.hasEnds = true
  const made = panel(
    'itemInfoNode',
    { w: 440, h: 776, x: 556, y: -42 },
    picture,
    shopItemName,
    desc,
    rule('rule', { w: 340, y: -114 }),
    limitCountLabel,
    buying,
  ).node
  tall(made, [], [limitCountLabel, buying])
  return { made, parts: { shopItemImg: picture.add(RuntimeImg), shopItemName, desc, limitCountLabel, buyRow: buying } }
}

export default () => {
  const ctrl = listView('ctrl', { w: 1080, h: 720, x: -236, y: -1 }, { loose: true })
  // Cells have the size of guildShopItem and no gaps: four of 270 fill the width of 1080, and two
  // rows of 356 take 712 of the 720 in height.
  ctrl.initListCtrl(270, 356, 0, 0)
  // Shares the x of the list, so the sign for an empty shop appears in the middle of where the
  // goods would be.
  const empty = Object.assign(noFlag(), { x: -236 })
  const { made: itemInfoNode, parts } = info()
  // Anchored at its left edge, so the text grows to the right and its start stays put while the
  // countdown changes.
  const look = { size: 20, color: color.ice, outline: 2, anchorX: 0, x: -764, y: -402 }
  const nextRefreshLabel = label('nextRefreshLabel', look)
  // The three buttons share size and height and differ in x by 206, their width of 190 plus a gap
  // of 16.
  const button = (name: string, text: string, x: number) =>
    commonButton(name, { text, kind: 'second', w: 190, h: 62, x, y: -402 })
  const charge = button('gotoCharge', '充值', -203)
  const preview = button('gotoPreviewWin', '商店预览', 3)
  const refreshBtn = button('refresh', '刷新商品', 209)
  const root = node(
    'guildShopView',
    {},
    hold('both', reachDown(ctrl)),
    empty,
    hold('right', itemInfoNode),
    hold('left', nextRefreshLabel),
    hold('right', charge),
    hold('right', preview),
    hold('right', refreshBtn),
  )
  // Of the three buttons only refreshBtn becomes a field, because the view has to disable it for a
  // while after a click.
  const view = root.add(GuildShopView, { ctrl, noFlag: empty, itemInfoNode, ...parts, nextRefreshLabel, refreshBtn })
  charge.node.on('click', view.gotoCharge, view)
  preview.node.on('click', view.gotoPreviewWin, view)
  refreshBtn.node.on('click', view.clickrefresh, view)
  coverLater(hangPage(root))
  return root
}
