import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { DateUtils } from '#common/time/DateUtils'
import { GameCore } from '#core/GameCore'
import { Component, type Label, type Node, type Sprite } from '#engine'
import type { gamedef } from '#schema/messages'
import type { DeckRow } from '#ui/tiles/decks/DeckRow'
import { WinMgr } from '#ui/windows/WinMgr'
import type { Praises } from './Praises'

type GameRecord = gamedef.UserGameRecord
type Fought = Pick<GameRecord, 'hero_id' | 'skin_id' | 'build_cards' | 'result' | 'game_title' | 'is_escape'>

/** What somebody fought with; of a series it is the last game that had a hero. Some battles end before anybody has one. */
export function fought(record: GameRecord): Fought | undefined {
  if (record.hero_id) return record
  const last = record.b1v1_record.findLast(({ hero_id }) => hero_id)
  return last && { ...last, is_escape: last.is_escaped }
}

/** A battle of the past. A touch shows everybody who took part. */
export class BattleInfoItemComp extends Component {
  ground!: Sprite
  hero!: Sprite
  mvp!: Node
  result!: Sprite
  modeName!: Label
  time!: Label
  cards!: DeckRow
  praises!: Praises
  /** Whose profile it belongs to. */
  userId = 0
  private record: GameRecord | null = null

  set data(record: GameRecord) {
    this.record = record
    this.updateView()
  }

  /** A hero fought in it. */
  get isRegularData(): boolean {
    return !!this.record && !!fought(this.record)?.hero_id
  }

  private updateView(): void {
    const last = this.record && fought(this.record)
    if (!this.record || !last) return
    const { mode_id, game_end_time, is_mvp } = this.record
    this.ground.picture = `profile/battle_${last.result || 1}`
    this.hero.picture = `profile/fighter/${last.hero_id}`
    this.mvp.active = is_mvp
    this.modeName.text = ModeDataMgr.getModeByid(mode_id)?.Name ?? ''
    // Phones have room for the day.
    const format = GameCore.isNative ? DateUtils.formatDateStringYMD : DateUtils.formatDateStringFull
    this.time.text = format(game_end_time)
    this.result.picture = `base/userinfo/gameresult_${last.is_escape ? 'run' : last.result}`
    this.cards.cards = last.build_cards
    this.praises.titles = is_mvp ? last.game_title : []
  }

  showDetail(): void {
    const { record } = this
    if (!record) return
    WinMgr.showWin(WinMgr.BATTLE_DETAILINFO, WinMgr.Hide, this.userId, record)
  }
}
