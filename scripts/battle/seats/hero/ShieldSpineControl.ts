/*
 * Plays the animations of a shield on a child node of the seat. The caller picks the skeleton with
 * setRes, which shows only from the next play call on, and then asks for a state. Born goes over
 * into idle by itself, while hit and die leave the next step to the caller's callback.
 */
import { SpellIds } from '#battle/spells/SpellIds'
import { type Done, finish } from '#common/HandlerData'
import { type Node, node, Skeleton } from '#engine'
import { fitSeat } from './fitSeat'

const paths: Readonly<Record<number, string>> = {
  [SpellIds.BUFF_SHIELPHYCS]: 'battle/shield_physical/shield_physical',
  [SpellIds.BUFF_SHIELDALL]: 'battle/shield_total/shield_total',
}

/** The dome over a shielded hero. Each state is a new figure, so that none is cut short by the next. */
export class ShieldSpineControl {
  private spine: Node | null = null
  private path = paths[SpellIds.BUFF_SHIELPHYCS]!

  constructor(private parent: Node | null) {}

  setRes(buffId: number): void {
    this.path = paths[buffId] ?? ''
  }

  playBorn(): void {
    this.play('born', () => this.playIdle())
  }

  playIdle(): void {
    this.play('idle')
  }

  playHit(done: Done = null): void {
    this.play('hit', () => finish(done))
  }

  playDie(done: Done = null): void {
    this.play('die', () => {
      // Must come before the callback: that one may already play the idle of another shield, and
      // clearing afterwards would destroy the new figure.
      this.clearSpine()
      finish(done)
    })
  }

  private clearSpine(): void {
    this.spine?.destroy()
    this.spine = null
  }

  /**
   * Without a parent, play stops early, so a callback that comes late draws nothing more.
   */
  clear(): void {
    this.spine = null
    this.parent = null
  }

  private play(state: string, done?: () => void): void {
    this.clearSpine()
    if (!this.parent?.alive) return
    this.spine = this.parent.addChild(node('shield'))
    fitSeat(this.spine, this.parent)
    // A state without a callback, such as idle, loops; the others run once and then report.
    this.spine.add(Skeleton, { path: this.path }).play(state, { loop: !done, ...(done && { done }) })
  }
}
