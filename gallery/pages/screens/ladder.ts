/*
 * Builds the ladder page from fixed sample values, with hero names and frame qualities looked up
 * in HeroDataMgr. ladder() gathers the parts: mode tabs on the left, the rank with its emblem and
 * stars in the middle, the season's rewards on the right and the deck strip below. The helpers
 * return kids, or arrays of kids, with their places already set, so fullScreen takes them as one
 * flat list in which later kids lie over earlier ones. Some builders are exported, so a change to
 * their size or place also reaches whoever imports them.
 */
import { fullScreen, section } from '#assets/prefabs/common/_frames'
import { color, commonButton, gold, panel, titlePlate, well } from '#assets/prefabs/common/_look'
import { HeroDataMgr } from '#common/HeroDataMgr'
import { StringUtils } from '#common/StringUtils'
import { words_ch } from '#common/words_ch'
import { Button, type Kid, label, layout, type Node, node, richText, sprite } from '#engine'
import { ItemComp } from '#ui/tiles/ItemComp'
import { createItem } from '#ui/view/widgetFactories'
import { page } from '../../page'
import { chatLine, head, namedButton } from '../../parts'

/**
 * Degrees between neighbouring stars; five of them spread from -48 to 48.
 */
const perAngle = 24

/** The stars of a rank on an arc below the emblem, whose middle is theirs. */
export function starArc(radius: number, size: number, count: number, max: number): Node {
  // Angles are measured from straight down, so the middle star hangs lowest and the row rises
  // towards both ends. With radius 238 and max 5, the first star is at -48 degrees, about (-177,
  // -159), and the third at (0, -238). An even max puts no star at the very bottom.
  const places = Array.from({ length: max }, (_, i) => {
    const angle = ((i - (max - 1) / 2) * perAngle * Math.PI) / 180
    return { x: radius * Math.sin(angle), y: -radius * Math.cos(angle), w: size, h: size }
  })
  // Empty places are drawn for the whole arc, then the earned stars over the first of them from
  // the left. A count of 0 leaves just the places, and a count above max is cut to max by the
  // slice.
  return node(
    'stars',
    {},
    ...places.map(place => sprite('place', { picture: 'popup/ladder/bg_start', ...place })),
    ...places.slice(0, count).map(place => sprite('star', { picture: 'popup/ladder/start', ...place })),
  )
}

/** The emblem of a league: wings behind, a shield before them. */
export function emblem(league: number, scale = 1): Node {
  // The league goes straight into both picture names, so a new league needs a wings and a shield
  // picture under its number. The scale sits on the outer node and keeps the two in step.
  return node(
    'emblem',
    { scale },
    sprite('wings', { picture: `ladder/wings_${league}`, y: 52 }),
    sprite('shield', { picture: `ladder/shield_${league}`, y: 16 }),
  )
}

/**
 * What a mode tab needs to draw itself; its place and chosen state come from its index instead.
 */
export interface Mode {
  /**
   * Part of the tab's picture name, so it has to match an existing picture.
   */
  id: number
  name: string
  players: string
  /** What the player has reached there. */
  league?: number
  /**
   * Text beside the league icon; it is drawn even when there is no league.
   */
  note: string
}
/**
 * The order counts: the first entry is drawn as the chosen tab, and the page title repeats its
 * name as a text of its own.
 */
const modes: Mode[] = [
  { id: 2, name: '单人排位', players: '1V1', league: 4, note: '高级5' },
  { id: 6, name: '双人排位', players: '2V2', league: 3, note: '中级2' },
  { id: 10, name: '势力排位', players: '4人', league: 2, note: '初级3' },
]

/** The middle between the modes and the season. */
export const centre = 21
/** One god for every deck of the ladder. */
const deckHeroes = [62, 4, 13, 52, 12]

/**
 * The index sets both height and look. Tabs stand at y 250, 54 and -142, and index 0 takes the
 * picture with the ending _on. The signature fits Array.map, which passes the index as second
 * argument.
 */
export function modeTab({ id, name, players, league, note }: Mode, i: number): Kid {
  // Spread into the labels that lie right on the picture, so that they share one outline.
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
  // sprite() gives back a component, so the button is added to its node, while the component
  // itself is returned as the kid.
  tab.node.add(Button)
  return tab
}

function deckStrip(): Kid {
  const size = { w: 96, h: 134 }
  // An id missing from the table still gets a card: its picture comes from the id, the frame falls
  // back to quality 1 and the name stays empty.
  const heroes = deckHeroes.map(id => {
    const hero = HeroDataMgr.heroDataMap.get(id)
    return sprite(
      'hero',
      { picture: `hero/${id}`, ...size },
      sprite('frame', { picture: `kit/hero_${hero?.Quality ?? 1}`, ...size }),
      label('name', {
        text: hero?.Name ?? '',
        font: 'serif',
        bold: true,
        size: 18,
        gradient: gold,
        outline: 3,
        y: -50,
      }),
    )
  })
  // A sixth slot of the same size as the hero cards, so the row keeps an even rhythm.
  const locked = well(
    'locked',
    size,
    sprite('lock', { picture: 'kit/hint_padlock', w: 40, h: 40, y: 14 }),
    label('rank', { text: '大师1', size: 16, color: color.label, y: -28 }),
  )
  // The count is plain text, so a change to deckHeroes has to be carried over to it by hand.
  return sprite(
    'decks',
    { picture: 'kit/tip', w: 786, h: 180, x: centre, y: -340 },
    label('title', {
      text: words_ch.ladderDeck,
      font: 'serif',
      bold: true,
      size: 23,
      gradient: gold,
      anchorX: 0,
      x: -372,
      y: 46,
    }),
    label('count', { text: '5 / 5', size: 20, bold: true, color: color.good, anchorX: 0, x: -372, y: 12 }),
    commonButton('edit', { text: '更换', kind: 'second', w: 112, h: 52, x: -316, y: -42 }),
    layout('heroes', { gapX: 8, x: 70 }, ...heroes, locked),
  )
}

/**
 * One reward with the rank that grants it. The state decides four things together: a glow behind,
 * a dot in the corner, and bold, golden text for the rank.
 */
function reward(item_id: number, count: number, rank: string, state: 'ready' | 'next'): Kid {
  const item = createItem()!
  item.need(ItemComp).item = { item_id, count }
  const ready = state === 'ready'
  // Conditions that fail pass false as a kid, which draws nothing. The item is scaled through a
  // wrapping node, so the scale of the item itself is left alone.
  return node(
    'reward',
    { w: 92, h: 116 },
    ready && sprite('light', { picture: 'fx/glow', w: 150, h: 150, y: 12, color: 0xffc046 }),
    node('item', { y: 14, scale: 0.7 }, item),
    ready && sprite('dot', { picture: 'kit/dot', x: 38, y: 50 }),
    label('rank', { text: rank, size: 16, bold: ready, color: ready ? color.gold : color.label, y: -46 }),
  )
}

/** Opens the rewards of the ladder, as the daily ones below do. */
function rankRewards(): Kid {
  // Heights are relative to the season panel: this part stands at 138, the daily one at -62 and
  // the protection at -210. Making one taller means moving its neighbours.
  return node(
    'rankRewards',
    { y: 138 },
    section('title', words_ch.hero_task_tab_2, { x: -152, y: 80, w: 392 }),
    layout(
      'rewards',
      { gapX: 14, y: -10 },
      reward(4777779, 2, '高级4', 'ready'),
      reward(100099, 1600, '高级5', 'ready'),
      reward(800004, 1, '大师1', 'next'),
    ),
  )
}

/**
 * Heroes with a quest today, in the order they are shown.
 */
const quests: [hero: number, state: 'open' | 'ready' | 'done'][] = [
  [62, 'ready'],
  [14, 'open'],
  [24, 'open'],
  [37, 'done'],
]

function dailyRewards(): Kid {
  // The three states differ in look: done greys the head and adds a tick, ready brings the second
  // ring, a dot and golden text, and open has none of these. Done and open share the first ring.
  const heads = quests.map(([hero, state]) =>
    node(
      'quest',
      { w: 72, h: 100 },
      sprite('hero', { picture: `hero_head/${hero}`, w: 68, h: 68, y: 12, grey: state === 'done' }),
      sprite('ring', { picture: `base/baseui/head_rare_${state === 'ready' ? 2 : 1}`, w: 74, h: 74, y: 12 }),
      state === 'done' && sprite('done', { picture: 'kit/done', w: 34, h: 34, x: 22, y: -8 }),
      state === 'ready' && sprite('dot', { picture: 'kit/dot', x: 27, y: 39 }),
      label('name', {
        text: HeroDataMgr.heroDataMap.get(hero)?.Name ?? '',
        size: 16,
        bold: state === 'ready',
        color: state === 'ready' ? color.gold : color.label,
        y: -42,
      }),
    ),
  )
  return node(
    'dailyRewards',
    { y: -62 },
    section('title', words_ch.hero_task_tab_1, { x: -152, y: 72, w: 392 }),
    layout('heroes', { gapX: 8, y: -8 }, ...heads),
  )
}

/**
 * Icon and quality frame have the same size and place, so the frame encloses the icon. The box is
 * drawn ticked.
 */
function protection(): Kid {
  return well(
    'protection',
    { w: 320, h: 76, y: -210 },
    sprite('icon', { picture: 'item/10052', w: 48, h: 48, x: -122 }),
    sprite('frame', { picture: 'kit/quality_3', w: 48, h: 48, x: -122 }),
    label('name', { text: '护星石', size: 18, bold: true, anchorX: 0, x: -86, y: 12 }),
    label('count', { text: '×3', size: 18, bold: true, color: color.good, anchorX: 0, x: -26, y: 12 }),
    label('effect', { text: '失败不掉星', size: 15, color: color.label, anchorX: 0, x: -86, y: -13 }),
    sprite(
      'box',
      { picture: 'kit/check', w: 36, h: 36, x: 122 },
      sprite('mark', { picture: 'kit/check_mark', w: 36, h: 36 }),
    ),
  )
}

/**
 * The plate is returned after the panel, as a sibling, so that it lies over the panel's upper
 * edge: the panel is centred at 43 and 554 high, so it ends at 320, and the plate sits at 318.
 */
function seasonPanel(): Kid[] {
  const { plate } = titlePlate('冬狼之年', { w: 250, x: 606, y: 318 })
  return [panel('season', { w: 360, h: 554, x: 606, y: 43 }, rankRewards(), dailyRewards(), protection()), plate]
}

/**
 * The nickname is anchored at its right end, so a longer one grows to the left, away from the
 * head.
 */
export function player(): Kid {
  return node(
    'player',
    { x: 746, y: 407 },
    head(900061, 100078, { scale: 0.54 }),
    label('nickname', { text: '观星者', size: 24, bold: true, color: 0xffcb5b, outline: 2, anchorX: 1, x: -52 }),
  )
}

/** From two wins on. */
function streak(wins: number): Kid {
  // The number of wins is not tested here; the caller leaves the streak out when it is too short.
  return sprite(
    'streak',
    { picture: 'ladder/streak', x: 290, y: 168 },
    label('wins', { text: String(wins), font: 'serif', bold: true, size: 44, gradient: gold, outline: 3, y: -16 }),
    label('text', { text: '连胜', font: 'serif', bold: true, size: 20, gradient: gold, outline: 3, y: -58 }),
  )
}

const functions: [glyph: string, text: string][] = [
  ['anvil', '构筑'],
  ['poker-hand', '公共牌'],
  ['video-camera', '战绩'],
]

/**
 * Subtracting 1 centres three buttons below the mode tabs: they stand at -706, -582 and -458. A
 * fourth entry would need another offset.
 */
export function functionRow(): Kid[] {
  return functions.map(([glyph, text], i) => namedButton(text, glyph, { x: -582 + (i - 1) * 124, y: -292, w: 62 }))
}

/**
 * Everything inside is placed relative to (centre, 92). The clouds take back the shift with
 * -centre and so stay in the middle of the page, and the season strip at -312 ends up at -220.
 */
function rank(): Kid {
  const { plate } = titlePlate('高级5', { w: 216, y: -134 })
  return node(
    'rank',
    { x: centre, y: 92 },
    sprite('sun', { picture: 'ladder/sun' }),
    sprite('clouds', { picture: 'bg/clouds_1', x: -centre, y: -498 }),
    emblem(4, 1.06),
    plate,
    starArc(238, 88, 3, 5),
    streak(4),
    sprite('strip', { picture: 'kit/toast', w: 560, h: 34, y: -312 }),
    label('season', { text: `${words_ch.LadderWin}：2026/01/01 00:00 - 2026/12/31 23:59`, size: 16, y: -312 }),
  )
}

function ladder(): Node {
  const { root } = fullScreen(
    'ladder',
    '单人排位',
    rank(),
    ...modes.map(modeTab),
    ...seasonPanel(),
    ...functionRow(),
    chatLine('云中君：谁来和我打一场排位？'),
    deckStrip(),
    player(),
    richText('condition', {
      text: StringUtils.Format(words_ch.ladderscore_protecting_item, 3),
      size: 15,
      x: 606,
      y: -254,
    }),
    commonButton('start', { text: words_ch.start_match, w: 360, h: 104, size: 42, x: 606, y: -333 }),
  )
  // The background comes first so that the whole window is drawn over it.
  return node('page', { w: 1600, h: 900 }, sprite('bg', { picture: 'popup/bg_match' }), root)
}

export default [page('ladder', ladder)]
