// The last guard has fallen: the map gets its seal, with who was there and what it brings.

import { HeroDataMgr } from '#common/HeroDataMgr'
import { words_ch } from '#common/words_ch'
import { type Kid, label, layout, type Node, node, sprite } from '#engine'
import { WSQZDataMgr } from '#features/adventure/data/WSQZDataMgr'
import { HeroSpiritDataMgr } from '#features/spirit/data/HeroSpiritDataMgr'
import { section } from '#ui/look/frames'
import { color, ribbon, tileName, well } from '#ui/look/look'
import { page } from '../../page'
import { heroHead, itemSlot } from '../../parts'
import { mapZone, party } from './adventure'

/**
 * Binds the map id 1 but looks nothing up yet; the data is read when seal() and rewards() call
 * map().
 */
const map = WSQZDataMgr.getMapData.bind(null, 1)
const spirit = { id: 1, level: 62 }
/**
 * The state mapZone() draws from: seven places done, none open and no shift of the map.
 */
const walked = { finished: [111, 112, 113, 114, 115, 116, 117], open: [], selected: 0, dragged: { x: 0, y: 0 } }
/** Shown nowhere among the rewards. */
const experience = 10013
/**
 * Distance of both side panels from the middle. At 420 wide they cover 356 to 776, which leaves
 * the centre to the seal.
 */
const side = 566
/**
 * One look for both panels, so they keep the same size and height.
 */
const ground = { w: 420, h: 640, y: 12 }

/** It falls onto the map. */
function seal(): Kid {
  // The `!` expects map 1 to exist. MapId picks the picture and Name goes on the plate, so both
  // come from the same entry.
  const { MapId, Name } = map()!
  // Later children lie over earlier ones: the map on the wreath, the ribbon across the map and the
  // plate beneath them at the foot.
  return node(
    'finishedIcon',
    { y: 70 },
    sprite('wreath', { picture: 'mvp/wreath', w: 690, h: 634 }),
    sprite('map', { picture: `wsqz/landMap/map_bg_${MapId}`, w: 396, h: 462, y: 26 }),
    ribbon('ribbon', { text: '外神已驱逐', size: 62, w: 640, h: 116, y: -196 }).root,
    sprite(
      'plate',
      { picture: 'kit/title', w: 280, h: 58, y: -284 },
      Object.assign(tileName('mapName', { w: 240, size: 29 }), { text: Name }),
    ),
  )
}

function member({ heroId, hp, full }: (typeof party)[number]): Node {
  // Serves both the width and the colour of the fill, so `full` must not be 0. Below 0.35 the bar
  // turns to its low look; exactly 0.35 still counts as good.
  const share = hp / full
  // Shared by the frame and the fill. Each sets its own `x` after the spread, which is why that
  // value wins. The fill starts 2 further right and is at most 180 wide in a frame of 184, so a
  // full bar keeps an edge of 2 at both ends; at half health it is 90 wide.
  const bar = { anchorX: 0, x: 70, y: -22 }
  return node(
    'hero',
    { w: 330, h: 112 },
    heroHead(heroId, { w: 92, x: -112 }),
    Object.assign(tileName('name', { w: 140, size: 25, align: 'left', anchorX: 0, x: -44, y: 16 }), {
      text: HeroDataMgr.getHeroCard(heroId)!.Name,
    }),
    sprite('heart', { picture: 'kit/glyph_hearts', color: 0xff8a80, w: 26, h: 26, x: 84, y: 14 }),
    label('hp', { text: String(hp), size: 26, bold: true, outline: 2, anchorX: 0, x: 104, y: 14 }),
    sprite('bar', { picture: 'kit/bar', w: 184, h: 13, ...bar, x: -44 }),
    sprite('fill', { picture: share < 0.35 ? 'kit/bar_low' : 'kit/bar_good', w: 180 * share, h: 9, ...bar, x: -42 }),
  )
}

function travellers(): Kid {
  // The spirit's data must exist for this id. Rare becomes the last digit of the border picture's
  // name, after a fixed 0, so it has to be a single digit.
  const { Name, Rare } = HeroSpiritDataMgr.getHeroSpiritData(spirit.id)!
  // Has the same 330 by 112 box as member(), so the spirit lines up with the gods in the column
  // below it.
  const leader = node(
    'spirit',
    { w: 330, h: 112 },
    sprite('head', { picture: `herospirit_head/${spirit.id}`, w: 92, h: 92, x: -112 }),
    sprite('border', { picture: `base/quality/bg_pinzhi_0${Rare}`, w: 103, h: 103, x: -112 }),
    Object.assign(tileName('name', { w: 200, size: 25, align: 'left', anchorX: 0, x: -44, y: 16 }), { text: Name }),
    label('level', {
      text: words_ch.herospirit + spirit.level,
      size: 19,
      bold: true,
      outline: 2,
      anchorX: 0,
      x: -44,
      y: -18,
    }),
  )
  // The group itself is moved to the left panel; everything inside is placed around the panel's
  // own middle. rewards() does the same on the right.
  return node(
    'party',
    { x: -side },
    well('ground', ground),
    section('title', '同行神灵', { x: -176, y: 284, w: 380 }),
    layout('members', { dir: 'column', gapY: 16, y: -14 }, leader, ...party.map(member)),
  )
}

function rewards(): Kid {
  // The defaults cover a map entry that lacks one of these lists, so the spreads below work on an
  // empty array.
  const { FirstPassReward = [], PassReward = [], ShowItem = [] } = map()!
  // Keeps the order of first pass, pass and show items. Equal ids are not merged: an item found in
  // two lists gets two slots.
  const items = [...FirstPassReward.filter(({ Id }) => Id !== experience), ...PassReward, ...ShowItem]
  // Two slots of 136 with a gap of 36 take 308 of the panel's 420, so a third column would not
  // fit.
  return node(
    'rewards',
    { x: side },
    well('ground', ground),
    section('title', '通关奖励', { x: -176, y: 284, w: 380 }),
    layout(
      'items',
      { dir: 'grid', columns: 2, gapX: 36, gapY: 28, y: -16 },
      ...items.map(({ Id, Count }) => itemSlot({ item_id: Id, count: Count }, 136)),
    ),
  )
}

/**
 * The order of the children is the order of depth: the veil dims the map but not the panels, and
 * the seal comes after them all so that nothing but the two lines of text lies above it.
 */
function runEnd(): Node {
  return node(
    'screen',
    { w: 1600, h: 900 },
    mapZone(walked),
    sprite('veil', { picture: 'adventure/runEnd/veil' }),
    travellers(),
    rewards(),
    seal(),
    label('time', {
      text: `${words_ch.rank_pve_time}2026/12/24 14:32`,
      size: 23,
      bold: true,
      color: color.ice,
      outline: 2,
      y: -352,
    }),
    label('hint', { text: '点击任意处离开', size: 19, color: color.label, outline: 2, y: -404 }),
  )
}

export default [page('run_end', runEnd)]
