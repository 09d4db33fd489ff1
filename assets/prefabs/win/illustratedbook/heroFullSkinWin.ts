/*
 * Builds a full screen window with a large picture in front of a halo; the picture is blank here,
 * and its RuntimeImg goes to the component.
 */
import { sprite } from '#engine'
import { HeroFullSkinWin } from '#features/collection/skin/HeroFullSkinWin'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { framed, fullScreen } from '../../common/_frames'

export default () => {
  const art = sprite('god', { w: 900, h: 900 }).node
  const sun = sprite('sun', { picture: 'card/halo_4' })
  return framed(fullScreen('heroFullSkinWin', '', sun, art), HeroFullSkinWin, { skinImg: art.add(RuntimeImg) })
}
