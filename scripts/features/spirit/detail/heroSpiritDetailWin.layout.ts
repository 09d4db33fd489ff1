/*
 * Builds the node tree of the window that shows one spirit: his figure on the left, his attributes
 * and his story on the right, and the parts of his rebirth on a layer of their own. Each helper
 * makes one part and returns its component, which the default function both places in the frame
 * and hands to HeroSpiritDetailWin as a field. The frame has to be complete before framed attaches
 * the window, and the two buttons are connected last because their handlers are methods of that
 * window.
 */
import { Align, effect, type Kid, label, type Node, node, opacity, Skeleton, sprite } from '#engine'
import { namePlate } from '#features/spirit/tiles/spirit.pieces'
import { cover, framed, fullScreen, hang, hold, reachDown, tabStrip } from '#ui/look/frames'
import { backdrop, letters, namedButton, panel } from '#ui/look/look'
import { rounded } from '#ui/look/phones'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { Cover } from '#ui/screen/Cover'
import { HeroSpiritAttributeComp } from './HeroSpiritAttributeComp'
import { HeroSpiritAttributeViewCtrl } from './HeroSpiritAttributeViewCtrl'
import { HeroSpiritDetailWin } from './HeroSpiritDetailWin'
import { HeroSpiritStoryComp } from './HeroSpiritStoryComp'
import { HeroSpiritStoryViewCtrl } from './HeroSpiritStoryViewCtrl'
import attributeView from './heroSpiritAttributeView.layout'
import storyView from './heroStoryInfoView.layout'
import { SpiritRebirth } from './SpiritRebirth'

/** Where the spirit stands. */
const middle = -260

/** In higher windows the spirit is larger. */
function stage(name: string, ...kids: Kid[]): Node {
  const made = node(name, {}, ...kids)
  made.add(Align, { centerY: 0 })
  // The focus is the same x at which the image, the name plate, the light and the new name stand,
  // so a change of middle moves them all together.
  made.add(Cover, { w: Number.POSITIVE_INFINITY, focusX: middle })
  return made
}

/**
 * Several parts start out hidden: the former picture at opacity 0, the light inactive and the
 * quality mark at scale 0. They stay so until SpiritRebirth, which receives them as fields,
 * changes these values.
 */
function rebirth(): SpiritRebirth {
  const former = sprite('former', { y: -20 })
  const formerFade = opacity('leaving', { value: 0 }, former)
  const runTimeSpine = node('light', { x: middle, y: 20, active: false }).add(Skeleton, { path: 'UI/ylcs/ylcs' })
  const heroNewImg = sprite('heroNewImg', { x: middle, y: -20 }).node.add(RuntimeImg)
  const arriving = effect('arriving', { kind: 'reveal' }, heroNewImg)
  const quality = sprite('quality', { x: middle, y: -282, scale: 0 })
  const newName = label('name', { ...letters, size: 38, x: middle, y: -372 })
  const stock = [1, 2].map(i => sprite(`stock_${i}`))
  // SpiritRebirth gets the two stock sprites but not this opacity; they belong to the tree, yet
  // are drawn at 0.
  const unseen = opacity('unseen', { value: 0 }, ...stock)
  return node('rebirth', {}, unseen, formerFade, runTimeSpine, arriving, quality, newName).add(SpiritRebirth, {
    heroNewImg,
    arriving,
    former,
    formerFade,
    runTimeSpine,
    quality,
    newName,
    stock,
  })
}

/** The page of a spirit on the right side of his window; he stands on the left. */
function attributePage(spirit: Node): HeroSpiritAttributeViewCtrl {
  const page = attributeView()
  const view = page.need(HeroSpiritAttributeComp)
  // The upgrade view lies inside the page but needs the figure, which is built outside of it, so
  // the reference is set by hand before the controller is added.
  view.skiIlUpgradeView.spirit = spirit
  return page.add(HeroSpiritAttributeViewCtrl, { view })
}

function storyPage(): HeroSpiritStoryViewCtrl {
  const ground = reachDown(panel('panel', { w: 588, h: 850, x: 487, y: -5 }))
  const story = storyView()
  return node('stories', {}, ground, story).add(HeroSpiritStoryViewCtrl, { view: story.need(HeroSpiritStoryComp) })
}

export default () => {
  const ground = backdrop('ground')
  const heroImg = sprite('heroImg', { x: middle, y: -20 }).node.add(RuntimeImg)
  const tabGroup = tabStrip('tabs', { w: 152, h: 64, x: -776, y: 350 })
  const { plate, heroSpiritQuialty, heroSpiritName } = namePlate({ w: 400, x: middle })
  const spirit = node('figure', {}, heroImg, plate)
  const disband = namedButton('disband', '遣散', 'soul', { x: 124, y: 250, w: rounded(62) })
  const preview = namedButton('reshape', '重塑预览', 'cycle', { x: 124, y: 152, w: rounded(62) })
  const heroAttributeViewCtrl = attributePage(spirit)
  const heroStoryViewCtrl = storyPage()
  const reborn = rebirth()
  const frame = fullScreen(
    'heroSpiritDetailWin',
    '英灵',
    stage('spirit', spirit),
    hold('left', tabGroup),
    hold('right', disband),
    hold('right', preview),
    hold('right', heroAttributeViewCtrl),
    hold('right', heroStoryViewCtrl),
    stage('rebirths', reborn),
  )
  const sky = node('sky', {}, ground)
  // Index 0 puts the backdrop before everything that fullScreen has laid down; appended at the
  // end, it would lie over the figure and the pages.
  frame.root.addChild(sky, 0)
  cover(frame, sky)
  const root = framed(hang(frame), HeroSpiritDetailWin, {
    ground: ground.add(RuntimeImg),
    tabGroup,
    heroAttributeViewCtrl,
    heroStoryViewCtrl,
    heroImg,
    heroSpiritName,
    heroSpiritQuialty,
    disBanSpirit: disband,
    previewSpirit: preview,
    rebirth: reborn,
  })
  const window = root.need(HeroSpiritDetailWin)
  disband.on('click', window.onClickDisBand, window)
  preview.on('click', window.onClickRemodeling, window)
  return root
}
