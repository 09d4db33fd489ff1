import { words_ch } from '#common/words_ch'
import { GameCore } from '#core/GameCore'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { type cmsg, gamedef } from '#schema/messages'
import { SocialDataMgr } from '../data/SocialDataMgr'
import type { SocialEntry } from '../data/SocialEntry'
import { PeopleWin } from './PeopleWin'
import { SocialPopType } from './SocialPopItem'

/** Whom the player does not want to hear. */
export class BlockWin extends PeopleWin {
  protected override readonly kind = SocialPopType.Block
  protected override readonly emptyText = words_ch.BlockWin

  protected override get entries(): readonly SocialEntry[] {
    return SocialDataMgr.instance.getBlackListDataArr()
  }

  override show(): void {
    super.show()
    GameCore.on(GameCore.NOTIFY_UPADTEBLACKLIST, this.refreshList, this)
    WebSocketMgr.instance.on(ProtoBufId.CMSG_CRESPFRIENDBLACKLISTADD, this.onAdded, this)
    WebSocketMgr.instance.on(ProtoBufId.CMSG_CRESPFRIENDREMOVE, this.onRemoved, this)
  }

  private onAdded({ error_code }: cmsg.CRespFriendBlacklistAdd): void {
    if (!error_code) GameCore.addActionInfo(words_ch.social_blackAdd)
  }

  private onRemoved({ error_code, group_type }: cmsg.CRespFriendRemove): void {
    const isBlacklist = group_type === gamedef.FriendGroupType.FRIEND_GROUP_TYPE_BLACKLIST
    if (!error_code && isBlacklist) GameCore.addActionInfo(words_ch.social_blackRemove)
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/social/mobie/blockWin': Parameters<BlockWin['show']>
  }
}
