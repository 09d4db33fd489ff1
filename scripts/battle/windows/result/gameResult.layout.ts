/*
 * Builds the screen after a battle: the hero on the left, the player's panel on the right, the
 * buttons below. Each helper makes one group and returns its root or children to be placed, along
 * with the parts the window has to reach. Those parts are spread into GameResultWin at the end, so
 * their keys must match its fields, and two helpers must not use the same key. Texts, pictures and
 * widths left blank here are for later code to fill, such as fillBar for the level bar.
 */
import { label, layout, type Node, node, sprite } from '#engine'
import { section } from '#ui/look/frames'
import { sink, standing } from '#ui/look/higher'
import { backdrop, color, commonButton, layer, panel, tileName, well } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { RuntimeSpine } from '#ui/runtime/RuntimeSpine'
import runtimespine from '#ui/runtime/runtimespine.layout'
import { ReachDown } from '#ui/screen/ReachDown'
import { Spread } from '#ui/screen/Spread'
import { UserHeadComp } from '#ui/tiles/heroes/UserHeadComp'
import userHead from '#ui/tiles/heroes/userHead.layout'
import { facts, mvpInfo } from './facts.pieces'
import { GameResultWin } from './GameResultWin'

const box = { x: 395, w: 750, h: 690 }
/**
 * Measured from the panel's middle: 30 - 375 = -345, which is 30 inside its left edge. A headline
 * 690 wide from there leaves 30 on the right as well.
 */
const left = 30 - box.w / 2
const godX = -370

/**
 * The fill is anchored at its left end, so a growing width moves just the right end. fillBar
 * widens it to 510 at most, from -255 to 255, which leaves 5 free at each end of the groove of
 * 520.
 */
function levelBar() {
  const fill = sprite('fill', { picture: 'kit/bar_blue', w: 0, h: 18, anchorX: 0, x: -255 }).node
  // Hidden until fillBar starts the first stretch.
  const progressLabel = sprite('end', { picture: 'kit/diamond', active: false }).node
  const levelExpLabel = label('experience', { size: 17, bold: true, outline: 2 })
  const levelLabel = label('level', { size: 22, bold: true, color: color.gold })
  const word = label('levelWord', { text: 'Lv.', size: 18, bold: true, color: color.gold, y: -1 })
  const root = node(
    'levelBar',
    { x: 66, y: 246 },
    sprite('groove', { picture: 'kit/bar', w: 520, h: 26 }),
    fill,
    progressLabel,
    levelExpLabel,
    layout('levelLine', { gapX: 5, anchorX: 0, x: -255, y: 28 }, word, levelLabel),
  )
  return { root, parts: { progressaUITrans: fill, progressLabel, levelLabel, levelExpLabel } }
}

const tile = { w: 162, h: 162 }
/** The size at which the player's figures are shown. */
const shrunk = 0.8

/**
 * Five tiles stand 174 apart around the middle, at x -348, -174, 0, 174 and 348. They span 858,
 * which shrunk to 0.8 is about 686 and fits under the headline of 690. In each tile the caption
 * has to come before the value, and no other label may join them, because MvpInfoView.setData
 * counts labels and writes to every second one.
 */
function figures(): Node {
  const plates = facts.map(([caption, glyph], i) =>
    well(
      caption,
      { ...tile, x: (i - (facts.length - 1) / 2) * (tile.w + 12) },
      sprite('sign', { picture: `mvp/${glyph}`, w: 62, h: 62, y: 42 }),
      label('caption', { text: caption, size: 20, seenAt: shrunk, color: color.label, y: -55 }),
      label('value', { text: '0', font: 'serif', size: 42, bold: true, color: color.gold, y: -15 }),
    ),
  )
  return node('figures', {}, ...plates)
}

/** The player's picture, sex and name. */
function identity() {
  const head = Object.assign(userHead(), { x: left + 50, y: 268, scale: 0.8 })
  const nickNameLabel = label('nickname', { size: 26, bold: true, anchorX: 0, x: left + 150, y: 316 })
  const genderSP = sprite('gender', { w: 30, h: 30, x: left + 122, y: 316 })
  return {
    kids: [head, genderSP, nickNameLabel],
    parts: { userHead: head.need(UserHeadComp), nickNameLabel, genderSP },
  }
}

/** Beside the bar of his level: what the battle was worth, and what came on top. */
function experience() {
  // Values are anchored left and words right, so each pair grows away from the gap of 6 between
  // them: the first word ends at 104 and its value begins at 110.
  const gained = { text: '0', size: 20, bold: true, color: color.good, anchorX: 0, y: 274 }
  const words = { size: 17, color: color.label, anchorX: 1, y: 274 }
  const baseExpValue = label('baseExp', { ...gained, x: 110 })
  const addExpValue = label('addExp', { ...gained, x: 240 })
  const baseWord = label('baseWord', { ...words, text: '经验', x: 104 })
  const addWord = label('addWord', { ...words, text: '加成', x: 234 })
  return { kids: [baseWord, baseExpValue, addWord, addExpValue], parts: { baseExpValue, addExpValue } }
}

/** The player's figures, and below them his rewards. */
function gained() {
  // His titles stand beside the headline.
  const stats = mvpInfo(figures(), { anchorX: 1, x: 431, y: 125, scale: 0.88 })
  // The titles sit inside this shrunken node, so their place is scaled too: 84 + 125 * 0.8 = 184
  // is the height of the headline, and 431 * 0.8 comes to about 345, its right end. A change to
  // either number here moves the titles off that line.
  Object.assign(stats.node, { y: 84, scale: shrunk })
  const rewardContainer = layout('rewards', { dir: 'grid', gapX: 16, gapY: 40, y: -162 }).node
  const gains = node(
    'gains',
    {},
    section('facts', '本局战绩', { w: 690, x: left, y: 184 }),
    stats,
    section('rewards', '获得奖励', { w: 690, x: left, y: -18 }),
    rewardContainer,
  )
  return { gains, mvpInfo: stats, rewardContainer, rewardRoom: { width: 680, height: 250 } }
}

/** What a battle of the tutorial has taught, in place of the gains. */
function taught() {
  // The lesson's headline has the same place as that of the gains. Both groups are built into the
  // panel and neither is hidden in this layout, so one must be switched off when the other is
  // shown.
  const lessonText = label('taught', { size: 28, bold: true, color: color.gold, y: -220 })
  const picture = sprite('picture', { y: -20, scale: 1.2 }).node
  const headline = section('learned', '这一课', { w: 690, x: left, y: 184 })
  const lesson = node('lesson', {}, headline, picture, lessonText)
  return { lesson, lessonImg: picture.add(RuntimeImg), lessonText }
}

/** On the right: the player, and what he takes with him. */
function card() {
  const who = identity()
  const bar = levelBar()
  const worth = experience()
  const won = gained()
  const learned = taught()
  const place = { w: box.w, h: box.h, x: box.x, y: 50 }
  const root = panel('panel', place, ...who.kids, bar.root, ...worth.kids, won.gains, learned.lesson).node
  root.add(Spread, { h: box.h })
  root.add(ReachDown, { upper: -0.6, lower: 0.75 })
  // The gains and the lesson go along as whole nodes too, so that the window can choose between
  // them.
  return { root, parts: { ...who.parts, ...bar.parts, ...worth.parts, ...won, ...learned } }
}

/** On the left: his god before the light of the victory. */
function champion() {
  // The god comes last in the group, in front of sun and rays. The gold belongs to the rays node,
  // so whatever is done to rays is done to it as well.
  const god = sprite('god', { w: 590, h: 786, y: -70 }).node
  const rays = node(
    'rays',
    { y: 40 },
    sprite('rays', { picture: 'bg/rays', scale: 1.4 }),
    // It rains gold around him.
    sprite('gold', { picture: 'mvp/gold', x: 300, y: -70 }),
  )
  const sun = sprite('sun', { picture: 'bg/sun', w: 1040, h: 1040, y: 40 })
  return { root: standing('hero', godX, [sun, rays, god]), parts: { rays, heroImg: god.add(RuntimeImg) } }
}

function nameRibbon() {
  const heroName = tileName('name', { w: 300, size: 34, y: 5 })
  const ribbon = sprite('ribbon', { picture: 'kit/ribbon', w: 380, h: 78, x: godX, y: -300 }, heroName).node
  return { ribbon, heroName }
}

/** How many stars he has on the ladder now. */
function ladderStars() {
  const starsLabel = label('stars', { size: 26, bold: true, color: color.gold, x: 18 })
  const star = sprite('star', { picture: 'kit/coin_star', w: 34, h: 34, x: -62 })
  // Starts hidden, and has to be made active for a battle that counts on a ladder.
  const plate = { picture: 'kit/chip', w: 190, h: 46, x: godX, y: 262, active: false }
  return { stars: sprite('ladder', plate, star, starsLabel).node, starsLabel }
}

const clouds = (name: string, picture: string, y: number) => sink(sprite(name, { picture, y }).node, 0.7)

export default () => {
  const hero = champion()
  const { ribbon, heroName } = nameRibbon()
  const lastWords = label('lastWords', { size: 24, color: color.text, outline: 2, x: godX, y: -364 })
  const result = Object.assign(runtimespine(), { x: godX, y: 354 })
  const { stars, starsLabel } = ladderStars()
  const player = card()
  const back = commonButton('back', { kind: 'second', w: 340, h: 78, size: 30 })
  const again = commonButton('again', { text: '再来一局', w: 340, h: 78, size: 30, x: 200 })
  const hint = label('hint', { size: 20, color: color.text, outline: 2, x: box.x, y: -414 })
  // The order of the children is the order of depth: the clouds pass in front of the god's feet,
  // while ribbon and words stay readable before the clouds.
  const root = layer(
    'gameResult',
    backdrop('ground', 'popup/gameresult_bg'),
    hero.root,
    clouds('clouds_far', 'bg/clouds_1', -398),
    clouds('clouds_near', 'bg/clouds_3', -478),
    sink(ribbon, 0.7),
    sink(lastWords, 0.7),
    sink(result, -0.7),
    sink(stars, -0.5),
    player.root,
    sink(node('buttons', { x: box.x, y: -352 }, back, again), 0.78),
    sink(hint, 0.78),
  )
  // The back button is passed whole, since its text and place are not set above, whereas of the
  // other one just the node is needed.
  const window = root.add(GameResultWin, {
    ...hero.parts,
    ...player.parts,
    result: result.need(RuntimeSpine),
    ribbon,
    heroName,
    lastWords,
    stars,
    starsLabel,
    hint,
    btnAgain: again.node,
    btnBack: back,
  })
  back.node.on('click', window.onClose, window)
  again.node.on('click', window.onemoreClick, window)
  return root
}
