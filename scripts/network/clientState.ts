import type { gamedef } from '#schema/messages'

/** What the connection asks of the running client. */
export interface ClientState {
  isLogin(): boolean
  /** The page is in the background. */
  isHidden(): boolean
  isLoadingScene(): boolean
  /** Where time counts. */
  isInBattle(): boolean
  tutorialFinished(): boolean
  /** The last login ended because a minor's time to play is over. */
  stoppedAsMinor(): boolean
  serverTime(): number
  /** Number of the distribution channel. */
  channel(): number
  /** The player's seat in the running battle. */
  selfRoleId(): number
  /** The number of what was asked last in the running battle. */
  battleQuestion(): number
  showError(code: number): void
  prompt(text: string): void
  showReconnecting(): void
  loginTypeChosen(type: gamedef.AccountLoginType): void
  /** Authenticates again on a new connection. */
  reLogin(): void
  logout(): void
  /** The player already asked this one to become a friend. */
  friendAsked(userId: number): boolean
  /** These two tell the player when he has to wait. */
  canSearchFriend(): boolean
  canRecommendFriends(): boolean
}

/** Nobody is logged in until the app core connects its answers. So the connection also serves tools and tests. */
export const clientState: ClientState = {
  isLogin: () => false,
  isHidden: () => false,
  isLoadingScene: () => false,
  isInBattle: () => false,
  tutorialFinished: () => false,
  stoppedAsMinor: () => false,
  serverTime: () => 0,
  channel: () => 0,
  selfRoleId: () => 0,
  battleQuestion: () => 0,
  showError: () => {},
  prompt: () => {},
  showReconnecting: () => {},
  loginTypeChosen: () => {},
  reLogin: () => {},
  logout: () => {},
  friendAsked: () => false,
  canSearchFriend: () => true,
  canRecommendFriends: () => true,
}

export function connectClientState(answers: Partial<ClientState>): void {
  Object.assign(clientState, answers)
}
