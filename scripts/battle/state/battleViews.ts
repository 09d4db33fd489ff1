import type { Done } from '#common/HandlerData'
import type { Effects } from '#core/runningBattle'
import type { Node } from '#engine'
import type { gamedef } from '#schema/messages'

/** Plays what seats ask for, on them and over the table. */
export interface TableEffects extends Effects {
  quake(far: number): void
  playGameBorder(border: Node, path: string): void
  /** A number of the hero rose or fell. */
  playShuxing(icon: Node, increased: boolean): void
  playRevengeFigure(figure: number, parent: Node, roleId: number): void
  removeRevengeFigure(roleId: number): void
  /** What a card leaves on a seat, until it is removed. */
  addCardAnimate(template: number, seat: Node): void
  removeCardAnimate(template: number, seat: Node): void

  // Equipment that acts, each on the seat of whoever wears it
  handleWeaponEquip(seat: Node, template: number, remove: boolean, dynamic?: boolean): void
  useEquipSpellSpine(seat: Node, template: number, dynamic?: boolean): void
  useEffectedSpellSpine(target: Node, template: number, done?: Done, scaleX?: number, dynamic?: boolean): void
  useSheriGongSpell(seat: Node, targets: readonly number[], done: Done, dynamic?: boolean): void
  usePanduolaMohe(seat: Node, targets: readonly number[], done: Done, dynamic?: boolean): void
  useQieQuZhiRen(seat: Node, template: number, targets: readonly number[], done: Done, dynamic?: boolean): void
  useYongHengZhiQiang(seat: Node, template: number, targets: readonly number[], done: Done, dynamic?: boolean): void
  playMRHJDynamic(template: number, done: Done): void
  clear(): void
}

/** Shows how long the server still waits for a role. */
export interface CountdownView {
  showCountDown(seconds: number, answersItself?: boolean): void
  hide(): void
}

/** A seat, which follows its role by itself. */
export interface SeatView {
  readonly node: Node
  /** The badge of the hero's force. */
  readonly forceSp: { readonly node: Node }
  /** It looks to the left. */
  readonly isLeftDir: boolean
  roleId: number
  play(gesture: 'strike'): void
  playHero(path: string): void
  playMainStatSpine(trigger: boolean): void
  showChat(message: gamedef.ChatMessage, parent: Node): void
  hideBubble(): void
}

/** What somebody wears, on the table. */
export interface WornCards {
  readonly node: Node
  getEquipNodeBySpellId(spellId: number): Node | null
}

/** A view that a step of a timing guide can point at. */
export interface GuideTarget {
  readonly node: Node
  activeTimingGuide(indexedId: number): void
  disableTimingGuide(): void
}

/** The scene's overlay for hints. */
export interface GuidePrompts {
  readonly node: Node
  showTimingGuide(indexedId: number, target: GuideTarget, markFinished?: boolean): void
  hideTimingGuide(advance?: boolean, back?: boolean): void
  /** Explains what had to wait, if the player has time for it now. */
  showNext(): void
}
