// The deck editor: the god behind the altar on which his eight cards lie, and the collection beside him.
import { comboBox } from '#assets/prefabs/common/_controls'
import { fullScreen, listView } from '#assets/prefabs/common/_frames'
import { color, commonButton, tileName } from '#assets/prefabs/common/_look'
import { HeroDataMgr } from '#common/HeroDataMgr'
import { button, type Kid, label, layout, type Node, type NodeProps, node, sprite } from '#engine'
import { BuildCardComp } from '#ui/tiles/BuildCardComp'
import { createBuildcard } from '#ui/view/widgetFactories'
import { page } from '../../page'

const heroId = 13
const deck = [1005, 1133, 1123, 1051, 1033, 1045, 1030]
const recommended = [1023, 1050, 1048, 1025, 1054, 1007]
const owned = [
  1133, 1130, 1023, 1031, 1051, 1018, 1123, 1013, 1005, 1032, 1033, 1045, 1050, 1022, 1012, 1001, 1030, 1044, 1016,
  1008, 1053, 1048, 1025, 1054, 1015, 1007,
]

/** The middle of the god, his altar and the button below them. */
const altarX = -433
/** The middle of the collection; its cards end where the filters end. */
const cardsX = 351
const cell = { w: 154, h: 210 }
/** Cards in the deck are a little smaller; the flight of an added card ends at this size. */
const slotScale = 0.85

function card(cardId: number, props: NodeProps = {}): BuildCardComp {
  const view = Object.assign(createBuildcard()!.need(BuildCardComp), { showOwnstatu: false, cardId })
  Object.assign(view.node, props)
  return view
}

function land(): Node {
  return node(
    'land',
    { x: altarX },
    sprite('sky', { picture: 'deck/land_norse' }),
    sprite('god', { picture: `hero_transparent/${heroId}`, w: 399, h: 532, y: 116 }),
  )
}

/** His name, and the attributes that cards ask for. */
function heroLine(): Node {
  const hero = HeroDataMgr.getHeroCard(heroId)!
  const heroName = tileName('heroName', { w: 130, size: 38, align: 'left', anchorX: 0, x: 56 })
  heroName.text = hero.Name
  const attributes = (hero.DefaultStats ?? []).map(({ Stat, Value }, i) =>
    sprite(
      `attribute${Stat}`,
      { picture: 'kit/chip', w: 92, h: 40, x: 46, y: -62 - i * 48 },
      sprite('icon', { picture: `base/card/attri_${Stat}`, w: 30, h: 30, x: -22 }),
      label('value', { text: String(Value), size: 22, bold: true, x: 18 }),
    ),
  )
  const force = sprite('force', { picture: `base/baseui/force_${hero.Force}`, w: 48, h: 48, x: 24 })
  return node('heroLine', { x: -776, y: 316 }, force, heroName, ...attributes)
}

function roundAction(name: string, picture: string, text: string, y: number): Kid {
  const words = label('text', { text, size: 17, bold: true, outline: 2, y: -46 })
  return button(name, { picture, w: 64, h: 64, x: -146, y }, words)
}

/** Four hollows above four, under a plate with the deck's name and the count. */
function altar(): Node {
  const slots = Array.from({ length: 8 }, (_, i) => {
    const place = { x: ((i % 4) - 1.5) * 143, y: i < 4 ? 95 : -95, scale: slotScale }
    const id = deck[i]
    return id ? card(id, place) : sprite('empty', { picture: 'popup/buildwin/no_card_bg', ...place })
  })
  const buildname = tileName('buildname', { w: 190, size: 26, x: -34, y: 1 })
  buildname.text = '雷霆万钧'
  const cardCount = label('cardCount', {
    text: `${deck.length}/8`,
    size: 24,
    bold: true,
    color: color.ice,
    x: 96,
    y: 1,
  })
  const plate = sprite('plate', { picture: 'kit/title', w: 330, h: 56, y: 218 }, buildname, cardCount)
  return node('altar', { x: altarX, y: -130 }, sprite('slab', { picture: 'deck/altar', y: -6 }), ...slots, plate)
}

function collection(): Kid {
  const list = listView(
    'ctrl',
    { w: 842, h: 808, x: cardsX, y: -46 },
    { itemWidth: cell.w, itemHeight: cell.h, spacingx: 12, spacingy: 20 },
  )
  for (const id of owned) {
    const view = card(id)
    view.isRecommend = recommended.includes(id)
    // What lies in the deck already steps back.
    view.isUsed = view.isMask = deck.includes(id)
    view.usedNode.scale = 0.86
    list.addItem(view.node)
  }
  list.resizeContent()
  return list
}

function typeTab(type: number, text: string, on = false): Kid {
  const icon = type > 0 && sprite('icon', { picture: `tips/cardtips/cardtype_${type}`, w: 28, h: 28 })
  const words = label('text', { text, size: 20, bold: true, color: on ? 0x4a2206 : 0xb9c6e6 })
  return sprite(
    `type${type}`,
    { picture: on ? 'kit/tab_on' : 'kit/tab_off', w: 91, h: 52 },
    layout('content', { gapX: 4 }, icon, words),
  )
}

function dropDown(name: string, title: string): Kid {
  const made = comboBox(name, { w: 156 })
  made.init(title, [{ label: '全部', value: 0 }])
  return made
}

/** In the bar, where other windows count money. */
function filters(): Kid {
  return layout(
    'filters',
    { gapX: 8, anchorX: 1, x: 760, y: 407 },
    typeTab(0, '全部', true),
    typeTab(5, '武器'),
    typeTab(6, '防具'),
    typeTab(7, '宝物'),
    typeTab(8, '技能'),
    dropDown('tagBox', '能力'),
    dropDown('qualityBox', '品质'),
  )
}

export function editBuildWin(): Node {
  const { root } = fullScreen(
    'editBuildWin',
    '编辑卡组',
    collection(),
    sprite('sink', { picture: 'deck/sink', w: 860, h: 90, x: cardsX + 21, y: -405 }),
    heroLine(),
    roundAction('btnRecommend', 'kit/round_rule-book', '推荐卡组', 300),
    roundAction('editAll', 'popup/buildwin/addall', '一键添加', 180),
    altar(),
    commonButton('saveBtn', { text: '保存', w: 300, h: 66, x: altarX, y: -398 }),
    filters(),
  )
  // Behind the bar.
  root.addChild(sprite('night', { picture: 'deck/vault', anchorX: 0, x: -82 }).node, 0)
  root.addChild(land(), 0)
  return root
}

export default [page('deck', editBuildWin)]
