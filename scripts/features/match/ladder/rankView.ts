import { Label, type Node } from '#engine'
import type { RuntimeSpine } from '#ui/runtime/RuntimeSpine'
import type { LadderStars } from './LadderStars'
import { type Standing, starsToFill, starsWithin, topRank } from './ranks'

/** How the player came to the rank that is shown. */
export enum RankChange {
  None,
  Rose,
  Fell,
}

/** The stars of a rank below its emblem. */
export interface RankStars {
  ladderStars: LadderStars
  /** One star with a number, in place of the arc. */
  topStar: Node
}

export const emblemOf = (mainRank: number) => `UI/ladder/duanwei/duanwei${mainRank}`

/** The emblem of a league comes, and stays. */
export function showEmblem(emblem: RuntimeSpine, mainRank: number): void {
  const path = emblemOf(mainRank)
  emblem.loadAndPlay(path, 'enter', false, () => emblem.loadAndPlay(path, 'loop', true, null, false), false)
}

/** After a rise the stars light up from none, after a fall they go out from all. */
export function showStars(view: RankStars, standing: Standing, change = RankChange.None): void {
  const { ladderStars, topStar } = view
  const isTop = standing.rank >= topRank
  topStar.active = isTop
  ladderStars.container.active = !isTop
  if (isTop) {
    updateStars(view, standing)
    return
  }
  ladderStars.maxCount = starsToFill(standing.rank)
  if (change === RankChange.None) ladderStars.count = starsWithin(standing)
  else {
    ladderStars.count = change === RankChange.Rose ? 0 : ladderStars.maxCount
    updateStars(view, standing)
  }
}

/** Stars were won or lost within the rank. */
export function updateStars({ ladderStars, topStar }: RankStars, standing: Standing): void {
  const stars = starsWithin(standing)
  if (standing.rank < topRank) ladderStars.updateCurrentCount(stars)
  else topStar.child('count')!.need(Label).text = `x${stars}`
}
