/*
 * Shows one head for each side, and in a series the score between them. The window passes the
 * record, the viewed player's id and the sides already sorted, and index 0 of the heads goes with
 * the left side. A side without anybody loses its picture and its head.
 */
import { GameStyles } from '#common/GameStyles'
import { GameCore } from '#core/GameCore'
import { Component, hex, type Label, type Node, type Sprite } from '#engine'
import type { cmsg } from '#schema/messages'
import type { UserHeadComp } from '#ui/tiles/heroes/UserHeadComp'
import type { Participant, Sides } from './sides'

/** Whoever stands for a side. */
export interface Head {
  god: Sprite
  root: Node
  wreath: Node
  userHead: UserHeadComp
  nickname: Label
  wins: Label
}

/** Both sides above their rows; a series also shows who won how often. */
export class BattleDetailTitleComp extends Component {
  heads!: [own: Head, other: Head]
  colon!: Node

  setData({ bon1v1_record: games }: cmsg.CRespGameRecordDetailInfo.Record, userId: number, sides: Sides): void {
    const isSeries = games.length > 0
    // What the computer won for somebody who had run away is nobody's victory.
    const won = games.filter(({ win_user_id }) => win_user_id)
    const ownWins = won.filter(({ win_user_id }) => win_user_id === userId).length
    // Every decided game that the viewed player did not win goes to the other side. For player 7
    // and the winners 7, 0 and 9, two games count and the score is 1 to 1.
    const wins = [ownWins, won.length - ownWins]
    this.colon.active = isSeries
    for (const [i, head] of this.heads.entries()) {
      // A series is represented by the last entry of a side, a single battle by the first.
      const one = (i ? sides.right : sides.left).at(isSeries ? -1 : 0)
      head.root.active = head.god.node.active = !!one
      head.wins.node.active = isSeries
      head.wins.text = String(wins[i])
      // A level score in a series gives nobody the wreath.
      head.wreath.active = isSeries ? wins[i]! > wins[1 - i]! : one?.result === 1
      if (one) showHead(head, one, i ? 'right' : 'left')
    }
  }
}

function showHead({ god, userHead, nickname }: Head, one: Participant, side: 'left' | 'right'): void {
  const isSelf = one.user_id === GameCore.myUserData.userId
  god.picture = `duel/god_${side}/${one.hero_id}`
  userHead.avatar = isSelf ? GameCore.myUserData.baseInfo?.avatar_data : one.avatar_data
  nickname.text = one.nickname
  nickname.color = hex(
    isSelf ? GameStyles.hex_text_nicknameself : GameStyles.colourText('hex_text_gender_', one.gender),
  )
}
