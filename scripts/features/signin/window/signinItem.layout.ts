/*
 * Builds the node of one calendar day and hands its parts to SignItemComp, which switches them by
 * the day's state. The pictures here are only the start: most of what is seen is decided when the
 * window gives the cell its data.
 */
import { words_ch } from '#common/texts/words_ch'
import { Button, label, node, sprite } from '#engine'
import { doubleTapSeconds } from '#ui/controls/buttons/doubleTap'
import { ItemComp } from '#ui/tiles/items/ItemComp'
import item from '#ui/tiles/items/item.layout'
import { SignItemComp } from './SignItemComp'

/**
 * The window's layout reads this size too and adds its gap of 6, which gives steps of 124 across
 * and 138 down.
 */
export const cell = { w: 118, h: 132 }

export default () => {
  const itemEff = sprite('light', { picture: 'signin/glow', w: 230, h: 244 }).node
  const ground = sprite('ground', { picture: 'popup/signin/bg_unsign', ...cell })
  const gift = sprite('gift', { picture: 'signin/gift', ...cell }).node
  const received = sprite('received', { picture: 'signin/received', ...cell }).node
  const itemComp = Object.assign(item(), { scale: 0.74, y: -12 }).need(ItemComp)
  const present = sprite('present', { picture: 'kit/glyph_present', w: 34, h: 34, x: 40, y: -44 })
  const dayLabel = label('day', { size: 18, bold: true, y: 48 })
  const words = label('text', { text: words_ch.signin_missed, size: 19, bold: true, color: 0x4a2206, y: 1 })
  const btnBuqian = sprite('makeUp', { picture: 'kit/button_primary', w: 96, h: 36, y: -48 }, words).node
  const root = node('signinItem', cell, itemEff, ground, gift, received, itemComp, dayLabel, present, btnBuqian)
  root.add(Button, { pause: doubleTapSeconds })
  const day = root.add(SignItemComp, { ground, itemComp, itemEff, gift, present, received, dayLabel, btnBuqian })
  // One listener serves the whole cell. The make-up button gets none of its own here, as signIn
  // itself tells a missed day from a signable one.
  root.on('click', day.signIn, day)
  return root
}
