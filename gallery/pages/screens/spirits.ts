import { ItemDataMgr } from '#common/ItemDataMgr'
import { StringUtils } from '#common/StringUtils'
import type { HeroSpiritSpellConfRow } from '#common/tables'
import { words_ch } from '#common/words_ch'
import { label, layout, type Node, node, richText, sprite } from '#engine'
import { HeroSpiritDataMgr } from '#features/spirit/data/HeroSpiritDataMgr'
import { fullScreen, listView, section } from '#ui/look/frames'
import { checkBox, color, commonButton, gold, panel, roundButton } from '#ui/look/look'
import { ItemComp } from '#ui/tiles/ItemComp'
import { createItem } from '#ui/view/widgetFactories'
import { page } from '../../page'
import { namedButton } from '../../parts'
import { card, type Spirit, spiritCard } from '../../spiritTiles'

const spirits: Spirit[] = [
  { id: 1, level: 62 },
  { id: 2, level: 8, isNew: true },
  { id: 3, level: 41, status: 3 },
  { id: 3, level: 12 },
  { id: 4, level: 0 },
  { id: 5, level: 50 },
  { id: 6, level: 33, status: 1 },
  { id: 7, level: 25 },
  { id: 8, level: 17, status: 2 },
  { id: 9, level: 9 },
  { id: 9, level: 1 },
  { id: 10, level: 0 },
]

const rarities = [
  words_ch.newitem,
  words_ch.all,
  words_ch.herospiritname_3,
  words_ch.herospiritname_4,
  words_ch.herospiritname_5,
  words_ch.herospiritname_6,
]

function tab(text: string, i: number): Node {
  const chosen = i === 1
  return sprite(
    text,
    { picture: chosen ? 'kit/tab_selected' : 'kit/tab_off', w: 118, h: 54 },
    label('text', { text, size: 21, bold: chosen, color: chosen ? 0xffffff : 0xb9c6e6 }),
  ).node
}

function spiritBook(): Node {
  const list = listView(
    'ctrl',
    { w: 1520, h: 720, y: -72 },
    { spacingx: 32, spacingy: 20, itemWidth: card.w, itemHeight: card.h },
  )
  for (const spirit of spirits) list.addItem(spiritCard(spirit))
  list.resizeContent()
  const kinds = new Set(spirits.filter(({ level }) => level > 0).map(({ id }) => id)).size
  const boxes = ['新获得', words_ch.owned, '未拥有'].map(text => checkBox(text, { text, w: 124 }).node)
  return fullScreen(
    'spirits',
    '英灵',
    layout('tabs', { gapX: 8, anchorX: 0, x: -728, y: 316 }, ...rarities.map(tab)),
    layout('boxes', { gapX: 6, anchorX: 1, x: 520, y: 316 }, ...boxes),
    commonButton('recruit', { text: '召唤英灵', w: 188, h: 60, x: 634, y: 316 }),
    list,
    layout(
      'counts',
      { gapX: 10, anchorX: 1, x: 772, y: 406 },
      sprite('sign', { picture: 'kit/glyph_angel-wings', w: 36, h: 36 }),
      label('text', { text: words_ch.owned, size: 19, color: color.label }),
      label('count', {
        text: `${kinds} / ${HeroSpiritDataMgr.heroSpirits.length}`,
        size: 24,
        bold: true,
        color: color.gold,
      }),
    ),
  ).root
}

const shown = spirits[0]!
const books = [
  [10044, 36],
  [10045, 12],
] as const
/** Expedition, treasury, battle. */
const spellSigns = ['', 'compass', 'chest', 'crossed-swords']

function detailTab(text: string, glyph: string, i: number): Node {
  const chosen = i === 0
  return sprite(
    text,
    { picture: chosen ? 'kit/tab_on' : 'kit/tab_off', w: 152, h: 64, x: -700, y: 314 - i * 72 },
    sprite('sign', { picture: `kit/hint_${glyph}`, color: chosen ? 0x904010 : 0xffffff, w: 32, h: 32, x: -44 }),
    label('text', { text, size: 22, bold: chosen, color: chosen ? 0x4a2206 : 0xb9c6e6, x: 18 }),
  ).node
}

function spellRow({ Name, LevelReq = 1, SpellType, Desc }: HeroSpiritSpellConfRow, i: number): Node {
  return sprite(
    'spell',
    { picture: 'kit/row', w: 540, h: 122, x: 487, y: 212 - i * 131 },
    sprite('sign', { picture: `kit/round_${spellSigns[SpellType]}`, w: 68, h: 68, x: -218 }),
    layout(
      'words',
      { dir: 'column', gapY: 8, x: 14 },
      layout(
        'title',
        { gapX: 10, w: 364, h: 28, fit: false },
        label('name', { text: Name, font: 'serif', bold: true, size: 23, color: color.gold }),
        label('level', {
          text: StringUtils.Format(words_ch.herospirit_title1, LevelReq),
          size: 17,
          color: color.label,
        }),
      ),
      richText('desc', { text: Desc, size: 18, lineHeight: 26, w: 364, maxWidth: 364 }),
    ),
    roundButton('preview', 'upgrade', { w: 48, x: 232 }),
  ).node
}

function levelView(rarity: number): Node {
  const exp = 214
  const width = HeroSpiritDataMgr.getNextLevelExp(rarity, shown.level)
  const bar = { x: 590, y: 352, w: 320 }
  return node(
    'levelView',
    {},
    label('curLevel', {
      text: String(shown.level),
      font: 'serif',
      bold: true,
      size: 64,
      gradient: gold,
      outline: 3,
      anchorX: 1,
      x: 336,
      y: 360,
    }),
    label('maxLevel', {
      text: `/${HeroSpiritDataMgr.getMaxLevel(rarity)}`,
      size: 24,
      color: color.label,
      anchorX: 0,
      x: 344,
      y: 350,
    }),
    sprite('expBar', { picture: 'kit/bar', ...bar, h: 24 }),
    sprite('fill', {
      picture: 'kit/bar_blue',
      w: (bar.w - 6) * (exp / width),
      h: 18,
      anchorX: 0,
      x: bar.x - bar.w / 2 + 3,
      y: bar.y,
    }),
    label('expLevel', { text: `${exp} / ${width}`, size: 17, bold: true, outline: 2, x: bar.x, y: bar.y }),
  )
}

/** What raises the spirit; beside it what the chosen one does. */
function consumables(): Node {
  const chosen = books[1]![0]
  const items = books.map(([item_id, count]) => {
    const item = createItem()!
    Object.assign(item.need(ItemComp), { item: { item_id, count }, selected: item_id === chosen })
    return node('slot', { w: 108, h: 108 }, Object.assign(item, { scale: 0.9 }))
  })
  const words = { anchorX: 0, x: 476 }
  return node(
    'consumeView',
    {},
    section('tips', words_ch.HeroSpiritAttributeComp3, { x: 218, y: -176, w: 440 }),
    layout('itemLayout', { gapX: 14, anchorX: 0, x: 218, y: -262 }, ...items),
    label('name', {
      text: ItemDataMgr.getItemDataById(chosen)!.Name,
      size: 21,
      bold: true,
      color: 0xed7efe,
      y: -240,
      ...words,
    }),
    label('effect', { text: ItemDataMgr.getItemDataById(chosen)!.Desc, size: 18, y: -276, ...words }),
  )
}

function spiritDetail(): Node {
  const { Name, Rare } = HeroSpiritDataMgr.getHeroSpiritData(shown.id)!
  const spells = HeroSpiritDataMgr.getSpiritSpells(shown.id, shown.level)
  const frame = fullScreen(
    'spirit',
    '英灵',
    sprite('heroImg', { picture: `herospirit_full/${shown.id}`, x: -260, y: -20 }),
    detailTab(words_ch.herospiritdetail_1, 'upgrade', 0),
    detailTab(words_ch.herospiritdetail_2, 'scroll-unfurled', 1),
    sprite(
      'plate',
      { picture: 'kit/title', w: 400, h: 56, x: -260, y: -372 },
      layout(
        'words',
        { gapX: 14 },
        sprite('quality', { picture: `base/quality/rare_${Rare}` }),
        label('name', { text: Name, font: 'serif', bold: true, size: 32, gradient: gold, outline: 3 }),
      ),
    ),
    namedButton('遣散', 'soul', { x: 124, y: 250, w: 62 }),
    namedButton('重塑预览', 'cycle', { x: 124, y: 152, w: 62 }),
    panel('panel', { w: 588, h: 850, x: 487, y: -5 }),
    levelView(Rare),
    section('spells', words_ch.herospiritshape1, { x: 218, y: 298, w: 540 }),
    ...spells.map(spellRow),
    consumables(),
    commonButton('one', { text: '使用一个', kind: 'second', w: 210, h: 68, x: 328, y: -380 }),
    commonButton('all', { text: words_ch.HeroSpiritAttributeComp2, w: 260, h: 68, x: 620, y: -380 }),
  )
  return frame.root
}

export default [
  page('spirits', () =>
    node('screen', { w: 1600, h: 900 }, sprite('bg', { picture: 'bg/window', w: 2000, h: 900 }), spiritBook()),
  ),
  page('spirits_detail', () =>
    node('screen', { w: 1600, h: 900 }, sprite('bg', { picture: `herospirit_night/${shown.id}` }), spiritDetail()),
  ),
]
