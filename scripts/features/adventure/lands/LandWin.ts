/*
 * Shows the unlocked and locked lands as cards in a row, and swaps that row for the view of one
 * land when a card is tapped. Which of the two is showing is read from landInfoNode.active, so a
 * tap and onClose both have to switch it. The chosen land id decides whose ranking is asked for
 * and drawn: askRanking sends the request and redraws from what is stored, and GameRankMgr.CHANGED
 * redraws once more. The ranking slides in and out beside its handle, and setRankClose is the one
 * place that moves the two.
 */
import { WSQZDataMgr } from '#common/tables/WSQZDataMgr'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { type Label, type Node, stopTweens, type Touch, tween } from '#engine'
import { GameRankMgr } from '#features/ranking/GameRankMgr'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { cmsg, gameconf } from '#schema/messages'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { WinMgr } from '#ui/windows/WinMgr'
import type { BonusPanel } from './BonusPanel'
import { LandItem } from './LandItem'
import { LandRankItem } from './LandRankItem'
import type { LandSpellTipComp } from './LandSpellTipComp'

const { RLTOGExpelLandProgress } = gameconf.RankingListType
const slideSeconds = 0.2
/** Between the ranking and the edge of the screen. */
const rankMargin = 24
/** The handle lies on the edge of the ranking, and stops at that of the screen. */
const handle = { x: 168, least: -160 }

/** The lands of the campaign; each has a view of its own with its blessings and with those who got furthest there. */
export class LandWin extends BaseWindow {
  override isFullScreen = true
  override black = 'bg/window'
  override hideBanner = true
  override openingSound = ''
  landItemContainer!: Node
  landInfoNode!: Node
  landBg!: RuntimeImg
  landNameBg!: RuntimeImg
  landDescLabel!: Label
  bonus!: BonusPanel
  /** Over the land under the pointer. */
  landSpellTip!: LandSpellTipComp
  rankNode!: Node
  /** The handle of the ranking, which stays in sight. */
  switchNode!: Node
  noRankNode!: Node
  listCtrl!: ListViewCtrl
  countLabel!: Label
  private _selectedLandId = 0
  private _isRankClose = false

  override show(): void {
    super.show()
    // Everything that happens on the maps happens above this window.
    WebSocketMgr.instance.on(ProtoBufId.CMSG_CNOTIFYOGEXPELMAPEND, this.onMapEnd, this)
    this.redrawOn(GameRankMgr.CHANGED)
    // Lists are forgotten with the line.
    GameCore.on(GameCore.NOTIFY_RECONNECTINFO, this.askRanking, this)
    // Starts with the row of cards; landBg is not a child of landInfoNode, so it has to be
    // switched along with it.
    this.landInfoNode.active = this.landBg.node.active = this.landSpellTip.node.active = false
    for (const { LandId } of WSQZDataMgr.gameLands) {
      const item = createPrefabNode('adventure/prefabs/landItem')?.need(LandItem)
      if (!item) return
      this.landItemContainer.addChild(item.node)
      item.landId = LandId
      // A locked land still gets its card, but no listeners, so it can be neither opened nor
      // chosen.
      if (item.isLock) continue
      // The first unlocked land is chosen before any tap, which gives askRanking something to ask
      // for; 0 means that no land is open yet.
      this._selectedLandId ||= LandId
      item.node.on('click', () => this.onTouchItem(LandId), this)
      item.enter.node.on('click', () => this.openMaps(LandId), this)
      item.node.on('mouse-enter', () => this.mouseEnter(item), this)
      item.node.on('mouse-leave', () => this.mouseLeave(item), this)
    }
    this.askRanking()
  }

  private mouseEnter(item: LandItem): void {
    item.enterEffLoad()
    const { landSpellTip: tip } = this
    tip.show(item.landId)
    // The words are set even for a land without scene spells, but then the tip stays hidden.
    tip.node.active = !!WSQZDataMgr.getLandData(item.landId)?.SceneSpells?.length
    tip.node.x = item.node.x
  }

  private mouseLeave(item: LandItem): void {
    item.leaveEffLoad()
    this.landSpellTip.node.active = false
  }

  override onEnable(): void {
    // Counts anew whenever the window is enabled, as maps may have been finished while it was
    // disabled.
    super.onEnable()
    this.updateProgress()
  }

  private updateProgress(): void {
    for (const child of this.landItemContainer.children) child.need(LandItem).updateProgress()
    this.updateCount()
  }

  private updateCount(): void {
    const open = WSQZDataMgr.gameLands.flatMap(({ LandId }) => WSQZDataMgr.getMapsByLand(LandId) ?? [])
    // Hidden maps are left out of both numbers: of five maps with one hidden and two of the others
    // finished, the label reads "2 / 4". A map finished several times still counts once.
    const listed = open.filter(({ Hide }) => !Hide)
    const finished = listed.filter(({ MapId }) => UserDataMgr.wsqzData.getMapFinisheTimes(MapId))
    this.countLabel.text = `${finished.length} / ${listed.length}`
  }

  private askRanking(): void {
    if (this._selectedLandId) GameRankMgr.instance.request(RLTOGExpelLandProgress, 0, this._selectedLandId)
    // Draws without waiting for the answer, so rows of the land chosen before do not linger under
    // the new one.
    this.redraw()
  }

  protected override redraw(): void {
    this.updateProgress()
    const list = GameRankMgr.instance.getRankData(RLTOGExpelLandProgress, 0, this._selectedLandId)
    const entries = list?.is_finish ? list.rank_datas : []
    this.listCtrl.removeAllItems()
    // An unfinished list shows neither rows nor the notice; the notice needs a finished list that
    // is empty.
    this.noRankNode.active = !!list?.is_finish && entries.length === 0
    this.listCtrl.addTiles(entries, entry => {
      const node = createPrefabNode('adventure/prefabs/landRankItem')
      node?.need(LandRankItem).updateView(entry)
      return node
    })
  }

  onTouchItem(landId: number): void {
    // Has to be compared before the next line overwrites the chosen land.
    const isNew = landId !== this._selectedLandId
    this._selectedLandId = landId
    this.landItemContainer.active = false
    this.landInfoNode.active = true
    const { Desc = '' } = WSQZDataMgr.getLandData(landId) ?? {}
    this.landBg.load(`wsqz/land_bg_${landId}`, true)
    this.landNameBg.load(`wsqz/land_name_${landId}`)
    this.landDescLabel.text = Desc
    this.bonus.show(landId)
    this.bonus.fold()
    this.landSpellTip.node.active = false
    // The ranking starts shut with each land opened, and without a slide, so that it is not seen
    // leaving.
    this.setRankClose(true, false)
    // The land chosen in show has had its ranking asked for already, so a first tap on it sends
    // nothing.
    if (isNew) this.askRanking()
  }

  clickSwitch(): void {
    this.setRankClose(!this._isRankClose)
  }

  private setRankClose(isClose: boolean, isAnimated = true): void {
    const { rankNode, switchNode } = this
    // With a width of 332 the shut ranking lies at -332 - 24 = -356. Its handle would then be at
    // -356 + 168 = -188 but is held at -160; with the ranking open it stands at 168.
    const x = isClose ? -rankNode.width - rankMargin : 0
    const follow = () => {
      switchNode.x = Math.max(rankNode.x + handle.x, handle.least)
    }
    // Beside the notch of a phone its edge would still be seen.
    const settle = () => Object.assign(rankNode, { active: !isClose })
    // Changes at once and not after the slide, so a tap halfway turns the movement round.
    this._isRankClose = isClose
    // A slide to the shut place that was left running would end in its settle and hide a ranking
    // just opened again.
    stopTweens(rankNode)
    // Has to be visible while it slides, in either direction; settle hides it once it is shut.
    rankNode.active = true
    if (isAnimated) tween(rankNode).to(slideSeconds, { x }, 'sineInOut', follow).call(settle).start()
    else {
      rankNode.x = x
      follow()
      settle()
    }
  }

  clickEnterMap(): void {
    this.openMaps(this._selectedLandId)
  }

  private openMaps(landId: number): void {
    WinMgr.showWin(WinMgr.LandMapWin, WinMgr.Hide, landId)
  }

  /** From a land back to all of them, and then out. */
  override onClose(touch?: Touch): void {
    // Without an open land there is nothing to go back to, so the window itself closes.
    if (!this.landInfoNode.active) {
      super.onClose(touch)
      return
    }
    AudioMgr.inst.playClick()
    this.landInfoNode.active = this.landBg.node.active = false
    this.landItemContainer.active = true
  }

  private onMapEnd({ result }: cmsg.CNotifyOGExpelMapEnd): void {
    // Other results change nothing here.
    if (result === cmsg.CNotifyOGExpelMapEnd.Result.FAILED) WinMgr.closeAllToTarget(WinMgr.LandWin, false)
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'adventure/prefabs/landWin': Parameters<LandWin['show']>
  }
}
