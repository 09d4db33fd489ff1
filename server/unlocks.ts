import type { FunctionId } from '#common/GameEnum'
import type { Player } from './Player'
import { row } from './tables'

/** The level at which players find a feature or an entry in the lobby. */
export const unlockLevel = (id: number): number => row('user', 'LevelFunctionOpen', 'BtnId', id)?.LevelOpen ?? 0

export const isUnlocked = ({ state }: Player, id: FunctionId): boolean => state.user.level >= unlockLevel(id)
