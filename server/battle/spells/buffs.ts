import type { Power, Use } from '../state/Power'

const stack = ({ buff }: Use) => buff?.stack ?? 0

/** What a buff does while it lasts, by its row in the table of buffs. */
export const buffs: Record<number, Power> = {
  51: { gives: { attack: stack } },
}
