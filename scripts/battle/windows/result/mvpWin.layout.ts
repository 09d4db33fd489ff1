/*
 * Builds the node tree of the window that presents the best player of a battle and hands the live
 * parts to MvpWin. Small builders each make one region, such as the ribbon, the speech or the row
 * of figures, and the default export places them in one layer. The left half belongs to the god
 * around godX, the right half to the texts that begin at left. MvpWin is added last, because it
 * takes nodes and components that must exist by then.
 */
import { GameCore } from '#core/GameCore'
import { type Label, label, layout, type Node, node, sprite } from '#engine'
import { across } from '#ui/look/higher'
import { backdrop, color, commonButton, gilded, layer, reserve } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { Cover } from '#ui/screen/Cover'
import { UserHeadComp } from '#ui/tiles/heroes/UserHeadComp'
import userHead from '#ui/tiles/heroes/userHead.layout'
import { facts, mvpInfo } from './facts.pieces'
import type { MvpInfoView } from './MvpInfoView'
import { MvpWin } from './MvpWin'

/** Everything that is written starts here. */
const left = 238
/**
 * The written column runs from 238 to 742, so whatever is centred in it stands at left + width / 2
 * = 490.
 */
const width = 504
/**
 * Shared by the ribbon, the wreath, the god, his effect and the focus of the background, so they
 * move together.
 */
const godX = -300

/** Under the feet of his god. */
function bestRibbon(): Node {
  // Keys after the spread win, so size and outline here replace any that gilded brings.
  const text = label('text', { text: '全 场 最 佳', ...gilded, size: 32, outline: 2.5, y: 5 })
  return sprite('ribbon', { picture: 'kit/ribbon_red', w: 460, h: 84, x: godX, y: -364 }, text).node
}

/** Between his god and the side on which is written. */
const scenery = () => [
  sprite('wreath', { picture: 'mvp/wreath', x: godX, y: 104 }),
  across(sprite('clouds', { picture: 'mvp/clouds', y: -380 })),
  sprite('side', { picture: 'mvp/side', w: 900, h: 1300, x: 560 }),
  sprite('gold', { picture: 'mvp/gold' }),
]

/** The god's name and force; the window writes the name. */
function godName(): Node {
  const heroName = label('heroName', { ...gilded, size: 80, outline: 5, outlineColor: 0x2a0e2a })
  const force = sprite('force', { w: 68, h: 68 })
  return layout('name', { gapX: 22, anchorX: 0, x: left, y: 330 }, heroName, force).node
}

/** What the god says. */
function speech(): Label {
  // As a constant, 'serif' keeps its literal type when the look is spread into the label.
  const look = { font: 'serif', bold: true, size: 32, color: color.text, outline: 2 } as const
  return label('line', { ...look, anchorX: 0, x: left, y: 236, maxWidth: width + 20 })
}

/** Who he is. */
function player() {
  const titleBg = sprite('plate', { picture: 'mvp/plate', w: width, h: 132, anchorX: 0 }).node
  const head = Object.assign(userHead(), { x: 66, active: false })
  const nickName = label('nickname', { size: 30, bold: true, color: 0xffcb5b, outline: 2 })
  // Hangs on the level label and ends 4 before it, so it reaches into the gap after the nickname
  // and is hidden together with the level.
  const levelWord = label('word', { text: 'Lv.', size: 18, bold: true, anchorX: 1, x: -4 })
  const levelLabel = label('level', { size: 18, bold: true, anchorX: 0, active: false }, levelWord)
  // The gap has to hold the "Lv." that hangs to the left of the number.
  const line = { gapX: GameCore.isNative ? 56 : 44, anchorX: 0, x: 154, y: 24 }
  const names = layout('names', line, nickName, levelLabel).node
  const titleIcon = sprite('title', { w: 165, h: 45, anchorX: 0, x: 150, y: -26, active: false })
  const rank = sprite('rank', { w: 112, h: 112, x: 436 }).node
  const place = { w: width - 360, h: 132, anchorX: 0, x: left, y: 112 }
  const root = node('player', place, titleBg, head, names, titleIcon, rank)
  const userHeadComp = head.need(UserHeadComp)
  // The keys of parts are spread into MvpWin below, so they have to carry the names of its fields.
  return {
    root,
    parts: { titleBg, userHeadComp, nickName, levelLabel, names, titleIcon, rankImg: rank.add(RuntimeImg) },
  }
}

/** What he did in the battle. */
function figures(): MvpInfoView {
  // On phones the names take two lines.
  const [signY, valueY, nameY] = GameCore.isNative ? [58, -8, -62] : [46, -28, -70]
  // Splits 484 into equal columns around the middle of the well. Four facts, for example, would
  // stand at -181.5, -60.5, 60.5 and 181.5.
  const columns = facts.map(([caption, sign], i) =>
    node(
      caption,
      { x: (width - 20) * ((i + 0.5) / facts.length - 0.5) },
      sprite('sign', { picture: `mvp/${sign}`, y: signY }),
      label('caption', { text: caption, size: 17, most: GameCore.isNative ? 80 : 100, color: 0xd6c8f4, y: nameY }),
      label('value', { text: '0', ...gilded, size: 46, outline: 3, outlineColor: 0x1a0a40, y: valueY }),
    ),
  )
  const well = sprite('figures', { picture: 'mvp/well', w: width, h: 196, y: -138 }, ...columns)
  const info = mvpInfo(well.node, { y: 0 })
  info.node.x = left + width / 2
  return info
}

export default () => {
  const ground = backdrop('ground')
  ground.need(Cover).focusX = godX
  const quality = node('quality', { x: godX, y: 60 })
  const god = sprite('god', { x: godX, y: -52, scale: 1.26 }).node
  const mvpEff = node('effect', { x: godX, y: -246 })
  const nameLayout = godName()
  const actorLine = speech()
  const who = player()
  const mvpInfoView = figures()
  const go = commonButton('continue', { text: '继续', w: width, h: 84, size: 34, x: left + width / 2, y: -332 })
  const root = layer(
    'mvpWin',
    // Without it the table is seen again before the result.
    reserve('popup/gameresult_bg'),
    ground,
    quality,
    god,
    ...scenery(),
    mvpEff,
    bestRibbon(),
    nameLayout,
    actorLine,
    who.root,
    mvpInfoView,
    go,
  )
  // Fields are filled by name from this object; quality and mvpEff are still empty nodes here.
  const window = root.add(MvpWin, {
    bgImg: ground.add(RuntimeImg),
    quality,
    hero: god.add(RuntimeImg),
    mvpEff,
    nameLayout,
    actorLine,
    ...who.parts,
    mvpInfoView,
  })
  // The window is passed along as the receiver, so that onClose runs with the right "this".
  go.node.on('click', window.onClose, window)
  return root
}
