import { FigureType, ZszbFigureType } from '#common/GameEnum'
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import type { cmsg, gamedef } from '#schema/messages'

export type Participant = cmsg.CRespGameRecordDetailInfo.UserDetail

export interface Sides {
  left: Participant[]
  right: Participant[]
}

type GameRecord = Pick<gamedef.UserGameRecord, 'mode_id' | 'figure' | 'hero_force'>
const { MoWang, MoWei, ShenWang, ShenWei, Abandon } = ZszbFigureType
/** How many fighters of the player's own force have room below the boss; the others stand on the other side. */
const besideBoss = 4

export const isFoe = ({ figure }: Participant, own: Pick<Participant, 'figure'>) =>
  figure === FigureType.AllEnemy || figure !== own.figure

/** The boss, the player and who fought with him on one side. */
function againstBoss(all: readonly Participant[], own: Participant, record: GameRecord): Sides {
  const others = all.filter(one => one !== own && !one.is_boss).sort((a, b) => b.hero_force - a.hero_force)
  const friends = others.filter(one => one.hero_force === record.hero_force).reverse()
  const rest = others.filter(one => one.hero_force !== record.hero_force)
  const rows = [...all.filter(one => one.is_boss), own, ...friends, ...rest]
  return { left: rows.slice(0, besideBoss), right: rows.slice(besideBoss) }
}

/** Gods against demons; of the forgotten, the first stands with the demons. */
function byIdentity(all: readonly Participant[]): Sides {
  const of = (figure: number) => all.filter(one => one.ori_figure === figure)
  const [first, ...forgotten] = of(Abandon)
  const demons = [...of(MoWang), ...of(MoWei), ...(first ? [first] : [])]
  return { left: [...of(ShenWang), ...of(ShenWei), ...forgotten], right: demons }
}

function versus(all: readonly Participant[], own: Participant, record: GameRecord): Sides {
  const others = all.filter(one => one !== own)
  return { left: [own, ...others.filter(one => !isFoe(one, record))], right: others.filter(one => isFoe(one, record)) }
}

/** Each game has a pair of rows. */
function series({ user_detail, bon1v1_record }: cmsg.CRespGameRecordDetailInfo.Record, own: Participant): Sides {
  const rows = (isOwn: boolean) =>
    bon1v1_record.flatMap(({ user_data }) => {
      const game = user_data.find(({ user_id }) => (user_id === own.user_id) === isOwn)
      const one = user_detail.find(({ user_id }) => (user_id === own.user_id) === isOwn)
      if (!game?.hero_id || !one) return []
      return [{ ...one, ...game, is_escape: game.is_escaped, is_mvp: game.result === 1 } as Participant]
    })
  return { left: rows(true), right: rows(false) }
}

/** Who stands where, seen by the player whose battles are looked at. */
export function sidesOf(details: cmsg.CRespGameRecordDetailInfo.Record, record: GameRecord, own: Participant): Sides {
  const { mode_id, user_detail, bon1v1_record } = details
  if (ModeDataMgr.isBest1V1(mode_id) && bon1v1_record.length) return series(details, own)
  const fighters = user_detail.filter(({ hero_id }) => hero_id)
  if (ModeDataMgr.isBattleBoss(mode_id)) return againstBoss(fighters, own, record)
  return ModeDataMgr.isZSZB(mode_id) ? byIdentity(fighters) : versus(fighters, own, record)
}
