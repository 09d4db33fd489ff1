/*
 * Fills an announcement template with the player's name, a colour, the id and the name of what was
 * drawn. The id is looked up as a build card first, and as a hero only when no such card exists.
 */
import { CardDataMgr } from './CardDataMgr'
import { GameStyles } from './GameStyles'
import { HeroDataMgr } from './HeroDataMgr'
import { playerText } from './playerText'
import { StringUtils } from './StringUtils'
import { words_ch } from './words_ch'

const style = (name: string) => String(GameStyles[name as keyof typeof GameStyles])

/** What somebody drew, told to everybody: a card or a god. */
export function recruitText(nickname: string | undefined, id: number): string {
  const name = playerText(nickname)
  const card = CardDataMgr.GetBuildCardData(id)
  if (card) {
    return StringUtils.Format(words_ch.marqueeBuildInfo, name, style(`color_buildcard${card.Quality}`), id, card.Name)
  }
  const hero = HeroDataMgr.getHeroCard(id)
  // A hero that the table lacks falls back to rarity 0 for its colour.
  return StringUtils.Format(words_ch.marqueeHeroInfo, name, style(`color_hero${hero?.Rarity ?? 0}`), id, hero?.Name)
}
