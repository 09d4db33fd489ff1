/*
 * Builds a dialog with a hero's seat and a time bar below it. The seat comes from the hero prefab,
 * which must already carry the HeroCardComp that `need` asks for.
 */
import { HeroCardComp } from '#battle/seats/hero/HeroCardComp'
import { RoleInfoWin } from '#battle/windows/choose/RoleInfoWin'
import { framed, titledDialog } from '../../common/_frames'
import { timeBar } from '../../game/_ownHand'
import hero from '../../game/hero'

export default () => {
  const card = hero()
  const timebar = timeBar('timebar', 300)
  timebar.node.y = -196
  const frame = titledDialog('roleInfoWin', { title: '暗置神灵', w: 460, h: 500 }, card, timebar)
  return framed(frame, RoleInfoWin, { heroCard: card.need(HeroCardComp), timebar })
}
