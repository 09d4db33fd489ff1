import { ZszbFigureType } from '#common/GameEnum'
import { both, either, self, target } from '#server/battle/spells/acts'
import { burn, draw, heal, shield } from '#server/battle/spells/deeds'
import type { Power, Use } from '#server/battle/state/Power'

const { ShenWei, MoWei } = ZszbFigureType
const isGuard = (figure: ZszbFigureType) => (use: Use) => use.targets[0]?.figure === figure

/** What the kings of the identity mode can do: their guards give themselves away by it. */
export const kings: Record<number, Power> = {
  // 神王庇护
  200096: {
    perTurn: 1,
    aim: (_, role) => !role.isKnown,
    act: both(target(heal(1)), self(draw(1), shield(1)), either(isGuard(ShenWei), target(draw(1)))),
  },
  // 魔王惩戒
  200097: {
    perTurn: 1,
    aim: (_, role) => !role.isKnown,
    act: both(target(burn(1)), either(isGuard(MoWei), both(self(draw(1)), target(draw(1))))),
  },
}
