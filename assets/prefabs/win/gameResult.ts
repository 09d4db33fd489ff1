/*
 * Builds the screen shown after a game: scenery and the god's picture on the left, and on the
 * right a panel with the user, the level bar, the facts of the game and the rewards. Helpers make
 * the level bar and the grid of facts, which `mvpInfo` then wraps. The parts are stacked from back
 * to front on a root stretched over its parent, and the window component gets those that change.
 * Of the two buttons below the panel, one closes the window and the other calls onemoreClick.
 */
import { GameResultWin } from '#battle/windows/result/GameResultWin'
import { LevelBar } from '#battle/windows/result/LevelBar'
import { Align, label, layout, type Node, node, sprite } from '#engine'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { RuntimeSpine } from '#ui/runtime/RuntimeSpine'
import { UserHeadComp } from '#ui/tiles/UserHeadComp'
import { section } from '../common/_frames'
import { backdrop, color, commonButton, panel, well } from '../common/_look'
import runtimespine from '../common/runtimespine'
import userHead from '../common/userHead'
import { facts, mvpInfo } from './battle/_facts'

const box = { x: 395, w: 750, h: 690 }
/**
 * Left margin inside the panel, counted from the panel's middle: 30 - 375 = -345, which is 30 in
 * from its edge.
 */
const left = 30 - box.w / 2
const godX = -370

function levelBar(): LevelBar {
  // Starts with no width and is anchored at its left end, so widening it moves only the right end.
  // The groove begins at -260, which leaves a rim of 5.
  const fill = sprite('fill', { picture: 'kit/bar_blue', w: 0, h: 18, anchorX: 0, x: -255 }).node
  const progressLabel = sprite('end', { picture: 'kit/diamond', active: false }).node
  const levelExpLabel = label('experience', { size: 17, bold: true, outline: 2 })
  const levelLabel = label('level', { size: 22, bold: true, color: color.gold, anchorX: 0, x: -222, y: 28 })
  const word = label('levelWord', { text: 'Lv.', size: 18, bold: true, color: color.gold, anchorX: 0, x: -255, y: 27 })
  const root = node('levelBar', { x: 66, y: 246 }, sprite('groove', { picture: 'kit/bar', w: 520, h: 26 }), fill)
  // Added after the groove and the fill so that the mark and the labels are drawn over them.
  for (const part of [progressLabel, levelExpLabel.node, levelLabel.node, word.node]) root.addChild(part)
  return root.add(LevelBar, { fill, progressLabel, levelLabel, levelExpLabel })
}

const tile = { w: 277, h: 87 }
const columns = 3

/** Plates in rows of three; the last row lies in the middle. */
function figures(): Node {
  const plates = facts.map(([caption, glyph], i) => {
    const row = Math.floor(i / columns)
    // A full row has three plates and the last one takes what is left: with five facts, row 1 gets
    // min(3, 5 - 3) = 2.
    const inRow = Math.min(columns, facts.length - row * columns)
    // Centres each row on its own count. Columns are 288 apart, so three plates stand at -288, 0
    // and 288, and two at -144 and 144. Rows are 99 apart, at 49.5 and -49.5; the 0.5 centres
    // exactly two rows, so a third would hang below and need another offset.
    return well(
      caption,
      { ...tile, x: ((i % columns) - (inRow - 1) / 2) * (tile.w + 11), y: (0.5 - row) * (tile.h + 12) },
      sprite('sign', { picture: `kit/hint_${glyph}`, w: 52, h: 52, x: -92 }),
      label('caption', { text: caption, size: 19, color: color.label, anchorX: 0, x: -50, y: 17 }),
      label('value', { text: '0', font: 'serif', size: 34, bold: true, color: color.gold, anchorX: 0, x: -50, y: -16 }),
    )
  })
  return node('figures', {}, ...plates)
}

export default () => {
  const root = node('gameResult')
  root.add(Align, { left: 0, right: 0, top: 0, bottom: 0 })
  // Has no picture yet; the RuntimeImg added to it below is handed over as `heroImg`.
  const god = sprite('god', { w: 590, h: 786, x: godX, y: -70 }).node
  const result = Object.assign(runtimespine(), { x: godX, y: 354 })
  // The x counts from the panel's middle, because the head becomes a child of the panel and not of
  // the root.
  const head = Object.assign(userHead(), { x: left + 50, y: 268, scale: 0.8 })
  const nickNameLabel = label('nickname', { size: 26, bold: true, anchorX: 0, x: left + 150, y: 316 })
  const genderSP = sprite('gender', { w: 30, h: 30, x: left + 122, y: 316 })
  // Numbers are anchored at their left end and the captions in `words` at their right end, on one
  // height. A caption ending at 104 thus stays 6 away from a number starting at 110, however long
  // either grows; 234 and 240 do the same for the second pair.
  const gained = { size: 20, bold: true, color: color.good, anchorX: 0, y: 274 }
  const baseExpValue = label('baseExp', { ...gained, text: '0', x: 110 })
  const addExpValue = label('addExp', { ...gained, text: '0', x: 240 })
  const words = { size: 17, color: color.label, anchorX: 1, y: 274 }
  const bar = levelBar()
  const stats = mvpInfo(figures(), { anchorX: 0, x: -426, y: -134 })
  // At 0.8 a row of three plates shrinks from 853 to about 682, which fits the panel's width of
  // 750.
  Object.assign(stats.node, { y: 84, scale: 0.8 })
  const rewardContainer = layout('rewards', { gapX: 10, y: -162, scale: 0.86 }).node
  // Its children are placed from the panel's middle. The buttons are not among them, so their node
  // repeats box.x to stay under the panel.
  const card = panel(
    'panel',
    { w: box.w, h: box.h, x: box.x, y: 50 },
    head,
    genderSP,
    nickNameLabel,
    bar,
    label('baseWord', { ...words, text: '经验', x: 104 }),
    baseExpValue,
    label('addWord', { ...words, text: '加成', x: 234 }),
    addExpValue,
    section('facts', '本局战绩', { w: 690, x: left, y: 190 }),
    stats,
    section('gains', '获得奖励', { w: 690, x: left, y: -76 }),
    rewardContainer,
  )
  const back = commonButton('back', { kind: 'second', w: 340, h: 78, size: 30 })
  const again = commonButton('again', { text: '再来一局', w: 340, h: 78, size: 30, x: 200 })
  const buttons = node('buttons', { x: box.x, y: -352 }, back, again)
  const rays = sprite('rays', { picture: 'bg/rays', x: godX, y: 40 }).node
  // The scenery behind the god, from back to front: ground, rays, sun.
  const behind = [
    backdrop('ground', 'popup/gameresult_bg'),
    rays,
    sprite('sun', { picture: 'bg/sun', w: 900, h: 900, x: godX, y: 40 }).node,
  ]
  const far = sprite('clouds_far', { picture: 'bg/clouds_1', y: -398 }).node
  const near = sprite('clouds_near', { picture: 'bg/clouds_3', y: -478 }).node
  // Child order is drawing order: the clouds pass in front of the god, and the result, the panel
  // and the buttons lie over the clouds.
  for (const part of [...behind, god, far, near, result, card.node, buttons]) root.addChild(part)
  const window = root.add(GameResultWin, {
    result: result.need(RuntimeSpine),
    rays,
    heroImg: god.add(RuntimeImg),
    userHead: head.need(UserHeadComp),
    nickNameLabel,
    genderSP,
    baseExpValue,
    addExpValue,
    levelBar: bar,
    rewardContainer,
    mvpInfo: stats,
    btnAgain: again.node,
    btnBack: back,
  })
  back.node.on('click', window.onClose, window)
  // Bound after the window is added, since the handler is a method of it and needs it as `this`.
  again.node.on('click', window.onemoreClick, window)
  return root
}
