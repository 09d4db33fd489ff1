import { HeroDataMgr } from '#common/HeroDataMgr'
import { words_ch } from '#common/words_ch'
import { type Kid, label, layout, type Node, type NodeProps, node, sprite } from '#engine'
import { WSQZDataMgr } from '#features/adventure/data/WSQZDataMgr'
import { HeroSpiritDataMgr } from '#features/spirit/data/HeroSpiritDataMgr'
import { fullScreen } from '#ui/look/frames'
import { color, commonButton, roundButton, tileName } from '#ui/look/look'
import { page } from '../../page'
import { amount, heroHead, itemSlot } from '../../parts'

const mapId = 1
const zoneId = 11

export interface Progress {
  /** In the order in which they were finished; the first is the entry. */
  finished: number[]
  /** Open stops at the edge of the fog. */
  open: number[]
  selected: number
  /** Where the player has dragged the map to. */
  dragged: { x: number; y: number }
}
const exploring: Progress = { finished: [111, 112, 113], open: [114], selected: 114, dragged: { x: 152, y: -22 } }

const spirit = { id: 1, level: 62 }
export const party = [
  { heroId: 57, hp: 18, full: 24 },
  { heroId: 52, hp: 27, full: 27 },
  { heroId: 3, hp: 6, full: 22 },
]
const supplies = [
  { item_id: 6000011, count: 3 },
  { item_id: 6000012, count: 1 },
  { item_id: 6000013, count: 1 },
  { item_id: 6000017, count: 2 },
]

export const stageOf = (id: number) => WSQZDataMgr.getStageData(id)!
const placeOf = (id: number) => {
  const [x = 0, y = 0] = stageOf(id).Position ?? []
  return { x, y }
}

// The map

/** A string of lights from one finished stop to the next; it grows from its first end. */
function trail(from: number, to: number): Kid {
  const [start, end] = [placeOf(from), placeOf(to)]
  const [dx, dy] = [end.x - start.x, end.y - start.y]
  const length = Math.hypot(dx, dy)
  const angle = (Math.atan2(dy, dx) * 180) / Math.PI
  return sprite('line', {
    picture: 'adventure/wsqz/trail',
    w: length,
    h: (length * 24) / 300,
    anchorX: 0,
    angle,
    ...start,
  })
}

function stop(id: number, { finished, selected }: Progress): Kid {
  const { StageType, IconType, Name = '' } = stageOf(id)
  const kind = StageType![0]!
  const isEntry = kind === 1
  const isDone = finished.includes(id) && !isEntry
  return node(
    Name,
    placeOf(id),
    id === selected && sprite('selected', { picture: 'adventure/wsqz/selected' }),
    sprite('icon', {
      picture: `adventure/wsqz/stageicon_${IconType ?? kind}${isDone ? '_gray' : ''}`,
      y: isDone ? 44 : 54,
      scale: isDone ? 0.8 : 1,
    }),
    isDone && kind !== 3 && sprite('status', { picture: 'kit/done', w: 34, h: 34, x: 27, y: 26 }),
    isEntry && sprite('status', { picture: 'adventure/wsqz/bg_biaoshi_rukou', y: -22 }),
    !isDone &&
      !isEntry &&
      sprite(
        'plate',
        { picture: 'kit/tip', w: 116, h: 38, y: -30 },
        label('name', { text: Name, size: 19, bold: true, color: color.gold }),
      ),
  )
}

/** The clear circle lies round the entry. Whole numbers, or a seam shows where the picture of its rim ends. */
function fog({ finished, open, dragged }: Progress): Kid {
  const entry = placeOf(finished[0]!)
  const distances = [...finished, ...open].map(placeOf).map(({ x, y }) => Math.hypot(x - entry.x, y - entry.y))
  const range = Math.floor(Math.max(...distances) + 150)
  const half = Math.round((840 * range) / 500)
  const dark = { picture: 'adventure/wsqz/dark', w: 3200 }
  return node(
    'fog',
    { x: entry.x + dragged.x, y: entry.y + dragged.y },
    sprite('rim', { picture: 'adventure/wsqz/fog', w: half * 2, h: half * 2 }),
    sprite('right', { ...dark, h: half * 2, anchorX: 0, x: half }),
    sprite('left', { ...dark, h: half * 2, anchorX: 1, x: -half }),
    sprite('above', { ...dark, w: 6400, h: 1600, anchorY: 0, y: half }),
    sprite('below', { ...dark, w: 6400, h: 1600, anchorY: 1, y: -half }),
  )
}

/** They open now and then, deep in the fog. */
function eyes(): Kid {
  const places = [
    { x: 660, y: 40, scale: 1.1 },
    { x: 470, y: -86, scale: 0.6 },
    { x: 716, y: -236, scale: 0.7 },
  ]
  return node('eyes', {}, ...places.map(place => sprite('eyes', { picture: 'adventure/wsqz/eyes', ...place })))
}

function zoneTab(id: number, i: number): Kid {
  const { Name } = WSQZDataMgr.getZoneData(id)!
  const chosen = id === zoneId
  return sprite(
    Name,
    {
      picture: `adventure/wsqz/bg_xuanzeditu_0${chosen ? 1 : 2}`,
      ...(chosen ? { w: 310, h: 76 } : { w: 280, h: 64 }),
      anchorX: 1,
      x: 800,
      y: 298 - i * 76,
    },
    sprite('icon', {
      picture: chosen ? 'kit/hint_compass' : 'popup/table/lock',
      color: chosen ? 0x904010 : 0xffffff,
      w: 38,
      h: 38,
      x: chosen ? -238 : -212,
    }),
    label('name', {
      text: Name,
      size: chosen ? 22 : 19,
      bold: true,
      color: chosen ? 0x4a2206 : 0x82a8d8,
      anchorX: 0,
      x: chosen ? -208 : -184,
    }),
  )
}

// Below the map: who walks, and what they carry

/** The spirit that came along; a tap tells what it can do. */
export function companion(): Kid {
  const { Name, Rare } = HeroSpiritDataMgr.getHeroSpiritData(spirit.id)!
  const size = { w: 156, h: 208 }
  return node(
    'spirit',
    { ...size, x: -698, y: -334 },
    sprite('spiritImg', { picture: `herospirit_big/${spirit.id}`, ...size }),
    sprite('shade', { picture: 'adventure/wsqz/threat_veil', w: 144, h: 76, y: -60 }),
    sprite('border', { picture: `kit/quality_${Rare}`, ...size }),
    Object.assign(tileName('name', { w: 140, size: 22, y: -60 }), { text: Name }),
    label('level', { text: words_ch.herospirit + spirit.level, size: 15, bold: true, outline: 2, y: -86 }),
  )
}

/** A god of the party, and how much life he has left. */
export function traveller({ heroId, hp, full }: (typeof party)[number], props: NodeProps): Node {
  const share = hp / full
  const bar = { anchorX: 0, y: -18 }
  return node(
    HeroDataMgr.getHeroCard(heroId)!.Name,
    props,
    heroHead(heroId, { w: 84 }),
    sprite('heart', { picture: 'kit/glyph_hearts', color: 0xff8a80, w: 26, h: 26, x: 62, y: 10 }),
    label('hpLabel', { text: String(hp), size: 26, bold: true, anchorX: 0, x: 80, y: 10 }),
    sprite('bar', { picture: 'kit/bar', w: 68, h: 12, x: 50, ...bar }),
    sprite('fill', { picture: share < 0.35 ? 'kit/bar_low' : 'kit/bar_good', w: 64 * share, h: 8, x: 52, ...bar }),
  )
}

/** All of them, on the foot of a screen. */
export const travellers = (): Node[] => party.map((god, i) => traveller(god, { x: -548 + i * 172, y: -400 }))

function bag(): Kid {
  const { node: button } = roundButton('bag', 'knapsack', { w: 64 })
  button.addChild(label('name', { text: words_ch.wsqz_mapinfo_tab_1, size: 15, bold: true, outline: 2, y: -26 }).node)
  return layout(
    'supplies',
    { gapX: 10, anchorX: 0, x: 0, y: -402 },
    button,
    ...supplies.map(item => itemSlot(item, 64)),
  )
}

/** What can be spent on the way. */
export const purse = (coins = 240): Kid =>
  layout(
    'counters',
    { gapX: 8, anchorX: 1, x: 784, y: 406 },
    amount('kit/round_two-coins', coins),
    amount('kit/round_brain', 65),
  )

/** `battle` stands in for the zones while a battle is chosen. */
export function mapZone(progress: Progress, battle?: Kid): Node {
  const { finished, open, dragged } = progress
  const { root } = fullScreen(
    'mapZone',
    WSQZDataMgr.getMapData(mapId)!.Name,
    sprite('floor', { picture: 'kit/floor', w: 2100, h: 92, y: -404 }),
    companion(),
    ...travellers(),
    bag(),
    commonButton('progress', { text: words_ch.wsqz_mapinfo_tab_0, kind: 'second', w: 156, h: 60, x: 462, y: -402 }),
    // The gold button is the next step: the battle where one is chosen.
    commonButton(
      'prepare',
      { text: '备战', kind: battle ? 'second' : 'primary', w: 216, h: 68, size: 28, x: 668, y: -402 },
      sprite('new card', { picture: 'kit/dot', x: 100, y: 26 }),
    ),
    ...(battle ? [battle] : WSQZDataMgr.getZonesByMap(mapId)!.map(({ ZoneId }, i) => zoneTab(ZoneId, i))),
    purse(),
  )
  return node(
    'screen',
    { w: 1600, h: 900 },
    node(
      'zoneEventNode',
      dragged,
      sprite('zoneImg', { picture: `wsqz/mapZone/zone_${mapId}_${zoneId}` }),
      ...finished.slice(1).map((id, i) => trail(finished[i]!, id)),
      ...[...finished, ...open].map(id => stop(id, progress)),
    ),
    fog(progress),
    !battle && eyes(),
    root,
  )
}

export default [page('adventure', () => mapZone(exploring))]
