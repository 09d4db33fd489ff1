/*
 * Builds the window that introduces a chapter and returns its root node. The tabs, the card and
 * the buttons are made first and then laid under one layer. Only after that is GuideInfoWin added,
 * because it receives those pieces as its fields, and the clicks are wired last because they call
 * its methods. The chapter's picture, title, introduction and tab states are left unset here.
 */
import { tableInReserve } from '#battle/scenes/tableInReserve'
import { Button, label, node, Skeleton, sprite } from '#engine'
import { hold, section } from '#ui/look/frames'
import { backdrop, color, commonButton, gilded, layer, roundButton } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { RuntimeSpine } from '#ui/runtime/RuntimeSpine'
import { Cover } from '#ui/screen/Cover'
import { NotchScreenAdapter } from '#ui/screen/NotchScreenAdapter'
import { GuideInfoWin } from './GuideInfoWin'
import { GuideTabItem } from './GuideTabItem'

const seats = ['gameborder/800005', 'hero/100037', 'hero/13', 'hero/52']

/** Everything that is read lies right of whoever teaches. */
const column = { x: 400, w: 600 }

/**
 * The middle tab stands over the middle of the column and its neighbours 203 to either side, so
 * ids 1, 2 and 3 land at x 197, 400 and 603. With a width of 194 that leaves a gap of 9.
 */
function tab(id: number): GuideTabItem {
  const light = node('light')
  // GuideTabItem.setData only switches this node on and off, so the loop has to be started here.
  light.add(Skeleton, { path: 'UI/xsgq/biaoqian' }).play('animation', { loop: true })
  const sp = sprite('sp')
  const spStatu = sprite('spStatu')
  const back = sprite(`tab_${id}`, { w: 194, h: 92, x: column.x + (id - 2) * 203, y: 376 }, light, sp, spStatu)
  return back.node.add(GuideTabItem, { back, sp, spStatu, light })
}

/** What a chapter brings, behind its number, and the mark that it is won. */
function prize(chapter: number, picture: string) {
  // Chapters 1, 2 and 3 put their heads at x -216, -132 and -48; each number stands 38 to the left
  // of its head.
  const x = -216 + (chapter - 1) * 84
  // The string has a numeral for chapters 1 to 3 and nothing beyond, so a fourth prize needs a
  // fourth character.
  const number = label('number', { text: '壹贰叁'[chapter - 1]!, size: 19, bold: true, x: x - 38, y: -214 })
  const tick = sprite('tick', { picture: 'kit/glyph_check-mark', w: 26, h: 26, color: color.good, x: 16, y: -14 })
  // The tick is a child of the head, so its offset counts from the head and it moves along with
  // it.
  const head = sprite('head', { picture, w: 46, h: 46, x, y: -214 }, tick)
  return { chapter, number, head, tick: tick.node }
}

export default () => {
  const tabs = { tab_1: tab(1), tab_2: tab(2), tab_3: tab(3) }
  const infoImg = sprite('infoImg', { y: 146 }).node.add(RuntimeImg)
  const lbtitle = label('lbtitle', { ...gilded, size: 46, outline: 2.5, y: 8 })
  const introNode = node('intro', { x: -264, y: -74 })
  const prizes = [prize(1, 'hero_head/13'), prize(2, 'item/200115'), prize(3, 'hero_head/57')]
  // Positions inside count from this node. The shadow's upper edge lies at 30 + 298 = 328, just
  // under the tabs, which end at 376 - 46 = 330. Of the prizes only number and head are listed,
  // since the tick already hangs on the head.
  const info = node(
    'info',
    { x: column.x, y: 30 },
    sprite('shadow', { picture: 'kit/shadow', w: column.w + 56, h: 596 }),
    sprite('infoBgImg', { picture: 'guide/bg_bgView', w: column.w, h: 540 }),
    infoImg,
    lbtitle,
    section('introTitle', '介绍', { w: 560, x: -268, y: -38 }),
    introNode,
    sprite('reward', { picture: 'kit/row_ready', w: 560, h: 62, y: -214 }),
    ...prizes.flatMap(({ number, head }) => [number, head]),
    label('rewardText', { text: '获得【索尔】 【哪吒】', size: 23, bold: true, color: color.gold, x: 132, y: -214 }),
  )
  const heroSpine = node('heroSpine', { x: -360 }).add(RuntimeSpine)
  heroSpine.node.add(Cover, { w: Number.POSITIVE_INFINITY })
  const start = node('start', { w: 500, h: 112, x: column.x, y: -344 })
  start.add(Button)
  const startSpine = start.add(RuntimeSpine)
  const setting = hold('right', roundButton('setting', 'cog', { x: 750, y: 400 }))
  const skip = hold('right', commonButton('skip', { text: '跳过', kind: 'second', w: 130, h: 52, x: 710, y: 330 }))
  const root = layer(
    'guideInfoWin',
    backdrop('bg', 'popup/bg_guideinfo'),
    heroSpine,
    ...Object.values(tabs),
    info,
    start,
    setting,
    skip,
    // The table stands when the player has read what the battle is about.
    tableInReserve(...seats),
  )
  root.add(NotchScreenAdapter, { notChangeNode: [root], isDeep: false })
  // The keys must match the field names of GuideInfoWin; the spread hands over tab_1, tab_2 and
  // tab_3 under their own names.
  const parts = { heroSpine, ...tabs, infoImg, lbtitle, introNode, prizes, startSpine, skipNode: skip.node }
  const window = root.add(GuideInfoWin, parts)
  start.on('click', window.clickStart, window)
  // The card and the tabs all answer a touch with the same prompt; no tab changes the chapter from
  // here.
  for (const beside of [info, ...Object.values(tabs).map(each => each.node)]) {
    beside.on('touch-end', window.showPrompt, window)
  }
  setting.node.on('click', window.clickShowSetting, window)
  skip.node.on('click', window.clickSkip, window)
  return root
}
