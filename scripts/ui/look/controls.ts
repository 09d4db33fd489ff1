// Controls that windows put together: pickers, sliders, switches, drop-downs.
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import {
  Align,
  Button,
  EditBox,
  type Kid,
  label,
  layout,
  Mask,
  type NodeProps,
  node,
  Opacity,
  slider,
  sprite,
  Toggle,
  type ToggleGroup,
  toggleGroup,
} from '#engine'
import { HoldRepeat } from '#ui/controls/buttons/HoldRepeat'
import { SwtichBtn } from '#ui/controls/buttons/SwtichBtn'
import { ComboBox } from '#ui/controls/choices/ComboBox'
import { CountSelect } from '#ui/controls/choices/CountSelect'
import { GameSliderComp } from '#ui/controls/choices/GameSliderComp'
import { ItemSlider } from '#ui/lists/ItemSlider'
import { BuyRow } from '#ui/tiles/money/BuyRow'
import { PriceViewComp } from '#ui/tiles/money/PriceViewComp'
import priceview from '#ui/tiles/money/priceview.layout'
import { color, commonButton } from './look'
import { apart, minThumbSize, thumbed } from './phones'

/** Where a picker's parts lie. Thumbs need more of its room; where there is little, the number moves below, beside the price. */
function pickerLook(isWide: boolean) {
  if (GameCore.isNative) {
    const look = { one: 76, step: 76, h: 56 }
    return isWide
      ? { ...look, ones: 104, steps: 186, ends: 268, field: { w: 120 } }
      : { ...look, ones: 44, steps: 130, ends: 216, field: { w: 92, x: -110, y: -66 } }
  }
  const look = { one: 52, h: 46 }
  return isWide
    ? { ...look, ones: 114, steps: 188, ends: 268, step: 70, field: { w: 150 } }
    : { ...look, ones: 76, steps: 130, ends: 184, step: 50, field: { w: 92 } }
}

/**
 * A number with buttons on both sides: least, a step down, one down; one up, a step up, most. Where there is little room
 * the outer ones are left out.
 */
export function countSelect(name: string, { w = 610, ...props }: NodeProps = {}): CountSelect {
  const isWide = w >= 610
  const { ones, steps, ends, one, step, h, field: place } = pickerLook(isWide)
  const button = (id: string, text: string, x: number, w = one) => {
    const made = commonButton(id, { text, kind: 'second', w, h, x })
    made.isPlayClick = false // the picker does
    made.node.need(Button).pause = 0
    return made.node
  }
  const parts = {
    minNode: button('min', '最小', -ends, step),
    reduceStepNode: button('reduceStep', '', -steps, step),
    reduceNode: button('reduce', '-', -ones),
    addNode: button('add', '+', ones),
    addStepNode: button('addStep', '', steps, step),
    maxNode: button('max', '最大', ends, step),
  }
  const field = thumbed(sprite('count', { picture: 'kit/edit', ...place, h: 48 }).node)
  const countInput = field.add(EditBox, { mode: 'number', align: 'center', max: 8 })
  const picker = node(name, { w, h: 50, ...props }, field, ...Object.values(parts)).add(CountSelect, {
    countInput,
    ...parts,
    numStep: 10,
    showMax: isWide,
  })
  for (const each of [parts.reduceNode, parts.addNode]) each.add(HoldRepeat)
  parts.minNode.on('click', picker.minClick, picker)
  parts.reduceStepNode.on('click', picker.reduceStepClick, picker)
  parts.reduceNode.on('click', picker.reduceClick, picker)
  parts.addNode.on('click', picker.addClick, picker)
  parts.addStepNode.on('click', picker.addStepClick, picker)
  parts.maxNode.on('click', picker.maxClick, picker)
  field.on('ended', picker.inputChanged, picker)
  return picker
}

/**
 * How many, for how much, and the button that buys, one below the other; `offer` says what is sold. What belongs to the
 * price stands beside it.
 */
export function buyRow(
  name: string,
  { text = words_ch.btn_buy, ...props }: NodeProps & { text?: string } = {},
  ...besidePrice: Kid[]
): BuyRow {
  const picker = countSelect('countSelect', { w: 312 })
  const price = priceview()
  const buyBtn = commonButton('buyBtn', { text, w: 312, h: 66, size: 28 })
  const total = node('total', { w: 312, h: price.height }, price, ...besidePrice)
  // On phones the number is a field between the picker's buttons and the one that buys.
  const look = { dir: 'column', gapY: apart(12, 22) } as const
  return layout(name, { ...look, ...props }, picker, total, buyBtn).node.add(BuyRow, {
    countSelect: picker,
    priceview: price.need(PriceViewComp),
    buyBtn,
  })
}

export function gameSlider(name: string, { w = 320, ...props }: NodeProps = {}): GameSliderComp {
  const track = sprite('track', { picture: 'kit/bar', w, h: 20 }).node
  const fill = sprite('fill', { picture: 'kit/bar_gold', w: 0, h: 14, anchorX: 0, x: -w / 2 }).node
  const handle = sprite('handle', { picture: 'kit/slider_knob' }).node
  const made = slider(name, { w, h: 44, ...props, handle }, track, fill, handle)
  return made.node.add(GameSliderComp, { track, fill, handle })
}

/** Two names under a knob that covers one of them. */
export function switchButton(name: string, on: string, off: string, props: NodeProps = {}): SwtichBtn {
  const knob = sprite('knob', { picture: 'kit/button_primary', w: 82, h: 40 }).node
  knob.add(Align, { left: 0 })
  const word = (text: string, x: number) => label(`text${x}`, { text, size: 18, bold: true, outline: 2, x })
  const openLabel = word(on, -41)
  const closeLabel = word(off, 41)
  const root = sprite(name, { picture: 'kit/drop', w: 164, h: 44, ...props }, knob, openLabel, closeLabel).node
  root.add(Button, { zoom: 1 })
  return root.add(SwtichBtn, { triggerIcon: knob, openLabel, closeLabel })
}

/** From the first toggle of a force to the last. */
export const forcesWidth = () => 3 * apart(62, minThumbSize)

/** One toggle for each force; without a chosen one all are meant. */
export function forceToggles(name: string, props: NodeProps = {}): ToggleGroup {
  const w = apart(46, 54)
  const toggles = [1, 2, 3, 4].map((force, i) => {
    const ring = sprite('chosen', { picture: 'kit/chip_ready', w: w + 12, h: w + 12, active: false }).node
    const sign = sprite('sign', { picture: `base/baseui/force_${force}`, w, h: w })
    const made = node(`force_${force}`, { w, h: w, x: (i * forcesWidth()) / 3 }, ring, sign)
    made.add(Toggle, { mark: ring })
    return made
  })
  return toggleGroup(name, { allowNone: true, ...props }, ...toggles)
}

/** A drop-down; its list opens below the title, or above it. */
export function comboBox(name: string, { w = 220, up = false, ...props }: NodeProps & { up?: boolean } = {}): ComboBox {
  const anchorY = up ? 0 : 1
  const selectedLabel = label('title', {
    size: 20,
    color: color.text,
    x: -14,
    w: w - 36,
    fit: 'shrink',
    align: 'center',
  })
  const arrow = sprite('arrow', { picture: 'kit/arrow_down', x: w / 2 - 22 })
  const rolloverBg = sprite('rollover', {
    picture: 'kit/row_selected',
    w: w - 8,
    h: 40,
    anchorY,
    active: false,
  }).node
  const look = { picture: 'kit/tip', w, h: 46, anchorY, y: up ? 24 : -24, active: false }
  const box = sprite('list', look, rolloverBg).node
  const root = sprite(name, { picture: 'kit/drop', w, h: 44, ...props }, selectedLabel, arrow, box).node
  root.add(Button, { zoom: 1 })
  const combo = root.add(ComboBox, { box, rolloverBg, selectedLabel, topToBottom: !up })
  root.on('click', combo.onTitleClick, combo)
  return combo
}

export function itemSlider(name: string, { w = 520, ...props }: NodeProps = {}): ItemSlider {
  const arrow = (id: string, x: number, angle: number) => {
    const made = sprite(id, { picture: 'kit/arrow_down', w: 32, h: 24, x, angle }).node
    made.add(Opacity)
    made.add(Button)
    return made
  }
  const btnPrev = arrow('prev', -w / 2 - 30, -90)
  const btnNext = arrow('next', w / 2 + 30, 90)
  const itemContent = node('items', { anchorX: 0 })
  const mask = node('mask', { w, h: 130, anchorX: 0, x: -w / 2 }, itemContent)
  mask.add(Mask)
  const strip = node(name, { w, h: 130, ...props }, mask, btnPrev, btnNext).add(ItemSlider, {
    contentWidth: w,
    mask,
    itemContent,
    btnNext,
    btnPrev,
  })
  btnPrev.on('click', strip.clickPrev, strip)
  btnNext.on('click', strip.clickNext, strip)
  return strip
}
