import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { DateUtils } from '#common/time/DateUtils'
import type { Label, Node, Sprite } from '#engine'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { cmsg, gamedef } from '#schema/messages'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { BattleDetailBossComp } from './BattleDetailBossComp'
import { BattleDetailItemComp } from './BattleDetailItemComp'
import type { BattleDetailTitleComp } from './BattleDetailTitleComp'
import { type Participant, sidesOf } from './sides'

type Details = NonNullable<cmsg.CRespGameRecordDetailInfo['record']>

const rowStep = 162
/** More need the place of the heads, too. */
const maxRowsBelowHeads = 3
const top = { few: 82, many: 330 }
/** Between the heads, or in the bar of the window. */
const resultPlace = { few: { y: 256, scale: 1 }, many: { y: 407, scale: 0.56 } }

/** Everybody who took part in a battle of the past, on both sides; a series game by game. */
export class BattleDetailinfoWin extends BaseWindow {
  override isFullScreen = true
  override hideBanner = true
  override black = 'popup/bg/bg/spriteFrame'
  heads!: BattleDetailTitleComp
  titleResult!: Sprite
  /** Headlines and rows hang below it. */
  rows!: Node
  left!: Node
  right!: Node
  games!: Sprite[]
  /** The best of the winners, where many forces fought and one side has room. */
  victor!: Sprite
  winForce!: Sprite
  time!: Label
  noflagNode!: Node
  private userId = 0
  private record: gamedef.UserGameRecord | null = null

  override show(userId = 0, record: gamedef.UserGameRecord | null = null): void {
    super.show()
    this.userId = userId
    this.record = record
    this.redrawOn()
    this.redraw()
  }

  /** The answer may be lost with the line; that to another battle, looked at before, may still be on its way. */
  protected override redraw(): void {
    const { record } = this
    if (!record || this.rows.active) return
    const socket = WebSocketMgr.instance
    socket.CReqGameRecordDetailInfo(record.game_id, record.game_start_time, record.game_end_time)
    socket.hearAnswer(ProtoBufId.CMSG_CRESPGAMERECORDDETAILINFO, this.updateView, this)
  }

  updateView({ error_code, record: details }: cmsg.CRespGameRecordDetailInfo): void {
    if (error_code) return
    const viewed = details?.user_detail.find(({ user_id }) => user_id === this.userId)
    this.noflagNode.active = !viewed
    if (!details || !this.record || !viewed) return
    const { mode_id, game_end_time, user_detail } = details
    const sides = sidesOf(details, this.record, viewed)
    const hasHeads = Math.max(sides.left.length, sides.right.length) <= maxRowsBelowHeads
    this.time.text = `${ModeDataMgr.getModeByid(mode_id)?.Name ?? ''} ${DateUtils.formatDateStringFull(game_end_time)}`
    this.heads.node.active = hasHeads
    this.heads.setData(details, this.userId, sides)
    this.showResult(this.record, details, hasHeads)
    this.rows.active = true
    this.rows.y = hasHeads ? top.few : top.many
    this.fillColumn(this.left, sides.left, viewed, mode_id)
    this.fillColumn(this.right, sides.right, viewed, mode_id)
    const hasRoom = !hasHeads && sides.right.length < 2
    this.showVictor(ModeDataMgr.isBattleBoss(mode_id) && hasRoom ? user_detail : [])
  }

  /** A series has a sign for each of its games instead of one for all. */
  private showResult({ result }: gamedef.UserGameRecord, { bon1v1_record: games }: Details, hasHeads: boolean): void {
    this.titleResult.node.active = games.length === 0
    this.titleResult.picture = `gameresult/title_${result || 3}`
    Object.assign(this.titleResult.node, hasHeads ? resultPlace.few : resultPlace.many)
    for (const [i, sign] of this.games.entries()) {
      const game = games[i]
      sign.node.active = !!game
      sign.picture = game?.win_user_id === this.userId ? 'ladder/step_reached' : 'ladder/step'
    }
  }

  private fillColumn(column: Node, all: readonly Participant[], viewed: Participant, modeId: number): void {
    column.destroyChildren()
    for (const [i, one] of all.entries()) this.addRow(column, i, one, viewed, modeId)
  }

  private showVictor(all: readonly Participant[]): void {
    const winners = all.filter(({ result, is_boss }) => result === 1 && !is_boss)
    const best = winners.find(({ is_mvp }) => is_mvp) ?? winners[0]
    this.victor.node.active = !!best
    if (!best) return
    const { hero_id, skin_id, hero_force } = best
    this.victor.picture = `profile/victor/${skin_id || (HeroDataMgr.getHeroCard(hero_id)?.OriginSkin ?? hero_id)}`
    this.winForce.picture = `winforce/${hero_force}`
  }

  private addRow(column: Node, i: number, one: Participant, viewed: Participant, modeId: number): void {
    const row = createPrefabNode(`prefabs/win/user/${one.is_boss ? 'battleDetailIBosstem' : 'battleDetailItemView'}`)
    if (!row) return
    row.y = -i * rowStep
    column.addChild(row)
    if (one.is_boss) {
      row.need(BattleDetailBossComp).setData(one)
      return
    }
    const view = row.need(BattleDetailItemComp)
    view.isLeft = column === this.left
    // Who was who in a battle of identities stays between those who fought it.
    const isKnown = one.user_id !== viewed.user_id && !ModeDataMgr.isZSZB(modeId)
    view.userId = isKnown ? one.user_id : 0
    if (ModeDataMgr.isBattleBoss(modeId)) view.setBossData(viewed, one)
    else view.setData(viewed, one, modeId)
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/user/battleDetailinfoWin': Parameters<BattleDetailinfoWin['show']>
  }
}
