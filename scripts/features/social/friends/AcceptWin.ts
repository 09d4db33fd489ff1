import { WarningEvent } from '#common/enums'
import { words_ch } from '#common/words_ch'
import { GameCore } from '#core/GameCore'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { cmsg } from '#schema/messages'
import { SocialDataMgr } from '../data/SocialDataMgr'
import type { SocialEntry } from '../data/SocialEntry'
import { PeopleWin } from './PeopleWin'
import { SocialPopType } from './SocialPopItem'

/** Who wants to be the player's friend. */
export class AcceptWin extends PeopleWin {
  protected override readonly kind = SocialPopType.Accept
  protected override readonly emptyText = words_ch.AcceptWin

  protected override get entries(): readonly SocialEntry[] {
    return SocialDataMgr.instance.getAcceptListDataArr()
  }

  override show(): void {
    super.show()
    SocialDataMgr.instance.clearAcceptFriendFlag()
    GameCore.emitWarning(WarningEvent.friend)
    GameCore.on(GameCore.NOTIFY_UPADTEACCEPTLIST, this.refreshList, this)
    WebSocketMgr.instance.on(ProtoBufId.CMSG_CRESPFRIENDREQUESTREPLY, this.onReply, this)
  }

  private onReply({ error_code, agree }: cmsg.CRespFriendRequestReply): void {
    if (!error_code && agree) GameCore.addActionInfo(words_ch.social_addSucces)
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/social/mobie/acceptWin': Parameters<AcceptWin['show']>
  }
}
