// What windows begin with: a frame with a name and a way out, tabs, lists, filters, rewards.
import {
  Align,
  type Button,
  Clips,
  type Component,
  clip,
  designHeight,
  designWidth,
  type Fields,
  type Kid,
  type Label,
  label,
  layout,
  type Node,
  type NodeProps,
  node,
  opacity,
  type ScrollView,
  scrollView,
  sprite,
  type Type,
  track,
} from '#engine'
import { TabGroup } from '#ui/controls/choices/TabGroup'
import { LayoutComp } from '#ui/lists/LayoutComp'
import { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { Snug } from '#ui/lists/Snug'
import { Hung } from '#ui/screen/Hung'
import { Nearer } from '#ui/screen/Nearer'
import { NotchScreenAdapter } from '#ui/screen/NotchScreenAdapter'
import { ReachDown } from '#ui/screen/ReachDown'
import { Spread } from '#ui/screen/Spread'
import type { BaseWindow } from '#ui/windows/BaseWindow'
import { across, atFoot, nodeOf } from './higher'
import { closeButton, color, dialog, leastLight, letters, roundButton, rule, titlePlate } from './look'
import { apart } from './phones'

export interface Frame {
  root: Node
  title: Label
  close: Button
}

/** Below the bar of a full screen, in the design's 1600 x 900. Longer screens are wider: see `hold`. */
export const page = { top: 350, height: 790, width: 1552, side: 24 }

/** Grounds and whoever stands on the lower edge: screens that are less wide than the design are higher. */
export const fullHeight = { top: 0, bottom: 0 }
export const grounded = { bottom: 0 }
/** The middle of the bar at the upper edge. */
export const inBar = { top: 43 }

/** What is wide and ends below this goes on to the lower edge of higher screens. */
const lowest = 10 - designHeight / 2

/**
 * Long screens have more room at the sides than the design. There a part of a full screen keeps its distance to the left
 * or right edge, or to both and grows; what is not held stays around the middle. Lists that grow get more columns.
 */
export function hold<P extends Node | Component>(
  side: 'left' | 'right' | 'both',
  part: P,
  upright: Pick<Partial<Align>, 'top' | 'bottom'> = {},
): P {
  const held = nodeOf(part)
  const point = designWidth / 2 + held.x
  // Only the first one moves with its screen.
  const align = held.get(Align) ?? held.add(Align)
  if (side === 'both') {
    const left = point - held.anchorX * held.width
    Object.assign(align, { left, right: designWidth - left - held.width, ...upright })
  } else Object.assign(align, { [side]: side === 'left' ? point : designWidth - point, byPoint: true, ...upright })
  const lower = held.y - held.anchorY * held.height
  if (side === 'both' && upright.bottom === undefined && lower < lowest) held.add(ReachDown)
  return part
}

/** A panel with its name on the upper edge. */
export function titledDialog(
  name: string,
  { title = '', w = 900, h = 600 }: NodeProps & { title?: string },
  ...kids: Kid[]
) {
  const { words, plate } = titlePlate(title, { w: Math.min(420, w * 0.6), y: h / 2 - 4 })
  const close = closeButton({ x: w / 2 - 10, y: h / 2 - 10 })
  return { root: dialog(name, { w, h }, plate, ...kids, close), title: words, close } satisfies Frame
}

/** Makes a titled dialog no higher than what its list holds; `below` stands on its lower edge. */
export function snug(frame: Frame, list: ListViewCtrl, least: number, ...below: Component[]): Frame {
  const [panel, plate] = ['panel', 'title'].map(name => frame.root.find(name)!) as [Node, Node]
  panel.add(Snug, { panel, list, least, above: [plate, frame.close.node], below: below.map(({ node: part }) => part) })
  return frame
}

/**
 * Covers the screen, with its name and the way back in the bar at the upper edge; the currency bar lies beside them.
 * The window's class sets `isFullScreen` and names its background in `black`.
 */
export function fullScreen(name: string, title: string, ...kids: Kid[]): Frame {
  const words = label('titleText', {
    text: title,
    ...letters,
    size: 34,
    outline: 2.5,
    anchorX: 0,
    x: 92,
    y: -44,
  })
  const close = roundButton('close', 'return-arrow', { x: 48, y: -43 })
  const bar = sprite('bar', { picture: 'kit/topbar', h: 92, anchorY: 1 }).node
  bar.add(Align, { left: -60, right: -60, top: 0 })
  const corner = node('corner', {}, close, words)
  corner.add(Align, { left: 0, top: 0 })
  const body = opacity('body', {}, ...kids)
  const root = node(name, {}, bar, body, corner)
  for (const part of [root, body.node]) part.add(Align, { left: 0, right: 0, top: 0, bottom: 0 })
  const notChangeNode = [root, body.node, bar]
  root.add(NotchScreenAdapter, { notChangeNode, listLeft: 45, listRight: 45, isDeep: false })
  // It does not fade away: the last picture stays until what comes next is whole.
  root.add(Clips, {
    clips: { enter: clip(track(body, 'value', [0, leastLight], [0.2, 255])) },
    first: 'enter',
    auto: true,
  })
  return { root, title: words, close }
}

/** A part of a full screen that covers all of it; what it holds keeps its distance to the edges, as if the part was not there. */
export function cover({ root }: Frame, ...parts: Node[]): void {
  for (const part of parts) part.add(Align, { left: 0, right: 0, top: 0, bottom: 0 })
  root.need(NotchScreenAdapter).notChangeNode.push(...parts)
}

/** Parts whose upper edge is below this stand at the foot of the screen. */
const footY = -200

/** A page of a full screen, or a view that comes into it later, that hangs as `hang` says. */
export function hangPage(page: Node): Node {
  page.add(Hung)
  for (const part of page.children) {
    if (part.y + (1 - part.anchorY) * part.height < footY) atFoot(part)
  }
  return page
}

/**
 * In windows higher than the design these pages begin right below the bar, and what lies at their foot stays there; lists
 * that are held on both sides grow between. Without pages it is the whole screen that does.
 */
export function hang<F extends Frame>(frame: F, ...pages: Node[]): F {
  for (const page of pages.length > 0 ? pages : [frame.root.find('body')!]) hangPage(page)
  return frame
}

/** In windows higher than the design this stays around the middle of a page that hangs, and becomes up to `most` times as large. */
export function middle(part: Node, most = 4 / 3): Node {
  const align = part.get(Align) ?? part.add(Align)
  align.centerY = part.y
  part.add(Nearer, { most })
  return part
}

/** A panel that goes on to the lower edge of higher screens: its parts move apart. */
export function spreadDown(panel: Node): Node {
  panel.add(Spread, { h: panel.height })
  panel.add(ReachDown)
  return panel
}

/** The ground of a full screen: the bar lies on it too. */
export function behind({ root }: Frame, ...grounds: Node[]): void {
  for (const ground of grounds.toReversed()) root.addChild(ground, 0)
  root.need(NotchScreenAdapter).notChangeNode.push(...grounds)
}

/** Grows out of the right edge of a full screen, also where others keep away from a camera. */
export function fromEdge({ root }: Frame, part: Node): void {
  part.add(Align, { right: 0 })
  root.need(NotchScreenAdapter).notChangeNode.push(part)
}

/** What moves sideways is seen up to both edges of the screen, also where others keep away from a camera. */
export function edgeToEdge({ root }: Frame, list: Node | Component): void {
  root.need(NotchScreenAdapter).notChangeNode.push(nodeOf(list))
}

/** In the bar at the upper edge; its middle is its place. */
export const barPart = (x: number, part: Kid): Node => hold('right', node('inBar', { x }, part), inBar)

/** A view that comes into a full screen that is open already: it covers it, and its parts lie as those around it. */
export function coverLater(view: Node, ...cornerNodes: Node[]): void {
  view.add(Align, { left: 0, right: 0, top: 0, bottom: 0 })
  view.add(NotchScreenAdapter, { notChangeNode: [view], cornerNodes, isDeep: false })
}

/** A ground that ends at the design's lower edge goes on to that of higher screens; it needs its size. */
export function reachDown<P extends Component>(ground: P): P {
  ground.node.add(ReachDown)
  return ground
}

/** What the foot of a full screen stands on. */
export function floor(h: number) {
  const made = across(sprite('floor', { picture: 'kit/floor', w: 2100, h, y: (h - designHeight) / 2 }))
  made.node.add(ReachDown)
  return made
}

/** Gives a frame its window; the frame's button closes it. */
export function framed<W extends BaseWindow>({ root, close }: Frame, type: Type<W>, parts: Fields<W>): Node {
  const window = root.add(type, parts)
  close.node.on('click', window.onClose, window)
  return root
}

const tabGap = 8

/** Tabs downwards from its upper left corner on, or to the right from the middle of the first; `init` fills it. Of many
 * `thumb` is less: see `apart`. */
export function tabStrip(
  name: string,
  { w = 172, h: height = 58, across = false, thumb, ...props }: NodeProps & { across?: boolean; thumb?: number },
) {
  const h = across ? height : apart(height + tabGap, thumb) - tabGap
  const container = node('tabs', across ? { x: w / 2, y: -h / 2 } : { x: w / 2 })
  return node(name, props, container).add(TabGroup, {
    container,
    isHorizon: across,
    isLeftToRight: across,
    fontSize: 22,
    lineHeight: 30,
    hotWidth: w,
    hotHeight: h,
    spacingx: tabGap,
    spacingy: tabGap,
    tabBgUrl: 'kit/tab_off',
    selectedBgUrl: 'kit/tab_selected',
  })
}

/** Gold with dark letters while they are chosen. `init` is told to leave the colours. */
export function goldTabs(tabs: TabGroup): TabGroup {
  const look = { labelnormalColor: 0xb9c6e6, labelselectedColor: 0x4a2206, selectedSignColor: 0x904010 }
  return Object.assign(tabs, { ...look, selectedBgUrl: 'kit/tab_on' })
}

/** Golden tabs in the bar of a full screen; `x` is their left end, beside the name. */
export function barTabs(name: string, { w = 172, x = -586 }: NodeProps = {}): { root: Node; tabGroup: TabGroup } {
  const tabGroup = goldTabs(tabStrip(name, { w, across: true, x: w / 2 - 8, y: 29 }))
  return { root: hold('left', node('barTabs', { x }, tabGroup), inBar), tabGroup }
}

/** What scrolls up and down, with a bar at the right edge while there is more than can be seen. */
export function barredView(name: string, props: NodeProps, content: Node): ScrollView {
  const { w = 0, h = 0 } = props
  const bar = sprite('handle', { picture: 'kit/scroll', w: 6, h: 60 }).node
  const groove = sprite('track', { picture: 'kit/scroll_track', w: 6, h, x: w / 2 + 10 }, bar)
  groove.node.add(Align, { right: -13, top: 0, bottom: 0 })
  return scrollView(name, { ...props, bar }, content, groove)
}

/** Rows or a grid that scroll, with a bar at the right edge. With `raw` rows it goes to the right, without a bar. */
export function listView(name: string, props: NodeProps, fields: Fields<ListViewCtrl> = {}): ListViewCtrl {
  if (fields.raw) {
    const scroll = scrollView(name, { ...props, horizontal: true, vertical: false }, node('content'))
    return scroll.node.add(ListViewCtrl, { scrollView: scroll, ...fields })
  }
  const scroll = barredView(name, props, node('content'))
  return scroll.node.add(ListViewCtrl, { scrollView: scroll, spread: true, ...fields })
}

/** A headline within a page, with a line up to `w`; its left end is its place. */
export function section(name: string, text: string, { w = 600, ...props }: NodeProps = {}) {
  const words = label('words', { text, font: 'serif', bold: true, size: 20, color: color.gold, anchorX: 0 })
  const line = rule('line', { w: w - 200, anchorX: 0 })
  const mark = sprite('mark', { picture: 'kit/diamond' })
  return layout(name, { gapX: 10, anchorX: 0, ...props }, mark, words, line)
}

/** Items in a row; `initLayout` takes what each of them shows. */
export function rewardStrip(name: string, props: NodeProps = {}): LayoutComp {
  const strip = layout(name, { gapX: 12, scale: 0.66, ...props })
  return strip.node.add(LayoutComp, { mTemplateItem: 'prefabs/common/item' })
}
