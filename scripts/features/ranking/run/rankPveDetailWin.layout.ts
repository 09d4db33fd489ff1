/*
 * Builds the full-screen window of a best run: the spirit at the upper left, place and status at
 * the upper right, and below them the headlines and the list of heroes. The headlines take their
 * places from partyColumns, so they follow the rows.
 */
import { words_ch } from '#common/texts/words_ch'
import { label, layout, node, sprite } from '#engine'
import { framed, fullScreen, listView } from '#ui/look/frames'
import { backdrop, color, panel, tileName } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { RankPveDetailWin } from './RankPveDetailWin'
import { partyColumns } from './rankPveDetailItem.layout'

export default () => {
  const bg = backdrop('bg')
  const head = sprite('head', { w: 118, h: 118, x: -640 }).node
  const headBorder = sprite('border', { w: 132, h: 132, x: -640 })
  const heroRate = sprite('rare', { w: 64, h: 38, x: -536, y: 32 })
  const heroSpiritName = tileName('name', { w: 260, size: 32, align: 'left', anchorX: 0, x: -494, y: 32 })
  const level = label('level', { size: 22, bold: true, color: color.text, anchorX: 0, x: -562, y: -22 })
  const spiritNode = node('spirit', { y: 250 }, head, headBorder, heroRate, heroSpiritName, level)
  const titleRuntimeImg = sprite('status', { w: 126, h: 48 })
  const pveInfo = label('place', { size: 26, bold: true, color: color.gold, outline: 2, lineHeight: 42 })
  // Anchored at its right edge, so a longer place name grows to the left and away from the border.
  const place = layout('place', { gapX: 24, anchorX: 1, x: 710, y: 250 }, titleRuntimeImg, pveInfo)
  const listCtrl = listView('party', { w: 1480, h: 560, y: -154 }, { spacingy: 10 })
  // Those of the decks are moved by 260 from the deck's start, about half of its 544: the second
  // one stands at 156 + 260 = 416.
  const heading = (text: string, x: number) =>
    label('heading', { text, size: 18, bold: true, color: color.label, x, y: 148 })
  const frame = fullScreen(
    'rankPveDetailWin',
    '最佳战绩',
    panel('ground', { w: 1540, h: 780, y: -44 }),
    spiritNode,
    place,
    heading('英雄', partyColumns.hero),
    heading('名称', partyColumns.name),
    heading('构筑卡', partyColumns.cards + 260),
    heading(words_ch.wsqz_buildcard_tab_0, partyColumns.warCards + 260),
    listCtrl,
  )
  // Goes in at index 0, before everything that the frame already holds.
  frame.root.addChild(bg, 0)
  return framed(frame, RankPveDetailWin, {
    bgImg: bg.add(RuntimeImg),
    spiritNode,
    head: head.add(RuntimeImg),
    headBorder,
    heroRate,
    heroSpiritName,
    level,
    pveInfo,
    titleRuntimeImg,
    listCtrl,
  })
}
