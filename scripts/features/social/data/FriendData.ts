import { gamedef } from '#schema/messages'

const { USER_GAME_STATUS_MATCH, USER_GAME_STATUS_IN_TABLE, USER_GAME_STATUS_IN_GAME } = gamedef.UserGameStatus

type Status = gamedef.UserGameStatus | undefined

/** Another player in one of the lists. */
export class FriendData {
  userInfo: gamedef.FriendUserInfo
  /** Server time until which the button that adds him waits. */
  nextAcceptTime = 0

  constructor(
    readonly userId: number,
    info: Partial<gamedef.FriendUserInfo> | null,
    private status: Status,
    readonly isFriend = false,
  ) {
    this.userInfo = new gamedef.FriendUserInfo(info)
  }

  /** At a table and in a match he is as busy as in a game. */
  get onlineInfo(): Status {
    const isBusy = this.status === USER_GAME_STATUS_MATCH || this.status === USER_GAME_STATUS_IN_TABLE
    return isBusy ? USER_GAME_STATUS_IN_GAME : this.status
  }
  set onlineInfo(status: Status) {
    this.status = status
  }

  /** The room where the player may watch him, or 0. */
  get watchedAt(): number {
    return this.onlineInfo === USER_GAME_STATUS_IN_GAME ? this.userInfo.table_id : 0
  }

  updateInfo(info: Partial<gamedef.FriendUserInfo> | null): void {
    if (info) Object.assign(this.userInfo, info)
  }
}

/** Somebody who waits for an answer to his request. */
export class FriendAcceptData extends FriendData {}

/** Somebody the player does not want to hear. */
export class FriendBlackData extends FriendData {}
