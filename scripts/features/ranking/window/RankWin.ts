/*
 * Runs the ranking window: tabs, land and map choices, the list, the champions and the player's
 * own row. Tab, sub-tab and choices together give the key in list, with which all calls to
 * GameRankMgr are made. A choice ends in prepareRankData, which requests the list and redraws from
 * what the manager holds. redraw leaves the old rows until a finished list is there, and builds
 * rows only for a list object that it has not drawn yet.
 */
import { WSQZDataMgr } from '#common/tables/WSQZDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { word, words_ch } from '#common/texts/words_ch'
import { DateUtils } from '#common/time/DateUtils'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Label, Node } from '#engine'
import { starsOf } from '#features/ranking/cells/LeagueCell'
import { GameRankMgr, type ListId } from '#features/ranking/GameRankMgr'
import { RankCaiQuanItem } from '#features/ranking/rows/RankCaiQuanItem'
import { RankItemComp } from '#features/ranking/rows/RankItemComp'
import { RankPveItemComp } from '#features/ranking/rows/RankPveItemComp'
import { type RankTab, RankTabItemComp } from '#features/ranking/tab/RankTabItemComp'
import { type cmsg, gameconf, type gamedef } from '#schema/messages'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import type { ComboBox } from '#ui/controls/choices/ComboBox'
import type { TabGroup } from '#ui/controls/choices/TabGroup'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { WinMgr } from '#ui/windows/WinMgr'
import type { Champions } from './Champions'

const { RLTLadder, RLTOGExpelLandProgress, RLTOGExpelMapSpeed, RLTRPS1v1 } = gameconf.RankingListType
const { LT1V1, LT2V2 } = gameconf.LadderType

/**
 * value is the kind of list and params the kind of ladder. Both ladder tabs have the same value,
 * so a search by value finds the first, LT1V1.
 */
const tabs: readonly RankTab[] = [
  { label: words_ch.rank_type_1, value: RLTLadder, params: LT1V1, sign: 'kit/hint_laurel-crown' },
  { label: words_ch.rank_type_3, value: RLTLadder, params: LT2V2, sign: 'kit/hint_swords-emblem' },
  {
    label: words_ch.rank_type_2,
    value: RLTOGExpelLandProgress,
    sign: 'kit/hint_compass',
    subData: [
      { label: words_ch.rank_subType_1, value: RLTOGExpelLandProgress },
      { label: words_ch.rank_subType_2, value: RLTOGExpelMapSpeed },
    ],
  },
]
/**
 * Kept apart because it is added only when the window is opened for this very list.
 */
const stonesTab: RankTab = { label: words_ch.rank_type_4, value: RLTRPS1v1, sign: 'kit/hint_rolling-dices' }

const lands = [1, 2, 3, 4].map(value => ({ label: word(`rank_land_${value}`) ?? '', value }))

/** Who is best: on the ladders, and in the adventure by land and by map. */
export class RankWin extends BaseWindow {
  override isFullScreen = true
  override hideBanner = true
  override black = 'popup/bg/bg/spriteFrame'
  override openingSound = 'ui_task'
  bgImg!: RuntimeImg
  verLayout!: Node
  /** Lands, for how far everybody came. */
  tabHorGroup!: TabGroup
  /** Land and map, for who was fastest. */
  rankBox1!: ComboBox
  rankBox!: ComboBox
  titles!: Label[]
  /** The last of the titles: how far somebody came in a land says it all. */
  lb_rankdetail!: Label
  ctrl!: ListViewCtrl
  noflagNode!: Node
  champions!: Champions
  myLadderRankItem!: RankItemComp
  myPveRankItem!: RankPveItemComp
  myCaiQuanItem!: RankCaiQuanItem
  nextTimeRefresh!: Label
  rewardNode!: CommonBtn
  private items: RankTabItemComp[] = []
  /**
   * Null only until show selects a tab; list falls back to the first tab until then.
   */
  private _lastSelectTab: RankTabItemComp | null = null
  /** The list that is chosen below a tab; -1 where there is none to choose. */
  private _subSelect = 0
  /**
   * The answer whose rows are on screen, which can differ from the chosen list while a request is
   * under way.
   */
  private _currentRankDatas: cmsg.CRespRankList | null = null
  /** Rows fall into place when the window opens, not with every list. */
  private isPlayed = false

  /** Without a list it is the ladder of one against one. */
  override show(list: number = RLTLadder): void {
    super.show()
    this.bgImg.load('popup/bg_rank', true)
    this.myCaiQuanItem.isShowMore = false
    this.redrawOn(GameRankMgr.CHANGED)
    GameCore.on(GameCore.NOTIFY_RESIZE_LIST, this.onResizeList, this)
    // Lists are forgotten with the line.
    GameCore.on(GameCore.NOTIFY_RECONNECTINFO, this.prepareRankData, this)
    GameCore.on(GameCore.SECOND_TICK, this.onSecond, this)
    // These listeners must be there before selectTab below: for an adventure list showChoices only
    // fills the controls, and the request depends on their events.
    this.tabHorGroup.node.on('onTabChanged', this.prepareRankData, this)
    this.rankBox1.node.on('selectedChanged', this.onBoxLandchanged, this)
    this.rankBox.node.on('selectedChanged', this.prepareRankData, this)
    const all = list === RLTRPS1v1 ? [...tabs, stonesTab] : tabs
    this.items = all.flatMap(tab => this.addTab(tab))
    // Only the tabs' own values are compared, so a value that none of them has opens the first
    // tab.
    this.selectTab(this.items.find(({ tabData }) => tabData.value === list) ?? this.items[0])
  }

  private addTab(tab: RankTab): RankTabItemComp[] {
    const item = createPrefabNode('prefabs/win/rank/tab_rank')?.need(RankTabItemComp)
    if (!item) return []
    item.init(tab)
    item.node.on('tabRankItem', this.onTabSubChanged, this)
    // On the ground and not on the item's node, because the further tabs lie under that node too.
    item.ground.node.on('click', () => this.onTabTouch(item))
    this.verLayout.addChild(item.node)
    return [item]
  }

  // What is asked for

  private get list(): ListId {
    // A key is kind, ladder and parameter. The parameter is a land for progress and a map for
    // speed: map 12 gives [RLTOGExpelMapSpeed, null, 12], while the first tab gives [RLTLadder,
    // LT1V1, 0].
    if (this._subSelect === RLTOGExpelLandProgress) return [this._subSelect, null, this.tabHorGroup.selectedValue]
    if (this._subSelect === RLTOGExpelMapSpeed) return [this._subSelect, null, this.rankBox.selectedValue]
    const { value, params = 0 } = this._lastSelectTab?.tabData ?? tabs[0]!
    return [value, params, 0]
  }

  private get isAdventure(): boolean {
    // Plain tabs set -1, and the start value is 0; a chosen adventure list has its own positive
    // number.
    return this._subSelect > 0
  }

  private onTabTouch(item: RankTabItemComp): void {
    if (item === this._lastSelectTab) return
    this.selectTab(item)
  }

  private selectTab(item: RankTabItemComp | undefined): void {
    if (!item || item === this._lastSelectTab) return
    const before = this._lastSelectTab
    // Tab and sub-choice are set before selected, because that setter emits 'tabRankItem' and
    // onTabSubChanged already reads both. Without the -1, the first list of a tab could pass for
    // the one already chosen, and nothing would be drawn.
    this._lastSelectTab = item
    this._subSelect = -1
    if (before) before.selected = false
    // One that unfolds chooses the first of its lists.
    item.selected = true
    // For a tab that unfolds, the event has already led to showChoices, so a second call would
    // repeat the work.
    if (!this.isAdventure) this.showChoices()
  }

  private onTabSubChanged(_tab: RankTab, listType: number): void {
    if (listType === this._subSelect) return
    this._subSelect = listType
    this.showChoices()
  }

  /** The controls of the list that is chosen now, and the list itself. */
  private showChoices(): void {
    const isProgress = this._subSelect === RLTOGExpelLandProgress
    const isSpeed = this._subSelect === RLTOGExpelMapSpeed
    this.tabHorGroup.node.active = isProgress
    this.rankBox1.node.active = this.rankBox.node.active = isSpeed
    this.rewardNode.node.active = this._lastSelectTab?.tabData.value === RLTLadder
    this.updateTitle()
    this.lb_rankdetail.node.active = !isProgress
    // Progress and speed make no request here. For speed the change runs on: the land box leads to
    // onBoxLandchanged, that fills the map box, and the map box leads to prepareRankData.
    if (isProgress) this.tabHorGroup.init(lands)
    else if (isSpeed) this.rankBox1.init('', lands, lands[0]!.value)
    else this.prepareRankData()
  }

  private updateTitle(): void {
    const ofLadder = this._lastSelectTab?.tabData.value === RLTRPS1v1 ? 'rank_caiquan_title' : 'rank_title'
    const kind = this.isAdventure ? 'rank_pve_title' : ofLadder
    // Titles are numbered from 0 within a kind, as in rank_pve_title0; a missing text leaves its
    // column empty.
    for (const [i, title] of this.titles.entries()) title.text = (word(`${kind}${i}`) ?? '').trim()
  }

  private onBoxLandchanged(land: number): void {
    const maps = (WSQZDataMgr.getMapsByLand(land) ?? []).map(({ Name, MapId }) => ({ label: Name, value: MapId }))
    // A land without maps gives an empty box with no value chosen.
    this.rankBox.init('', maps, maps[0]?.value)
  }

  private prepareRankData(): void {
    GameRankMgr.instance.request(...this.list)
    // For adventure lists the own row comes from the list itself or from the player's data, so
    // there is nothing more to ask for.
    if (!this.isAdventure) GameRankMgr.instance.requestOwn(...this.list)
    // Shows at once what the manager already holds and updates the waiting state; the answer
    // brings another redraw.
    this.redraw()
  }

  /** A new list begins at its top: whoever reads farther down is left alone. */
  private onSecond(): void {
    if (this.ctrl.scrollView.offset.y <= 0 && GameRankMgr.instance.isOld(...this.list)) this.prepareRankData()
  }

  // What is shown

  /** Until an answer is there, what was shown before stays. */
  protected override redraw(): void {
    const list = GameRankMgr.instance.getRankData(...this.list)
    // Set before the early return below, since waiting is just the case where no list is there.
    // Fetching the shown list anew does not count as waiting.
    this.awaitsAnswer = GameRankMgr.instance.isAsked(...this.list) && this.showsAnother
    if (!list?.is_finish) return
    // Compared as an object: the same answer keeps its rows and the reader's place, and only the
    // own row is filled again.
    if (list !== this._currentRankDatas) this.updateRankView(list)
    this.myPveRankItem.node.active = this.isAdventure
    this.myCaiQuanItem.node.active = list.ranking_list_type === RLTRPS1v1
    this.myLadderRankItem.node.active = list.ranking_list_type === RLTLadder
    if (this.isAdventure) this.onPveMyRank(list)
    else this.updateMyRank(list)
  }

  /** The rows are those of a list that was chosen before, or there are none yet. */
  private get showsAnother(): boolean {
    const shown = this._currentRankDatas
    if (!shown) return true
    const { instance } = GameRankMgr
    // Compared by key and not by object, so a newer answer to the same list does not count as
    // another one.
    return instance.getKey(shown.ranking_list_type, shown.ladder_type, shown.param1) !== instance.getKey(...this.list)
  }

  private updateRankView(list: cmsg.CRespRankList): void {
    // Set first, so that the next redraw with this answer does not build the rows again.
    this._currentRankDatas = list
    const { rank_datas: rows } = list
    this.ctrl.removeAllItems()
    this.noflagNode.active = rows.length === 0
    this.champions.show(list)
    const { ctrl } = this
    ctrl.initPageList(rows.length, () => {
      // Rows are made one page at a time: with 20 to a page, page 2 takes the entries 40 to 59,
      // and slice cuts the last page short.
      const from = ctrl.pageIndex * ctrl.numPage
      for (const entry of rows.slice(from, from + ctrl.numPage)) {
        const row = this.createRow(entry, list)
        if (row) ctrl.addItem(row, null, true)
      }
      ctrl.resizeContent()
    })
    if (!this.isPlayed) ctrl.appear()
    // An empty list does not use up the entrance; it waits for the first list that has rows.
    this.isPlayed ||= rows.length > 0
    const time = DateUtils.timeFormat(list.next_update_time, 'hh:mm')
    this.nextTimeRefresh.text = list.next_update_time ? StringUtils.Format(words_ch.next_refresh_time, time) : ''
  }

  private createRow(entry: gamedef.UserRankData, list: cmsg.CRespRankList): Node | null {
    if (this.isAdventure) {
      const row = createPrefabNode('prefabs/win/rank/rankPveItemView')
      row?.need(RankPveItemComp).setRankData(entry, list)
      return row
    }
    const isStones = list.ranking_list_type === RLTRPS1v1
    const row = createPrefabNode(isStones ? 'prefabs/win/rank/rankCaiQuanItem' : 'prefabs/win/rank/rankItemView')
    const view = row?.need<RankItemComp | RankCaiQuanItem>(isStones ? RankCaiQuanItem : RankItemComp)
    // The setter fills the whole row, so the row needs no other call.
    if (view) view.rankData = entry
    return row
  }

  private updateMyRank(list: cmsg.CRespRankList): void {
    // The manager's answer about the own place goes before the row in the list; null means that
    // neither knows the player.
    const place = GameRankMgr.instance.ownPlace(...this.list) ?? ownRow(list) ?? null
    if (list.ranking_list_type === RLTLadder) {
      // showOwn takes null and then shows him as unplaced; a goal needs a score to compare, so it
      // stays empty.
      this.myLadderRankItem.showOwn(place, place ? goalOf(place, list.rank_datas) : '')
    } else if (place) this.myCaiQuanItem.showOwn(place)
    else this.myCaiQuanItem.setEmptyDataView()
  }

  private onPveMyRank(list: cmsg.CRespRankList): void {
    const own = ownRow(list)
    if (own) this.myPveRankItem.setRankData(own, list, true)
    else this.myPveRankItem.setEmptyDataView(list.ranking_list_type, this.lastMap(list))
  }

  /** The last one that the player has finished in the list's land. */
  private lastMap({ ranking_list_type, param1 }: cmsg.CRespRankList): number {
    // param1 is a map in a speed list and has to be turned into its land first; in a progress list
    // it is the land already.
    const isSpeed = ranking_list_type === RLTOGExpelMapSpeed
    const land = isSpeed ? (WSQZDataMgr.getMapData(param1)?.LandId ?? 0) : param1
    return UserDataMgr.wsqzData.getFinshMapIdByLand(land) ?? 0
  }

  /** What a row unfolds comes into view. */
  private onResizeList(row?: Node): void {
    // The row has changed its height, so places and content size must be right before the scroll
    // values are read.
    this.ctrl.relayoutItems()
    this.ctrl.resizeContent()
    if (!row) return
    const { offset, view, max } = this.ctrl.scrollView
    // Rows hang from their top edge with y going down into the negative. A row at -600 with height
    // 210 ends at 810; with offset 300 and a view of 400 the visible part ends at 700, so 110 are
    // hidden.
    const hidden = row.height - row.y - (offset.y + view.height)
    // The target is a fraction with 1 at the top: with max.y 1000 the example gives 1 - 410 / 1000
    // = 0.59. The check of max.y keeps the division from a zero, and a row that is fully in view
    // moves nothing.
    if (hidden > 0 && max.y > 0) this.ctrl.scrollView.scrollTo({ y: 1 - Math.min(1, (offset.y + hidden) / max.y) }, 0.1)
  }

  clickReward(): void {
    WinMgr.showWin(WinMgr.RANKReward, WinMgr.None, this._lastSelectTab?.tabData.params ?? LT1V1)
  }
}

const ownRow = ({ rank_datas }: cmsg.CRespRankList) =>
  rank_datas.find(({ user_id }) => user_id === GameCore.myUserData.userId)

/** Which place is right above the player, or at the end of the list, and how many stars lie between them. */
function goalOf(own: gamedef.UserRankData, rows: readonly gamedef.UserRankData[]): string {
  // Relies on rows running from best to worst: the last one with a higher score is the nearest.
  // Equal scores don't count, and for somebody outside the list it is the last entry that beats
  // him.
  const above = rows.filter(({ user_id, score }) => user_id !== own.user_id && score > own.score).at(-1)
  if (!above) return ''
  // Counted in stars and not in score: 12 above and 9 of his own leave 3.
  const stars = starsOf(above.score) - starsOf(own.score)
  return StringUtils.Format(words_ch.rank_goal, above.rank, stars)
}

/**
 * Ties the window's key to the arguments of show, so a change of its parameters reaches the
 * callers' types.
 */
declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/rank/rankWin': Parameters<RankWin['show']>
  }
}
