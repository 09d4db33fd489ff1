import { fullScreen } from '#assets/prefabs/common/_frames'
import { color, commonButton, gold, panel, titlePlate } from '#assets/prefabs/common/_look'
import { CardDataMgr } from '#common/CardDataMgr'
import { ModeDataMgr } from '#common/ModeDataMgr'
import { StringUtils } from '#common/StringUtils'
import { words_ch } from '#common/words_ch'
import { Button, type Kid, label, layout, type Node, node, richText, sprite } from '#engine'
import { ItemComp } from '#ui/tiles/ItemComp'
import { createItem } from '#ui/view/widgetFactories'
import { page } from '../../page'
import { chatLine, head, namedButton } from '../../parts'
import { life } from './arena'

interface Mode {
  id: number
  name: string
  players: string
  /** What the player has reached there. */
  league?: number
  note: string
}

/** The middle between the modes and the season. */
const centre = 21

function modeTab({ id, name, players, league, note }: Mode, i: number): Kid {
  const onPicture = { outline: 2, outlineColor: 0x070b1c }
  const tab = sprite(
    name,
    { picture: `ladder/mode_${id}${i === 0 ? '_on' : ''}`, x: -582, y: 250 - i * 196 },
    label('name', {
      text: name,
      font: 'serif',
      bold: true,
      size: 32,
      gradient: gold,
      anchorX: 0,
      x: -172,
      y: 52,
      ...onPicture,
    }),
    label('players', {
      text: players,
      size: 18,
      bold: true,
      color: color.ice,
      anchorX: 0,
      x: -172,
      y: 18,
      ...onPicture,
    }),
    layout(
      'reached',
      { gapX: 6, anchorX: 0, x: league ? -176 : -172, y: -50 },
      league !== undefined && sprite('icon', { picture: `laddericon/ladder_${league}`, w: 54, h: 54 }),
      label('note', { text: note, size: 20, bold: true, ...onPicture }),
    ),
  )
  tab.node.add(Button)
  return tab
}

const functions: [glyph: string, text: string][] = [
  ['anvil', '构筑'],
  ['poker-hand', '公共牌'],
  ['video-camera', '战绩'],
]

function functionRow(): Kid[] {
  return functions.map(([glyph, text], i) => namedButton(text, glyph, { x: -582 + (i - 1) * 124, y: -292, w: 62 }))
}

function player(): Kid {
  return node(
    'player',
    { x: 746, y: 407 },
    head(900061, 100078, { scale: 0.54 }),
    label('nickname', { text: '观星者', size: 24, bold: true, color: 0xffcb5b, outline: 2, anchorX: 1, x: -52 }),
  )
}

const modes: Mode[] = [
  { id: 4, name: '竞技场', players: '1V1', note: '全天开放' },
  { id: 1, name: '灵石猜拳', players: '1V1', note: '长期开放' },
  { id: 12, name: '全民智斗赛', players: '1V1', note: '长期开放' },
]
const wins = 7
const lost = 1
const deck = [1001, 1012, 1046, 1049, 1003, 1024, 1042, 1054]

const cupOf = (count: number) => ModeDataMgr.getArenaRewardByWin(1, count)!

function cup(): Kid {
  const { plate } = titlePlate(cupOf(wins).Name, { w: 216, y: -142 })
  const lives = [1, 2, 3].map((k, i) => {
    const angle = ((i - 1) * 24 * Math.PI) / 180
    return node('place', { x: 238 * Math.sin(angle), y: -238 * Math.cos(angle) }, life(k <= 3 - lost, 84))
  })
  return node(
    'cup',
    { x: centre, y: 92 },
    sprite('sun', { picture: 'ladder/sun' }),
    sprite('trophy', { picture: `arena/trophy_${wins}`, y: 18 }),
    plate,
    ...lives,
    sprite('strip', { picture: 'kit/toast', w: 420, h: 38, y: -310 }),
    richText('wins', { text: StringUtils.Format(words_ch.arena_wincount_label, wins), size: 22, y: -310 }),
  )
}

/** The next cups and the highest; a touch opens all of them. */
function cupRow(count: number, i: number): Kid {
  const { Name, Reward } = cupOf(count)
  const reached = count === wins
  const items = Reward!.slice(0, 3).map(({ Id, Count }) => {
    const item = createItem()!
    item.need(ItemComp).item = { item_id: Id, count: Count }
    return node('slot', { w: 42, h: 42 }, Object.assign(item, { scale: 0.35 }))
  })
  return sprite(
    'row',
    { picture: reached ? 'kit/row_ready' : 'kit/row', w: 322, h: 92, y: 182 - i * 101 },
    sprite('cup', { picture: `arena_cup/${count}`, w: 72, h: 72, x: -118 }),
    label('name', {
      text: Name,
      font: 'serif',
      bold: true,
      size: 20,
      gradient: gold,
      outline: 2,
      anchorX: 0,
      x: -78,
      y: 15,
    }),
    label('condition', {
      text: StringUtils.Format(words_ch.arena_reward_conditon, count),
      size: 16,
      color: reached ? color.gold : color.label,
      anchorX: 0,
      x: -78,
      y: -17,
    }),
    layout('rewards', { gapX: 2, anchorX: 1, x: 152 }, ...items),
  )
}

function deckStrip(): Kid {
  const size = { w: 74, h: 101 }
  const cards = deck.map(id => {
    const { Quality, TemplateId } = CardDataMgr.GetBuildCardData(id)!
    const frame = sprite('frame', { picture: CardDataMgr.getCardQualityRes(Quality), ...size })
    return sprite('card', { picture: `card/${TemplateId}`, ...size }, frame)
  })
  const hero = { w: 108, h: 150 }
  return sprite(
    'deck',
    { picture: 'kit/tip', w: 786, h: 180, x: centre, y: -340 },
    sprite('hero', { picture: 'hero/62', ...hero, x: -322 }, sprite('frame', { picture: 'kit/hero_4', ...hero })),
    label('title', {
      text: '竞技场卡组',
      font: 'serif',
      bold: true,
      size: 23,
      gradient: gold,
      anchorX: 0,
      x: -248,
      y: 56,
    }),
    label('count', { text: '8 / 8', size: 20, bold: true, color: color.good, anchorX: 0, x: -118, y: 55 }),
    commonButton('giveUp', { text: '放弃', kind: 'danger', w: 104, h: 44, size: 20, x: 320, y: 54 }),
    layout('cards', { gapX: 3.5, anchorX: 0, x: -248, y: -26 }, ...cards),
  )
}

function arenaRun(): Node {
  const { plate } = titlePlate('奖励', { w: 250, x: 606, y: 318 })
  const { root } = fullScreen(
    'ladder',
    '竞技场',
    cup(),
    ...modes.map(modeTab),
    ...functionRow(),
    chatLine('云中君：谁来和我打一场排位？'),
    panel('cups', { w: 360, h: 554, x: 606, y: 43 }, ...[7, 8, 9, 10, 12].map(cupRow)),
    plate,
    deckStrip(),
    player(),
    label('hours', { text: '每日05:00至05:10整理场地', size: 16, outline: 2, x: 606, y: -254 }),
    commonButton('start', { text: words_ch.arena_btn_label_4, w: 360, h: 104, size: 42, x: 606, y: -333 }),
  )
  return node('page', { w: 1600, h: 900 }, sprite('bg', { picture: 'popup/bg_ladderMath', w: 2000, h: 900 }), root)
}

export default [page('arena_run', arenaRun)]
