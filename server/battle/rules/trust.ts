import type { Role } from '#server/battle/state/Role'

/** Help or harm of so many hit points makes a side about three times as likely. */
const tellingHitPoints = 2.5
/** What even a beginner makes of it, and how much more the better ones do. */
const beginnerSense = 0.7
const senseLearnt = 0.3

/** How a mode tells sides apart. */
export interface Sides {
  of(role: Role): number
  isHidden(role: Role): boolean
}

/** What a hit point of another is worth to somebody: those of foes less than nothing. */
export function regard(by: Role, other: Role): number {
  const { mode } = by.battle
  return mode.areFriends(by, other) ? 1 : -(mode.hostility?.(by, other) ?? 1)
}

/** Everybody sees what one does to another. It counts in hit points, harm less than nothing. */
export function witness(by: Role, other: Role, good: number): void {
  if (by !== other) by.deeds.set(other, (by.deeds.get(other) ?? 0) + good)
}

/** The side of somebody as far as everybody knows it: he has shown it, or it was proven. */
const openSide = (role: Role, { of, isHidden }: Sides): number | undefined =>
  isHidden(role) ? [...role.proofs].find(([, isTrue]) => isTrue)?.[0] : of(role)

/** How much the deeds of one speak for the side of another: whom he helped there, and whom he harmed elsewhere. */
function evidence(judge: Role, { deeds }: Role, sides: Sides): number {
  const { of } = sides
  const { roles } = judge.battle
  // Everybody may strike those who fight alone.
  const isAlone = (role: Role) => !roles.some(each => each !== role && of(each) === of(role))
  let sum = 0
  for (const [role, good] of deeds) {
    const side = role === judge ? of(judge) : openSide(role, sides)
    if (role === judge || (side !== undefined && !isAlone(role))) sum += side === of(judge) ? good : -good
  }
  return sum
}

/**
 * How likely somebody is to stand on the side of the judge, who knows no more than everybody at the table and his own
 * side: how many friends still hide can be counted, and deeds tell who they are unless it is proven.
 */
export function trust(judge: Role, other: Role, sides: Sides): number {
  const { of } = sides
  const own = of(judge)
  const side = openSide(other, sides)
  if (side !== undefined) return Number(side === own)
  if (other.proofs.get(own) === false) return 0
  const unknown = judge.battle.living.filter(role => role !== judge && openSide(role, sides) === undefined)
  const friends = unknown.filter(role => of(role) === own).length
  const foes = unknown.filter(
    role => of(role) !== own && role.proofs.get(own) !== false && other.proofs.get(of(role)) !== false,
  ).length
  if (!friends || !foes) return Number(!foes)
  const weight = (beginnerSense + senseLearnt * judge.skill) / tellingHitPoints
  return 1 / (1 + (foes / friends) * Math.exp(-evidence(judge, other, sides) * weight))
}
