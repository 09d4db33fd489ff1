/*
 * Builds the node tree of the challenge window: a road that scrolls sideways, the stage panel on
 * the right and the progress on the left. stageInfo and progress each make one part and return
 * what the window has to hold; the default function sizes the road, joins the parts in a
 * full-screen frame and binds them to ChallengeWin. Lengths along the road come from the same road
 * constant by which the window places its items.
 */
import { words_ch } from '#common/texts/words_ch'
import { Button, type Kid, label, layout, Mask, node, richText, scrollView, sprite } from '#engine'
import { behind, edgeToEdge, framed, fullScreen, hang, hold, section } from '#ui/look/frames'
import { across, atFoot, sink } from '#ui/look/higher'
import { backdrop, closeButton, color, commonButton, gilded, panel, titlePlate, well } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { ChallengeStageInfo } from './ChallengeStageInfo'
import { ChallengeWin, road } from './ChallengeWin'

/**
 * Fixes the length of the road, while the window makes one item per table row; both numbers have
 * to agree for the items to fit the stones.
 */
const stages = 9
/** After the last stage lies the panel. */
const roomForPanel = 640
const barLength = 560

/**
 * Returns the name label beside the root, because the panel writes the hero's name into it later;
 * the words for the side stay as given.
 */
function caption(side: string, x: number, tint: number) {
  const name = label('heroname', { ...gilded, size: 25, outline: 2.5 })
  const words: Kid = label('side', { text: side, size: 17, bold: true, color: tint, outline: 2 })
  return { name, root: layout('caption', { gapX: 10, x, y: -118 }, words, name) }
}

function stageInfo(): ChallengeStageInfo {
  const heroImg = sprite('heroImg', { x: -123 }).node.add(RuntimeImg)
  heroImg.node.add(Button)
  // Stays empty until showEnemies fills it. The pictures are anchored at their lower edge, so y is
  // the line they stand on.
  const enemyList = node('enemyList', { x: 121, y: -142 })
  const own = caption('我方', -150, 0xa9d0ff)
  const enemy = caption('敌方情报', 140, 0xffb07a)
  const title = titlePlate('', { w: 380, y: 361 })
  const lb_stageIntro = label('text', { size: 22, color: color.text, w: 520, fit: 'shrink', align: 'center' })
  // Undoes the 0.7 of listedScale that showPrizes gives each prize, so that they appear in full
  // size. The two numbers have to change together; the gap of 16 grows to about 23 with it.
  const prizeList = layout('prizeList', { gapX: 16, y: -158, scale: 1 / 0.7 }).node
  const btnStart = commonButton('start', { w: 460, h: 88, size: 36, y: -292 })
  // Shares its place with the start button, as updateView shows one or the other.
  const lb_stat = label('locked', { text: words_ch.challengeLocked, size: 24, color: color.label, y: -292 })
  const close = closeButton({ x: 276, y: 352 })
  // Hidden at first; updateView turns it on when a stage with a row is selected.
  const root = node(
    'stageInfo',
    { x: 486, y: -52, w: 580, h: 730, active: false },
    sprite('shadow', { picture: 'kit/shadow', w: 636, h: 786 }),
    panel('panel', { w: 580, h: 730 }),
    node(
      'versus',
      { y: 178 },
      sprite('sky', { picture: 'challenge/versus' }),
      heroImg,
      enemyList,
      sprite('front', { picture: 'challenge/versus_front' }),
      own.root,
      enemy.root,
    ),
    title.plate,
    well('intro', { w: 540, h: 68, y: -12 }, lb_stageIntro),
    section('rewards', '奖励', { w: 560, x: -266, y: -74 }),
    sprite('light', { picture: 'challenge/open', w: 250, h: 250, y: -158, color: 0x8f8fb4 }),
    prizeList,
    btnStart,
    lb_stat,
    close,
  )
  const info = root.add(ChallengeStageInfo, {
    lb_stageName: title.words,
    lb_stageIntro,
    lb_heroname: own.name,
    lb_enemyname: enemy.name,
    btnStart,
    heroImg,
    enemyList,
    prizeList,
    lb_stat,
  })
  // What is touched within the panel does not close it.
  root.on('touch-end', touch => touch.stop())
  heroImg.node.on('click', info.clickHero, info)
  btnStart.node.on('click', info.clickStart, info)
  close.node.on('click', info.clickHide, info)
  return info
}

function progress() {
  const text_challegenInfo = richText('text_challegenInfo', { size: 38, bold: true, x: -372 })
  // Anchored at its left end, so that the window can fill the bar by changing the width alone.
  const progressBar = sprite('fill', { picture: 'kit/bar_gold', w: barLength, h: 10, anchorX: 0, x: -308 })
  const root = sprite(
    'progress',
    { picture: 'kit/tip', w: 760, h: 88, x: -396, y: -384 },
    sprite('laurels', { picture: 'kit/glyph_laurel-crown', w: 46, h: 46, x: -336 }),
    node('bar', { x: 90 }, sprite('groove', { picture: 'kit/bar', w: barLength, h: 16, x: -30 }), progressBar),
    node('count', { x: 110 }, text_challegenInfo),
  ).node
  return { root, text_challegenInfo, progressBar }
}

export default () => {
  // With the present values 50 + 190 * 9 + 640 = 2400; the last item stands at 1665, which leaves
  // the end of the road to the panel.
  const length = road.left + road.step * stages + roomForPanel
  // The middle of the nine steps, 50 + 1710 / 2 = 905. Dark and lit stones share it, so that one
  // lies exactly over the other.
  const stones = { x: road.left + (road.step * stages) / 2 }
  const walked = node(
    'walked',
    { w: 0, h: 800, anchorX: 0, y: -380 },
    sprite('stones', { picture: 'challenge/road_lit', ...stones }),
  )
  // Cuts the lit stones to the width of walked. It starts at 0, and the window widens it from the
  // left as stages are won.
  walked.add(Mask)
  // Anchored at its upper left corner, which is why the heights in road are negative.
  const itemContainer = node('stages', { anchorX: 0, anchorY: 1, w: length, h: 800 })
  const content = node(
    'content',
    { w: length, h: 800, anchorX: 0, anchorY: 1, y: 400 },
    node('way', { ...stones, y: -380 }, sprite('stones', { picture: 'challenge/road' })),
    walked,
    itemContainer,
  )
  const scroll = scrollView('scroll', { w: 1600, h: 800, horizontal: true, vertical: false }, content)
  const info = stageInfo()
  // The remaining parts bear the names of ChallengeWin's fields, so they can be spread into the
  // binding below.
  const { root: progressRoot, ...progressParts } = progress()
  const frame = fullScreen(
    'challengeWin',
    '新手试炼',
    sink(hold('both', scroll), 0.7),
    atFoot(across(sprite('clouds', { picture: 'challenge/clouds', y: -382 }))),
    hold('left', progressRoot),
    hold('right', info),
  )
  edgeToEdge(frame, scroll)
  behind(frame, backdrop('bg', 'popup/bg_challenge'))
  return framed(hang(frame), ChallengeWin, {
    stageInfo: info,
    itemContainer,
    scrollView: scroll,
    walked,
    barLength,
    ...progressParts,
  })
}
