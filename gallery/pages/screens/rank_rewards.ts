/*
 * Builds the screen of ladder rewards in two versions, one with the banners of the ranks for the
 * season and one with the daily tasks of heroes. The screen function supplies the shared frame,
 * the player's standing on the left, the tabs and the counters, and takes the differing content as
 * further children. Ranks and prizes come from the ladder tables and are compared with the sample
 * player in own; the daily tasks are samples whose heroes are looked up by id. Each prize is shown
 * through an item tile.
 */
import { counter } from '#assets/prefabs/common/_counter'
import currencyBar from '#assets/prefabs/common/_currencyBar'
import { fullScreen, page as place } from '#assets/prefabs/common/_frames'
import { color, commonButton, gold, titlePlate } from '#assets/prefabs/common/_look'
import { HeroDataMgr } from '#common/HeroDataMgr'
import { ModeDataMgr } from '#common/ModeDataMgr'
import { words_ch } from '#common/words_ch'
import { Button, type Kid, label, layout, type Node, node, richText, sprite } from '#engine'
import { ItemComp } from '#ui/tiles/ItemComp'
import { createItem } from '#ui/view/widgetFactories'
import { page } from '../../page'
import { emblem, starArc } from './ladder'

/**
 * Rewards up to rank 11 are taken, so 12 to 14 are ready and 15 onwards are locked. The stars must
 * lie between those of rank 14 and rank 15, or the bar would be filled below nothing or beyond its
 * groove.
 */
const own = { rank: 14, star: 40, season: 3, claimed: 11 }
const left = -620
/** From banner to banner. */
const step = 206

const tabs = [
  { text: words_ch.hero_task_tab_1, glyph: 'calendar' },
  { text: words_ch.hero_task_tab_2, glyph: 'laurel-crown' },
]
function tabColumn(chosen: number): Kid[] {
  // The index is both the place in the column, 76 further down for each tab, and what chosen is
  // compared with.
  return tabs.map(({ text, glyph }, i) => {
    const on = i === chosen
    const tab = sprite(
      text,
      { picture: on ? 'kit/tab_on' : 'kit/tab_off', w: 312, h: 66, x: left, y: place.top - 40 - i * 76 },
      sprite('sign', { picture: `kit/hint_${glyph}`, color: on ? 0x904010 : 0xffffff, w: 36, h: 36, x: -88 }),
      label('text', { text, size: 25, bold: on, color: on ? 0x4a2206 : 0xb9c6e6, x: 18 }),
      sprite('dot', { picture: 'kit/dot', x: 151, y: 28 }),
    )
    // Makes the tab react as a button; no handler is attached here.
    tab.node.add(Button)
    return tab
  })
}

/** Where the player stands. */
function standing(): Kid {
  const { plate } = titlePlate('高级5', { w: 180, y: -82, scale: 0.88 })
  return node(
    'standing',
    { x: left, y: -8 },
    sprite('sun', { picture: 'ladder/sun', scale: 0.62 }),
    emblem(4, 0.62),
    plate,
    starArc(152, 62, 3, 5),
    sprite('strip', { picture: 'kit/toast', w: 380, h: 34, y: -226 }),
    label('season', { text: `${words_ch.LadderWin}：2026/01/01 - 2026/12/31`, size: 16, y: -226 }),
  )
}

/**
 * Needs table rows for the rank and the one after it, so the last banner, 17, also requires rank
 * 18. A reward for the season in own must exist too, and only its first item is shown.
 */
function rankReward(rank: number, i: number): Node {
  const row = ModeDataMgr.LadderScores.find(score => score.Rank === rank)!
  const next = ModeDataMgr.LadderScores.find(score => score.Rank === rank + 1)!
  const prize = ModeDataMgr.LadderSeasonRewards.find(
    reward => reward.SeasonId === own.season && reward.LadderType === 1 && reward.Rank === rank,
  )!.Reward![0]!
  const reached = rank <= own.rank
  const isClaimed = rank <= own.claimed
  // As long as claimed is not above rank, exactly one of claimed, ready and locked holds. The
  // label, the button and the padlock can therefore share the same spot on the banner.
  const isReady = reached && !isClaimed
  const item = createItem()!
  Object.assign(item.need(ItemComp), {
    enableName: true,
    item: { item_id: prize.Id, count: prize.Count },
    isRewarded: isClaimed,
  })
  // Part of the way to the next rank: full below the player's rank, empty above it. If rank 14
  // began at 36 stars and rank 15 at 41, 40 stars would give 4 / 5 = 0.8, and the gold bar would
  // be 202 * 0.8 = 161.6 wide. The table must give the two ranks different star counts.
  const share =
    rank < own.rank ? 1 : rank > own.rank ? 0 : (own.star - row.TotalStar) / (next.TotalStar - row.TotalStar)
  // Each banner draws the piece of the bar that leads to its right-hand neighbour: the groove is
  // one step wide and centred half a step away, so the pieces join up. The step marker comes later
  // and lies over the ends. Conditions that fail leave false in the list instead of a child.
  return node(
    'rank',
    { x: i * step },
    sprite('cloth', { picture: `ladder/banner_${row.MainRank}`, color: reached ? 0xffffff : 0x7f8cc0 }),
    isReady && sprite('light', { picture: 'ladder/banner_light' }),
    sprite('trim', { picture: `popup/ladder/bg_dw_0${rank === own.rank ? 1 : 2}` }),
    sprite('icon', {
      picture: `laddericon/ladder_${row.MainRank}`,
      w: 136,
      h: 136,
      y: 200,
      color: reached ? 0xffffff : 0xa8b2d8,
    }),
    label('name', { text: row.Name, font: 'serif', bold: true, size: 30, gradient: gold, outline: 3, y: 110 }),
    node('reward', { y: -26, scale: 1.14 }, item),
    isReady &&
      sprite(
        'take',
        { picture: 'kit/chip_ready', w: 136, h: 42, y: -196 },
        label('text', { text: words_ch.click_get_reward, size: 21, bold: true, color: color.gold }),
      ),
    isClaimed && label('taken', { text: words_ch.btn_buy2, size: 18, color: color.label, y: -196 }),
    !reached && sprite('lock', { picture: 'kit/hint_padlock', w: 40, h: 40, y: -194 }),
    sprite('groove', { picture: 'kit/bar', w: step, h: 18, x: step / 2, y: -388 }),
    share > 0 && sprite('fill', { picture: 'kit/bar_gold', w: (step - 4) * share, h: 12, anchorX: 0, x: 2, y: -388 }),
    sprite('step', { picture: `ladder/step${reached ? '_reached' : ''}`, y: -388 }),
    label('stars', {
      text: String(row.TotalStar),
      size: 23,
      bold: true,
      color: reached ? 0x4a2206 : 0xb9c6e6,
      y: -388,
    }),
  )
}

function ranks(): Kid {
  // The map passes the index along with the rank, and that index sets the position. The ranks
  // should be consecutive, as each bar leads to rank + 1.
  return node('ranks', { x: -348, y: 26 }, ...[11, 12, 13, 14, 15, 16, 17].map(rankReward))
}

/**
 * The state picks the background and decides between a button and a line of text; done also greys
 * the hero and marks the prize as received.
 */
interface Quest {
  hero: number
  state: 'open' | 'ready' | 'done'
  prize: [id: number, count: number]
}
const quests: Quest[] = [
  { hero: 62, state: 'ready', prize: [100099, 800] },
  { hero: 14, state: 'open', prize: [4777779, 1] },
  { hero: 24, state: 'open', prize: [4222229, 30] },
  { hero: 37, state: 'done', prize: [10017, 2] },
]
/**
 * One entry for each state, so that the lookup is complete. The text for ready is not drawn,
 * because dailyQuest shows a button there.
 */
const status = { open: words_ch.heroTaskStatus2, ready: '', done: words_ch.heroTaskStatus3 }

function dailyQuest({ hero, state, prize: [item_id, count] }: Quest, i: number): Node {
  // A hero missing from the map still gets a card, with an empty name and the frame of quality 1.
  const { Name = '', Quality = 1 } = HeroDataMgr.heroDataMap.get(hero) ?? {}
  // Shared by the portrait and its frame, which must coincide.
  const art = { w: 238, h: 317, y: 124 }
  const item = createItem()!
  Object.assign(item.need(ItemComp), { enableName: true, item: { item_id, count }, isRewarded: state === 'done' })
  return sprite(
    'quest',
    { picture: `popup/ladder/bg_mr_0${state === 'ready' ? 1 : 2}`, x: -294 + i * 304, y: 34 },
    sprite('hero', { picture: `hero_big/${hero}`, ...art, grey: state === 'done' }),
    sprite('frame', { picture: `kit/quality_${Quality}`, ...art }),
    label('name', { text: Name, font: 'serif', bold: true, size: 30, gradient: gold, outline: 3, y: -6 }),
    node('reward', { y: -112, scale: 0.92 }, item),
    state === 'ready'
      ? commonButton('take', { text: words_ch.btn_get, w: 200, h: 56, y: -240 })
      : richText('status', { text: status[state], size: 22, y: -236 }),
  ).node
}

function daily(): Kid[] {
  // Four cards at steps of 304 start at x -294 and end at 618; the strip for refreshing lies below
  // them.
  return [
    ...quests.map(dailyQuest),
    sprite(
      'refresh',
      { picture: 'kit/tip', w: 1200, h: 84, x: 162, y: -350 },
      richText('rule', { text: words_ch.hero_task_reward, size: 20, anchorX: 0, x: -572 }),
      sprite('item', { picture: 'item/10054', w: 44, h: 44, x: 310 }),
      label('cost', { text: '免费', size: 21, bold: true, color: color.good, x: 362 }),
      commonButton('refresh', { text: '刷新', kind: 'second', w: 150, h: 56, x: 496 }),
    ),
  ]
}

/** Counted only while the daily rewards are shown. */
function refreshItems(): Kid {
  const { root, count } = counter('refreshItems', 'item/10054', {})
  count.text = '2'
  return root
}

/**
 * The counter goes left of the currencies in a row that is anchored at its right end, so the
 * currencies keep their place when counted is null.
 */
function screen(chosen: number, counted: Kid, ...kids: Kid[]): Node {
  const { root } = fullScreen(
    'ladderTaskWin',
    '天梯奖励',
    standing(),
    ...kids,
    ...tabColumn(chosen),
    layout('counters', { gapX: 8, anchorX: 1, x: 784, y: 406 }, counted, currencyBar()),
  )
  return node('page', { w: 1600, h: 900 }, sprite('bg', { picture: 'popup/bg/bg', w: 2000, h: 900 }), root)
}

/**
 * The number is an index into tabs, where the daily tasks come first and the season second, so it
 * has to match the content passed with it.
 */
export default [
  page('rank_rewards', () => screen(1, null, ranks())),
  page('rank_rewards_daily', () => screen(0, refreshItems(), ...daily())),
]
