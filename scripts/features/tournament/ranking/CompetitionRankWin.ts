import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Node } from '#engine'
import { GameRankMgr, type ListId } from '#features/ranking/GameRankMgr'
import { gameconf } from '#schema/messages'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { SideWindow } from '#ui/windows/SideWindow'
import { CompetitionRankItem } from './CompetitionRankItem'

const { RLTCompetition } = gameconf.RankingListType

/** Who has won most in the tournament; the player's own place stands below the list. */
export class CompetitionRankWin extends SideWindow {
  override hideBanner = true
  ctrl!: ListViewCtrl
  noflagNode!: Node
  myRankItem!: CompetitionRankItem
  private isFilled = false

  override show(): void {
    super.show()
    this.myRankItem.isSelf = true
    this.myRankItem.data = UserDataMgr.competitionData.myRankData
    this.noflagNode.active = false
    this.redrawOn(GameRankMgr.CHANGED, GameCore.userInfo())
    GameCore.on(GameCore.SECOND_TICK, this.onSecond, this)
    // Lists are forgotten with the line.
    GameCore.on(GameCore.NOTIFY_RECONNECTINFO, this.ask, this)
    this.slideIn()
    this.ask()
    this.redraw()
  }

  private get list(): ListId {
    return [RLTCompetition, 0, UserDataMgr.competitionData.compId]
  }

  private ask(): void {
    GameRankMgr.instance.request(...this.list)
  }

  private onSecond(): void {
    if (GameRankMgr.instance.isOld(...this.list)) this.ask()
  }

  protected override redraw(): void {
    const list = GameRankMgr.instance.getRankData(...this.list)
    this.awaitsAnswer = !this.isFilled && GameRankMgr.instance.isAsked(...this.list)
    if (!list?.is_finish) return
    this.isFilled = true
    const entries = list.rank_datas
    this.ctrl.removeAllItems(false)
    this.noflagNode.active = entries.length === 0
    this.ctrl.addTiles(entries, entry => {
      const node = createPrefabNode('prefabs/win/ladder/competitionRankItem')
      if (node) node.need(CompetitionRankItem).data = entry
      return node
    })
    this.myRankItem.data = UserDataMgr.competitionData.myRankData
  }

  hide(): void {
    this.hideDeck()
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/ladder/competitionRankWin': Parameters<CompetitionRankWin['show']>
  }
}
