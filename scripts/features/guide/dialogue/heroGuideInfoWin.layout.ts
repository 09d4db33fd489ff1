/*
 * Builds the window around the ordinary hero item, enlarged, with two empty pictures beside it for
 * the explanations. The window needs the item's own component to set its hero and numbers. A touch
 * on the scrim closes it.
 */
import { sprite } from '#engine'
import { scrim, windowRoot } from '#ui/look/look'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { HeroItemComp } from '#ui/tiles/heroes/HeroItemComp'
import heroItem from '#ui/tiles/heroes/heroItem.layout'
import { HeroGuideInfoWin } from './HeroGuideInfoWin'

export default () => {
  const hero = heroItem()
  hero.scale = 1.8
  const atkImg = sprite('attack', { x: 320, y: 60 }).node.add(RuntimeImg)
  const hpImg = sprite('hitPoints', { x: 320, y: 180 }).node.add(RuntimeImg)
  const back = scrim()
  const root = windowRoot('heroGuideInfoWin', {}, back, hero, atkImg, hpImg)
  const window = root.add(HeroGuideInfoWin, { atkImg, hpImg, heroItem: hero.need(HeroItemComp) })
  back.node.on('touch-end', window.onClose, window)
  return root
}
