/*
 * Builds the list item of a title. The niche sprite is itself the root, and TitleItemComp gets the
 * parts it redraws.
 */
import { Button, label, layout, sprite } from '#engine'
import { color } from '#ui/look/look'
import { TitleItemComp } from './TitleItemComp'

export default () => {
  const statue = sprite('statue', { w: 186, h: 169, y: 72 })
  // Has no size here, unlike the statue.
  const picture = sprite('title', { y: -74 })
  const source = label('source', { size: 17, lineHeight: 24, w: 220, align: 'center' })
  const since = label('since', { size: 15, most: 252, color: color.label })
  // With the anchor at the right, the text ends at x 112 and grows to the left. The niche's edge
  // is at 129, so 17 stay free.
  const left = { size: 17, bold: true, color: color.gold, outline: 2, anchorX: 1, x: 112, y: 166 }
  const countdown = label('left', left)
  const usingMark = sprite('isUsing', { picture: 'battle/hero/bg_shioyngzhong', w: 96, h: 35, x: -70, y: 166 }).node
  const niche = sprite(
    'titleItemView',
    { picture: 'profile/niche_dark', w: 258, h: 384 },
    statue,
    picture,
    layout('words', { dir: 'column', y: -146 }, source, since),
    countdown,
    usingMark,
  )
  const root = niche.node
  root.add(Button, { zoom: 1 })
  root.add(TitleItemComp, { niche, statue, picture, source, since, countdown, usingMark })
  return root
}
