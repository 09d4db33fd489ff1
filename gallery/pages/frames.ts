/*
 * Shows the frames that hold other content: a full screen, a dialog, tabs, page dots, digits and
 * controls that are switched off. The two large pages fill a list row by row, measure it and then
 * wrap it with a strip of tabs in its frame. The small samples come from helpers that set one
 * control and return it or its node. The data is made up here, except for the heroes, which come
 * from the game's tables.
 */
import { WarningType } from '#common/GameEnum'
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { type Component, label, layout, type Node, node, sprite } from '#engine'
import { BaseButton } from '#ui/controls/buttons/BaseButton'
import { TabButton } from '#ui/controls/choices/TabButton'
import type { TabGroup } from '#ui/controls/choices/TabGroup'
import tabButton from '#ui/controls/choices/tabButton.layout'
import { NumLabel } from '#ui/controls/labels/NumLabel'
import { PageComp } from '#ui/lists/PageComp'
import { fullScreen, listView, page as place, rewardStrip, section, tabStrip, titledDialog } from '#ui/look/frames'
import { checkBox, commonButton, well } from '#ui/look/look'
import { createHeroItem } from '#ui/prefabs/widgetFactories'
import { HeroItemComp } from '#ui/tiles/heroes/HeroItemComp'
import { page, samples } from '../page'

/**
 * A tab's value is its place among the labels, and `setWarningActive` below is called with these
 * values.
 */
const tabs = (...labels: string[]) => labels.map((text, value) => ({ label: text, value, needWarning: true }))

/**
 * Marks the second and third tab, so a strip needs at least three labels. The tabs are made by
 * `init` before any is marked.
 */
function tabbed(strip: TabGroup, ...labels: string[]): TabGroup {
  strip.init(tabs(...labels))
  strip.setWarningActive(1, WarningType.Warning)
  strip.setWarningActive(2, WarningType.New)
  return strip
}

function collection(): Node {
  const list = listView('heroes', { w: 1340, h: 690, x: 96, y: -96 }, {})
  list.initListCtrl(191, 266, 24, 14)
  for (const { Id } of HeroDataMgr.heroCards) {
    const tile = createHeroItem()!
    tile.need(HeroItemComp).heroId = Id
    list.addItem(tile, HeroItemComp)
  }
  // Comes after the last tile, so that the content is measured with all of them in it.
  list.resizeContent()
  // `place` is the `page` of the frames module, renamed because the gallery has a `page` of its
  // own. The strip hangs 8 below its top edge.
  const strip = tabbed(tabStrip('kinds', { x: -776, y: place.top - 8 }), '神灵', '卡牌', '皮肤', '灵宠', '成就')
  const background = sprite('bg', { picture: 'popup/bg_book', w: 2000, h: 900 })
  return node('screen', { w: 1600, h: 900 }, background, fullScreen('book', '图鉴', strip, list).root)
}

function quests(): Node {
  const list = listView('quests', { w: 960, h: 480, x: 110, y: -64 }, { itemHeight: 98, spacingy: 10 })
  for (const text of [
    '完成三场匹配对局',
    '在对局中打出二十张红桃',
    '通关任意冒险关卡',
    '向好友赠送体力',
    '进行一次招募',
  ]) {
    // Each row gets its own strip with the same two rewards; only the text differs from row to
    // row.
    const rewards = rewardStrip('rewards', { x: 150 })
    rewards.initLayout([10017, 100099].map(item_id => ({ item_id, count: 200 })))
    const words = label('text', { text, size: 21, bold: true, anchorX: 0, x: -450, y: 0 })
    const go = commonButton('go', { text: '前往', kind: 'second', w: 156, h: 54, x: 380 })
    list.addItem(sprite('row', { picture: 'kit/row', w: 950, h: 98 }, words, rewards, go).node)
  }
  list.resizeContent()
  const strip = tabbed(tabStrip('kinds', { x: -580, y: 290 }), '每日', '每周', '主线', '成就', '活动')
  const score = well('score', { w: 960, h: 104, x: 110, y: 240 }, section('today', '今日活跃', { x: -460, w: 900 }))
  return titledDialog('quests', { title: '任 务', w: 1220, h: 700 }, strip, score, list).root
}

/**
 * `current` is passed on as `currentIndex`, and `max` is set before it, as `Object.assign` keeps
 * the order written.
 */
function dots(count: number, current: number): Node {
  const made = layout('dots', { gapX: 10 }).node.add(PageComp)
  Object.assign(made, { max: count, currentIndex: current })
  return made.node
}

/**
 * Without a `path` the digits keep the label's own pictures and `colour` picks among them. With
 * one, the pictures and their width are set before `init`, and the callers leave the colour empty.
 * `width` counts only together with `path`.
 */
function number(value: number, colour: string, path?: string, width?: number): Node {
  const made = node('number').add(NumLabel)
  if (path) made.setOriginData(path, width)
  made.init(0, -2, colour)
  made.num = value
  return made.node
}

function tab(text: string, selected: boolean): Node {
  const made = tabButton()
  // The text and the state are set through the component, but the node is what the page shows.
  Object.assign(made.need(TabButton), { string: text, selected })
  return made
}

/**
 * Hands back the very control it was given, with its type kept, so it can wrap a call in the list
 * of samples.
 */
function off<C extends Component & { interactable: boolean }>(control: C): C {
  control.interactable = false
  return control
}

/**
 * Made by hand from a picture and a `BaseButton`, to try the picture that replaces it under the
 * mouse. An offset of 0 keeps that picture in place.
 */
function hovered(): Node {
  const made = sprite('button', { picture: 'kit/button_second', w: 180, h: 60 }).node
  made.add(BaseButton, { enableBtnStatu: true, hoverSpRes: 'kit/row_ready', hoverSpOffsetY: 0 })
  return made
}

export default [
  page('frames/full screen', collection),
  page('frames/dialog', quests),
  page('frames/tabs, dots, digits', () =>
    samples(520, 170, [
      ['tabs', tabbed(tabStrip('tabs', { across: true, w: 140, x: -220, y: 30 }), '全部', '好友', '公会')],
      ['tab', tab('排位赛', false)],
      ['tab, selected', tab('排位赛', true)],
      ['pages', dots(5, 2)],
      ['white', number(1234, 'w')],
      ['green', number(56, 'g')],
      ['red', number(-7, 'r')],
      ['rank', number(108, '', 'base/rank/{1}', 25)],
      ['countdown', number(3, '', 'popup/match/{1}', 98)],
      ['off', off(commonButton('off', { text: '领取' }))],
      ['check box, off', off(checkBox('box', { text: '今日不再提示' }) as never)],
      ['under the mouse', hovered()],
    ]),
  ),
]
