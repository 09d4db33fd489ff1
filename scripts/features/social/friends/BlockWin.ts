/*
 * Fills the window of PeopleWin with the blocked players and redraws it when the blacklist
 * changes.
 */
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import type { FriendData } from '#features/social/data/FriendData'
import { SocialDataMgr } from '#features/social/data/SocialDataMgr'
import { PeopleWin } from './PeopleWin'

/** The players whom the player has blocked. */
export class BlockWin extends PeopleWin {
  protected override readonly emptyText = words_ch.BlockWin

  protected override get entries(): readonly FriendData[] {
    return SocialDataMgr.instance.getBlackListDataArr()
  }

  override show(): void {
    super.show()
    // The base has drawn the list once by now; this covers later changes, such as somebody being
    // unblocked from his row.
    this.redrawOn(GameCore.NOTIFY_UPADTEBLACKLIST)
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/social/mobie/blockWin': Parameters<BlockWin['show']>
  }
}
