/*
 * Builds the node tree of one stall in code and gives its parts to ActLevelItem. Sprites, labels,
 * item tiles and buttons are made first and put under one root; then the component is added with
 * references to those same parts, and last the two buttons are tied to its methods.
 */
import { words_ch } from '#common/texts/words_ch'
import { label, type NodeProps, node, sprite } from '#engine'
import { commonButton } from '#ui/look/look'
import { ItemComp } from '#ui/tiles/items/ItemComp'
import item from '#ui/tiles/items/item.layout'
import { PriceViewComp } from '#ui/tiles/money/PriceViewComp'
import priceview from '#ui/tiles/money/priceview.layout'
import { ActLevelItem } from './ActLevelItem'

/**
 * The page gives these numbers to its list as cell size and gap, so a change here moves both. The
 * glow follows too: 276 + 40 = 316 wide.
 */
export const stall = { w: 276, h: 676, gap: 14 }

/**
 * The scale goes to the item and the position to a node around it, so neither disturbs the other.
 * Both come back because the tree needs the root and ActLevelItem needs the component.
 */
function tile(name: string, scale: number, props: NodeProps) {
  const made = item()
  made.scale = scale
  return { root: node(name, props, made), comp: made.need(ItemComp) }
}

export default () => {
  const glow = sprite('glow', { picture: 'gifts/glow', w: stall.w + 40, h: 620, y: -26 }).node
  const itemBg = sprite('itemBg')
  const lbTitle = label('lbTitle', { font: 'serif', size: 25, bold: true, outline: 2, y: 1 })
  const free = tile('gift', 1.1, { y: 104 })
  const btnGet = commonButton('get', { text: words_ch.btn_get, w: 196, h: 64, size: 27, y: -8 })
  const incomplete = label('incomplete', { text: words_ch.incomplete1, size: 23, bold: true, color: 0xb6b6b6, y: 10 })
  const offer = tile('offer', 0.86, { y: -146 })
  const lbOragin = label('lbOragin', { text: '原价', size: 20, bold: true, outline: 2, y: 36 })
  const labOrgain = label('labOrgain', { size: 30, bold: true, outline: 2 })
  const gline = sprite('gline', { picture: 'levelGift/strike', h: 3 })
  const priceNode = node('oldPrice', { x: 62, y: -158 }, lbOragin, labOrgain, gline)
  const price = priceview()
  const btnBuy = commonButton('buy', { kind: 'second', w: 196, h: 64, y: -252 }, price)
  const offerNode = node('shop', {}, offer.root, priceNode, btnBuy)
  const lock = sprite('lock', { picture: 'challenge/lock', scale: 0.86, y: -60 }).node
  const mask = sprite('mask', { picture: 'levelGift/sold' }).node
  const sign = sprite('sign', { picture: 'kit/title', w: 196, h: 50, y: 206 }, lbTitle)
  const root = node('stall', stall, glow, itemBg, sign, free.root, btnGet, incomplete, offerNode, lock, mask)
  const made = root.add(ActLevelItem, {
    glow,
    itemBg,
    lbTitle,
    lock,
    mask,
    itemFreeComp: free.comp,
    btnGet,
    incomplete: incomplete.node,
    offerNode,
    itemShopComp: offer.comp,
    priceNode,
    lbOragin,
    labOrgain,
    gline,
    btnBuy,
    priceViewComp: price.need(PriceViewComp),
  })
  // The handlers are methods of the component, so they can be tied only after root.add has
  // returned it; it is passed again as their this.
  btnGet.node.on('click', made.clickGet, made)
  btnBuy.node.on('click', made.clickBuy, made)
  return root
}
