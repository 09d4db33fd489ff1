/*
 * Builds the token window: two choices at the sides, the token between them, a buy button and a
 * panel of rules that starts hidden. choice() makes each TokenChoice, and ZslWin gets the parts
 * that it fills or toggles. The clicks of the buttons are bound here, those of the choices in
 * ZslWin.show().
 */
import { Button, label, node, sprite } from '#engine'
import { closeButton, color, commonButton, gilded, roundButton, scrim, windowRoot } from '#ui/look/look'
import { rounded } from '#ui/look/phones'
import { TokenChoice } from './TokenChoice'
import { ZslWin } from './ZslWin'

const size = { w: 1180, h: 750 }
const box = { w: 336, h: 136 }
const rules = [
  '持有诸神令期间，所有带诸神令标记的神灵都可以出战，',
  '对神灵数量有要求的模式也向你开放。',
  '再次获得诸神令，时间会累加。到期后，你自己的神灵不受影响。',
].join('\n')

/** How long, and for how much; the chosen one shines. */
function choice(name: string, x: number): TokenChoice {
  // Glow, bright plate and mark hang on one node, so one switch shows them all. The glow measures
  // 394 by 194 and so reaches 29 beyond the box on each side.
  const selectedNode = node(
    'selected',
    {},
    sprite('glow', { picture: 'gifts/glow', w: box.w + 58, h: box.h + 58 }),
    sprite('plate', { picture: 'godsToken/choice_on' }),
    sprite('mark', { picture: 'kit/done', w: 40, h: 40, x: box.w / 2 - 34, y: box.h / 2 - 32 }),
  )
  const days = label('days', { ...gilded, size: 46, outline: 3, x: -64, y: 2 })
  const price = label('price', { size: 32, bold: true, outline: 2.5, x: 82, y: 1 })
  const plate = sprite('plate', { picture: 'godsToken/choice' })
  // The order of the children matters: the selected plate covers the plain one, and the two labels
  // stay on top of both.
  const root = node(name, { ...box, x, y: -122 }, plate, selectedNode, days, price)
  root.add(Button)
  return root.add(TokenChoice, { selectedNode, labelNode: days, price })
}

export default () => {
  const seven = choice('seven', -358)
  const thirty = choice('thirty', 358)
  const zslDay = label('days', { font: 'serif', size: 30, bold: true, color: 0x4a2206, y: -134 })
  const zslCountDownLabel = label('left', { size: 24, bold: true, color: color.good, outline: 2, y: -228 })
  // Lies at the same height as the countdown. ZslWin shows one or the other, depending on whether
  // the player has the token, so the two do not overlap.
  const desc = label('desc', { size: 20, color: color.text, outline: 2, y: -228 })
  const btnBuy = commonButton('btnBuy', { w: 360, h: 80, size: 36, y: -302 })
  const tipsBtn = roundButton('rules', 'help', { w: rounded(52), x: -540, y: 325 }).node
  const words = label('text', { text: rules, size: 20, lineHeight: 34, color: color.text, align: 'left' })
  // Inactive at first, so the first click on the rules button opens it.
  const tips = sprite('tips', { picture: 'kit/tip', w: 680, h: 150, x: -160, y: 240, active: false }, words).node
  const close = closeButton({ x: size.w / 2 - 10, y: size.h / 2 - 10 })
  const root = windowRoot(
    'zslWin',
    size,
    scrim(),
    sprite('gods', { picture: 'godsToken/gods', ...size }),
    seven,
    thirty,
    sprite('token', { picture: 'godsToken/token', y: -42 }),
    zslDay,
    zslCountDownLabel,
    desc,
    btnBuy,
    tipsBtn,
    tips,
    close,
  )
  const window = root.add(ZslWin, { seven, thirty, zslDay, zslCountDownLabel, desc, btnBuy, tips, tipsBtn })
  // The methods are passed without their object, so the window goes along as the third argument;
  // they need it to reach their fields.
  btnBuy.node.on('click', window.clickBuy, window)
  tipsBtn.on('click', window.showZSLTips, window)
  close.node.on('click', window.onClose, window)
  return root
}
