import {
  guideCardHighlightDisable,
  guideCardHighlightEnable,
  guideSelfDrawCard,
  showComboAnimate,
  suioerJingong,
} from './actions'
import type { Lesson } from './Lesson'
import { showRewards } from './rewards'

/** Shared cards: the player attacks with two, the enemy cannot answer, and a higher card follows. */
export const battle1: Lesson = {
  begins: {
    1003: guideCardHighlightEnable,
    1004: guideSelfDrawCard,
  },
  ends: {
    1003: guideCardHighlightDisable,
    1007: suioerJingong,
    1010: showComboAnimate,
    1011: showRewards,
  },
}
