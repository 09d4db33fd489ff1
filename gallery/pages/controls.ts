/*
 * Shows small controls, counters, reward chests and a long list of heroes, each in the states
 * worth comparing. Helpers make a control, put it into one state and hand back its node, which
 * `samples` sets beside a caption. Most controls carry their state with them, but the chests read
 * theirs from the quest data in `UserDataMgr`, so that is filled before they are given their
 * quests. Both chest samples write the same entries there, and neither depends on which is built
 * first.
 */
import { BannerItemType } from '#common/GameEnum'
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { type Component, node, scrollView, sprite, type Type } from '#engine'
import { QuestDataMgr } from '#features/quest/data/QuestDataMgr'
import { QuestRewards } from '#features/quest/rewards/QuestRewards'
import { cmsg, gameconf, gamedef } from '#schema/messages'
import { LabelItem } from '#ui/controls/labels/LabelItem'
import labelItem from '#ui/controls/labels/labelItem.layout'
import { FuncOpenComponet } from '#ui/controls/marks/FuncOpenComponet'
import functionMask from '#ui/controls/marks/functionMask.layout'
import noFlag from '#ui/controls/marks/noFlag.layout'
import { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { comboBox, countSelect, gameSlider, itemSlider, switchButton } from '#ui/look/controls'
import currencyBar from '#ui/look/currencyBar'
import { createHeroItem } from '#ui/prefabs/widgetFactories'
import { UnlockView } from '#ui/scene/UnlockView'
import unlockView from '#ui/scene/unlockView.layout'
import { BossItemComp } from '#ui/tiles/heroes/BossItemComp'
import bossItem from '#ui/tiles/heroes/bossItem.layout'
import { HeroItemComp } from '#ui/tiles/heroes/HeroItemComp'
import { BannerItemComp } from '#ui/tiles/money/BannerItemComp'
import banneritemview from '#ui/tiles/money/banneritemview.layout'
import { Currencyitemcomp } from '#ui/tiles/money/Currencyitemcomp'
import currencyitemview from '#ui/tiles/money/currencyitemview.layout'
import { PriceViewComp } from '#ui/tiles/money/PriceViewComp'
import priceview from '#ui/tiles/money/priceview.layout'
import { ChestPreviewItem } from '#ui/tips/ChestPreviewItem'
import chestPreviewItem from '#ui/tips/chestPreviewItem.layout'
import { page, samples } from '../page'

/**
 * Finds the component on a finished layout, lets `change` set it and returns the same node, so
 * that a sample stays one expression. What `change` returns is dropped, which is why the callers
 * may pass a bare assignment.
 */
function set<C extends Component>(made: ReturnType<typeof node>, type: Type<C>, change: (view: C) => void) {
  change(made.need(type))
  return made
}

const goods = [10017, 10061, 10014, 100099, 100088, 200001, 300013].map(Id => ({ Id, Count: 3 }))

/**
 * The bound and the number go in through `Object.assign`, which runs setters as plain assignments
 * would, in the order written: `max` before `num`.
 */
function picker(max: number, num: number) {
  const made = countSelect('count')
  Object.assign(made, { max, num, numStep: 10 })
  return made.node
}

function strip() {
  const made = itemSlider('flags', { w: 430 })
  made.setItems(goods, 1)
  return made.node
}

/**
 * `value` is the index of a label, since each option gets its place as its value: 3 chooses '史诗'.
 * That same value also opens the list, so any other choice would show the box closed.
 */
function combo(value: number) {
  const made = comboBox('quality')
  made.init(
    '品质',
    ['全部', '普通', '稀有', '史诗', '传说'].map((label, i) => ({ label, value: i })),
    value,
  )
  made.open = value === 3
  return made.node
}

/**
 * Puts the first three daily score quests into three states: the first is already rewarded, the
 * second complete and the third reported without a status. The ids are handed to `rewards` last,
 * when the quest data already holds all of this.
 */
function chests(isVertical: boolean) {
  // The fill is a child of the track and both are anchored at their left end, so they begin at the
  // same point and the fill can grow away from it.
  const track = sprite('track', { picture: 'kit/bar', h: 16, anchorX: 0 }).node
  const fill = sprite('fill', { picture: 'kit/bar_gold', h: 12, anchorX: 0 }).node
  track.addChild(fill)
  const rewards = node('chests', {}, track).add(QuestRewards, { isVertical, track, fill })
  const ids = QuestDataMgr.DAILY_SCORE_QUESTIds.slice(0, 3)
  // `slice` promises no length, so the cast states what the page relies on: at least three daily
  // score quests in the table.
  const [opened, ready, open] = ids as [number, number, number]
  const { questData } = UserDataMgr
  questData.updateRewardedQuest(new gamedef.RewardedQuest({ quest_id: opened }))
  const { QUEST_STATUS_COMPLETE: status } = gamedef.QuestStatus
  for (const quest of [{ quest_id: ready, status }, { quest_id: open }]) {
    questData.updateQuestData(new cmsg.CNotifyUpdateQuestData({ quest_datas: quest }))
  }
  rewards.questIds = ids
  return rewards.node
}

/**
 * Fills the list with a tile for each hero in the table. The content is measured once, after the
 * last tile; measured earlier, it would leave out those still to come.
 */
function heroes() {
  const scroll = scrollView('heroes', { w: 1500, h: 840 })
  const list = scroll.node.add(ListViewCtrl, { scrollView: scroll, itemWidth: 200, itemHeight: 270 })
  for (const { Id } of HeroDataMgr.heroCards) {
    const tile = createHeroItem()!
    tile.need(HeroItemComp).heroId = Id
    list.addItem(tile, HeroItemComp)
  }
  list.resizeContent()
  return scroll.node
}

export default [
  page('controls/inputs', () =>
    samples(760, 200, [
      ['between the bounds', picker(99, 12)],
      ['nothing to choose', picker(1, 1)],
      ['slider', Object.assign(gameSlider('volume'), { value: 0.6 }).node],
      ['slider, off', Object.assign(gameSlider('off'), { value: 0.3, interactable: false }).node],
      ['switch', switchButton('switch', '开启', '关闭').node],
      ['switch, off', Object.assign(switchButton('switch', '开启', '关闭'), { isOpen: false }).node],
      ['items', strip()],
      ['drop-down', combo(3)],
    ]),
  ),
  page('controls/counters', () =>
    samples(500, 170, [
      ['currencies', currencyBar()],
      ['an item', set(currencyitemview(), Currencyitemcomp, one => (one.itemId = 10017))],
      [
        'points',
        set(banneritemview(), BannerItemComp, one => (one.bannerItemType = BannerItemType.workshopScoreDesign)),
      ],
      [
        'price',
        set(priceview(), PriceViewComp, one =>
          Object.assign(one, { currencyType: gameconf.CurrencyType.CURTGold, price: 0 }),
        ),
      ],
      [
        'too dear',
        set(priceview(), PriceViewComp, one => Object.assign(one, { itemId: 10017, showOwnCount: true, price: 5 })),
      ],
      ['locked', set(unlockView(), UnlockView, one => (one.level = 12))],
      ['mode not open', set(functionMask(), FuncOpenComponet, one => one.setData(17, 320, 120))],
      ['boss', set(bossItem(), BossItemComp, one => (one.bossId = 1))],
      ['a line', set(labelItem(), LabelItem, one => (one.string = '完成三场匹配对局'))],
      ['empty list', noFlag()],
    ]),
  ),
  page('controls/chests', () =>
    samples(780, 440, [
      ['across', chests(false)],
      ['upwards', chests(true)],
      [
        'in a chest',
        set(chestPreviewItem(), ChestPreviewItem, one => one.setData({ item_id: 10017, count: 1 }, '1-3')),
      ],
    ]),
  ),
  page('lists/heroes', heroes),
]
