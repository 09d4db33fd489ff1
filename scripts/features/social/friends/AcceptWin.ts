/*
 * Lists the open friend requests in the window that PeopleWin provides, and redraws when the
 * accept list changes. Each redraw also marks the requests as seen.
 */
import { WarningEvent } from '#common/GameEnum'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import type { FriendData } from '#features/social/data/FriendData'
import { SocialDataMgr } from '#features/social/data/SocialDataMgr'
import { PeopleWin } from './PeopleWin'

/** Requests for the player's friendship. */
export class AcceptWin extends PeopleWin {
  override isFullScreen = true
  protected override readonly emptyText = words_ch.AcceptWin

  protected override get entries(): readonly FriendData[] {
    return SocialDataMgr.instance.getAcceptListDataArr()
  }

  override show(): void {
    super.show()
    this.redrawOn(GameCore.NOTIFY_UPADTEACCEPTLIST)
  }

  /** Who is listed here is no news any more. */
  protected override redraw(): void {
    super.redraw()
    // The flag has to fall before the warning is emitted, because the friend warning is answered
    // from isAcceptFriend. In the other order the mark would stay lit.
    SocialDataMgr.instance.clearAcceptFriendFlag()
    GameCore.emitWarning(WarningEvent.friend)
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/social/mobie/acceptWin': Parameters<AcceptWin['show']>
  }
}
