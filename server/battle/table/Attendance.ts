import { logicmsg } from '#schema/messages'
import type { Ask } from '#server/battle/state/asks'

const { PLAYER_STATE_NORMAL, PLAYER_STATE_DISCONNECTED, PLAYER_STATE_ESCAPE } = logicmsg.PlayerState

/** Necessary ones in a row, where people wait; then the computer takes over. */
const maxMissedAnswers = 2

/** Whether a player is at the table, and what he lets pass. */
export class Attendance {
  /** What everybody was told of him last. */
  told: logicmsg.PlayerState | null = null
  /** He is not here to listen. */
  isAbsent = false
  /** He has done something since the present turn began. */
  isAwake = false
  /** His connection is cut, and everybody has waited for him in vain. */
  isLost = false
  /** For this answer the battle has stood still: if he then lets the time run out again, he means it. */
  waitedFor: Ask | null = null
  private missedAnswers = 0

  get state(): logicmsg.PlayerState {
    return this.told ?? PLAYER_STATE_NORMAL
  }

  /** No computer plays for him, though he may be expected back. */
  get isPlaying(): boolean {
    return this.state === PLAYER_STATE_NORMAL || this.isCutOff
  }

  get isCutOff(): boolean {
    return this.state === PLAYER_STATE_DISCONNECTED
  }

  get hasLeft(): boolean {
    return this.state === PLAYER_STATE_ESCAPE
  }

  act(): void {
    this.isAwake = true
    this.missedAnswers = 0
  }

  /** Answers with whether it was one too many. */
  missAnswer(): boolean {
    this.missedAnswers = (this.missedAnswers + 1) % maxMissedAnswers
    return this.missedAnswers === 0
  }

  /** What he has missed counts no longer: a page that is opened anew does not know of it. */
  comeBack(): void {
    this.isLost = false
    this.waitedFor = null
    this.missedAnswers = 0
  }
}
