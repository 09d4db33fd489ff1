/*
 * Builds a task card for NewbieTaskItem, and exports its size so that the list can match it.
 */
import { taskCard } from '#features/quest/pieces/questRow.pieces'
import { NewbieTaskItem } from './NewbieTaskItem'

export const card = { w: 470, h: 232 }

export default () => taskCard('task', card, NewbieTaskItem).node
