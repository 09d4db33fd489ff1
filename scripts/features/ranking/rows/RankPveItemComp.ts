import { GameStyles } from '#common/GameStyles'
import { WSQZDataMgr } from '#common/tables/WSQZDataMgr'
import { word, words_ch } from '#common/texts/words_ch'
import { DateUtils } from '#common/time/DateUtils'
import { GameCore } from '#core/GameCore'
import { hex, type Label, type Node, type Sprite } from '#engine'
import { type cmsg, gameconf, type gamedef } from '#schema/messages'
import { WinMgr } from '#ui/windows/WinMgr'
import { RankRow } from './RankRow'

const { RLTOGExpelLandProgress } = gameconf.RankingListType
const status = { running: 'base/rank/status_1', done: 'base/rank/status_2' }

/** Phones have one line for a time, and what stands above it says what it is. */
const caption = (words: string): string => (GameCore.isNative ? '' : words)

type List = Pick<cmsg.CRespRankList, 'ranking_list_type' | 'param1'>

/** A player in a ranking of the adventure: how far he came in a land, or how fast he was on a map. */
export class RankPveItemComp extends RankRow {
  /** Of a race the map stands in its place. */
  progressstatus!: Sprite
  mapStatus!: Label
  score!: Label
  moreInfo!: Node
  private userId = 0
  private mapId = 0

  setRankData(entry: gamedef.UserRankData, list: List, isOwn = false): void {
    this.fill(entry, isOwn)
    this.userId = entry.user_id
    if (!entry.score) this.showNothing()
    else if (list.ranking_list_type === RLTOGExpelLandProgress) this.showProgress(entry, list.param1)
    else this.showTime(entry.score, list.param1)
  }

  /** The player is not in the list; the map is the last one that he finished in the land. */
  setEmptyDataView(listType: number, mapId = 0): void {
    this.fill(null, true)
    this.mapId = mapId
    this.moreInfo.active = false
    this.mapStatus.text = ''
    const isProgress = listType === RLTOGExpelLandProgress
    this.showStatus(isProgress ? status.running : '')
    const map = WSQZDataMgr.getMapData(mapId)?.Name
    this.score.text = isProgress
      ? words_ch.rank_pve_progress + (map ?? words_ch.rank_pve_no)
      : words_ch.rank_pve_totalTime + words_ch.rank_pve_no
  }

  private showStatus(picture: string): void {
    this.progressstatus.picture = picture
    this.progressstatus.node.active = picture !== ''
    this.mapStatus.node.active = picture === ''
  }

  /** Who has reached nothing yet. */
  private showNothing(): void {
    this.mapId = 0
    this.moreInfo.active = true
    this.showStatus('')
    this.mapStatus.text = this.score.text = ''
  }

  private showProgress({ score, update_time }: gamedef.UserRankData, land: number): void {
    this.mapId = score
    this.moreInfo.active = false
    this.mapStatus.text = ''
    this.showStatus(update_time ? status.done : status.running)
    const map = WSQZDataMgr.getMapData(score)?.Name ?? words_ch.rank_pve_no
    this.score.text = update_time
      ? caption(words_ch.rank_pve_time) + DateUtils.formatDateStringFull(update_time)
      : `${words_ch.rank_pve_progress}${word(`rank_land_${land}`) ?? ''}-${map}`
  }

  private showTime(seconds: number, mapId: number): void {
    this.mapId = mapId
    const map = WSQZDataMgr.getMapData(mapId)
    const land = WSQZDataMgr.getLandData(map?.LandId ?? 0)
    this.moreInfo.active = true
    this.showStatus('')
    this.mapStatus.text = `${land?.Name ?? ''}-${map?.Name ?? ''}`
    this.mapStatus.color = hex(`#${GameStyles.colourText('color_pve_land', land?.LandId ?? 1)}`)
    this.score.text = caption(words_ch.rank_pve_totalTime) + DateUtils.countdownFormatSecond(seconds)
  }

  showMoreRankInfo(): void {
    if (this.mapId) WinMgr.showWin(WinMgr.RankPveWin, WinMgr.Hide, this.userId, this.mapId)
  }
}
