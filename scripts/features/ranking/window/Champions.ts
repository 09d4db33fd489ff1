/*
 * Fills the stands of a ranking's best players with god, name and score. What a score means
 * depends on the kind of list: stars, a map or a time, and otherwise the plain number.
 */
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { WSQZDataMgr } from '#common/tables/WSQZDataMgr'
import { DateUtils } from '#common/time/DateUtils'
import { Component, type Label, type Node } from '#engine'
import { starsOf } from '#features/ranking/cells/LeagueCell'
import { type cmsg, gameconf, type gamedef } from '#schema/messages'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'

const { RLTLadder, RLTOGExpelLandProgress, RLTOGExpelMapSpeed } = gameconf.RankingListType

export interface Stand {
  god: RuntimeImg
  plinth: Node
  name: Label
  /** Only ladders count in stars. */
  star: Node
  score: Label
}

const scoreOf: Record<number, (score: number) => string> = {
  [RLTLadder]: score => `x${starsOf(score)}`,
  // Here the score is the id of the map that was reached, not an amount.
  [RLTOGExpelLandProgress]: score => WSQZDataMgr.getMapData(score)?.Name ?? '',
  [RLTOGExpelMapSpeed]: score => DateUtils.countdownFormatToDate(score),
}

/** The first three of a ranking: the god of each one's head stands on his plinth. */
export class Champions extends Component {
  stands!: Stand[]

  show({ rank_datas, ranking_list_type }: cmsg.CRespRankList): void {
    for (const [i, stand] of this.stands.entries()) {
      const entry = rank_datas[i]
      // A list with fewer entries than stands hides the rest, plinth and god alike.
      stand.plinth.active = stand.god.node.active = !!entry
      if (!entry) continue
      stand.god.load(`hero_transparent/${godOf(entry)}`)
      stand.name.text = entry.nickname
      stand.star.active = ranking_list_type === RLTLadder
      stand.score.text = scoreOf[ranking_list_type]?.(entry.score) ?? String(entry.score)
    }
  }
}

const newcomersGod = 1
/**
 * The god is found through the player's head picture; if he has none, or it belongs to no hero,
 * hero 1 stands in.
 */
export const godOf = ({ avatar }: gamedef.UserRankData) =>
  HeroDataMgr.getHeroIdByHeadId(avatar?.head_item_id ?? 0) ?? newcomersGod
