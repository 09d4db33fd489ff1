import { gamedef } from '#schema/messages'

/** What others see of somebody's ladders in a season. */
export interface Standing {
  ladders: readonly gamedef.LadderData[]
  ladder_info: gamedef.LadderSimpleInfo[]
  /** On the best of them. */
  rank: number
  /** Its stars, in hundredths. */
  ladder_score: number
  winning_streak: number
}

export function standingIn(ladders: readonly gamedef.LadderData[]): Standing {
  const best = ladders.reduce<gamedef.LadderData | undefined>((a, b) => (a && a.star >= b.star ? a : b), undefined)
  return {
    ladders,
    ladder_info: ladders.map(
      ({ ladder_type, rank, season_id }) => new gamedef.LadderSimpleInfo({ ladder_type, rank, season_id }),
    ),
    rank: best?.rank ?? 1,
    ladder_score: (best?.star ?? 0) * 100,
    winning_streak: best?.winning_streak ?? 0,
  }
}
