import { DateUtils } from '#common/DateUtils'
import { GameStyles } from '#common/GameStyles'
import { ModeDataMgr } from '#common/ModeDataMgr'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { hex, type Label, type Node, type Sprite } from '#engine'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { cmsg, gamedef } from '#schema/messages'
import type { UserHeadComp } from '#ui/tiles/UserHeadComp'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { createPrefabNode } from '#ui/windows/createPrefabNode'
import { BattleDetailItemComp } from './BattleDetailItemComp'
import { type Row, type Sides, sidesOf } from './sides'

/** What the heads of a side show above its rows. */
export interface Head {
  god: Sprite
  root: Node
  wreath: Node
  userHead: UserHeadComp
  nickname: Label
  wins: Label
}

const rowStep = 162
/** More rows than these need the place of the heads, too. */
const fewRows = 3
const top = { few: 82, many: 330 }

/** Everybody who took part in a battle of the past, on both sides; a series game by game. */
export class BattleDetailinfoWin extends BaseWindow {
  override isFullScreen = true
  override hideBanner = true
  override black = 'popup/bg/bg/spriteFrame'
  heads!: [own: Head, other: Head]
  colon!: Node
  titleResult!: Sprite
  /** Headlines and rows hang below it. */
  rows!: Node
  left!: Node
  right!: Node
  games!: Sprite[]
  time!: Label
  noflagNode!: Node
  private userId = 0
  private record: gamedef.UserGameRecord | null = null

  override show(userId = 0, record: gamedef.UserGameRecord | null = null): void {
    super.show()
    AudioMgr.inst.playUIOpen()
    this.userId = userId
    this.record = record
    WebSocketMgr.instance.on(ProtoBufId.CMSG_CRESPGAMERECORDDETAILINFO, this.updateView, this)
    this.redrawOn()
  }

  /** The row that opened the window asked for the details; the answer may be lost with the line. */
  protected override redraw(): void {
    const { record } = this
    if (!record || this.rows.active) return
    WebSocketMgr.instance.CReqGameRecordDetailInfo(record.game_id, record.game_start_time, record.game_end_time)
  }

  updateView({ error_code, record: details }: cmsg.CRespGameRecordDetailInfo): void {
    const sides = !error_code && details && this.record && sidesOf(details, this.record, this.userId)
    this.noflagNode.active = !sides
    if (!sides || !details) return
    const { mode_id, game_end_time, bon1v1_record } = details
    this.time.text = `${ModeDataMgr.getModeByid(mode_id)?.Name ?? ''} ${DateUtils.formatDateStringFull(game_end_time)}`
    const count = Math.max(sides.left.length, sides.right.length)
    const hasHeads = count <= fewRows
    this.rows.active = true
    this.rows.y = hasHeads ? top.few : top.many
    this.fill(this.left, sides.left, true)
    this.fill(this.right, sides.right, false)
    for (const [i, sign] of this.games.entries()) {
      const game = bon1v1_record[i]
      sign.node.active = !!game
      sign.picture = game?.win_user_id === this.userId ? 'ladder/step_reached' : 'ladder/step'
    }
    this.showHeads(sides, bon1v1_record, hasHeads)
  }

  private fill(column: Node, rows: readonly Row[], isLeft: boolean): void {
    column.destroyChildren()
    for (const [i, row] of rows.entries()) {
      const item = createPrefabNode('prefabs/win/user/battleDetailItemView')
      if (!item) return
      item.y = -i * rowStep
      item.need(BattleDetailItemComp).setData(row, isLeft)
      column.addChild(item)
    }
  }

  /** A series shows who won how often, a single battle how it ended. */
  private showHeads(sides: Sides, games: readonly cmsg.CRespGameRecordDetailInfo.SeriesBattle[], shown: boolean): void {
    const isSeries = games.length > 0
    const ownWins = games.filter(({ win_user_id }) => win_user_id === this.userId).length
    const wins = [ownWins, games.length - ownWins]
    this.colon.active = shown && isSeries
    this.titleResult.node.active = shown && !isSeries
    this.titleResult.picture = `base/userinfo/gameresult_${this.record?.result || 3}`
    for (const [i, head] of this.heads.entries()) {
      const one = (i ? sides.right : sides.left).at(isSeries ? -1 : 0)?.one
      head.root.active = head.god.node.active = shown && !!one
      head.wins.node.active = shown && isSeries
      head.wins.text = String(wins[i])
      if (!one) continue
      head.god.picture = `duel/god_${i ? 'right' : 'left'}/${one.hero_id}`
      const isSelf = one.user_id === GameCore.myUserData.userId
      head.userHead.avatar = isSelf ? GameCore.myUserData.baseInfo?.avatar_data : one.avatar_data
      head.nickname.text = one.nickname
      head.nickname.color = hex(
        isSelf ? GameStyles.hex_text_nicknameself : GameStyles.colourText('hex_text_gender_', one.gender),
      )
      head.wreath.active = isSeries ? wins[i]! > wins[1 - i]! : one.result === 1
    }
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/user/battleDetailinfoWin': Parameters<BattleDetailinfoWin['show']>
  }
}
