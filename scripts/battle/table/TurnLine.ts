import { BattleMgr } from '#battle/state/BattleMgr'
import type { RoleData } from '#battle/state/roles/RoleData'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { TableDataMgr } from '#core/TableDataMgr'
import { Component, loop, type Node, type RichText } from '#engine'
import { logicmsg } from '#schema/messages'

/** Later turns are longer. */
const maxLengths = 6
/** More are no longer read. */
const maxNames = 2
/** Most answers come sooner, and a line that changes for them cannot be read. */
const minWaitSeconds = 1

/** For whom everybody waits, as long as the player himself is asked for nothing. */
export class TurnLine extends Component {
  text!: RichText
  plate!: Node
  /** The player's own prompt stands in the same place. */
  ownPrompt!: Node
  /** Whose turn it is, and since when. */
  private actor: RoleData | undefined
  private since = 0
  /** Who has to answer him, and since when. */
  private answerer = ''
  private askedAt = 0
  /** Seconds that the last turns of the others took. */
  private readonly lengths: number[] = []

  override update(): void {
    this.watch(BattleMgr.roles.find(({ isActioning }) => isActioning))
    const answerer = tellAnswerer(this.actor)
    if (answerer !== this.answerer) this.askedAt = loop.time
    this.answerer = answerer
    const isAwaited = loop.time - this.askedAt > minWaitSeconds
    const told = this.ownPrompt.shown ? '' : tellTurn(this.actor, this.usualLength, isAwaited ? answerer : '')
    if (told !== this.text.text) this.text.text = told
    this.plate.active = told !== ''
  }

  private watch(actor: RoleData | undefined): void {
    if (actor === this.actor) return
    const now = performance.now()
    if (this.actor && !this.actor.isSelf) this.lengths.unshift((now - this.since) / 1000)
    this.lengths.length = Math.min(this.lengths.length, maxLengths)
    this.actor = actor
    this.since = now
  }

  /** 0 until somebody had a turn. */
  private get usualLength(): number {
    return this.lengths.reduce((sum, length) => sum + length, 0) / Math.max(1, this.lengths.length)
  }
}

function tellTurn(acting: RoleData | undefined, usualLength: number, answerer: string): string {
  // Who watches has no turn, and cannot fall.
  const isPlaying = !TableDataMgr.isSpectator
  // Some choose at once, in nobody's turn.
  if (!acting) return answerer
  const { selfRole } = BattleMgr
  if (isPlaying && selfRole?.isDead) return BattleMgr.goesOnWithout(selfRole) ? words_ch.turn_fallen : ''
  return answerer || tellActor(acting) + (isPlaying ? tellWait(acting, usualLength) : '')
}

const tellActor = (acting: RoleData): string => StringUtils.Format(words_ch.turn_of, nameOf(acting))

/** Others may have to answer first. */
function tellAnswerer(acting: RoleData | undefined): string {
  const asked = BattleMgr.roles.filter(role => role.isWaitedFor && !role.isOwn)
  if (asked.length === 0 || asked.some(role => role === acting)) return ''
  return StringUtils.Format(
    words_ch.turn_answer,
    asked.length > maxNames ? words_ch.turn_others : asked.map(nameOf).join('、'),
  )
}

const { PLAYER_STATE_DISCONNECTED, PLAYER_STATE_ESCAPE } = logicmsg.PlayerState
/** Why nobody plays him just now. */
const gone: Partial<Record<logicmsg.PlayerState, string>> = {
  [PLAYER_STATE_DISCONNECTED]: words_ch.turn_offline,
  [PLAYER_STATE_ESCAPE]: `（${words_ch.escape}）`,
}

/** The hero with the name of who plays him. */
function nameOf(role: RoleData): string {
  const player = role.isOwn || UserDataMgr.isRobot(role.userId) ? '' : role.playerName
  return role.heroNameDesc + (player && ` ${player}`) + (gone[role.playerState] ?? '')
}

/** Where turns go from seat to seat, who waits reads how many come first; how long computers take is known, too. */
function tellWait(acting: RoleData, usualLength: number): string {
  if (!BattleMgr.isDuijue || acting.isSelf || !BattleMgr.selfRole) return ''
  const next = BattleMgr.getRolesAfter(acting.seat).filter(role => role.isSelf || !role.isDead)
  const others = next.findIndex(role => role.isSelf)
  if (others < 0) return ''
  const seconds = BattleMgr.isAmongComputers() ? Math.round((others + 1) * usualLength) : 0
  const when = others ? StringUtils.Format(words_ch.turn_wait, others) : words_ch.turn_next
  return when + (seconds ? StringUtils.Format(words_ch.turn_seconds, seconds) : '')
}
