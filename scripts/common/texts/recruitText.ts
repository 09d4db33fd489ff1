/*
 * Looks the id up among the building cards first and, when there is none, among the heroes, then
 * fills the matching template with nickname, color, id and title.
 */
import { GameStyles } from '#common/GameStyles'
import { CardDataMgr } from '#common/tables/CardDataMgr'
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { playerText } from './playerText'
import { StringUtils } from './StringUtils'
import { words_ch } from './words_ch'

/** What somebody drew, told to everybody: a card or a god. */
export function recruitText(nickname: string | undefined, id: number): string {
  // It fills the first placeholder, so any left in the nickname would take the values that follow.
  const name = playerText(nickname)
  const card = CardDataMgr.GetBuildCardData(id)
  if (card) {
    const color = GameStyles.colourText('color_buildcard', card.Quality)
    return StringUtils.Format(words_ch.marqueeBuildInfo, name, color, id, card.Name)
  }
  const hero = HeroDataMgr.getHeroCard(id)
  const color = GameStyles.colourText('color_hero', hero?.Rarity ?? 0)
  return StringUtils.Format(words_ch.marqueeHeroInfo, name, color, id, hero?.Name)
}
