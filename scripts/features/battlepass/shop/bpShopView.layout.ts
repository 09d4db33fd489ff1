/*
 * Builds the node tree of the pass's shop page and adds BattlepassShopView to its root. The detail
 * panel on the right comes from info, while the list of goods, the laurel level and the text of
 * the remaining time are made in the default export. All the controls that change later are handed
 * to the view as fields. The root starts inactive, so whoever holds the page must switch it on.
 */
import { label, node, richText, sprite } from '#engine'
import { laurelLevel } from '#features/battlepass/window/passStage.pieces'
import { shopCell } from '#features/shop/shelf/shopCommonItem.layout'
import { buyRow } from '#ui/look/controls'
import { hold, listView, page } from '#ui/look/frames'
import { atFoot, sink, standing } from '#ui/look/higher'
import { color, gilded, panel, rule } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { BattlepassShopItem } from './BattlepassShopItem'
import { BattlepassShopView } from './BattlepassShopView'

/**
 * The x serves both the list and the stall picture behind it, which keeps them aligned. The
 * stall's own width of 980 leaves 14 on either side of these 952.
 */
const shelf = { w: 952, x: -96 }

function info() {
  const stage = sprite('shopItemImg', { y: 185 }).node
  const name = { ...gilded, size: 34, outline: 3, w: 330, y: -18 }
  const shopItemName = label('shopItemName', { ...name, fit: 'shrink', align: 'center' })
  const text = { size: 17, color: color.text, w: 300, maxWidth: 300, lineHeight: 27, h: 56, y: -74 }
  const desc = label('desc', { ...text, fit: 'clamp', align: 'center' })
  const limitCountLabel = richText('limit', { size: 18, y: -139 })
  const buying = buyRow('buying', { y: -274 })
  const root = panel(
    'itemInfoNode',
    { w: 360, h: 768, x: 596, y: page.top - 8 - 384 },
    stage,
    shopItemName,
    desc,
    rule('rule', { w: 300, y: -118 }),
    limitCountLabel,
    buying,
  ).node
  // The keys are the view's field names. The caller takes root out as itemInfoNode and spreads the
  // rest into the component, so a key renamed here must be renamed there too.
  return { root, shopItemImg: stage.add(RuntimeImg), shopItemName, desc, limitCountLabel, buyRow: buying }
}

/** The messenger of the gods keeps it. */
export default () => {
  const ctrl = listView('goods', { w: shelf.w, h: 626, x: shelf.x, y: -128 })
  ctrl.initListCtrl(228, 300, 8, 8)
  const { root: itemInfoNode, ...parts } = info()
  const level = laurelLevel('laurelLevel', { x: -686, y: -354 })
  const remainText = richText('time', { size: 21, bold: true, outline: 2.5, anchorX: 0, x: 2, y: 256 })
  const root = node(
    'passShop',
    { active: false },
    standing('keeper', -200, [sprite('god', { picture: 'god/unarmed/赫尔墨斯', w: 600, h: 800, scale: 0.55, y: 228 })]),
    atFoot(sprite('clouds', { picture: 'shop/clouds_neutral', w: 2000, h: 325, y: -300 })),
    level.root,
    label('caption', { text: '通行证等级', size: 18, bold: true, outline: 2, x: -686, y: -422 }),
    atFoot(sprite('stall', { picture: 'pass/stall', w: 980, h: 700, x: shelf.x, y: -122 })),
    sink(label('title', { text: '通行证商城', ...gilded, size: 50, outline: 4, anchorX: 0, y: 304 }), 0.6),
    sink(remainText, 0.6),
    atFoot(ctrl),
    atFoot(hold('right', itemInfoNode)),
  )
  const view = root.add(BattlepassShopView, { ctrl, itemInfoNode, ...parts, level: level.numLabel, remainText })
  view.makeCell = () => shopCell(BattlepassShopItem)
  return root
}
