import type { HeroItemRecord } from '#common/HeroDataMgr'
import type { Node, Point, Sprite } from '#engine'
import type { HandlerData } from '#ui/controls/HandlerData'
import type { Spell } from '../spells/Spell'

export type SeatGesture = 'hit' | 'heavy' | 'heal' | 'strike' | 'rise' | 'born'

/** What a seat shows of itself on the table. */
export interface SeatCard {
  readonly node: Node
  /** Where weapons, revenge marks and the like appear. */
  readonly forceSp: { readonly node: Node }
  readonly attBg: Node
  readonly figureNode: Node | null
  /** The hero's picture */
  readonly img: { readonly node: Node }
  readonly seatSp: Sprite | null
  readonly borderNode: Node | null
  /** It stands on the left side and looks to the right. */
  readonly isLeftDir: boolean
  roleId: number
  mainStat: number
  activate: boolean
  selected: boolean
  isActioning: boolean
  playerState: number
  hp: number
  hpLost: number
  atk: number
  strength: number
  intellect: number
  speed: number
  force: number
  figure: number
  pubCount: number
  buildCount: number
  comboCount: number
  isDead: boolean
  isDying: boolean
  isFacedown: boolean
  init(hero: HeroItemRecord, skinId: number, isDynamic: boolean): void
  setHeroBorder(itemId: number): void
  /** The seat can be chosen, or is. */
  updateActiveAndSelect(): void
  clearActiveSpine(): void
  updateFengjinEffect(path: string, show?: boolean): void
  updateBuffEffect(path: string, show?: boolean): void
  updateForceFilter(): void
  playHero(path: string): void
  /** The hero moves on his card. */
  play(gesture: SeatGesture): void
  playMainStatSpine(trigger: boolean): void
  showTeamFigure(offsetY?: number): void
}

/** The bar with the buttons of the own hero's skills. */
export interface SpellBar {
  isFacedown: boolean
  initSpell(spells: readonly Spell[]): void
  addSpell(spell: Spell): void
  removeSpell(spellId: number): void
  layoutSpells(): void
  updatePreFaceup(): void
}

/** A seat's equipment on the table. */
export interface EquipArea {
  getNode(): Node
  getEquipNodeBySpellId(spellId: number): Node | null
}

/** A seat's countdown. */
export interface SeatTimeBar {
  showCountDown(seconds: number, autoSkip?: boolean): void
  hide(): void
}

/** The effects that the model and its spells start; a record runs when its effect has ended. */
export interface BattleAnimations {
  clear(): void
  /** The big combo and the big damage of a round. */
  playljkc(skinId: number, gender: number): void
  playHTMD(skinId: number, gender: number): void
  playRevengeFigure(figure: number, parent: Node, roleId: number): void
  removeRevengeFigure(roleId: number): void
  /** An attribute rises or falls. */
  playShuxing(icon: Node, rises: boolean): void
  /** A sticker of the chat. */
  playChatEmoji(stickerId: number | string, at: Point, done?: (() => void) | null): void
  /** The moving border that a player wears. */
  playGameBorder(border: Node, path: string): void
  removeCardAnimate(templateId: number, seat: Node): void
  handleWeaponEquip(seat: Node, templateId: number, remove: boolean, dynamic?: boolean): void
  usePanduolaMohe(seat: Node, targetIds: readonly number[], done: HandlerData, dynamic?: boolean): void
  useSheriGongSpell(seat: Node, targetIds: readonly number[], done: HandlerData, dynamic?: boolean): void
  useYongHengZhiQiang(
    seat: Node,
    templateId: number,
    targetIds: readonly number[],
    done: HandlerData,
    dynamic?: boolean,
  ): void
  useQieQuZhiRen(
    seat: Node,
    templateId: number,
    targetIds: readonly number[],
    done: HandlerData,
    dynamic?: boolean,
  ): void
  useEffectedSpellSpine(
    seat: Node,
    templateId: number,
    done: HandlerData | null,
    scaleX?: number,
    dynamic?: boolean,
  ): void
  useEquipSpellSpine(seat: Node, templateId: number, dynamic?: boolean): void
  playMRHJDynamic(templateId: number, done: HandlerData): void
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
}
