/*
 * Lays out a small dialog with a spirit's picture on the left and his name above his skills on the
 * right; HeroSpiritInfoWin receives these three to fill them.
 */
import { richText, sprite } from '#engine'
import { framed, titledDialog } from '#ui/look/frames'
import { color, tileName, well } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { HeroSpiritInfoWin } from './HeroSpiritInfoWin'

export default () => {
  const picture = sprite('picture', { w: 300, h: 400, x: -230, y: -20 }).node
  const spiritNameLabel = tileName('name', { w: 380, size: 32, anchorX: 0, x: -50, y: 150, align: 'left' })
  const ground = well('ground', { w: 430, h: 300, x: 170, y: -56 })
  // Anchored at its top left corner, so longer texts grow downwards. Lines end at -26 + 390 = 364
  // at the latest.
  const spellDesc = richText('skills', {
    size: 23,
    lineHeight: 38,
    maxWidth: 390,
    color: color.text,
    anchorX: 0,
    anchorY: 1,
    x: -26,
    y: 80,
  })
  const frame = titledDialog(
    'heroSpiritInfoWin',
    { title: '随行英灵', w: 830, h: 500 },
    picture,
    ground,
    spiritNameLabel,
    spellDesc,
  )
  return framed(frame, HeroSpiritInfoWin, { spiritImg: picture.add(RuntimeImg), spiritNameLabel, spellDesc })
}
