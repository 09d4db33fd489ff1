import { ZszbFigureType } from '#common/GameEnum'
import { logicmsg } from '#schema/messages'
import type { Battle } from '#server/battle/state/Battle'
import type { Role } from '#server/battle/state/Role'
import type { Random } from '#server/Random'

const { ShenWang, ShenWei, MoWang, MoWei, Abandon } = ZszbFigureType

/** Who sits at a table of so many: both kings, and about as many guards as forgotten ones. */
const casts: Record<number, readonly ZszbFigureType[]> = {
  5: [ShenWang, MoWang, ShenWei, MoWei, Abandon],
  6: [ShenWang, MoWang, ShenWei, MoWei, Abandon, Abandon],
  7: [ShenWang, MoWang, ShenWei, ShenWei, MoWei, MoWei, Abandon],
  8: [ShenWang, MoWang, ShenWei, ShenWei, MoWei, MoWei, Abandon, Abandon],
}

export const isKing = ({ figure }: Role) => figure === ShenWang || figure === MoWang

/** Gods and demons fight together; everybody forgotten fights alone. */
export const campOf = ({ figure, id }: Role) =>
  figure === Abandon ? id : figure === ShenWang || figure === ShenWei ? ShenWang : MoWang

export const kingOf = (figure: number) => (figure === ShenWang || figure === ShenWei ? ShenWang : MoWang)
export const isGuard = ({ figure }: Role) => figure === ShenWei || figure === MoWei

export function dealFigures(roles: readonly Role[], random: Random): void {
  const figures = random.some(casts[Math.max(5, Math.min(8, roles.length))]!)
  roles.forEach((role, i) => {
    role.firstFigure = role.figure = figures[i] ?? Abandon
    role.isKnown = isKing(role)
  })
}

/** Each seat learns the figures that it may know. */
export function tellFigure(battle: Battle, role: Role, to: readonly Role[] = battle.roles): void {
  const notice = { role_id: role.id, original_figure: role.firstFigure, figure: role.figure }
  const knowing = role.isKnown ? to : to.filter(each => each === role)
  battle.tell(logicmsg.CNotifyRoleFigure, notice, knowing)
}

/** Everybody may know now who the role is. */
export function unmask(battle: Battle, role: Role): void {
  if (role.isKnown) return
  role.isKnown = true
  tellFigure(battle, role)
}
