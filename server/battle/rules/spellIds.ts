/** Card spells that rules, skills and computers name. */
export const ATTACK = 100078
export const DEFENCE = 100079
/** Cancels other cards. */
export const BAN = 100166
export const HEAL = 100012
export const STEAL = 100010
export const DESTROY = 100006
export const DRAW_TWO = 100011
export const SWEEP = 100198
/** The same card in both kinds of battle. */
export const STONE_SWEEP = 100203
export const SWEEPS = [SWEEP, STONE_SWEEP]
export const PUNISH = 100199
export const LIGHTNING = 100009
export const SEAL = 100008
export const DUEL = 100133
/** Gets in the way of whom it was given to, and of nobody else. */
export const WOUND = 100185
/** The stones of the other kind of duel: each beats the next. */
export const STONES = [100000, 100001, 100002]
/** No card: every role attacks by it, with as many cards as it likes. */
export const ATTACK_RULE = 900002
