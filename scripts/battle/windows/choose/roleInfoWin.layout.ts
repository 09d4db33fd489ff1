/*
 * Builds the dialog around a hero card and a time bar and gives both to RoleInfoWin, whose show
 * uses them at once.
 */
import { timeBar } from '#battle/hand/cards/ownHand.pieces'
import { HeroCardComp } from '#battle/seats/hero/HeroCardComp'
import hero from '#battle/seats/hero/hero.layout'
import { framed, titledDialog } from '#ui/look/frames'
import { RoleInfoWin } from './RoleInfoWin'

export default () => {
  const card = hero()
  const timebar = timeBar('timebar', 300)
  timebar.node.y = -196
  const frame = titledDialog('roleInfoWin', { title: '暗置神灵', w: 460, h: 500 }, card, timebar)
  return framed(frame, RoleInfoWin, { heroCard: card.need(HeroCardComp), timebar })
}
