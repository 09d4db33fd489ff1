/*
 * Builds a single task row, 976 by 136, driven by ActSevenTaskItem.
 */
import { questRow } from '#features/quest/pieces/questRow.pieces'
import { ActSevenTaskItem } from './ActSevenTaskItem'

export const row = { w: 976, h: 136 }

export default () => questRow('task', row, ActSevenTaskItem).node
