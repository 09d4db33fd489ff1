import { DateUtils } from '#common/DateUtils'
import { StringUtils } from '#common/StringUtils'
import { UserConfMgr } from '#common/UserConfMgr'
import { words_ch } from '#common/words_ch'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { type Label, register, type Sprite } from '#engine'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { cmsg } from '#schema/messages'
import type { CommonBtn } from '#ui/controls/CommonBtn'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { getTitleIconPath } from '#ui/view/paths'
import { createPrefabNode } from '#ui/windows/createPrefabNode'
import { isOwn } from '../window/ownDetail'
import { type Detail, ProfilePage } from '../window/ProfilePage'
import { TitleItemComp } from './TitleItemComp'

/** All titles there are, those that somebody has in the light. */
export class UserTitleView extends ProfilePage {
  list!: ListViewCtrl
  statue!: Sprite
  picture!: Sprite
  desc!: Label
  source!: Label
  since!: Label
  countdown!: Label
  use!: CommonBtn
  private detail: Detail | null = null
  private items: TitleItemComp[] = []
  private chosen = 0

  override onLoad(): void {
    GameCore.on(GameCore.SECOND_TICK, this.onTick, this)
    WebSocketMgr.instance.on(ProtoBufId.CMSG_CRESPSETTITLE, this.onRespSetTitle, this)
  }

  show(detail: Detail): void {
    this.detail = detail
    if (!this.items.length) this.createItems()
    for (const item of this.items) {
      const row = UserConfMgr.getTitleById(item.titleId)
      if (row) item.show(row, this.owned(item.titleId), item.titleId === detail.info?.title_id)
    }
    this.showChosen()
  }

  private createItems(): void {
    for (const { Id } of UserConfMgr.titles) {
      const item = createPrefabNode('prefabs/win/user/titleItemView')?.need(TitleItemComp)
      if (!item) return
      item.titleId = Id
      item.node.on('click', () => this.choose(item))
      this.items.push(item)
      this.list.addItem(item.node)
    }
    this.list.resizeContent()
    this.list.appear()
    this.select(this.items[0])
  }

  private owned(id: number) {
    return this.detail?.titles.find(title => title.id === id) ?? null
  }

  private choose(item: TitleItemComp): void {
    AudioMgr.inst.playClick()
    this.select(item)
    this.showChosen()
  }

  private select(item: TitleItemComp | undefined): void {
    this.chosen = item?.titleId ?? 0
    for (const each of this.items) each.selected = each === item
  }

  private showChosen(): void {
    const { chosen, detail } = this
    const row = UserConfMgr.getTitleById(chosen)
    const owned = this.owned(chosen)
    this.statue.picture = `title_statue/${chosen}`
    this.picture.picture = getTitleIconPath(chosen)
    this.statue.grey = this.picture.grey = !owned
    this.desc.text = row?.Desc ?? ''
    this.source.text = row?.SourceDesc ?? ''
    this.since.text = owned ? words_ch.getTime_desc + DateUtils.formatDateStringYMD(owned.create_time) : ''
    this.use.node.active = !!owned && !!detail && isOwn(detail) && detail.info?.title_id !== chosen
    this.onTick()
  }

  private onTick(): void {
    const left = (this.owned(this.chosen)?.expire_time || 0) - GameCore.serverTimeStamp
    this.countdown.text = left > 0 ? StringUtils.Format(words_ch.book_expireTime, DateUtils.timeRemainDesc(left)) : ''
    for (const item of this.items) item.onTick()
  }

  useClick(): void {
    WebSocketMgr.instance.ReqSetTitle(this.chosen)
  }

  private onRespSetTitle({ error_code, title_id }: cmsg.CRespSetTitle): void {
    const name = UserConfMgr.getTitleById(title_id)?.Name
    if (!error_code && name) GameCore.addActionInfo(StringUtils.Format(words_ch.UserTitleView, name))
  }

  override onDestroy(): void {
    GameCore.removeAll(this)
    WebSocketMgr.instance.removeAll(this)
  }
}
register('UserTitleView', UserTitleView)
