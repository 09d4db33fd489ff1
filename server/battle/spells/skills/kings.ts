import { ZszbFigureType } from '#common/GameEnum'
import { kingOf } from '#server/battle/rules/figures'
import { regard } from '#server/battle/rules/trust'
import { both, self, target } from '#server/battle/spells/acts'
import { burn, draw, heal, shield } from '#server/battle/spells/deeds'
import type { Act, Power } from '#server/battle/state/Power'

const { ShenWei, MoWei } = ZszbFigureType
/** Cards for two of the same side are worth more than a blow at one of many foes. */
const sharingWeight = 3

/** Happens if the target is a guard of the king. Everybody sees it, but nobody knows before. */
const ifGuard = (figure: ZszbFigureType, act: Act): Act => ({
  do(use) {
    const [role] = use.targets
    const isGuard = role?.figure === figure
    role?.proofs.set(kingOf(figure), isGuard)
    return isGuard ? act.do(use) : undefined
  },
  worth({ targets: [role], ...use }) {
    if (!role) return 0
    const likely = (1 + regard(use.by, role)) / 2
    return likely * sharingWeight * act.worth({ ...use, targets: [role] })
  },
})

/** What the kings of the identity mode can do: their guards give themselves away by it. */
export const kings: Record<number, Power> = {
  // 神王庇护
  200096: {
    perTurn: 1,
    aim: (_, role) => !role.isKnown,
    act: both(target(heal(1)), self(draw(1), shield(1)), ifGuard(ShenWei, target(draw(1)))),
  },
  // 魔王惩戒
  200097: {
    perTurn: 1,
    aim: (_, role) => !role.isKnown,
    act: both(target(burn(1)), ifGuard(MoWei, both(self(draw(1)), target(draw(1))))),
  },
}
