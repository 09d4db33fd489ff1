/*
 * Turns what is typed into two text fields into debug commands for the player's own role, and can
 * ask the current scene to restart.
 */
import { BattleMgr } from '#battle/state/BattleMgr'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { Component, type EditBox } from '#engine'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { logicmsg } from '#schema/messages'

const { GET_CARD, NEW_ROLE, SET_HERO } = logicmsg.CReqDebugCommand.CMDType

const newSeat = 'pve:'
const valuesOfSeat = 5

/**
 * A piece that is no number becomes 0 and keeps its position: "12,,x" gives [12, 0, 0].
 */
const numbersOf = (text: string) => text.split(',').map(piece => Number.parseInt(piece, 10) || 0)

/** Developers deal themselves cards and heroes. */
export class GameDebugTool extends Component {
  cardIdput!: EditBox
  heroIdinput!: EditBox

  onClick(): void {
    this.send(GET_CARD, numbersOf(this.cardIdput.text))
  }

  /** A hero's id, or the five values of another seat. */
  onClick2(): void {
    const { text } = this.heroIdinput
    if (!text.includes(newSeat)) {
      this.send(SET_HERO, numbersOf(text).slice(0, 1))
      return
    }
    // The marker is cut off before parsing: "pve:1,2,3,4,5" gives five values and is sent, while
    // any other count sends nothing.
    const values = numbersOf(text.replace(newSeat, ''))
    if (values.length === valuesOfSeat) this.send(NEW_ROLE, values)
  }

  onRestart(): void {
    GameCore.currentScene?.restartConfirm(words_ch.restart)
  }

  private send(command: logicmsg.CReqDebugCommand.CMDType, values: number[]): void {
    WebSocketMgr.instance.ReqDebugCommad(values, BattleMgr.selfRoleId, command)
  }
}
