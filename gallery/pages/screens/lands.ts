/*
 * Builds two pages: the lands side by side as leaning windows, and a single land in detail next to
 * a ranking. Names, descriptions and maps come from WSQZDataMgr, while progress and ranking are
 * constants here. land() draws a window and leaves the chain of maps to progress(); both place
 * their parts through leaning(), so that these follow the slant. Land ids are taken to count from
 * 1, as they set a window's place and index the progress.
 */
import { words_ch } from '#common/words_ch'
import { type Kid, label, layout, type Node, node, richText, sprite } from '#engine'
import { WSQZDataMgr } from '#features/adventure/data/WSQZDataMgr'
import { fullScreen } from '#ui/look/frames'
import { color, commonButton, gold, panel, rule } from '#ui/look/look'
import { page } from '../../page'

/** Maps cleared in each land, and the one that runs. */
const cleared = [1, 1, 0, 0]
/**
 * A map id; the land that holds this map is the one that gets the light.
 */
const running = 2

/**
 * Size of one window; its height also sets the slope in leaning(), so that 54 is the shift over
 * the full height.
 */
const size = { w: 435, h: 766 }
/** The windows lean: what stands lower moves to the left. */
const leaning = (y: number) => ({ x: (y * 54) / size.h, y })

/** Two lines that break at the mark nearest to the middle. */
function twoLines(text: string): string {
  // Positions just after a comma or full stop. The lookahead skips a mark at the very end, where a
  // break would leave the second line empty.
  const marks = [...text.matchAll(/[，。](?=.)/g)].map(({ index }) => index + 1)
  // The mark nearest to half the length comes first. In a text of 20 with breaks possible at 6 and
  // 12, the distances are 4 and 2, so it breaks at 12. On a tie the earlier one wins, as the sort
  // is stable.
  const at = marks.sort((a, b) => Math.abs(a - text.length / 2) - Math.abs(b - text.length / 2))[0]
  // Without a mark there is no position, and the text stays on one line.
  return at ? `${text.slice(0, at)}\n${text.slice(at)}` : text
}

/** The maps of a land as a chain of gems, and the name of the next one below. */
function progress(landId: number, y: number): Kid {
  const maps = WSQZDataMgr.getMapsByLand(landId) ?? []
  // The number of cleared maps is also the index of the next one, as long as maps are cleared in
  // list order. It must stay below the number of maps, because the next map's id and name are read
  // without a fallback.
  const done = cleared[landId - 1]!
  const next = maps[done]!
  const isRunning = next.MapId === running
  // At height -312 the slant moves the whole group about 22 to the left.
  return node(
    'progress',
    leaning(y),
    sprite('chain', { picture: 'kit/rule', w: 230, h: 2, y: 18 }),
    layout(
      'maps',
      { gapX: 22, y: 18 },
      ...maps.map((_, i) => {
        // With one map cleared and the second running, four gems read done, now, ahead, ahead. If
        // the running map lies in another land, the second gem is ahead as well.
        const state = i < done ? 'done' : i === done && isRunning ? 'now' : 'ahead'
        return sprite('map', { picture: `wsqz/step_${state}` })
      }),
    ),
    layout(
      'next',
      { gapX: 10, y: -20, x: -2 },
      label('name', { text: next.Name, size: 19, bold: true, color: isRunning ? color.gold : color.text, outline: 2 }),
      isRunning &&
        label('state', { text: words_ch.wsqz_zone_statu_1, size: 17, bold: true, color: color.good, outline: 2 }),
    ),
  )
}

function land(id: number): Kid {
  const { Name, Desc } = WSQZDataMgr.getLandData(id)!
  // Goes from the map to its land, so changing the running map moves the light without further
  // edits.
  const isRunning = WSQZDataMgr.getMapData(running)!.LandId === id
  // Subtracting 2.5 centres four windows, at -571.5, -190.5, 190.5 and 571.5. They are 435 wide
  // but 381 apart; the overlap of 54 equals the lean, so slanted edges can run side by side.
  return node(
    Name,
    { ...size, x: (id - 2.5) * 381, y: -46 },
    isRunning && sprite('light', { picture: 'wsqz/land_light' }),
    sprite('bgImg', { picture: `wsqz/land_${id}` }),
    label('name', {
      text: [...Name].join(' '),
      font: 'serif',
      bold: true,
      size: 60,
      gradient: gold,
      outline: 4,
      ...leaning(-146),
    }),
    label('desc', {
      text: twoLines(Desc ?? ''),
      size: 17,
      color: color.text,
      outline: 2,
      align: 'center',
      lineHeight: 27,
      ...leaning(-218),
    }),
    rule('line', { w: 260, ...leaning(-262) }),
    sprite('spell', { picture: `base/baseui/land_spell_${id}`, w: 60, h: 60, ...leaning(376) }),
    progress(id, -312),
  )
}

function landWindow(): Node {
  // No start value is given, so an empty list would throw. Here 1 + 1 + 0 + 0 gives 2, shown
  // against a fixed 16.
  const total = cleared.reduce((sum, count) => sum + count)
  const counts = layout(
    'counts',
    { gapX: 10, anchorX: 1, x: 772, y: 406 },
    sprite('sign', { picture: 'kit/glyph_treasure-map', w: 36, h: 36 }),
    label('text', { text: words_ch.wsqz_mapinfo_tab_0, size: 19, color: color.label }),
    label('count', { text: `${total} / 16`, size: 24, bold: true, color: color.gold }),
  )
  return fullScreen('lands', '外神驱逐', ...WSQZDataMgr.gameLands.map(({ LandId }) => land(LandId)), counts).root
}

/** Who got furthest, and to which map. */
const ranking = [
  { nickname: '北境来客', map: 4 },
  { nickname: '云中君', map: 4 },
  { nickname: '猫头鹰来信', map: 3 },
  { nickname: '尼罗河畔', map: 3 },
  { nickname: '第十支箭', map: 3 },
  { nickname: '风起云涌', map: 2 },
  { nickname: '霜原守卫', map: 2 },
  { nickname: '东海来信', map: 1 },
]
/**
 * Shared by the headings and the rows, which keeps them in line; rows have no x of their own, so
 * both count from the panel's middle.
 */
const columns = { rank: -118, name: -82, map: 132 }

/**
 * The place in the ranking is the index plus one, so the list must already be sorted. The first
 * three get a picture and golden text, the others a plain number. Rows stand 76 apart, from 246
 * down to -286 for the eighth.
 */
function rankRow({ nickname, map }: (typeof ranking)[number], i: number): Kid {
  const text = { size: 18, color: i < 3 ? color.gold : color.text }
  return sprite(
    'landRankItem',
    { picture: 'kit/row', w: 296, h: 68, y: 246 - i * 76 },
    i < 3
      ? sprite('topRankSp', { picture: `base/rank/rank_${i + 1}`, w: 46, h: 46, x: columns.rank })
      : label('rankLabel', { text: String(i + 1), font: 'serif', bold: true, size: 22, x: columns.rank }),
    label('nicknameLabel', { text: nickname, ...text, anchorX: 0, x: columns.name }),
    label('timeLabel', { text: WSQZDataMgr.getMapData(map)!.Name, ...text, size: 16, anchorX: 1, x: columns.map }),
  )
}

/** Slides in from the left edge; the handle stays at the edge. */
function rankPanel(): Kid {
  // Common look of the three headings, spread before the anchor and place that differ.
  const head = { size: 17, color: color.label, y: 302 }
  return panel(
    'rankNode',
    { w: 332, h: 680, x: -610, y: -16 },
    label('rank', { text: '排名', ...head, x: columns.rank }),
    label('name', { text: '名称', ...head, anchorX: 0, x: columns.name }),
    label('map', { text: '进度', ...head, anchorX: 1, x: columns.map }),
    ...ranking.map(rankRow),
    sprite('handle', { picture: 'kit/round_laurel-crown', w: 60, h: 60, x: 168, y: 0 }),
  )
}

function landDetails(id: number): Node {
  const { Name, Desc = '', SceneSpellsDesc = '' } = WSQZDataMgr.getLandData(id)!
  // Left edge of the name, the box and the button: the latter two are 480 wide and centred at 536,
  // so they begin at 536 - 240 = 296.
  const left = 296
  // The name is split into characters and joined with spaces to spread it out. Missing
  // descriptions have become empty texts above, so the labels get a string in any case.
  return fullScreen(
    'land',
    '外神驱逐',
    rankPanel(),
    label('landName', {
      text: [...Name].join(' '),
      font: 'serif',
      bold: true,
      size: 112,
      gradient: gold,
      outline: 6,
      anchorX: 0,
      x: left,
      y: 226,
    }),
    label('landDescLabel', {
      text: twoLines(Desc),
      size: 21,
      lineHeight: 36,
      align: 'left',
      outline: 2,
      anchorX: 0,
      x: left + 4,
      y: 108,
    }),
    sprite(
      'pveAddition',
      { picture: 'kit/tip', w: 480, h: 254, x: 536, y: -88 },
      sprite('pveAdditionSpFroce', { picture: `base/baseui/land_spell_${id}`, w: 58, h: 58, x: -196, y: 82 }),
      label('pveAdditionLbFroce', {
        text: `${Name}加成`,
        font: 'serif',
        bold: true,
        size: 25,
        color: color.gold,
        anchorX: 0,
        x: -154,
        y: 82,
      }),
      rule('line', { w: 440, y: 44 }),
      richText('pveAdditionRich', {
        text: SceneSpellsDesc,
        size: 19,
        lineHeight: 36,
        maxWidth: 430,
        anchorX: 0,
        anchorY: 1,
        x: -216,
        y: 28,
      }),
    ),
    commonButton('enter', { text: '前往', w: 480, h: 92, size: 38, x: 536, y: -310 }),
  ).root
}

/**
 * The picture behind the windows is wider than the screen and reaches 200 past it on both sides.
 * The details page names land 1 twice, in its picture and in the call, and the two have to change
 * together.
 */
export default [
  page('lands', () =>
    node('screen', { w: 1600, h: 900 }, sprite('bg', { picture: 'bg/window', w: 2000, h: 900 }), landWindow()),
  ),
  page('lands_details', () =>
    node('screen', { w: 1600, h: 900 }, sprite('landBg', { picture: 'wsqz/land_bg_1' }), landDetails(1)),
  ),
]
