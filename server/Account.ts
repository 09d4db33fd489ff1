import { gamedef } from '#schema/messages'

/** Everything that the server keeps about a player, in the records that the client knows, by id. */
export class PlayerState {
  user = new gamedef.UserInfoForClient()
  items: Record<number, gamedef.Item> = {}
  heroes: Record<number, gamedef.HeroCard> = {}
  skins: Record<number, gamedef.Skin> = {}
  buildCards: Record<number, gamedef.BuildCard> = {}
  titles: Record<number, gamedef.Title> = {}
}

export interface Account {
  user_id: number
  /** Names by which a player logs in: the login type's number, a colon, and the phone, name or platform id. */
  logins: string[]
  /** Salt and hash. */
  password: string
  /** Hashes of the tokens that devices may log in with. */
  tokens: string[]
  isRealNameKnown: boolean
  lastSeen: number
  state: PlayerState
}
