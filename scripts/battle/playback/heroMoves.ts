/*
 * Plays a hero's own animation on his seat when his skin has one for the occasion. Each entry
 * hands `move` a file name and a test of the skin's data; a role without a seat is passed over
 * silently.
 */
import { seatOf } from '#battle/seats/seatOf'
import type { RoleData } from '#battle/state/roles/RoleData'
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'

type Animate = NonNullable<ReturnType<typeof HeroDataMgr.getSkinAnimate>>

/** The hero moves in his picture, if his skin can. */
export const heroMoves = {
  playHeroStart: (role: RoleData) => move(role, 'start', ({ born }) => !!born),
  // The seat's strike plays for every skin, even with hero animations disabled; only the second
  // step depends on them.
  playAtk(role: RoleData): void {
    seatOf(role.id)?.play('strike')
    move(role, 'attack', ({ atk }) => !!atk)
  },
  playHurt: (role: RoleData) => move(role, 'hurt', ({ hurt }) => !!hurt),
  playSpell: (role: RoleData, id: number) =>
    move(role, `spell_${id}`, ({ spellIds }) => spellIds?.includes(id) ?? false),
  /** The attribute that awakes lights up; every hero can do that. */
  playAttriSpell: (role: RoleData) => seatOf(role.id)?.playMainStatSpine(true),
}

function move(role: RoleData, name: string, knows: (animate: Animate) => boolean): void {
  const animate = GameCore.disableHeroAnimate ? null : HeroDataMgr.getSkinAnimate(role.heroSkinId)
  // Without this test a path would be requested for a move that the skin does not list.
  if (!animate || !knows(animate)) return
  seatOf(role.id)?.playHero(`battle/hero/${UserDataMgr.heroData.getDubSkinId(role.heroSkinId)}/${name}`)
}
