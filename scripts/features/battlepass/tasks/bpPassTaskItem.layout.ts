/*
 * One row of the task list, its size shared with the page.
 */
import { questRow } from '#features/quest/pieces/questRow.pieces'
import { BattlepassTaskItem } from './BattlepassTaskItem'

export const row = { w: 1152, h: 108 }

export default () => questRow('task', row, BattlepassTaskItem).node
