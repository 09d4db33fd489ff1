/*
 * Draws the shop's page for one recommended pack out of sprites, labels and ready tiles, without a
 * window component. `first` gathers the scene, the title, the fan of cards, the thumbnails and the
 * offer box into a full-screen frame. The fan and the offer both read `contents`, while the
 * thumbnails and the offer's heading read `packs`, so the two lists have to describe the same
 * pack.
 */
import { fullScreen, page as place } from '#assets/prefabs/common/_frames'
import { color, commonButton, gold, panel, rule, tileName } from '#assets/prefabs/common/_look'
import buildcardview from '#assets/prefabs/common/buildcardview'
import itemTile from '#assets/prefabs/common/item'
import { ItemDataMgr } from '#common/ItemDataMgr'
import { Button, label, layout, mask, type Node, node, sprite } from '#engine'
import { BuildCardComp } from '#ui/tiles/BuildCardComp'
import { ItemComp } from '#ui/tiles/ItemComp'
import { page } from '../../page'
import { currencies, oldPrice, rechargeEntry, shopTabs } from './shop'

/**
 * The first entry is the selected one: `thumbnail` draws the selection behind index 0, and `offer`
 * takes its heading from there. The scene, the title and `contents` do not follow a change of
 * order.
 */
const packs = [
  { id: 82, name: '齐天大圣礼包' },
  { id: 81, name: '智慧女神礼包' },
  { id: 80, name: '雷霆起手礼包', sold: true },
]
/** The god and the cards of the pack, as items; the fan shows the cards among them. */
const contents = [300052, 200115, 200124, 200132, 200013, 200131]

/** The pack's own ground: the home of its god, and he before his sun. */
function ground(): Node {
  // The mask is 10 smaller than the frame in each direction, so the scene ends 5 inside it on
  // every side.
  const size = { w: 1022, h: 768 }
  // Home, sun and god share this x, so they move together. The god hangs from his feet at y -478,
  // while the mask ends at -379, so his lowest 99 units are cut off.
  const sun = { x: -200, y: 80 }
  const scene = mask(
    'bg',
    { w: size.w - 10, h: size.h - 10 },
    sprite('home', { picture: 'bg/home_china', w: 2000, h: 900, x: sun.x, y: sun.y - 90 }),
    sprite('sun', { picture: 'bg/sun', w: 940, h: 940, ...sun }),
    sprite('god', { picture: 'god/孙悟空', w: 600, h: 800, x: sun.x, y: -478, anchorY: 0 }),
    sprite('clouds', { picture: 'shop/clouds_china', y: -312 }),
  )
  // 384 is half the height, which puts the upper edge 8 below `place.top`. The frame comes after
  // the scene and outside the mask, so it covers the cut edge.
  return node(
    'stage',
    { ...size, x: -63, y: place.top - 8 - 384 },
    scene,
    sprite('frame', { picture: 'shop/pack_frame', ...size }),
  )
}

/** Closed: each card 8 further to the right, all turned by 15 degrees. */
function fan(): Node {
  // `slice(1)` leaves out the god, who has no card. The ids are those of items, so each is turned
  // into a card id first. The five cards stand at x -19, -11, -3, 5 and 13.
  const made = contents.slice(1).map((id, i) => {
    const card = buildcardview()
    Object.assign(card.need(BuildCardComp), { showOwnstatu: false, cardId: ItemDataMgr.getItemEffectId(id) })
    return Object.assign(card, { x: -19 + 8 * i, y: -16, angle: 15 })
  })
  const toggle = sprite('buildCardbtnIcon', { picture: 'base/userinfo/bg_tishi_02', x: -150, y: -10 })
  toggle.node.add(Button)
  return node('buildCardsNode', { x: 310, y: -150 }, ...made, toggle.node)
}

function thumbnail({ id, name, sold }: (typeof packs)[number], i: number): Node {
  // The thumbnails are 116 apart, and the selected one stands 14 further left than the others.
  // `sold` is missing on most packs, so `!!` turns undefined into a plain false.
  const words = tileName('name', { size: 20, w: 140, x: -66 })
  words.text = name
  return node(
    'shopFirstRecommenItem',
    { x: i ? 626 : 612, y: place.top - 60 - i * 116 },
    !i && sprite('selectNode', { picture: 'shop/selected', w: 330, h: 134 }),
    sprite('itemIcon', { picture: `shop/firstRecommend/shop_item_${id}` }),
    !!sold && sprite('maskIcon', { picture: `shop/firstRecommend/shop_mask_${id}`, w: 292, h: 96 }),
    words,
    !!sold && sprite('sold', { picture: 'popup/shop/bg_bought', x: 84 }),
  )
}

function offer(): Node {
  // Here the god is included, so six tiles fill two rows of three.
  const items = contents.map(item_id => {
    const tile = itemTile()
    Object.assign(tile.need(ItemComp), { item: { item_id, count: 1 } })
    return tile
  })
  const price = layout(
    'priceComp',
    { gapX: 8, y: 1 },
    sprite('coin', { picture: 'kit/coin_gem', w: 36, h: 36 }),
    label('price', { text: '1280', size: 30, bold: true, color: color.ice, outline: 2 }),
  )
  return panel(
    'offer',
    { w: 306, h: 410, x: 623, y: -221 },
    label('heading', { text: packs[0]!.name, font: 'serif', bold: true, size: 26, gradient: gold, outline: 2, y: 164 }),
    rule('rule', { w: 260, y: 138 }),
    layout('itemLayout', { dir: 'grid', columns: 3, gapX: 14, gapY: 14, scale: 0.68, y: 34 }, ...items),
    sprite('disCountView', { picture: 'shop/discount', x: -40, y: -90 }),
    oldPrice(1680, { x: 46, y: -90 }),
    commonButton('btn', { kind: 'second', w: 258, h: 66, y: -150 }, price),
  ).node
}

function first(): Node {
  const { strip, signs } = shopTabs(0)
  const title = node(
    'title',
    { x: 420, y: 286 },
    label('heading', { text: '预置卡组', size: 20, bold: true, outline: 2, anchorX: 1, y: 18 }),
    label('name', {
      text: '齐天大圣',
      font: 'brush',
      size: 92,
      gradient: gold,
      outline: 4,
      outlineColor: 0x2a0a14,
      anchorX: 1,
      y: -50,
    }),
    label('desc', { text: '孙悟空与他的如意金箍棒。', size: 19, color: color.text, outline: 2, anchorX: 1, y: -122 }),
  )
  const background = sprite('background', { picture: 'popup/bg_shop', w: 2000, h: 900 })
  const thumbnails = packs.map(thumbnail)
  // The scene comes before the title, the fan and the offer, which lie partly over it.
  const { root } = fullScreen(
    'shopWin',
    '商城',
    strip,
    ...signs,
    rechargeEntry(),
    ground(),
    title,
    fan(),
    ...thumbnails,
    offer(),
  )
  return node('screen', { w: 1600, h: 900 }, background, root, currencies())
}

export default [page('shop_first', first)]
