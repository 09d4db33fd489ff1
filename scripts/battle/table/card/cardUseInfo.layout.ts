/*
 * Builds the panel that CardUseInfo fills: two heads with an arrow between them, the combo mark,
 * the use label and the chip for a converted card. The component gets every part by reference, so
 * a part can be moved here without touching its code.
 */
import { label, node, sprite } from '#engine'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { CardConvertView } from './CardConvertView'
import { CardUseInfo, headSize } from './CardUseInfo'
import cardConvertView from './cardConvertView.layout'

/**
 * Gives back the image to load a head into and the chip around it, which is what gets switched on
 * and off.
 */
function head(name: string, x: number) {
  const face = sprite('face', { w: headSize, h: headSize }).node
  return { img: face.add(RuntimeImg), root: sprite(name, { picture: 'kit/chip', w: 40, h: 40, x }, face).node }
}

/** Lies close to the card: seats stand above the cards in play. */
export default () => {
  const source = head('source', -38)
  const target = head('target', 38)
  const arrowNode = sprite('arrow', { picture: 'kit/glyph_plain-arrow', w: 26, h: 26, angle: 90 }).node
  const comboNode = sprite('combo', { picture: 'battle/battlingInfo/combo_enable', w: 40, h: 40, x: 54, y: -28 }).node
  const useLabel = label('use', { size: 18, bold: true, outline: 3, y: -152 })
  // The root sits at 112, so -189 puts the chip at 112 - 189 = -77, the same height that its own
  // layout gives it.
  const convert = Object.assign(cardConvertView(), { y: -189 })
  const root = node('cardUseInfo', { y: 112 }, source.root, arrowNode, target.root, comboNode, useLabel, convert)
  root.add(CardUseInfo, {
    comboNode,
    srcHeroNode: source.root,
    srcHeroImg: source.img,
    arrowNode,
    tarHeroNode: target.root,
    tarHeroImg: target.img,
    useLabel,
    convertView: convert.need(CardConvertView),
  })
  return root
}
