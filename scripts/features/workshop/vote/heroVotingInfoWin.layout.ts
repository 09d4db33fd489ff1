/*
 * Builds the window for one design, with the god in his land on the left and a panel with his
 * page, the votes and two buttons on the right. godPage, votes and scenery each make one piece and
 * return the parts that HeroVotingInfoWin fills in later. Some of these are measures, not nodes:
 * skillsEnd and rateWidth are worked out here because they follow from the places chosen in this
 * layout.
 */
import { GameCore } from '#core/GameCore'
import { Align, label, layout, node, Sprite, sprite } from '#engine'
import { framed, fullScreen, goldTabs, hang, hold, middle, section, spreadDown, tabStrip } from '#ui/look/frames'
import { backdrop, color, commonButton, panel, tileName } from '#ui/look/look'
import { readable } from '#ui/look/phones'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { Cover } from '#ui/screen/Cover'
import { HeroVotingInfoWin } from './HeroVotingInfoWin'

const left = -300
/**
 * Used for the god, the land and the clouds alike, so that the scenery stays centred on him.
 */
const heroX = -350
/** How many voted for him, right of the bar that shows it. */
const shareX = left + 296
/** Where the god's page begins and ends, and how far it reaches up from its middle. */
const [pageTop, pageEnd, pageHead] = [338, -214, 313]

/** Where his values and skills are told. */
function godPage() {
  // Phones have no smaller letters to give.
  const scale = GameCore.isNative ? 1 : 0.9
  const page = node('page', { scale })
  // Scaling works around the middle of the page, so the middle is set to keep the top at 338: at y
  // 25 for scale 1, and at 56.3 for 0.9.
  const root = node('pagePlace', { y: pageTop - scale * pageHead }, page)
  root.add(Cover, { w: Number.POSITIVE_INFINITY, h: 1144 * scale })
  // The height on the panel is divided by the scale to get units of the page. From 338 to -214 is
  // 552, so the end lies at 313 - 552 = -239 for scale 1, and at about -300.3 for 0.9.
  return { root, parts: { page, skillsEnd: pageHead - (pageTop - pageEnd) / scale } }
}

/** The share of those who want him, and the points that he has earned. */
function votes() {
  // Leaves room for the three letters of the caption. If each takes 18, the track begins at -227
  // and rateWidth is -4 + 227 - 17 = 206.
  const trackX = left + 19 + 3 * readable(1, 18)
  const rateWidth = shareX - trackX - 17
  // Begins empty and grows to the right from its left edge. It lies 2 inside the track on every
  // side, which is why the track is 4 wider than rateWidth.
  const rateBar = sprite('fill', { picture: 'kit/bar_good', w: 0, h: 16, anchorX: 0, x: trackX + 2 }).node
  const rateLabel = label('share', { size: 24, bold: true, color: color.good, anchorX: 0, x: shareX })
  const scoreLabel = label('points', { size: 24, bold: true, color: color.gold, anchorX: 1, x: 300 })
  const root = node(
    'votes',
    { y: -274 },
    section('title', '投票', { x: left, y: 36, w: 600 }),
    label('rate', { text: '通过率', size: 18, color: 0xa3b2d8, anchorX: 0, x: left }),
    sprite('track', { picture: 'kit/bar', w: rateWidth + 4, h: 20, anchorX: 0, x: trackX }),
    rateBar,
    rateLabel,
    label('score', { text: '获得积分', size: 18, color: 0xa3b2d8, anchorX: 1, x: 210 }),
    scoreLabel,
  )
  return { root, parts: { rateBar, rateWidth, rateLabel, scoreLabel } }
}

/** The land he stands in, and the clouds at his feet. */
function scenery() {
  // Neutral pictures hold the place until show puts in those of the god's own land.
  const ground = backdrop('ground', 'profile/land_neutral')
  ground.need(Cover).focusX = heroX
  const clouds = sprite('clouds', { picture: 'profile/clouds_neutral', w: 2000, h: 300 })
  clouds.node.add(Cover, { focusX: heroX })
  clouds.node.add(Align, { bottom: -62 })
  return { ground, clouds }
}

export default () => {
  const { ground, clouds } = scenery()
  const heroImg = sprite('hero', { w: 620, h: 827 }).node.add(RuntimeImg)
  const force = sprite('force', { w: 48, h: 48 })
  const heroName = Object.assign(tileName('heroName', { size: 40 }), { fit: 'grow' })
  const name = layout('name', { gapX: 12, anchorX: 0, x: -776, y: 312 }, force, heroName)
  const tabGroup = goldTabs(tabStrip('tabs', { w: 150, h: 40, across: true, x: left + 67, y: 384 }))
  const shown = godPage()
  const share = votes()
  const play = commonButton('play', { text: '试玩', kind: 'second', w: 220, h: 72, x: -190, y: -342 })
  const vote = commonButton('vote', { text: '我要投票', w: 360, h: 72, x: 120, y: -342 })
  const details = panel('details', { x: 430, y: -46, w: 680, h: 790 }, tabGroup, shown.root, share.root, play, vote)
  // The clouds follow the god so that they are drawn over his feet, while the ground goes to index
  // 0 below, behind both.
  const frame = fullScreen(
    'heroVotingInfoWin',
    '神灵信息',
    middle(node('heroPlace', { x: heroX, y: -8 }, heroImg)),
    clouds,
    hold('left', name),
    hold('right', spreadDown(details.node)),
  )
  frame.root.addChild(ground, 0)
  const land = ground.need(Sprite)
  const parts = { land, clouds, heroImg, force, heroName, tabGroup, ...shown.parts, ...share.parts }
  const root = framed(hang(frame), HeroVotingInfoWin, parts)
  // The buttons can be connected only now, as framed is what adds the window component.
  const window = root.need(HeroVotingInfoWin)
  play.node.on('click', window.clickPlay, window)
  vote.node.on('click', window.clickVote, window)
  return root
}
