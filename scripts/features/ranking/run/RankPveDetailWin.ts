/*
 * Shows one player's best run on one map: the spirit, the place and time, and a row for each hero.
 * show keeps both ids, subscribes to the server's answer and then redraws. The player's own run is
 * read from UserDataMgr; for anybody else a stored answer is drawn first and a request follows.
 * Stored and fresh answers both pass through updateView, which lets through only those that match
 * the two ids.
 */
import { HeroSpiritDataMgr } from '#common/tables/HeroSpiritDataMgr'
import { WSQZDataMgr } from '#common/tables/WSQZDataMgr'
import { word, words_ch } from '#common/texts/words_ch'
import { DateUtils } from '#common/time/DateUtils'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Label, Node, Sprite } from '#engine'
import { GameRankMgr } from '#features/ranking/GameRankMgr'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { cmsg, gamedef } from '#schema/messages'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { RankPveDetailItem } from './RankPveDetailItem'

/** The best run of a player on a map: who led it, and with whom. */
export class RankPveDetailWin extends BaseWindow {
  override isFullScreen = true
  override hideBanner = true
  override black = 'popup/bg/bg/spriteFrame'
  bgImg!: RuntimeImg
  spiritNode!: Node
  head!: RuntimeImg
  headBorder!: Sprite
  heroRate!: Sprite
  heroSpiritName!: Label
  level!: Label
  pveInfo!: Label
  titleRuntimeImg!: Sprite
  listCtrl!: ListViewCtrl
  private userId = 0
  private mapId = 0

  override show(userId = 0, mapId = 0): void {
    super.show()
    // Both ids must be set before redraw, which reads them, and before an answer comes in, which
    // is compared with them.
    this.userId = userId
    this.mapId = mapId
    this.bgImg.load('popup/gameresult_bg', true)
    // Subscribed before redraw sends the request, so that the answer finds its listener.
    WebSocketMgr.instance.on(ProtoBufId.CMSG_CRESPUSEROGEXPELMAPBESTFINISHINFO, this.updateView, this)
    this.redrawOn()
    this.redraw()
  }

  /** The player knows his own run; that of another is shown as it was, and asked for anew. */
  protected override redraw(): void {
    const { userId, mapId } = this
    if (userId === GameCore.myUserData.userId) {
      const own = UserDataMgr.wsqzData.getMapInfo(mapId)?.finish_info?.best_info
      if (own) this.showRun(own)
      return
    }
    // The lookup takes the map alone, so the stored answer may be that of another player;
    // updateView then drops it by its user_id.
    const known = GameRankMgr.instance.getRespUserOGExpelMapBestFinishInfo(mapId)
    if (known) this.updateView(known)
    WebSocketMgr.instance.onReqUserOGExpelMapBestFinishInfo(userId, mapId)
  }

  updateView(answer: cmsg.CRespUserOGExpelMapBestFinishInfo): void {
    const { user_id, map_id, info } = answer
    if (user_id !== this.userId || map_id !== this.mapId) return
    // Stored even when it holds no run; in that case the window stays as it is.
    GameRankMgr.instance.updateOGExpelMapBestFinishInfo(map_id, answer)
    if (info) this.showRun(info)
  }

  private showRun({ spirit, update_time, heroes }: gamedef.OGExpelBestFinishInfo): void {
    this.showSpirit(spirit)
    const map = WSQZDataMgr.getMapData(this.mapId)
    const place = `${word(`rank_land_${map?.LandId}`) ?? ''}-${map?.Name ?? ''}`
    // Without a time there is no second line, and the status picture below is status_1 instead of
    // status_2.
    const time = update_time ? `\n${words_ch.rank_pve_time}${DateUtils.formatDateStringFull(update_time)}` : ''
    this.pveInfo.text = place + time
    this.titleRuntimeImg.picture = `base/rank/status_${update_time ? 2 : 1}`
    // showRun can run twice for one opening, first with the stored answer and then with the fresh
    // one, so the old rows go first.
    this.listCtrl.removeAllItems()
    for (const hero of heroes) {
      const row = createPrefabNode('prefabs/win/rank/rankPveDetailItem')
      if (!row) return
      row.need(RankPveDetailItem).setData(hero)
      this.listCtrl.addItem(row)
    }
    this.listCtrl.resizeContent()
    this.listCtrl.appear()
  }

  private showSpirit(spirit: gamedef.OGExpelBestFinishInfo.Spirit | null): void {
    const row = HeroSpiritDataMgr.getHeroSpiritData(spirit?.conf_id ?? 0)
    // Without a spirit the lookup uses 0; if no row is found, the whole block is hidden and its
    // old texts don't matter.
    this.spiritNode.active = !!row
    if (!row || !spirit) return
    this.heroSpiritName.text = row.Name
    this.level.text = words_ch.herospirit + spirit.level
    this.heroRate.picture = `base/quality/rare_${row.Rare}`
    this.headBorder.picture = `base/quality/bg_pinzhi_0${row.Rare}`
    this.head.loadHeroSpiritHead(spirit.conf_id)
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/rank/rankPveDetailWin': Parameters<RankPveDetailWin['show']>
  }
}
