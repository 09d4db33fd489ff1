/** Card spells that rules, skills and computers name. */
export const attackId = 100078
export const defenceId = 100079
/** Cancels other cards. */
export const banId = 100166
export const healId = 100012
export const stealId = 100010
export const destroyId = 100006
export const drawTwoId = 100011
export const sweepId = 100198
/** The same card in both kinds of battle. */
export const stoneSweepId = 100203
export const sweepIds = [sweepId, stoneSweepId]
export const punishId = 100199
export const lightningId = 100009
export const sealId = 100008
export const duelId = 100133
/** Gets in the way of whom it was given to, and of nobody else. */
export const woundId = 100185
/** The stones of the other kind of duel: each beats the next. */
export const stoneIds = [100000, 100001, 100002]
/** No card: every role attacks by it, with as many cards as it likes. */
export const attackRuleId = 900002
