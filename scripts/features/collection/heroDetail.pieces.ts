/*
 * Builds the window of a god: scenery behind, the name and a countdown at the left, and on the
 * right a panel with the tabs and their pages. The pages are only nodes with controllers here;
 * HeroPageCtrl makes the content when a tab is first opened. The frame is put together first, then
 * the scenery goes behind it, and at last framed adds the window component with its fields, which
 * must exist before the three buttons can be bound to it.
 */
import { Align, type Component, label, type Node, type NodeProps, node, Sprite, sprite, type Type } from '#engine'
import { behind, cover, framed, fullScreen, goldTabs, hang, hold, tabStrip } from '#ui/look/frames'
import { across, sink, standing } from '#ui/look/higher'
import { backdrop, color, letters, namedButton, panel } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { Cover } from '#ui/screen/Cover'
import { composeView } from './composeView.pieces'
import { ExpiryLabel } from './ExpiryLabel'
import { CollectionViewCtrl } from './hero/CollectionViewCtrl'
import { ExclusiveBuildCardCtrl } from './hero/ExclusiveBuildCardCtrl'
import { HeroAttributeViewCtrl } from './hero/HeroAttributeViewCtrl'
import { HeroDetailWin } from './hero/HeroDetailWin'
import type { HeroPageCtrl } from './hero/HeroPageCtrl'
import { HeroSkinViewCtrl } from './hero/HeroSkinViewCtrl'

/** The middle of the god, and of the sun in his land. */
const godX = -350
/** The middle of the pages. */
const pageX = 490

/**
 * Puts a controller at the middle of the panel unless other props are given; passing props
 * replaces x and y together.
 */
const page = <Ctrl extends HeroPageCtrl>(ctrl: Type<Ctrl>, props: NodeProps = { x: pageX, y: -44 }) =>
  node('page', props).add(ctrl)

/** In higher windows all that belongs to the pages lies around the middle. */
const aside = <P extends Node | Component>(part: P): P => sink(hold('right', part), 0.5)

/** From back to front: his land, himself, the clouds at his feet. */
function scenery() {
  const land = backdrop('land', 'profile/land_neutral')
  land.need(Cover).focusX = godX
  const art = sprite('god', { w: 860, h: 860, y: -20 }).node
  const clouds = across(sprite('clouds', { picture: 'profile/clouds_neutral', w: 2000, h: 300 }))
  clouds.node.add(Align, { bottom: -120 })
  // The layers go to behind in this order; the parts become fields of the window.
  return {
    layers: [land, standing('figure', godX, [art]), clouds.node],
    parts: { land: land.need(Sprite), clouds, skinImg: art.add(RuntimeImg) },
  }
}

/** By the tabs. */
const pages = () => ({
  heroAttributeViewCtrl: page(HeroAttributeViewCtrl),
  heroSkinViewCtrl: page(HeroSkinViewCtrl),
  // Lies over the land too.
  exclusiveBuildCardCtrl: page(ExclusiveBuildCardCtrl, {}),
  collectionViewCtrl: page(CollectionViewCtrl),
})

/** A god before his land, with pages about him on the right. */
export function heroDetail(name: string, type: Type<HeroDetailWin>): Node {
  const { layers, parts } = scenery()
  const heroName = label('heroName', { ...letters, size: 48, anchorX: 0, x: -772, y: 302 })
  const time = { size: 22, bold: true, color: color.good, outline: 2, anchorX: 0, x: -770, y: 252, active: false }
  const countdownLabel = label('time', time)
  const look = namedButton('look', '大图', 'third-eye', { w: 64, x: 120, y: 280 })
  const story = namedButton('story', '故事', 'scroll-unfurled', { w: 64, x: 120, y: 176 })
  const animate = namedButton('animate', '动画', 'sound-waves', { w: 64, x: 120, y: 72 })
  const tabGroup = goldTabs(tabStrip('tabs', { w: 132, h: 50, across: true, x: 273, y: 334 }))
  const told = pages()
  // Taken out by itself, as it is laid over the whole frame instead of being sent through aside.
  const { exclusiveBuildCardCtrl } = told
  const composeComp = composeView({ y: -378, scale: 0.78, active: false })
  // Order counts here: the pages follow the panel, so that they lie on it, and crafting comes
  // after them.
  const frame = fullScreen(
    name,
    '神灵',
    hold('left', heroName),
    hold('left', countdownLabel),
    aside(panel('panel', { w: 586, h: 790, x: pageX, y: -43 })),
    aside(look),
    aside(story),
    aside(animate),
    aside(tabGroup),
    aside(told.heroAttributeViewCtrl),
    aside(told.heroSkinViewCtrl),
    exclusiveBuildCardCtrl,
    aside(told.collectionViewCtrl),
    aside(node('craft', { x: pageX }, composeComp)),
  )
  cover(frame, exclusiveBuildCardCtrl.node)
  behind(frame, ...layers)
  // Parts and told are spread in by key, so renaming a key there changes which field of the window
  // it fills.
  const root = framed(hang(hang(frame), exclusiveBuildCardCtrl.node), type, {
    ...parts,
    lb_title: heroName,
    countdownLabel: countdownLabel.node.add(ExpiryLabel),
    btnHeroLook: look,
    story,
    btnheroAnimate: animate,
    tabGroup,
    ...told,
    composeComp,
  })
  // Looked up by HeroDetailWin, so type may be that class or one built on it.
  const window = root.need(HeroDetailWin)
  look.on('click', window.showHeroSkin, window)
  story.on('click', window.clickStory, window)
  animate.on('click', window.clickHeroAnimate, window)
  return root
}
