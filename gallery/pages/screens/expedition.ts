/*
 * Draws a gallery list of sample voyages at three stages and, on two further pages, a dialog over
 * that list for picking a crew. Names, pictures and rewards come from HeroSpiritDataMgr by quest
 * id, while stage, time and progress come from constants in this module. The list rows and the
 * dialog's deck share questRewards for their tiles. In the dialog the crew array decides the heads
 * on deck, the total value, the marks in the list of spirits and whether the start button can be
 * pressed.
 */
import { StringUtils } from '#common/StringUtils'
import { words_ch } from '#common/words_ch'
import { type Kid, label, layout, type Node, node, richText, sprite } from '#engine'
import { HeroSpiritDataMgr } from '#features/spirit/data/HeroSpiritDataMgr'
import { fullScreen, listView, titledDialog } from '#ui/look/frames'
import { color, commonButton, gold, roundButton } from '#ui/look/look'
import { page } from '../../page'
import { amount, filter, itemSlot } from '../../parts'
import { spiritHead } from '../../spiritTiles'

/** 0 waits for a crew, 1 is under way, 2 has come home. */
const voyages = [
  { questId: 23, status: 2, time: '', done: 1 },
  { questId: 12, status: 1, time: '01:42:08', done: 0.57 },
  { questId: 8, status: 0, time: '1小时0分', done: 0 },
]

/**
 * The two fields of a table reward that a tile needs; itemSlot takes them as item_id and count, so
 * tile renames them.
 */
interface Reward {
  Id: number
  Count: number
}

/** What a perfect voyage adds comes first and says so. */
export function questRewards(questId: number, props: { x: number; y: number; scale: number }): Kid {
  // A quest may lack either list, and the defaults turn that into no tiles. The `!` only quiets
  // the type: if the lookup gives nothing, the destructuring throws.
  const { PerfectRewards = [], FinishRewards = [] } = HeroSpiritDataMgr.getSpiritQuest(questId)!
  const tile = ({ Id, Count }: Reward, isPerfect: boolean) => {
    // The badge below is a child of the slot, with offsets that fit its size of 118, so the
    // caller's scale shrinks both together.
    const item = itemSlot({ item_id: Id, count: Count }, 118)
    if (isPerfect)
      item.addChild(
        sprite('perfect', { picture: 'adventure/herospirit/bg_wanmeiyuanzheng', w: 74, h: 37, x: -26, y: 50 }).node,
      )
    return item
  }
  // With anchorX 1 the row hangs by its right end: x marks that edge however many tiles there are,
  // and more rewards reach further left.
  return layout(
    'rewardContainer',
    { gapX: 14, anchorX: 1, ...props },
    ...PerfectRewards.map(reward => tile(reward, true)),
    ...FinishRewards.map(reward => tile(reward, false)),
  )
}

/**
 * The index from map becomes the row on the screen. A test such as `status === 2 && …` gives false
 * at the other stages, and false adds no child. That is why three children can share the name
 * confirmBtn: a card gets one of them.
 */
function voyage({ questId, status, time, done }: (typeof voyages)[number], i: number): Node {
  const { Name, Desc, ClientDiffType } = HeroSpiritDataMgr.getSpiritQuest(questId)!
  // Also formatted for status 2, where time is empty, but the result is shown only below 2.
  const text = StringUtils.Format(status === 1 ? words_ch.spirit_questtime_remain : words_ch.spirit_questtime, time)
  // The right edge is 386 + 216 / 2 = 494, the same x at which the rewards end. The narrower
  // speed-up button overrides w and x to keep that edge: 414 + 160 / 2 = 494.
  const button = { w: 216, h: 66, x: 386, y: -64 }
  // Rows step down by 250, so y is 218, -32 and -282. The gold bar is 246 wide when full, set 2
  // inside each end of the 250 track; at done 0.57 it is about 140 wide.
  return sprite(
    Name,
    { picture: `adventure/spirit_questbg_${ClientDiffType}`, x: 256, y: 218 - i * 250 },
    sprite('ship', { picture: `adventure/voyage/ship_${ClientDiffType}_${status}`, w: 330, h: 242, x: 36, y: -4 }),
    sprite('front', { picture: `adventure/voyage/front_${ClientDiffType}` }),
    label('nameLabel', {
      text: Name,
      font: 'serif',
      bold: true,
      size: 34,
      gradient: gold,
      outline: 3,
      anchorX: 0,
      x: -484,
      y: 62,
    }),
    label('contentLabel', { text: Desc ?? '', size: 18, color: color.ice, anchorX: 0, x: -484, y: 20 }),
    status < 2 && richText('statuText', { text, size: 21, anchorX: 0, x: -484, y: status ? -46 : -64 }),
    status === 1 && sprite('way', { picture: 'kit/bar', w: 250, h: 16, anchorX: 0, x: -484, y: -76 }),
    status === 1 && sprite('done', { picture: 'kit/bar_gold', w: 246 * done, h: 12, anchorX: 0, x: -482, y: -76 }),
    status === 2 &&
      label('home', {
        text: '远征归来',
        size: 22,
        bold: true,
        color: color.good,
        outline: 2,
        anchorX: 0,
        x: -484,
        y: -64,
      }),
    questRewards(questId, { x: 494, y: 46, scale: 0.68 }),
    status === 0 && commonButton('confirmBtn', { text: words_ch.expeditionStatu_0, kind: 'second', ...button }),
    status === 0 && roundButton('refresh', 'cycle', { w: 56, x: 240, y: -64 }),
    status === 1 &&
      label('confirmBtn', {
        text: words_ch.expeditionStatu_1,
        size: 21,
        bold: true,
        color: color.gold,
        x: 246,
        y: -64,
      }),
    status === 1 && commonButton('speedUpBtn', { text: '加速', kind: 'special', ...button, w: 160, x: 414 }),
    status === 2 && commonButton('confirmBtn', { text: words_ch.expeditionStatu_2, ...button }),
  ).node
}

/**
 * Builds a new tree on each call, which lets the dialog pages put their own copy of the list
 * beneath the dialog.
 */
export function expedition(): Node {
  return node(
    'screen',
    { w: 1600, h: 900 },
    sprite('land', { picture: 'profile/land_egypt', w: 2260, h: 1017, x: -136, y: -34 }),
    fullScreen(
      'expedition',
      '英灵远征',
      sprite('bgImg', { picture: 'hero_transparent/46', w: 660, h: 880, x: -540, y: -54 }),
      sprite('clouds', { picture: 'profile/clouds_egypt', x: -180, y: -356 }),
      ...voyages.map(voyage),
      amount('kit/glyph_compass', 5, { x: 690, y: 407 }),
    ).root,
  )
}

const chosenQuest = 23
/**
 * Crew size that enables the start button. The deck draws HeroSpiritCount places from the table
 * instead, so the two have to agree for chosenQuest.
 */
const seats = 3
/**
 * An id is marked in the list only if owned has it with status 0.
 */
const crew = [1, 3, 5]
/** The owned spirits; who is away cannot sail. */
const owned: [id: number, status?: number][] = [
  [1],
  [2, 2],
  [3],
  [3, 3],
  [4],
  [5],
  [5],
  [6, 1],
  [6],
  [7],
  [7],
  [8],
  [8],
  [9],
  [9],
  [10],
]
const size = { w: 1208, h: 800 }

/** The crew stands on the ship that it will sail. */
function ship(crew: number[]): Node {
  const { Name, ClientDiffType, HeroSpiritCount = 1, DifficultyValue } = HeroSpiritDataMgr.getSpiritQuest(chosenQuest)!
  // Starts from 0, so an empty crew has the value 0. The same sum picks the chance icon and fills
  // the label against DifficultyValue.
  const value = crew.reduce((sum, id) => sum + HeroSpiritDataMgr.getSpiritQuestValue(id), 0)
  // Hides the module's seats within this function. Places are 134 apart around x -6: three of them
  // stand at -140, -6 and 128. A place beyond the end of crew has no id and gets the empty ring.
  const seats = Array.from({ length: HeroSpiritCount }, (_, i) => {
    const place = { x: (i - (HeroSpiritCount - 1) / 2) * 134 - 6, y: 4 }
    const id = crew[i]
    if (id) return spiritHead(id, {}, place)
    return node(
      'free',
      place,
      sprite('ring', { picture: 'adventure/party/free' }),
      sprite('add', { picture: 'adventure/party/join', w: 56, h: 56 }),
    )
  })
  return sprite(
    'sea',
    { picture: `adventure/voyage/deck_${ClientDiffType}`, y: 188 },
    ...seats,
    label('title', {
      text: Name,
      font: 'serif',
      bold: true,
      size: 40,
      gradient: gold,
      outline: 3,
      anchorX: 0,
      x: -548,
      y: 100,
    }),
    label('rateText', { text: '完美远征概率：', size: 20, color: color.ice, anchorX: 0, x: -548, y: -68 }),
    sprite('perfectRateIcon', {
      picture: HeroSpiritDataMgr.getQuestPerfectRateRes(chosenQuest, value),
      w: 126,
      h: 66,
      x: -522,
      y: -120,
    }),
    label('value', {
      text: `${value} / ${DifficultyValue}`,
      size: 22,
      bold: true,
      color: color.gold,
      anchorX: 0,
      x: -456,
      y: -120,
    }),
    questRewards(chosenQuest, { x: 552, y: -98, scale: 0.76 }),
  ).node
}

function expeditionStart(crew: number[]): Node {
  const list = listView(
    'spiritCtrl',
    { w: 1160, h: 260, y: -146 },
    { spacingx: 8, spacingy: 12, itemWidth: 116, itemHeight: 120 },
  )
  // A copy, because the loop uses up its entries while ship and the length test below still need
  // the whole crew.
  const free = [...crew]
  for (const [id, status = 0] of owned) {
    // A spirit can be owned more than once, so a match takes its seat out of free. With crew 1, 3,
    // 5 the first idle 5 is marked and the second finds no seat left; the 3 with status 3 is
    // passed over without a look at free.
    const seat = status === 0 ? free.indexOf(id) : -1
    if (seat >= 0) free.splice(seat, 1)
    list.addItem(spiritHead(id, { status, chosen: seat >= 0 }))
  }
  // Comes after the loop, when the list holds all its items.
  list.resizeContent()
  const start = commonButton('startBtn', { text: '开始远征', w: 270, h: 76, size: 30, x: 430, y: -342 })
  // True for the full crew of 1, 3, 5 and false for the page that passes only its first two.
  start.interactable = crew.length === seats
  return titledDialog(
    'expeditionStart',
    { ...size, title: '英灵派遣' },
    ship(crew),
    list,
    filter(`${words_ch.spirit_qualityName} ${words_ch.all}`, { w: 200, x: -464, y: -340 }),
    commonButton('random', { text: '一键派遣', kind: 'second', w: 200, h: 68, x: 170, y: -342 }),
    start,
  ).root
}

export default [
  page('expedition', expedition),
  page('expedition_start', () => node('screen', { w: 1600, h: 900 }, expedition(), expeditionStart(crew))),
  page('expedition_start_free', () =>
    node('screen', { w: 1600, h: 900 }, expedition(), expeditionStart(crew.slice(0, 2))),
  ),
]
