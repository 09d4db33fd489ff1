import type { FunctionId } from '#common/GameEnum'
import type { Player } from '#server/accounts/Player'
import { row } from '#server/tables'

/** The level at which players find a part of the game. */
export const openingLevel = (id: FunctionId): number => row('user', 'LevelFunctionOpen', 'BtnId', id)?.LevelOpen ?? 0

export const isOpen = ({ state }: Player, id: FunctionId): boolean => state.user.level >= openingLevel(id)
