/*
 * Builds a tournament deck row from shared pieces and binds its clicks: the whole row adds, the
 * inner parts show, change or edit.
 */
import { deckRow } from '#features/match/entry/deckRow.pieces'
import { CompetitionBuildItem } from './CompetitionBuildItem'

export default () => {
  const { root, head, change, edit, parts } = deckRow('competitionBuildItem')
  const view = root.add(CompetitionBuildItem, parts)
  root.on('click', view.clickAdd, view)
  head.on('click', view.showHero, view)
  change.on('click', view.clickChange, view)
  edit.on('click', view.clickEdit, view)
  return root
}
