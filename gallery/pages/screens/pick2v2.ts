/*
 * Draws the screen on which two allied players choose their gods, as a still picture made from
 * fixed sample data. The pick function puts it together: a grid of heads for each player at the
 * outer edges, the chosen gods with their details in the middle, and the title, countdown and
 * buttons around them. The side, own or mate, travels down through the helpers and decides
 * position, colours and pictures. Names, stats and card qualities are looked up by id in the data
 * managers, so the samples hold ids for these.
 */
import { color, commonButton, gold, panel, roundButton, titlePlate } from '#assets/prefabs/common/_look'
import { CardDataMgr } from '#common/CardDataMgr'
import { HeroDataMgr } from '#common/HeroDataMgr'
import { words_ch } from '#common/words_ch'
import { type Kid, label, layout, type Node, node, sprite } from '#engine'
import { page } from '../../page'

/**
 * The values are also parts of picture paths and names of nodes: choice loads pick2v2/own or
 * pick2v2/mate. Renaming one means renaming its picture too.
 */
type Side = 'own' | 'mate'

/**
 * The hero must have a row in the hero table, since choice reads it without a fallback. The name
 * of the deck is plain text and is not looked up by anything.
 */
interface Choice {
  side: Side
  seat: number
  nickname: string
  hero: number
  deck: string
  cards: number[]
}

const own: Choice = {
  side: 'own',
  seat: 1,
  nickname: '观星者',
  hero: 62,
  deck: '宙斯·法术流',
  cards: [1011, 1018, 1032, 1029, 1034, 1027, 1024, 1040],
}
const mate: Choice = {
  side: 'mate',
  seat: 3,
  nickname: '云中君',
  hero: 18,
  deck: '弗蕾雅·稳健流',
  cards: [1009, 1014, 1048, 1043, 1050, 1054, 1040, 1128],
}
/**
 * Twenty ids fill five rows of four in the grid. A longer list would run on downwards towards the
 * hint at the foot of the panel.
 */
const ownHeroes = [62, 4, 57, 24, 13, 12, 14, 52, 5, 26, 27, 28, 61, 22, 21, 20, 7, 37, 17, 36]
const mateHeroes = [18, 26, 33, 19, 20, 45, 10, 15, 35, 3, 32, 34, 41, 42, 23, 9, 16, 2, 43, 11]
/**
 * Number of decks by hero id, used for both grids. Hero 26 stands in both lists and therefore
 * shows its count of 1 twice. A hero without an entry gets no chip.
 */
const decks: Record<number, number> = { 62: 2, 4: 2, 57: 1, 24: 1, 13: 3, 12: 1, 18: 2, 26: 1, 33: 1 }

/** What is written on a head; only one of them at a time. */
const badge = {
  recommended: 'battle/selectbest2v2/bg_ts_hytj',
  recommending: 'battle/selectbest2v2/bg_ts_wdtj',
}

/**
 * Both are optional: without preselected no head is framed, and without badges no head carries a
 * status. The keys of badges are hero ids.
 */
interface Marks {
  preselected?: number
  badges?: Record<number, string>
}

/**
 * An unknown id does not throw: name, force and rarity fall back to an empty text and zeros, and
 * the tile is still built. The tile is made in its full size of 112 by 148; heroes shrinks and
 * places it.
 */
function head(side: Side, id: number, { preselected, badges }: Marks): Node {
  const { Name = '', Force = 0, Rarity = 0 } = HeroDataMgr.getHeroCard(id) ?? {}
  const count = decks[id]
  return node(
    'hero',
    { w: 112, h: 148 },
    sprite('bg', { picture: `popup/ladder/herohead_bg${side === 'own' ? 'hover' : 'normal'}`, w: 112, h: 148 }),
    sprite('picture', { picture: `hero_head/${id}`, w: 92, h: 92, y: 16 }),
    sprite('rarity', { picture: `base/baseui/head_rare_${Rarity}`, w: 104, h: 104, y: 16 }),
    id === preselected ? sprite('selected', { picture: 'battle/selectbest2v2/preselect', y: 16 }) : null,
    sprite('force', { picture: `base/baseui/force_${Force}`, w: 34, h: 34, x: -36, y: 54 }),
    count
      ? sprite(
          'decks',
          { picture: 'kit/chip', w: 32, h: 30, x: 36, y: 54 },
          label('count', { text: String(count), size: 20, bold: true, color: color.gold }),
        )
      : null,
    label('name', { text: Name, size: 21, bold: true, outline: 2, w: 104, fit: 'shrink', align: 'center', y: -55 }),
    badges?.[id] ? sprite('status', { picture: badges[id], w: 108, h: 38, y: -22 }) : null,
  )
}

function heroes(side: Side, title: string, hint: string, ids: number[], marks: Marks): Node {
  const columns = 4
  const [w, h] = [87, 115]
  // The first tab is drawn as the open one on both sides; the index alone decides picture,
  // position and colour.
  const tabs = [words_ch.selecthero_tab_deck, words_ch.selecthero_tab_common].map((text, i) =>
    sprite(
      'tab',
      { picture: i === 0 ? 'kit/tab_on' : 'kit/tab_off', w: 170, h: 48, x: i === 0 ? -89 : 89, y: 304 },
      label('text', { text, size: 20, bold: true, color: i === 0 ? 0x4a2206 : 0xb9c6e6 }),
    ),
  )
  const tiles = ids.map((id, i) => {
    const tile = head(side, id, marks)
    const column = i % columns
    const row = Math.floor(i / columns)
    // Columns are centred on the panel: with four of them the offsets are -1.5 to 1.5 times 87, so
    // x runs from -130.5 to 130.5. Rows go down by 115, the fifth ending up at -246. At a scale of
    // 0.74 a head measures about 83 by 110, which leaves a small gap within each cell.
    Object.assign(tile, { scale: 0.74, x: (column - (columns - 1) / 2) * w, y: 214 - row * h })
    return tile
  })
  return panel(
    side,
    { w: 384, h: 736, x: side === 'own' ? -584 : 584, y: -44 },
    titlePlate(title, { w: 240, y: 366 }).plate,
    ...tabs,
    ...tiles,
    label('hint', { text: hint, size: 16, color: color.label, y: -334 }),
  ).node
}

function attribute(name: string, isMain: boolean, value: number): Kid {
  // The main icon of this one attribute is stored under another spelling than the plain icon, so
  // the name is swapped only for the main variant. The name passed in has to stay as it is for the
  // plain one.
  const picture = isMain ? `battle/hero/${name === 'stength' ? 'strenth' : name}_main` : `battle/hero/${name}`
  return layout(
    name,
    { gapX: 5 },
    sprite('icon', { picture, w: 32, h: 32 }),
    label('value', { text: String(value), size: 21, bold: true, color: isMain ? color.good : color.text }),
  )
}

/** What a player has chosen so far: below his god. */
function choice({ side, seat, nickname, hero, deck, cards }: Choice): Kid {
  const row = HeroDataMgr.getHeroCard(hero)!
  // An entry whose Stat is left out counts as stat 0, so { Value: 5 } answers stat(0) with 5. A
  // stat that is not listed at all gives 0.
  const stat = (n: number) => row.DefaultStats?.find(({ Stat = 0 }) => Stat === n)?.Value ?? 0
  // Besides place and colours this decides on the button for changing the deck, which the mate's
  // half does not get.
  const isOwn = side === 'own'
  return sprite(
    'role',
    { picture: `pick2v2/${side}`, w: 380, h: 246, x: isOwn ? -194 : 194, y: -164 },
    titlePlate(row.Name, { w: 236, x: 14, y: 118 }).plate,
    sprite('head', { picture: `hero_head/${hero}`, w: 56, h: 56, x: -104, y: 118 }),
    sprite('border', { picture: `base/baseui/head_rare_${row.Rarity}`, w: 64, h: 64, x: -104, y: 118 }),
    sprite(
      'side',
      { picture: isOwn ? 'kit/chip_ready' : 'kit/chip', w: 60, h: 30, x: -142, y: 72 },
      label('text', { text: isOwn ? words_ch.select2v2_figure1 : words_ch.select2v2_figure2, size: 16, bold: true }),
    ),
    label('nickname', {
      text: nickname,
      size: 21,
      bold: true,
      color: isOwn ? 0xffcb5b : 0x49a7ff,
      outline: 2,
      anchorX: 0,
      x: -102,
      y: 72,
    }),
    label('seat', { text: `(${seat}号位)`, size: 16, color: color.label, anchorX: 1, x: 172, y: 72 }),
    layout(
      'attributes',
      { gapX: 12, anchorX: 0, x: -172, y: 32 },
      attribute('stength', row.MainStat === 0, stat(0)),
      attribute('intellect', row.MainStat === 1, stat(1)),
      attribute('speed', row.MainStat === 2, stat(2)),
    ),
    label('attack', { text: `攻击：${row.Atk}`, size: 17, anchorX: 1, x: 84, y: 32 }),
    label('life', { text: `血量：${row.Hp}`, size: 17, anchorX: 1, x: 172, y: 32 }),
    label('deck', { text: deck, font: 'serif', bold: true, size: 20, color: color.gold, anchorX: 0, x: -172, y: -14 }),
    isOwn ? commonButton('change', { text: '换牌组', kind: 'second', w: 112, h: 44, size: 18, x: 118, y: -13 }) : null,
    layout(
      'cards',
      { gapX: 3, y: -74 },
      ...cards.map(id => {
        // Card and frame share one size so that the frame covers the card exactly. Eight cards
        // with gaps of 3 take 8 * 41 + 7 * 3 = 349, which fits the width of 380; a ninth would
        // not.
        const size = { w: 41, h: 57 }
        // A card that is missing in the table gets the frame of quality 1.
        const quality = CardDataMgr.GetBuildCardData(id)?.Quality ?? 1
        return sprite(
          'card',
          { picture: `card/${id}`, ...size },
          sprite('frame', { picture: `base/quality/card_quailty_${quality}`, ...size }),
        )
      }),
    ),
  )
}

/** Over the god of whoever speaks. */
function bubble(text: string): Kid {
  // The place is fixed in the right half, near the god of the mate, so the bubble suits only what
  // the mate says.
  return sprite(
    'chatBubble',
    { picture: 'chatbubble/800013', w: 232, h: 58, x: 254, y: 318 },
    sprite('tail', { picture: 'pick2v2/tail', x: -40, y: -34 }),
    label('text', { text, size: 18, bold: true }),
  )
}

/**
 * Order matters, as later nodes lie over earlier ones: the clouds come after both gods and cover
 * their lower parts, and the panels follow. The preselected ids 62 and 18 are written out here and
 * have to match the heroes of own and mate, or the framed head and the large god would differ.
 */
function pick(): Node {
  return node(
    'page',
    { w: 1600, h: 900 },
    sprite('bg', { picture: 'popup/bg_match' }),
    sprite('moon', { picture: 'pick2v2/moon', x: 186, y: 152 }),
    sprite('sun', { picture: 'pick2v2/sun', x: -186, y: 152 }),
    sprite('god', { picture: `versus/guest_right/${mate.hero}`, scale: 0.76, x: 190, y: 92 }),
    sprite('god', { picture: `versus/guest_left/${own.hero}`, scale: 0.76, x: -190, y: 92 }),
    sprite('clouds', { picture: 'pick2v2/clouds', y: -110 }),
    heroes('own', '我的神灵', '点击神灵，队友会看到你的预选', ownHeroes, {
      preselected: 62,
      badges: { 4: badge.recommended },
    }),
    heroes('mate', '队友的神灵', '点击神灵，推荐给队友', mateHeroes, {
      preselected: 18,
      badges: { 26: badge.recommending },
    }),
    choice(own),
    choice(mate),
    bubble('雅典娜更克制他们！'),
    label('title', {
      text: words_ch.selectHero_title_select,
      font: 'serif',
      bold: true,
      size: 36,
      gradient: gold,
      outline: 3,
      anchorX: 0,
      x: -776,
      y: 400,
    }),
    sprite(
      'countdown',
      { picture: 'pick2v2/ring', y: 388 },
      label('seconds', { text: '18', font: 'serif', bold: true, size: 46, gradient: gold, outline: 3 }),
    ),
    layout(
      'forces',
      { gapX: 12, anchorX: 1, x: 776, y: 396 },
      ...[1, 2, 3, 4].map(force => sprite('force', { picture: `battle/hero/filter_force_${force}`, w: 50, h: 50 })),
    ),
    roundButton('chat', 'chat-bubble', { w: 64, x: -250, y: -362 }),
    commonButton('confirm', { text: '确定出战', w: 380, h: 92, size: 38, y: -362 }),
  )
}

export default [page('pick2v2', pick)]
