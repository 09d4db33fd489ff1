/*
 * Fills one tile with a hero's picture, name, number of games and share of wins. Setting `data` to
 * undefined hides the tile, which is how UserInfoView clears those left over when there are fewer
 * heroes than tiles.
 */
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { Component, type Label } from '#engine'
import type { gamedef } from '#schema/messages'
import { getRateStr } from '#ui/describe/values'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'

type Used = Pick<gamedef.LadderData.UsedHero, 'hero_id' | 'total_count' | 'win_count'>

/** A god whom somebody plays a lot. */
export class Favourite extends Component {
  picture!: RuntimeImg
  heroName!: Label
  games!: Label
  rate!: Label

  set data(used: Used | undefined) {
    this.node.active = !!used
    if (!used) return
    const hero = HeroDataMgr.getHeroCard(used.hero_id)
    // A hero without a table row is loaded by his bare id and has no name.
    this.picture.loadSkin(hero?.OriginSkin ?? used.hero_id)
    this.heroName.text = hero?.Name ?? ''
    this.games.text = StringUtils.Format(words_ch.games_n, used.total_count)
    this.rate.text = getRateStr(used.win_count, used.total_count)
  }
}
