/*
 * Builds the full-screen window of the opening weeks as a ship at sea: the sails are the tabs, the
 * chest track runs across below them, and the task cards lie at the foot. What belongs to the ship
 * goes through afloat(), so it moves as one in higher windows. ActKaifuWin receives the parts and
 * fills them for the chosen week.
 */
import { Button, type Component, label, layout, type Node, node, richText, sprite } from '#engine'
import { NewbieTabComp } from '#features/quest/newcomer/NewbieTabComp'
import { chestTrack, questChest } from '#features/quest/pieces/chestTrack.pieces'
import { Points } from '#features/quest/pieces/Points'
import { questList } from '#features/quest/pieces/questList.pieces'
import { barPart, behind, framed, fullScreen, hang, hold } from '#ui/look/frames'
import { across, atFoot, sink } from '#ui/look/higher'
import { backdrop, color, letters } from '#ui/look/look'
import { ReachDown } from '#ui/screen/ReachDown'
import { ActKaifuWin } from './ActKaifuWin'
import { card } from './actKaifuTaskItem.layout'
import { weeks } from './weekQuests'

/** In higher windows the ship lies lower by this share of the room, under more sky. */
const surface = 0.7
/**
 * Whatever is aboard has to pass through here; a part left out would come away from the ship in a
 * higher window.
 */
const afloat = (part: Node | Component) => sink(part, surface)

/**
 * The number of chests is fixed here, before ActKaifuWin looks up those of a week.
 */
const rail = { chests: 7, x: -560, y: -16, first: 60, bar: 90, tile: 84 }

/** A week is a sail of the ship. */
function sail(week: number): NewbieTabComp {
  const picture = `kaifu/sail_${week}`
  const title = label('text', { font: 'serif', size: 36, bold: true, outline: 3, y: -66 })
  const opens = label('opens', { size: 21, bold: true, outline: 2, color: color.gold, y: -24 })
  const lock = sprite('lock', { picture: 'challenge/lock', y: 42 }).node
  const warningNode = sprite('dot', { picture: 'kit/dot', x: 122, y: 106, active: false }).node
  // 2.5 is the middle of weeks 1 to 4, so the sails stand at -516, -172, 172 and 516. Another
  // number of weeks needs another middle.
  const bgSp = sprite(`week${week}`, { picture, x: (week - 2.5) * 344, y: 196 }, title, lock, opens, warningNode)
  bgSp.node.add(Button, { zoom: 0.98, greyWhenOff: false })
  // The sail's picture when selected and otherwise, for week 1 kaifu/sail_1_on and kaifu/sail_1.
  const grounds = { selected: `${picture}_on`, other: picture }
  return bgSp.node.add(NewbieTabComp, { title, bgSp, warningNode, lock, opens, grounds })
}

export default () => {
  // ActKaifuWin takes its tabs from the children of this node, in order, so it may hold nothing
  // but the sails.
  const tabContainer = node('weeks', {}, ...weeks.map(sail))
  const score = label('lbScore', { ...letters, size: 64, x: -636, y: -26 })
  const actSorceNode = chestTrack('track', rail)
  const lastlyIcon = questChest('lastly', { w: 137, x: 618 })
  Object.assign(lastlyIcon.lbScore, { ...letters, size: 34 })
  // The list is exactly as high as one card, and takes that height from the card's own layout so
  // that the two stay equal.
  const actTaskCtrl = questList(
    'tasks',
    { w: 1604, h: card.h, y: -304, gap: 26, raw: 1 },
    'prefabs/win/activity/actKaifuTaskItem',
  )
  actTaskCtrl.ctrl.alginHorizonCenter = true
  const runtimeIcon = sprite('runtimeIcon', { w: 52, h: 52 })
  const reward = richText('richText', { size: 25, bold: true })
  const waves = across(sprite('waves', { picture: 'kaifu/waves', w: 2000, h: 420, y: -284 })).node
  // Uses the same share as afloat(), so a change of surface reaches the waves and the ship alike.
  waves.add(ReachDown, { upper: surface })
  const caption = label('caption', {
    text: '本周积分',
    size: 20,
    bold: true,
    outline: 2,
    color: color.gold,
    x: -636,
    y: 26,
  })
  // Later parts lie over earlier ones: the waves cover the foot of the ship, and the score and the
  // chests stay clear above the water.
  const frame = fullScreen(
    'actKaifuActiveWin',
    '开服庆典',
    afloat(tabContainer),
    afloat(sprite('ship', { picture: 'kaifu/ship', y: 26 })),
    waves,
    ...[caption, score, actSorceNode, lastlyIcon].map(afloat),
    atFoot(hold('both', actTaskCtrl)),
    barPart(776, layout('reward', { anchorX: 1, gapX: 12 }, runtimeIcon, reward)),
  )
  behind(frame, backdrop('ground', 'popup/bg_kaifu'))
  return framed(hang(frame), ActKaifuWin, {
    tabContainer,
    actTaskCtrl,
    runtimeIcon,
    richText: reward,
    actSorceNode,
    lastlyIcon,
    lbScore: score.node.add(Points, { label: score }),
  })
}
