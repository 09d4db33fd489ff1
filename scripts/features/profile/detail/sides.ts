import { FigureType, ZszbFigureType } from '#common/enums'
import { ModeDataMgr } from '#common/ModeDataMgr'
import type { cmsg, gamedef } from '#schema/messages'

export type Participant = cmsg.CRespGameRecordDetailInfo.UserDetail

/** Somebody's row in the details of a battle. */
export interface Row {
  one: Participant
  /** The picture that says what he was to whose battles these are. */
  figure: string
  isOwn: boolean
  /** A touch on the name opens his card. */
  isKnown: boolean
}
export interface Sides {
  left: Row[]
  right: Row[]
}

type GameRecord = Pick<gamedef.UserGameRecord, 'mode_id' | 'figure' | 'hero_force'>
const { MoWang, MoWei, ShenWang, ShenWei, Abandon } = ZszbFigureType
/** So many of one's own force lie below the boss; the others come to the other side. */
const besideBoss = 4

const force = ({ hero_force }: Participant) => `base/baseui/force_${hero_force}`

/** The boss, the player and who fought with him on one side. */
function againstBoss(all: readonly Participant[], own: Participant, record: GameRecord): Sides {
  const row = (one: Participant): Row => ({
    one,
    figure: one.is_boss ? '' : force(one),
    isOwn: one === own,
    isKnown: one !== own && !one.is_boss,
  })
  const others = all.filter(one => one !== own && !one.is_boss).sort((a, b) => b.hero_force - a.hero_force)
  const friends = others.filter(one => one.hero_force === record.hero_force).reverse()
  const rest = others.filter(one => one.hero_force !== record.hero_force)
  const rows = [...all.filter(one => one.is_boss), own, ...friends, ...rest].map(row)
  return { left: rows.slice(0, besideBoss), right: rows.slice(besideBoss) }
}

/** Gods against demons; of the forgotten, the first stands with the demons. */
function byIdentity(all: readonly Participant[], own: Participant): Sides {
  const row = (one: Participant): Row => ({
    one,
    figure: one.ori_figure ? `base/userinfo/f_${one.ori_figure}` : 'base/userinfo/icon_enemy',
    isOwn: one === own,
    isKnown: false,
  })
  const of = (figure: number) => all.filter(one => one.ori_figure === figure)
  const [first, ...forgotten] = of(Abandon)
  const demons = [...of(MoWang), ...of(MoWei), ...(first ? [first] : [])]
  return { left: [...of(ShenWang), ...of(ShenWei), ...forgotten].map(row), right: demons.map(row) }
}

function versus(all: readonly Participant[], own: Participant, record: GameRecord): Sides {
  const isFoe = ({ figure }: Participant) => figure === FigureType.AllEnemy || figure !== record.figure
  const row = (one: Participant): Row => ({
    one,
    figure: one === own ? '' : `base/userinfo/icon_${isFoe(one) ? 'enemy' : 'friend'}`,
    isOwn: one === own,
    isKnown: one !== own,
  })
  const others = all.filter(one => one !== own)
  return { left: [own, ...others.filter(one => !isFoe(one))].map(row), right: others.filter(isFoe).map(row) }
}

/** Each game has a pair of rows. */
function series({ user_detail, bon1v1_record }: cmsg.CRespGameRecordDetailInfo.Record, own: Participant): Sides {
  const rows = (isOwn: boolean) =>
    bon1v1_record.flatMap(({ user_data }) => {
      const game = user_data.find(({ user_id }) => (user_id === own.user_id) === isOwn)
      const one = user_detail.find(({ user_id }) => (user_id === own.user_id) === isOwn)
      if (!game?.hero_id || !one) return []
      const fought = { ...one, ...game, is_escape: game.is_escaped, is_mvp: game.result === 1 } as Participant
      return [{ one: fought, figure: '', isOwn, isKnown: !isOwn }]
    })
  return { left: rows(true), right: rows(false) }
}

/** Who stands where, seen by the player whose battles are looked at. */
export function sidesOf(
  details: cmsg.CRespGameRecordDetailInfo.Record,
  record: GameRecord,
  userId: number,
): Sides | null {
  const all = details.user_detail
  const own = all.find(({ user_id }) => user_id === userId)
  if (!own) return null
  const { mode_id } = details
  if (ModeDataMgr.isBest1V1(mode_id) && details.bon1v1_record.length) return series(details, own)
  const fighters = all.filter(({ hero_id }) => hero_id)
  if (ModeDataMgr.isBattleBoss(mode_id)) return againstBoss(fighters, own, record)
  return ModeDataMgr.isZSZB(mode_id) ? byIdentity(fighters, own) : versus(fighters, own, record)
}
