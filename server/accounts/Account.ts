import type { gamedef } from '#schema/messages'

/** What the server keeps of a player. Each feature adds its own part, here and in its `state`. */
export interface PlayerState {
  user: gamedef.UserInfoForClient
  /** Last number given to something of the player's own: a deck, a mail, a spirit. */
  lastNumber: number
  /** The midnight that began the player's last day here. */
  day: number

  /** What the player owns, by id. */
  items: Record<number, gamedef.Item>
  heroes: Record<number, gamedef.HeroCard>
  skins: Record<number, gamedef.Skin>
  buildCards: Record<number, gamedef.BuildCard>
  titles: Record<number, gamedef.Title>
  spirits: Record<number, gamedef.HeroSpirit>
}

/** What players share, as their guilds. Each feature adds its own part, here and in its `world`. */
// biome-ignore lint/suspicious/noEmptyInterface: filled by the features
export interface World {}

/** For whoever only looks: the compiler refuses changes that nobody would write down. */
export type DeepReadonly<T> = T extends Uint8Array
  ? T
  : T extends object
    ? { readonly [K in keyof T]: DeepReadonly<T[K]> }
    : T

export interface Account {
  user_id: number
  /** Names by which a player logs in: the login type's number, a colon, and the phone, name or platform id. */
  logins: string[]
  /** Salt and hash. */
  password: string
  /** Hashes of the tokens that devices may log in with. */
  tokens: string[]
  lastSeen: number
  state: PlayerState
}
