/*
 * Builds two views of one treasury screen, which differ in the side panel and in the round button
 * beside the guard. Each page passes its panel through shown() to treasury(), which draws the
 * guard, the gold, the time and the goods gathered so far around it. Names, previews and spells
 * are read from HeroSpiritDataMgr, while guard, statuses, time and gathered amounts are constants
 * here. Both panels use the same place, so they cover the same area, and tile() draws the goods in
 * the preview as well as those at the bottom.
 */
import { StringUtils } from '#common/StringUtils'
import { words_ch } from '#common/words_ch'
import { type Kid, label, layout, type Node, richText, sprite } from '#engine'
import { HeroSpiritDataMgr } from '#features/spirit/data/HeroSpiritDataMgr'
import { gameconf } from '#schema/messages'
import { floor, fullScreen, listView, section } from '#ui/look/frames'
import { color, commonButton, gold, panel, roundButton, well } from '#ui/look/look'
import { ItemComp } from '#ui/tiles/ItemComp'
import { page } from '../../page'
import { filter, itemSlot, onGround } from '../../parts'
import { spiritHead } from '../../spiritTiles'

const guard = 1
const previews = [1, 4, 7]
const gathered = [
  [100099, 2840],
  [10044, 26],
  [10039, 3],
  [100088, 60],
] as const
const guardX = -240
const place = { w: 448, h: 556, x: 552, y: 62 }
/**
 * A missing status is read as 0 in spiritPanel().
 */
const spirits: [id: number, status?: number][] = [[1, 2], [2], [3], [3, 3], [4], [5], [6, 1], [7], [8]]
/**
 * Marks the chosen head in the list and also selects the spells shown below it, so the two stay in
 * step. It should be one of the ids in spirits, or no head is marked.
 */
const next = 2

/**
 * The count may be a text that is no number. The slot needs a number, so such a text, and 0 too,
 * becomes 1 there; afterwards the label is overwritten with the count as it was given. For example
 * 'a few' makes a slot of 1 that reads 'a few'.
 */
function tile(id: number, count: string | number): Node {
  const slot = itemSlot({ item_id: id, count: Number(count) || 1 }, 118)
  slot.children[0]!.need(ItemComp).countLabel.text = String(count)
  return slot
}

/** What more time will bring. */
function preview(id: number, i: number): Kid {
  // TimeStamp is divided by 60 and rounded down for a text in minutes: 3630 gives 60. An entry
  // without Data keeps its heading and gets an empty row of items.
  const { TimeStamp, Data = [] } = HeroSpiritDataMgr.getTreasuryPreviewData(id)!
  const minutes = StringUtils.Format(words_ch.treasury_previewitem_label, Math.floor(TimeStamp / 60))
  // Rows stand 152 apart and are 142 high, which leaves a gap of 10. The three previews land at
  // 128, -24 and -176.
  return sprite(
    'preview',
    { picture: 'kit/row', w: 404, h: 142, y: 128 - i * 152 },
    label('timeLabel', { text: minutes, size: 19, bold: true, color: color.gold, anchorX: 0, x: -184, y: 50 }),
    layout(
      'itemContainer',
      { gapX: 14, anchorX: 0, x: -186, y: -18, scale: 0.7 },
      ...Data.map(({ TreasuryPreviewItemId, TreasuryPreviewItemCount }) =>
        tile(TreasuryPreviewItemId, TreasuryPreviewItemCount),
      ),
    ),
  )
}

function previewPanel(): Kid {
  return panel(
    'rewardContent',
    place,
    section('title', '生产收益预览', { x: -198, y: 238, w: 400 }),
    ...previews.map(preview),
  )
}

/** Who could take over; below, what the chosen one brings. */
function spiritPanel(): Kid {
  // Three heads fit in a row: 3 * 116 + 2 * 8 = 364 of 396, while a fourth would need 488. The
  // nine spirits therefore make three rows.
  const list = listView('spiritCtrl', { w: 396, h: 264, y: 48 }, { itemWidth: 116, itemHeight: 124, spacingx: 8 })
  for (const [id, status = 0] of spirits) list.addItem(spiritHead(id, { status, chosen: id === next }))
  list.resizeContent()
  const spells = HeroSpiritDataMgr.getSpiritSpells(next, 30, gameconf.HeroSpiritSpellType.HeroSpiritSpellTypeTreasury)
  return panel(
    'mySpiritsNode',
    place,
    section('title', '守卫英灵', { x: -198, y: 232, w: 230 }),
    list,
    well(
      'spellContainer2',
      { w: 400, h: 70, y: -134 },
      ...spells.map(({ Desc }) => richText('desc', { text: Desc, size: 20, maxWidth: 380 })),
    ),
    commonButton('comfirmBtn', { text: words_ch.confirm, kind: 'second', w: 240, h: 64, y: -220 }),
    filter(`${words_ch.spirit_qualityName} ${words_ch.all}`, { w: 180, x: 108, y: 232 }),
  )
}

function rewards(): Kid {
  return layout('dropContainer', { gapX: 20, y: -368 }, ...gathered.map(([id, count]) => tile(id, count)))
}

/**
 * Only the side panel and the picture of the round button come from the caller. The guard's id has
 * to exist in the spirit data, since Name and Rare are taken from the result without a check.
 */
function treasury(side: Kid, mark: string): Node {
  const { Name, Rare } = HeroSpiritDataMgr.getHeroSpiritData(guard)!
  return fullScreen(
    'treasury',
    '宝库',
    sprite('guard', { picture: `herospirit_full/${guard}`, w: 760, h: 760, x: guardX, y: 40 }),
    sprite('gold', { picture: 'adventure/treasury/gold', y: -200 }),
    side,
    floor(196),
    spiritHead(guard, {}, { x: -700, y: -350 }),
    roundButton('mark', mark, { w: 46, x: -658, y: -392 }),
    layout(
      'name',
      { gapX: 8, anchorX: 0, x: -626, y: -326 },
      sprite('quality', { picture: `base/quality/rare_${Rare}`, scale: 0.8 }),
      label('text', { text: Name, font: 'serif', bold: true, size: 24, gradient: gold, outline: 2 }),
    ),
    layout(
      'time',
      { gapX: 8, anchorX: 0, x: -616, y: -376 },
      sprite('countdownIcon', { picture: 'kit/glyph_hourglass', w: 34, h: 34 }),
      label('guardTimeLabel', { text: '05:32:10', size: 26, bold: true, color: color.good }),
    ),
    label('dropTitle', { text: '已生产收益', font: 'serif', bold: true, size: 21, color: color.gold, y: -284 }),
    rewards(),
    sprite('glow', { picture: 'fx/glow', color: 0xffb84a, w: 470, h: 230, x: 610, y: -352 }),
    commonButton('rewardBtn', { text: '领取奖励', w: 312, h: 92, size: 36, x: 610, y: -352 }),
    roundButton('intro', 'help', { x: 748, y: 407, w: 54 }),
  ).root
}

const shown = (side: Kid, mark: string): Node => onGround('popup/bg_treasury', treasury(side, mark))

/**
 * The panels are built inside the arrow functions, so nothing reads the spirit data until a page
 * is asked for, and each call gets fresh nodes.
 */
export default [
  page('treasury', () => shown(previewPanel(), 'cycle')),
  page('treasury_guard', () => shown(spiritPanel(), 'return-arrow')),
]
