/*
 * Builds one quest row run by `DailyQuestItemComp` and returns its node.
 */
import { questRow } from '#features/quest/pieces/questRow.pieces'
import { DailyQuestItemComp } from './DailyQuestItemComp'

export default () => questRow('quest', {}, DailyQuestItemComp).node
