/*
 * Lists every title of the table beside the details of the chosen one. Setting detailData connects
 * the events, builds the items and chooses the first; from then on updateView reads the record
 * again and renews the items in place. Wearing a title runs through the server: useClick only
 * sends the request, the answer brings a message, and the mark moves once updateView finds another
 * title_id in the record.
 */
import { UserConfMgr } from '#common/tables/UserConfMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { DateUtils } from '#common/time/DateUtils'
import { GameCore } from '#core/GameCore'
import type { Label, Sprite } from '#engine'
import { isOwn } from '#features/profile/window/ownDetail'
import { type Detail, ProfilePage } from '#features/profile/window/ProfilePage'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { cmsg, gamedef } from '#schema/messages'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import { getTitleIconPath } from '#ui/describe/paths'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { TitleItemComp } from './TitleItemComp'

/** All titles there are, those that somebody has in the light. */
export class UserTitleView extends ProfilePage {
  list!: ListViewCtrl
  statue!: Sprite
  picture!: Sprite
  titleName!: Label
  desc!: Label
  source!: Label
  since!: Label
  countdown!: Label
  use!: CommonBtn
  /**
   * The same object that UserInfoWin holds and writes new values into, which is why updateView
   * needs no argument.
   */
  private detail: Detail | null = null
  private items: TitleItemComp[] = []
  private chosen: TitleItemComp | null = null

  /**
   * To be set once per page, as ProfilePageCtrl does: each setting would append another full set
   * of items. The record is stored first because isSelf and the items read it.
   */
  set detailData(detail: Detail) {
    this.detail = detail
    GameCore.on(GameCore.SECOND_TICK, this.onTick, this)
    if (this.isSelf) WebSocketMgr.instance.on(ProtoBufId.CMSG_CRESPSETTITLE, this.onRespSetTitle, this)
    this.initTitles()
  }

  get isSelf(): boolean {
    return !!this.detail && isOwn(this.detail)
  }

  private initTitles(): void {
    for (const { Id } of UserConfMgr.titles) {
      const item = createPrefabNode('prefabs/win/user/titleItemView')?.need(TitleItemComp)
      if (!item) return
      // Has to come before titleId, whose setter draws the item from this data.
      item.titleData = this.owned(Id)
      item.titleId = Id
      item.isUsing = this.isUsing(Id)
      item.node.on('click', () => this.selectComp(item))
      this.items.push(item)
      this.list.addItem(item.node)
    }
    this.list.resizeContent()
    this.list.appear()
    // With an empty table this is undefined, and selectComp then does nothing.
    this.selectComp(this.items[0])
  }

  /**
   * Null means that the title is not owned, which the item shows as dark.
   */
  private owned(id: number): gamedef.Title | null {
    return this.detail?.titles.find(title => title.id === id) ?? null
  }

  private isUsing(id: number): boolean {
    return this.detail?.info?.title_id === id
  }

  private selectComp(item: TitleItemComp | undefined): void {
    // A second click on the chosen item changes nothing.
    if (!item || item === this.chosen) return
    if (this.chosen) this.chosen.selected = false
    this.chosen = item
    item.selected = true
    this.showChosen()
  }

  /** Titles come and go, and another one is worn once the server says so. */
  updateView(): void {
    // titleData is a plain field without a setter, so each item has to be told to redraw after it
    // changes.
    for (const item of this.items) {
      item.titleData = this.owned(item.titleId)
      item.isUsing = this.isUsing(item.titleId)
      item.updateView()
    }
    this.showChosen()
  }

  private showChosen(): void {
    if (!this.chosen) return
    const { titleId, titleData } = this.chosen
    const row = UserConfMgr.getTitleById(titleId)
    this.statue.picture = `title_statue/${titleId}`
    this.picture.picture = getTitleIconPath(titleId)
    this.statue.grey = this.picture.grey = !titleData
    this.titleName.text = row?.Name ?? ''
    this.desc.text = row?.Desc ?? ''
    this.source.text = row?.SourceDesc ?? ''
    this.since.text = titleData ? words_ch.getTime_desc + DateUtils.formatDateStringYMD(titleData.create_time) : ''
    // The button needs all three: the title is owned, the profile is one's own, and the title is
    // not worn already.
    this.use.node.active = !!titleData && this.isSelf && !this.isUsing(titleId)
    this.onTick()
  }

  private onTick(): void {
    // Titles without an end, or not owned, count as 0 and come out negative, which clears the
    // text.
    const left = (this.chosen?.titleData?.expire_time || 0) - GameCore.serverTimeStamp
    this.countdown.text = left > 0 ? StringUtils.Format(words_ch.book_expireTime, DateUtils.timeRemainDesc(left)) : ''
    // The items have no timer of their own; this page's tick moves their countdowns too.
    for (const item of this.items) item.onTick()
  }

  useClick(): void {
    if (this.chosen) WebSocketMgr.instance.ReqSetTitle(this.chosen.titleId)
  }

  private onRespSetTitle({ error_code, title_id }: cmsg.CRespSetTitle): void {
    // An id without a row has no name, so no message appears for it.
    const name = UserConfMgr.getTitleById(title_id)?.Name
    if (!error_code && name) GameCore.addActionInfo(StringUtils.Format(words_ch.UserTitleView, name))
  }
}
