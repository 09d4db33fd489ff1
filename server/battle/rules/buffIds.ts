/** Buffs that rules, skills and cards name. */
export const shieldBuff = 26
export const armorBuff = 36
/** Bans a single card; its data names it. */
export const bannedCardsBuff = 103
/** Ends with whoever inspires it. */
export const aweBuff = 18
