/** What tables and utilities ask of the running client. */
export interface Session {
  /** The server's clock in whole seconds. */
  now(): number
  /** 0 before the login. */
  userId(): number
  /** 0 before the login. */
  level(): number
  /** The current table plays rock-paper-scissors. */
  isCaiquan(): boolean
  hasHero(heroId: number): boolean
  isOwnSkin(skinId: number): boolean
  /** Offers a restart, which may bring newer tables. */
  restartConfirm(): void
}

/** Nobody is logged in until the app core connects its answers. So tables also serve tools and tests. */
export const session: Session = {
  now: () => Math.floor(Date.now() / 1000),
  userId: () => 0,
  level: () => 0,
  isCaiquan: () => false,
  hasHero: () => false,
  isOwnSkin: () => false,
  restartConfirm: () => {},
}

export function connectSession(answers: Partial<Session>): void {
  Object.assign(session, answers)
}
