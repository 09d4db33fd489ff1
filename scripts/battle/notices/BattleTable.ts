import type { GameAnimateMgr } from '#battle/playback/GameAnimateMgr'
import type { SpellUse } from '#battle/playback/spellAnimation'
import type { Node, Timer } from '#engine'
import type { logicmsg } from '#schema/messages'
import type { CentreStack, GameInfo, InfoPanel, OwnHand } from './tableViews'

/** What the server's notices need of the running scene. */
export interface BattleTable {
  readonly node: Node
  /** Cards fly over it, and effects play on it. */
  readonly cardMove: Node
  /** New cards come from here. */
  readonly drawPile: Node | null
  readonly animate: GameAnimateMgr
  readonly gameInfo: GameInfo
  readonly battleInfo: InfoPanel
  readonly stackCardArea: CentreStack
  readonly operateArea: OwnHand
  /** Everything that belongs to seats, hidden until a boss has entered. */
  readonly seatNodes: readonly Node[]
  /** The player's hero spirit. */
  readonly spirit: { readonly node: Node } | null

  /** Ends with the scene. */
  after(seconds: number, fn: () => void): Timer
  /** A line that everybody reads for a moment. */
  prompt(text: string): void
  clearPrompts(): void
  playSpellAnimate(use: SpellUse): void

  // Where the two kinds of table differ
  addSpiritSpell(spellId: number): void
  handleRevenge(notice: logicmsg.CNotifyOperateResult): void
  handleSetHeroFinish(): void
}
