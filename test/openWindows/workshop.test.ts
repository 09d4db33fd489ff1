/*
 * Gives keepUp the windows of the hero workshop and the arguments that some of them open with; ids
 * stand in functions, so they are read when these are called, not while the module loads.
 */
import { WorkShopDataMgr } from '#features/workshop/data/WorkShopDataMgr'
import { WinMgr } from '#ui/windows/WinMgr'
import { keepUp } from './keepUp'
import { firstDesign, ofLine, ofWorkshop, visitWorkshop } from './news'

const hero = () => WorkShopDataMgr.instance.activityHeroIds[0]
const voted = () => firstDesign().hero_base_data!.hero_id

keepUp(
  'the hero workshop',
  [
    [WinMgr.WorkshopWin],
    [WinMgr.HeroDesignInfo, () => [hero()]],
    [WinMgr.HeroDesign, () => [hero()]],
    [WinMgr.HeroVote],
    [WinMgr.HeroVotingInfo, () => [voted(), firstDesign().design_id]],
    [WinMgr.VoteScore, () => [voted(), 10, firstDesign().design_id]],
  ],
  { ...ofWorkshop, ...ofLine },
  visitWorkshop,
)
