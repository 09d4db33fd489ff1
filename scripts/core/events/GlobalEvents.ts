/*
 * Passes events between parts of the client through one shared manager, so an event sent with any
 * of these emitters reaches handlers added with the matching listener. The helpers for numbered
 * families only build the event from a base and a number, then go through the general methods.
 * Sender and listener must therefore start from the same base and number.
 */
import type { WarningEvent } from '#common/GameEnum'
import { LastingEvents } from '#engine'
import { type AnyEvent, type ArgsOf, event, type GameEvent, GameEvents } from './GameEvents'

type Told = [a?: number, b?: number]

/** Carries what anybody in the client may want to hear. */
export class GlobalEvents extends GameEvents {
  /**
   * The methods name GlobalEvents here rather than `this`, so calls made through a subclass still
   * meet in this one manager.
   */
  static readonly eventMgr = new LastingEvents()

  static on<E extends AnyEvent>(event: E, handler: (...args: ArgsOf<E>) => void, target?: unknown): void {
    GlobalEvents.eventMgr.on(event, handler, target)
  }

  static off<E extends AnyEvent>(event: E, handler: (...args: ArgsOf<E>) => void, target?: unknown): void {
    GlobalEvents.eventMgr.off(event, handler, target)
  }

  static hasListner<E extends AnyEvent>(event: E, handler: (...args: ArgsOf<E>) => void, target?: unknown): boolean {
    return GlobalEvents.eventMgr.has(event, handler, target)
  }

  static emit<E extends AnyEvent>(event: E, ...args: ArgsOf<E>): void {
    GlobalEvents.eventMgr.emit(event, ...args)
  }

  static removeAll(target: unknown): void {
    GlobalEvents.eventMgr.offAll(target)
  }

  // Families of events: a base and a number. What they carry is as in Told

  static emitWarning(kind: WarningEvent, ...told: Told): void {
    this.emit(event<Told>(GlobalEvents.NOTIFY_WARNING_ + kind), ...told)
  }

  static onWarning(kind: WarningEvent, handler: (...told: Told) => void, target?: unknown): void {
    this.on(event<Told>(GlobalEvents.NOTIFY_WARNING_ + kind), handler, target)
  }

  static offWarning(kind: WarningEvent, handler: (...told: Told) => void, target?: unknown): void {
    this.off(event<Told>(GlobalEvents.NOTIFY_WARNING_ + kind), handler, target)
  }

  /** The player's record was replaced. */
  static userInfo(index = 0): GameEvent<Told> {
    // With no index given this is the event of index 0. Taking a listener off again needs this
    // same event, passed to `off`.
    return event<Told>(GlobalEvents.NOTIFY_USERINFO + index)
  }

  static emitUserInfo(index = 0, ...told: Told): void {
    // Numbers can follow only an explicit index: `emitUserInfo(0, 5)` reaches listeners of index 0
    // with a = 5, while `emitUserInfo()` brings them no numbers.
    this.emit(this.userInfo(index), ...told)
  }

  static listenUserInfo(index: number, handler: (...told: Told) => void, target?: unknown): void {
    this.on(this.userInfo(index), handler, target)
  }

  static emitBannerItem(type: number, ...told: Told): void {
    this.emit(event<Told>(GlobalEvents.UPDATE_BANNERITEM_TYPE + type), ...told)
  }

  static onBannerItem(type: number, handler: (...told: Told) => void, target?: unknown): void {
    this.on(event<Told>(GlobalEvents.UPDATE_BANNERITEM_TYPE + type), handler, target)
  }

  static emitGuidePrompt(id: number): void {
    // The id is only part of the event and isn't passed on, so a handler serving several ids must
    // bind its own.
    this.emit(event(GlobalEvents.ACTIVATE_GUIDE_PROMPT + id))
  }

  static onGuidePrompt(id: number, handler: () => void, target?: unknown): void {
    this.on(event(GlobalEvents.ACTIVATE_GUIDE_PROMPT + id), handler, target)
  }

  static emitGuide(step: number): void {
    // The step is both in the name and in the arguments: `emitGuide(3)` sends `guide3` with 3, so
    // one handler can serve several steps.
    this.emit(event<[step: number]>(`guide${step}`), step)
  }

  static onGuide(step: number, handler: (step: number) => void, target?: unknown): void {
    this.on(event<[step: number]>(`guide${step}`), handler, target)
  }
}
