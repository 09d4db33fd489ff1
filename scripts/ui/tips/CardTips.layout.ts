/*
 * Builds the tip for cards and skills: a head line of icons and name, the text below it, two small
 * labels and a strip for forbidden turns. The positions and widths that depend on the text are set
 * again by CardTips once it is filled.
 */
import { GameCore } from '#core/GameCore'
import { label, layout, richText, sprite } from '#engine'
import { color, gilded } from '#ui/look/look'
import { enlarge } from '#ui/look/phones'
import { tip } from '#ui/look/tip'
import { CardTips } from './CardTips'

export default () => {
  const typeicon = sprite('type', { w: 28, h: 28 })
  const suit = sprite('suit', { w: 24, h: 24 })
  const num = sprite('number', { w: 28, h: 28 })
  const cardname = label('name', { ...gilded, size: 21, outline: 2 })
  const head = layout('head', { gapX: 6, anchorX: 0, x: 10, y: -26 }, typeicon, suit, num, cardname)
  // Anchored at its top left, so longer text grows downwards; CardTips measures the tip's height
  // from there.
  const desc = richText('effect', {
    size: 17,
    lineHeight: 28,
    maxWidth: 380,
    color: color.text,
    anchorX: 0,
    anchorY: 1,
    x: 10,
    y: -48,
  })
  // Its own line height keeps larger letters in the strip below the text, too.
  const kind = { size: 15, lineHeight: 22, color: color.label, anchorX: 1.15 }
  // The anchor of 1.15 leaves a gap of 0.15 of the label's own width to the right of its x.
  const cardType = label('kind', { ...kind, anchorY: GameCore.isNative ? 1.35 : 1.2 })
  const preFaceUpLabel = label('ahead', { size: 15, anchorX: 1, y: -24 })
  const lb_buffInfo = label('words', { size: 16, bold: true, color: color.bad, anchorX: 0, x: 10, y: -22 })
  const buffNode = sprite('forbidden', { picture: 'kit/tip', w: 280, h: 44, anchorX: 0, anchorY: 1 }, lb_buffInfo).node
  const root = tip('CardTips', { w: 280, h: 120 }, head, desc, cardType, preFaceUpLabel, buffNode)
  enlarge(desc, cardType, preFaceUpLabel, lb_buffInfo)
  root.add(CardTips, { cardname, typeicon, suit, num, desc, cardType, preFaceUpLabel, buffNode, lb_buffInfo })
  return root
}
