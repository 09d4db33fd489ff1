// For some days all gods follow the player who holds their token.

import { ItemDataMgr } from '#common/ItemDataMgr'
import { StringUtils } from '#common/StringUtils'
import { words_ch } from '#common/words_ch'
import { Button, label, type Node, node, sprite } from '#engine'
import { ShopDataMgr } from '#features/shop/data/ShopDataMgr'
import { closeButton, color, commonButton, gold, roundButton, scrim, windowRoot } from '#ui/look/look'
import { page } from '../../page'
import { lobby } from '../../parts'

const token = 10061
const size = { w: 1180, h: 750 }

/** How long, and for how much; the chosen one shines. */
function choice(name: string, id: number, x: number, chosen: boolean): Node {
  const { Desc, Price = 0 } = ShopDataMgr.getShopDataById(id)!
  const box = { w: 336, h: 136 }
  const made = node(
    name,
    { ...box, x, y: -122 },
    chosen && sprite('glow', { picture: 'gifts/glow', w: box.w + 58, h: box.h + 58 }),
    sprite('plate', { picture: chosen ? 'godsToken/choice_on' : 'godsToken/choice' }),
    label('days', { text: Desc, font: 'serif', size: 46, bold: true, gradient: gold, outline: 3, x: -64, y: 2 }),
    label('price', { text: `￥${Price / 100}`, size: 32, bold: true, outline: 2.5, x: 82, y: 1 }),
    chosen && sprite('selected', { picture: 'kit/done', w: 40, h: 40, x: box.w / 2 - 34, y: box.h / 2 - 32 }),
  )
  made.add(Button)
  return made
}

function tokenWindow(isHeld = false): Node {
  const left = StringUtils.Format(words_ch.zsl_countdown_label, `2${words_ch.day}`, '03:00:00')
  return windowRoot(
    'godsToken',
    size,
    scrim(),
    sprite('gods', { picture: 'godsToken/gods', ...size }),
    choice('seven', 182, -358, true),
    choice('thirty', 183, 358, false),
    sprite('token', { picture: 'godsToken/token', y: -42 }),
    label('days', { text: '7天', font: 'serif', size: 30, bold: true, color: 0x4a2206, y: -134 }),
    isHeld
      ? label('zslCountDownLabel', { text: left, size: 24, bold: true, color: color.good, outline: 2, y: -228 })
      : label('desc', {
          text: ItemDataMgr.getItemDataById(token)!.Desc,
          size: 20,
          color: color.text,
          outline: 2,
          y: -228,
        }),
    commonButton('btnBuy', { text: isHeld ? words_ch.zsl_active_label : '￥7', w: 360, h: 80, size: 36, y: -302 }),
    roundButton('rules', 'help', { w: 52, x: -540, y: 325 }),
    closeButton({ x: size.w / 2 - 10, y: size.h / 2 - 10 }),
  )
}

const shown = (window: Node) => node('screen', { w: 1600, h: 900 }, lobby(), window)

export default [page('gods_token', () => shown(tokenWindow())), page('gods_token_held', () => shown(tokenWindow(true)))]
