// The pieces that every window is made of. Sizes and colours of the look live here, not in the windows.
import {
  Align,
  Blocker,
  Button,
  Clips,
  clip,
  type Kid,
  type Label,
  label,
  layout,
  type Node,
  type NodeProps,
  node,
  type Opacity,
  opacity,
  Sprite,
  sprite,
  track,
} from '#engine'
import { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import { doubleTapSeconds } from '#ui/controls/buttons/doubleTap'
import { CheckBox } from '#ui/controls/choices/CheckBox'
import { NumLabel } from '#ui/controls/labels/NumLabel'
import { Cover } from '#ui/screen/Cover'
import { rounded } from './phones'

export const gold = [0xfff7dc, 0xffd88c, 0xe0a44c]
export const color = {
  text: 0xece7d7,
  dialog: 0xe5ca8d,
  label: 0x8694b6,
  ice: 0xe9f2fd,
  good: 0x31f797,
  bad: 0xff6b6b,
  gold: 0xffd88c,
  skill: 0x37dbd9,
  off: 0xa6afc8,
}

/** What stands beside a god's numbers. */
export const signs = { life: 'suit_1', attack: 'kit/round_broadsword' }

export type ButtonKind = 'primary' | 'second' | 'danger' | 'special'
const buttonText: Record<ButtonKind, number> = {
  primary: 0x4a2206,
  second: 0xf3f1e6,
  danger: 0xffefe6,
  special: 0xfff3ff,
}

/** Names and great words. */
export const gilded = { font: 'serif', bold: true, gradient: gold } as const
/** Readable on any picture. */
export const letters = { ...gilded, outline: 3, outlineColor: 0x140a1c } as const

export interface ButtonLook extends NodeProps {
  text?: string
  kind?: ButtonKind
  size?: number
  click?: () => void
}

/** A node as large as what it lies in. */
export function layer(name: string, ...kids: Kid[]): Node {
  const made = node(name, {}, ...kids)
  made.add(Align, { left: 0, right: 0, top: 0, bottom: 0 })
  return made
}

/** One gold button a view; the others are blue. */
export function commonButton(name: string, look: ButtonLook = {}, ...kids: Kid[]): CommonBtn {
  const {
    text = '',
    kind = 'primary',
    w = 180,
    h = 60,
    click,
    size = Math.round(Math.min(26, h * 0.42)),
    ...props
  } = look
  const words = label('text', {
    text,
    size,
    bold: true,
    color: buttonText[kind],
    y: 1,
    w: w - 20,
    fit: 'shrink',
    align: 'center',
  })
  const made = node(name, { ...props, w, h }, words, ...kids)
  const picture = `kit/button_${kind}`
  made.add(Sprite, { picture })
  made.add(Button, { pictures: [picture, picture, 'kit/button_off'], pause: doubleTapSeconds, greyWhenOff: false })
  if (click) made.on('click', click)
  return made.add(CommonBtn, { label: words, enableGrayScale: false, offColor: color.off })
}

export function roundButton(name: string, glyph: string, props: NodeProps & { click?: () => void } = {}): Button {
  const { click, w = rounded(56), h = w, ...rest } = props
  const made = node(name, { ...rest, w, h })
  made.add(Sprite, { picture: `kit/round_${glyph}` })
  if (click) made.on('click', click)
  return made.add(Button)
}

/** A round button with its name below. */
export function namedButton(
  name: string,
  text: string,
  glyph: string,
  { w = rounded(50), ...props }: NodeProps & { click?: () => void } = {},
): Node {
  const { node: made } = roundButton(name, glyph, { w, ...props })
  const size = w < 60 ? 14 : 17
  const words = made.addChild(label('name', { text, size, bold: true, outline: 2, y: -w / 2 - 12 }).node)
  // Who taps the name means the button.
  made.hits = (x, y) => Math.abs(x) <= Math.max(w, words.width) / 2 && y <= w / 2 && y >= words.y - words.height / 2
  return made
}

export function closeButton(props: NodeProps & { click?: () => void } = {}): Button {
  return roundButton('close', 'close', { w: rounded(52), ...props })
}

/** A box with a mark and a text beside it; 'click' on its node. */
export function checkBox(name: string, { text = '', ...props }: NodeProps & { text?: string } = {}): CheckBox {
  // The words begin near its place, unless all of it has to lie right of that.
  const x = props.anchorX === 0 ? 14 : -14
  const mark = sprite('mark', { picture: 'kit/check_mark', w: 28, h: 28, x, active: false }).node
  const words = label('label', { text, size: 18, color: color.label, anchorX: 0, x: x + 22 })
  const made = node(
    name,
    { w: 240, h: 44, ...props },
    sprite('checkbox_bg', { picture: 'kit/check', w: 28, h: 28, x }),
    mark,
    words,
  )
  made.add(Button, { zoom: 1 })
  return made.add(CheckBox, { selectedNode: mark, labelNode: words })
}

/** A headline on a plate, centred on the upper edge of its panel. */
export function titlePlate(text: string, props: NodeProps = {}) {
  const { w = 360, ...rest } = props
  const words = label('titleText', {
    text,
    ...letters,
    size: 30,
    outline: 2,
    outlineColor: 0x1a1030,
  })
  const flank = (side: number) => [
    sprite('diamond', { picture: 'kit/diamond', scale: 0.8 }),
    sprite('line', { picture: 'kit/title_line', scaleX: side }),
  ]
  const heading = layout('heading', { gapX: 4 }, ...flank(-1).reverse(), words, ...flank(1))
  return { words, plate: sprite('title', { picture: 'kit/title', w, h: 56, ...rest }, w < 280 ? words : heading) }
}

/** Festive words on a red ribbon. */
export function ribbon(name: string, { size = 38, ...props }: NodeProps & { size?: number; text?: string } = {}) {
  const { text = '', ...rest } = props
  const words = label('text', { text, ...letters, size, y: 5 })
  return { root: sprite(name, { picture: 'kit/ribbon_red', w: 460, h: 84, ...rest }, words).node, words }
}

/** Around a chosen tile. A rim on it would pass for the frame of something rare. */
export const chosenGlow = (name: string, { w, h }: { w: number; h: number }): Node =>
  sprite(name, { picture: 'shop/selected', w: w + 32, h: h + 32, active: false }).node

/** Over a tile of what the player lacks: he still sees what it is. */
export const missingMark = (size: { w: number; h: number }, lockY: number): Node =>
  node(
    'notOwned',
    size,
    sprite('shade', { picture: 'base/baseui/dusk', ...size }),
    sprite('lock', { picture: 'battle/hero/icon_notown', scale: 0.7, y: lockY }),
  )

export function tileName(name: string, props: NodeProps & Partial<Pick<Label, 'size' | 'align' | 'fit'>> = {}) {
  return label(name, { w: 170, ...letters, size: 23, align: 'center', ...props })
}

/** A number made of digit pictures. */
export function digits(name: string, size: number, spacing = -2, props: NodeProps = {}): NumLabel {
  const made = node(name, props).add(NumLabel)
  made.init(size, spacing)
  return made
}

/** The large digits of a countdown that everybody waits for. */
export function countdownDigits(name: string, props: NodeProps = {}, size = 60): NumLabel {
  const made = node(name, props).add(NumLabel)
  made.setOriginData('popup/match/{1}', 98)
  made.init(size, -10)
  return made
}

export function panel(name: string, props: NodeProps, ...kids: Kid[]) {
  return sprite(name, { picture: 'kit/panel', ...props }, ...kids)
}

export function well(name: string, props: NodeProps, ...kids: Kid[]) {
  return sprite(name, { picture: 'kit/well', ...props }, ...kids)
}

export function rule(name: string, props: NodeProps) {
  return sprite(name, { picture: 'kit/rule', h: 2, ...props })
}

/** Pictures are painted when they are first asked for. Those of the next screen, kept here, are there when it opens. */
export function reserve(...pictures: string[]): Opacity {
  return opacity('reserve', { value: 0 }, ...pictures.map(picture => sprite(picture, { picture })))
}

/** The ground of a screen: wider than the design, and grown until it covers a window of any shape. */
export function backdrop(name: string, picture = ''): Node {
  const made = sprite(name, { picture, w: 2000, h: 900 }).node
  made.add(Cover)
  return made
}

/** Darkens what lies behind a dialog, and keeps touches from it; larger than any screen. */
export function scrim() {
  const made = sprite('scrim', { picture: 'kit/scrim', w: 3200, h: 1800 })
  made.node.add(Blocker)
  return made
}

/** How much of a window's body is always seen: on a slow device its first and its last frame stand still, and are read. */
export const leastLight = 230

/** A window's root: it grows in when it opens and shrinks a little when it closes. Without a size it fills the screen. */
export function windowRoot(name: string, props: NodeProps, backdrop: Kid, ...kids: Kid[]): Node {
  const body = opacity('body', props, ...kids)
  const root = node(name, {}, backdrop, body)
  const { node: box } = body
  for (const part of props.w ? [root] : [root, box]) part.add(Align, { left: 0, right: 0, top: 0, bottom: 0 })
  root.add(Clips, {
    clips: {
      enter: clip(
        track(box, 'scale', [0, 0.86], [0.24, 1, 'backOut']),
        track(body as Opacity, 'value', [0, leastLight], [0.16, 255]),
      ),
      exit: clip(
        track(box, 'scale', [0, 1], [0.14, 0.94]),
        track(body as Opacity, 'value', [0, 255], [0.14, leastLight]),
      ),
    },
    first: 'enter',
    auto: true,
  })
  return root
}

/** For windows full of pictures: at the edges they would be seen to grow, and half seen through each shows what it covers. */
export function keepSize(root: Node): Node {
  root.need(Clips).clips = {}
  return root
}

/** A dialog in the middle of the screen with a headline and, where it can be closed, a button for it. */
export function dialog(name: string, { w = 700, h = 420 }: NodeProps, ...kids: Kid[]): Node {
  return windowRoot(name, { w, h }, scrim(), panel('panel', { w, h }), ...kids)
}
