import { words_ch } from '#common/words_ch'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { type AnyEvent, event } from '#core/GameEvents'
import type { Node } from '#engine'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { cmsg } from '#schema/messages'
import type { TabGroup } from '#ui/controls/TabGroup'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { createPrefabNode } from '#ui/windows/createPrefabNode'
import { ownDetail } from './ownDetail'
import { type Detail, ProfilePage } from './ProfilePage'

/** By the value of their tabs. */
const pages = ['userInfoView', 'userBattleInfoView', 'userTitleView', 'userLadderView']
const tabs = [
  { label: words_ch.userinfo_tab_0, value: 0 },
  { label: words_ch.userinfo_tab_1, value: 1 },
  { label: words_ch.userinfo_tab_2, value: 2 },
  { label: words_ch.userinfo_tab_3, value: 3 },
]

/** The profile of the player, or of somebody else: who he is, what he played, his titles and his seasons. */
export class UserInfoWin extends BaseWindow {
  override isFullScreen = true
  override hideBanner = true
  override black = 'popup/bg/bg/spriteFrame'
  tabGroup!: TabGroup
  /** Where the pages lie, and what lies behind them. */
  content!: Node
  grounds!: Node
  private userId = 0
  /** What the server told of somebody else. */
  private answer: Detail | null = null
  private readonly views = new Map<number, ProfilePage>()

  /** Without a player it is one's own. */
  override show(userId = 0): void {
    super.show()
    AudioMgr.inst.playUIOpen()
    this.userId = userId || GameCore.myUserData.userId
    this.tabGroup.node.on('onTabChanged', this.redraw, this)
    if (this.isOwn) {
      const ownInfo = event(`${GameCore.NOTIFY_USERINFO}0`) as AnyEvent
      this.redrawOn(ownInfo, GameCore.NOTIFY_UPDATE_EXP, GameCore.NOTIFY_UPDATE_LADDER)
      this.redrawOn(GameCore.NOTIFY_UPDATETITLE, GameCore.NOTIFY_GAMERECORD, GameCore.NOTIFY_UPDATEVIPEXP)
      this.redrawOn(GameCore.NOTIFY_UPDATEHERO, GameCore.NOTIFY_UPDATESKIN, GameCore.NOTIFY_UPDATEBUILDCARD)
      this.redrawOn(GameCore.ARENA_DATA)
      this.tabGroup.init(tabs)
    } else {
      WebSocketMgr.instance.on(ProtoBufId.CMSG_CRESPUSERDETAILINFO, this.onUserDetailInfo, this)
      this.redrawOn()
      WebSocketMgr.instance.ReqUserInfo(this.userId)
    }
  }

  private get isOwn(): boolean {
    return this.userId === GameCore.myUserData.userId
  }

  private onUserDetailInfo({ error_code, info }: cmsg.CRespUserDetailInfo): void {
    if (error_code) {
      GameCore.addActionInfo(words_ch.UserInfoWin + error_code)
      return
    }
    if (!info || info.info?.user_id !== this.userId) return
    // The VIP level may stand in the player's record only.
    info.vip_level ||= info.info.vip_level
    info.is_vip_active ||= info.info.is_vip_active
    this.answer = info
    if (this.views.size) this.redraw()
    else this.tabGroup.init(tabs)
  }

  protected override redrawSoon(): void {
    // Only a lost line brings somebody else's profile here, and the answer may be lost with it.
    if (this.isOwn) super.redrawSoon()
    else WebSocketMgr.instance.ReqUserInfo(this.userId)
  }

  protected override redraw(): void {
    const detail = this.isOwn ? ownDetail() : this.answer
    const { selectedValue } = this.tabGroup
    const page = this.views.get(selectedValue) ?? this.createPage(selectedValue)
    for (const other of this.views.values()) other.node.active = other.ground.active = other === page
    if (detail) page?.show(detail)
  }

  private createPage(tab: number): ProfilePage | null {
    const node = createPrefabNode(`prefabs/win/user/${pages[tab]}`)
    const page = node?.get(ProfilePage) ?? null
    if (!node || !page) return null
    this.grounds.addChild(page.ground)
    this.content.addChild(node)
    this.views.set(tab, page)
    return page
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/user/userInfoWin': Parameters<UserInfoWin['show']>
  }
}
