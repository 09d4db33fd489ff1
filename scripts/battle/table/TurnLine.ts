import { BattleMgr } from '#battle/state/BattleMgr'
import type { RoleData } from '#battle/state/RoleData'
import { StringUtils } from '#common/StringUtils'
import { words_ch } from '#common/words_ch'
import { TableDataMgr } from '#core/TableDataMgr'
import { Component, type Node, type RichText } from '#engine'

/** Later turns are longer. */
const remembered = 6

/** Who acts, as long as the player himself is asked for nothing. */
export class TurnLine extends Component {
  text!: RichText
  plate!: Node
  /** The player's own prompt stands in the same place. */
  ownPrompt!: Node
  // What the text was made for
  private acting: RoleData | undefined
  private living = 0
  /** Whose turn it is, and since when. */
  private actor: RoleData | undefined
  private since = 0
  /** Seconds that the last turns of the others took. */
  private readonly lengths: number[] = []

  override update(): void {
    this.watch(BattleMgr.roles.find(({ isActioning }) => isActioning))
    const acting = this.ownPrompt.shown ? undefined : this.actor
    const living = BattleMgr.aliveRoleCount
    if (acting !== this.acting || living !== this.living) {
      Object.assign(this, { acting, living })
      this.text.text = tellTurn(acting, this.usualLength)
    }
    this.plate.active = !this.ownPrompt.shown && this.text.text !== ''
  }

  private watch(actor: RoleData | undefined): void {
    if (actor === this.actor) return
    const now = performance.now()
    if (this.actor && !this.actor.isSelf) this.lengths.unshift((now - this.since) / 1000)
    this.lengths.length = Math.min(this.lengths.length, remembered)
    this.actor = actor
    this.since = now
  }

  /** 0 until somebody had a turn. */
  private get usualLength(): number {
    return this.lengths.reduce((sum, length) => sum + length, 0) / Math.max(1, this.lengths.length)
  }
}

function tellTurn(acting: RoleData | undefined, usualLength: number): string {
  // Who watches has no turn, and cannot fall.
  const isPlaying = !TableDataMgr.isSpectator
  if (!acting) return ''
  const { selfRole } = BattleMgr
  if (isPlaying && selfRole?.isDead) return BattleMgr.goesOnWithout(selfRole) ? words_ch.turn_fallen : ''
  return StringUtils.Format(words_ch.turn_of, acting.heroNameDesc) + (isPlaying ? tellWait(acting, usualLength) : '')
}

/** Where turns go from seat to seat, who waits reads how long. */
function tellWait(acting: RoleData, usualLength: number): string {
  if (!BattleMgr.isDuijue || acting.isSelf || !BattleMgr.selfRole) return ''
  const next = BattleMgr.getRolesAfter(acting.seat).filter(role => role.isSelf || !role.isDead)
  const others = next.findIndex(role => role.isSelf)
  if (others < 0) return ''
  const seconds = Math.round((others + 1) * usualLength)
  const when = others ? StringUtils.Format(words_ch.turn_wait, others) : words_ch.turn_next
  return when + (seconds ? StringUtils.Format(words_ch.turn_seconds, seconds) : '')
}
