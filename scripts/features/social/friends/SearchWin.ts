import { GameCore } from '#core/GameCore'
import { FriendData } from '#features/social/data/FriendData'
import { SocialDataMgr } from '#features/social/data/SocialDataMgr'
import type { cmsg } from '#schema/messages'
import { BaseWindow } from '#ui/windows/BaseWindow'
import type { SocialItem } from './SocialItem'

/** The player whom a search has found. */
export class SearchWin extends BaseWindow {
  override hideBanner = true
  found!: SocialItem
  private entry: FriendData | null = null

  override show({ user_id, user_base_info: info }: cmsg.CRespFriendSearch): void {
    super.show()
    // Whoever was asked here may agree at once.
    this.redrawOn(GameCore.NOTIFY_UPDATESOCIALLIST)
    this.entry = new FriendData(user_id, info, info?.user_status)
    this.redraw()
  }

  /** The server tells what friends are doing. */
  protected override redraw(): void {
    const { entry } = this
    if (entry) this.found.setData(SocialDataMgr.instance.getSocialDataByType(entry.userId) ?? entry)
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/social/mobie/searchWin': Parameters<SearchWin['show']>
  }
}
