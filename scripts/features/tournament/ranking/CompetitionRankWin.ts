import { words_ch } from '#common/words_ch'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/UserDataMgr'
import type { Node } from '#engine'
import { GameRankMgr } from '#features/ranking/GameRankMgr'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { type cmsg, gameconf } from '#schema/messages'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { createPrefabNode } from '#ui/windows/createPrefabNode'
import { SideWindow } from '#ui/windows/SideWindow'
import { CompetitionRankItem } from './CompetitionRankItem'

const { RLTCompetition } = gameconf.RankingListType

/** Who has won most in the tournament; the player's own place stands below the list. */
export class CompetitionRankWin extends SideWindow {
  override hideBanner = true
  ctrl!: ListViewCtrl
  noflagNode!: Node
  myRankItem!: CompetitionRankItem

  override show(): void {
    super.show()
    AudioMgr.inst.playUIOpen()
    this.myRankItem.isSelf = true
    this.myRankItem.data = UserDataMgr.competitionData.myRankData
    this.noflagNode.active = false
    WebSocketMgr.instance.on(ProtoBufId.CMSG_CRESPRANKLIST, this.onRankList, this)
    this.slideIn()
    const { compId } = UserDataMgr.competitionData
    if (GameRankMgr.instance.rankDataIsDirty(RLTCompetition, 0, compId)) {
      WebSocketMgr.instance.ReqGameRank(RLTCompetition, 0, compId)
    } else this.showList()
  }

  private onRankList(page: cmsg.CRespRankList): void {
    if (page.error_code) {
      GameCore.addActionInfo(words_ch.RankWin + page.error_code)
      return
    }
    GameRankMgr.instance.updateRankData(page)
    if (page.ranking_list_type !== RLTCompetition) return
    const own = page.rank_datas.find(({ user_id }) => user_id === GameCore.myUserData.userId)
    if (own) UserDataMgr.competitionData.myRankData = own
    if (page.is_finish) this.showList()
  }

  private showList(): void {
    const { competitionData } = UserDataMgr
    const entries = GameRankMgr.instance.getRankData(RLTCompetition, 0, competitionData.compId)?.rank_datas ?? []
    this.ctrl.removeAllItems()
    this.noflagNode.active = entries.length === 0
    for (const entry of entries) {
      const node = createPrefabNode('prefabs/win/ladder/competitionRankItem')
      if (!node) return
      node.need(CompetitionRankItem).data = entry
      this.ctrl.addItem(node)
    }
    this.ctrl.resizeContent()
    this.myRankItem.data = competitionData.myRankData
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
