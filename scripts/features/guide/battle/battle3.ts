import {
  guideJGBAnimate,
  guideJinGong,
  guideResolveFHL,
  guideResolveJudge,
  guideSelfDrawBuildCard,
  guideSelfDrawCard,
  guideShowDiscard,
  guideWaitAndNext,
  showComboAnimate,
} from './actions'
import { guideShowSelectCardWin } from './choices'
import type { Lesson } from './Lesson'
import { showRewards } from './rewards'
import {
  guideBossAtk,
  guideTeamer1Attack,
  guideTeamer2Attack,
  guideZhiLiDamage1,
  guideZhiLiDamage2,
  initStoryBoss,
  initStoryTeamer,
  initTeamerDialog,
} from './story'

/** The main attribute, a treasure and its judgement; then a boss who is too strong for one, but not for friends. */
export const battle3: Lesson = {
  begins: {
    3002: guideSelfDrawCard,
    3015: guideShowSelectCardWin,
    3019: guideSelfDrawCard,
    3032: initTeamerDialog,
    3034: guideZhiLiDamage1,
    3036: guideZhiLiDamage2,
  },
  ends: {
    3003: guideSelfDrawBuildCard,
    3006: guideWaitAndNext,
    3011: guideResolveJudge,
    3012: guideResolveFHL,
    3014: guideWaitAndNext,
    3016: guideShowDiscard,
    3023: guideJinGong,
    3025: guideJGBAnimate,
    3028: showComboAnimate,
    3030: initStoryBoss,
    3031: guideBossAtk,
    3032: initStoryTeamer,
    3033: guideTeamer1Attack,
    3035: guideTeamer2Attack,
    3037: showRewards,
  },
}
