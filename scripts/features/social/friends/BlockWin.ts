import { words_ch } from '#common/words_ch'
import { GameCore } from '#core/GameCore'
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
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/social/mobie/blockWin': Parameters<BlockWin['show']>
  }
}
