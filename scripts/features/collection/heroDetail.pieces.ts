import { Align, label, type Node, type NodeProps, node, sprite, type Type } from '#engine'
import { ExpiryLabel } from '#features/collection/ExpiryLabel'
import { HeroDetailWin } from '#features/collection/hero/HeroDetailWin'
import { HeroPageCtrl } from '#features/collection/hero/HeroPage'
import { cover, framed, fullHeight, fullScreen, grounded, hang, hold, reachDown, tabStrip } from '#ui/look/frames'
import { color, namedButton, panel } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { Cover } from '#ui/scene/Cover'
import { composeView } from './composeView.pieces'

/** The middle of the god. */
const godX = -300
/** The middle of the pages. */
const pageX = 490

const page = (name: string, props: NodeProps = { x: pageX, y: -44 }) =>
  node(name, props).add(HeroPageCtrl, { prefab: `prefabs/win/illustratedbook/${name}` })

/** A god before his land, with pages about him on the right. */
export function heroDetail(name: string, type: Type<HeroDetailWin>): Node {
  const land = sprite('land', { picture: 'deck/land_neutral', x: -300, y: -44, scale: 1.25 })
  const art = sprite('god', { w: 860, h: 860, x: godX }).node
  art.add(Cover, { w: Number.POSITIVE_INFINITY })
  art.add(Align, grounded)
  const tabGroup = tabStrip('tabs', { w: 132, h: 50, across: true, x: 273, y: 334 })
  Object.assign(tabGroup, { selectedBgUrl: 'kit/tab_on', labelselectedColor: 0x4a2206 })
  const heroAttributeViewCtrl = page('heroAttributeView')
  const heroSkinViewCtrl = page('heroSkinInfoView')
  // Lies over the land too.
  const exclusiveBuildCardCtrl = page('exclusivebuildcardView', {})
  const collectionViewCtrl = page('collectionView')
  const composeComp = composeView({ scale: 0.78, active: false })
  const time = { size: 22, bold: true, color: color.good, outline: 2, anchorX: 0, x: -760, y: 320, active: false }
  const countdownLabel = label('time', time)
  const look = namedButton('look', '大图', 'third-eye', { w: 64, x: 120, y: 280 })
  const story = namedButton('story', '故事', 'scroll-unfurled', { w: 64, x: 120, y: 176 })
  const animate = namedButton('animate', '动画', 'sound-waves', { w: 64, x: 120, y: 72 })
  const frame = fullScreen(
    name,
    '神灵',
    hold('left', countdownLabel),
    hold('right', reachDown(panel('panel', { w: 586, h: 790, x: pageX, y: -43 }))),
    hold('right', look),
    hold('right', story),
    hold('right', animate),
    hold('right', tabGroup),
    hold('right', heroAttributeViewCtrl),
    hold('right', heroSkinViewCtrl),
    exclusiveBuildCardCtrl,
    hold('right', collectionViewCtrl),
    hold('right', node('craft', { x: pageX, y: -396 }, composeComp)),
  )
  cover(frame, exclusiveBuildCardCtrl.node)
  frame.root.addChild(hold('right', sprite('night', { picture: 'deck/vault', anchorX: 0, x: 180 }), fullHeight).node, 0)
  frame.root.addChild(art, 0)
  frame.root.addChild(land.node, 0)
  const root = framed(hang(hang(frame), exclusiveBuildCardCtrl.node), type, {
    tabGroup,
    land,
    skinImg: art.add(RuntimeImg),
    countdownLabel: countdownLabel.node.add(ExpiryLabel),
    heroAttributeViewCtrl,
    heroSkinViewCtrl,
    exclusiveBuildCardCtrl,
    collectionViewCtrl,
    composeComp,
    btnHeroLook: look,
    btnheroAnimate: animate,
    story,
    lb_title: frame.title,
  })
  const window = root.need(HeroDetailWin)
  look.on('click', window.showHeroSkin, window)
  story.on('click', window.clickStory, window)
  animate.on('click', window.clickHeroAnimate, window)
  return root
}
