/*
 * Ties the steps of the second battle to their actions, by step id. Some entries work in pairs:
 * the enemy's wait starts at 2003 and ends with his attack at 2004, and the highlight of 2002 is
 * switched off under ends.
 */
import {
  addSpeedAttri,
  guideAddCard,
  guideBuildCardHighlightDisable,
  guideBuildCardHighlightEnable,
  guideEnemyAttack,
  guideEnemyDrawCards,
  guideFangshouMoveCard,
  guideJGBAnimate,
  guideJinGong,
  guideSelfDrawCard,
  guideWaitAndNext,
  showButtonBar,
  showComboAnimate,
} from './actions'
import { guideMultiSelect, guideShowSelectCardWin } from './choices'
import type { Lesson } from './Lesson'
import { showRewards } from './rewards'

/** Built cards: the player defends himself, steals a card through his skill, takes up the staff and grows quick. */
export const battle2: Lesson = {
  begins: {
    // Two calls are needed here, hence the inline function; neither of them goes on to the next
    // step.
    2002: scene => {
      scene.explainSkills(true)
      guideBuildCardHighlightEnable(scene)
    },
    2003: guideEnemyDrawCards,
    2008: guideSelfDrawCard,
    2011: showButtonBar,
    2012: guideShowSelectCardWin,
    2015: showButtonBar,
    2018: guideMultiSelect,
  },
  ends: {
    2002: guideBuildCardHighlightDisable,
    2004: guideEnemyAttack,
    2007: guideFangshouMoveCard,
    2011: guideWaitAndNext,
    2013: guideAddCard,
    2015: guideWaitAndNext,
    2018: addSpeedAttri,
    2020: guideJinGong,
    2022: guideJGBAnimate,
    2025: showComboAnimate,
    2026: showRewards,
  },
}
