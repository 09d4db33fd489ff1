/*
 * Gets everything the workshop needs and only then opens its hub. onLoad() queues assets and
 * table, begin() sets up the configuration, and askNext() starts a chain of requests in which each
 * answer triggers the next, until welcome() lifts the loading screen. The answers are stored by
 * the handler in feature.ts; the scene only decides what to ask for next. A lost line or a refusal
 * resumes the chain at the first part still missing.
 */
import { JsonUtil } from '#common/tables/JsonUtil'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { TableDataMgr } from '#core/TableDataMgr'
import { Awaited, assets } from '#engine'
import { WorkShopConfMgr } from '#features/workshop/data/WorkShopConfMgr'
import { WorkShopDataMgr } from '#features/workshop/data/WorkShopDataMgr'
import { ProtoBufId } from '#network/ProtoBufId'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { cmsg, gamedef } from '#schema/messages'
import { AsyncQueue } from '#ui/queues/AsyncQueue'
import { HubScene } from '#ui/scene/HubScene'
import { WinMgr } from '#ui/windows/WinMgr'

const { BASE_DATA, HERO_DESIGN, HERO_VOTE } = cmsg.CReqWorkshopUserData.DataType
const { STATUS_NONE } = gamedef.UserWorkshopHeroDesignInfo.Status
/** After a failure. */
const retrySeconds = 1

/** The home of the hero workshop: it brings its table and the player's data before the hub opens. */
export class WorkShopScene extends HubScene {
  protected override _bgMusicName = ['fight_force']
  protected override _bgUrl = 'workshop/forge'

  override onLoad(): void {
    super.onLoad()
    // Without this, a scene that is not the target would put up the loading screen and start
    // asking the server.
    if (!this.isTargetScene) return
    this.node.add(Awaited, { isLate: true })
    // What does not come leaves nothing to look at here.
    GameCore.showLoading(false, true, '', false)
    const socket = WebSocketMgr.instance
    socket.on(ProtoBufId.CMSG_CRESPWORKSHOPDESIGNHERO, this.onDesignStarted, this)
    socket.on(ProtoBufId.CMSG_CRESPWORKSHOPSAVEHERODESIGNDATA, this.onDesignSaved, this)
    GameCore.on(GameCore.NOTIFY_RECONNECTINFO, this.askAgain, this)
    const steps = new AsyncQueue()
    // A table kept from an earlier visit makes both loading steps needless.
    if (!WorkShopConfMgr.confData) {
      steps.push(next => assets.loadDir('workshop', next))
      steps.push(next => this.loadTable(next))
    }
    steps.complete = () => this.begin()
    steps.play()
  }

  private loadTable(loaded: () => void): void {
    JsonUtil.load(WorkShopConfMgr.ConfName, table => {
      // The answer may come after the scene is gone; then nothing is retried or continued.
      if (!this.alive) return
      if (!table) {
        // loaded() is held back until a table has come, so the queue cannot reach begin() without
        // one.
        this.after(retrySeconds, () => this.loadTable(loaded))
        return
      }
      loaded()
    })
  }

  private begin(): void {
    // Done once: the configuration outlives the scene.
    if (!WorkShopConfMgr.heroDesignData) WorkShopConfMgr.init()
    this.askNext()
  }

  /** Whatever came since the login is not asked for again. */
  private askNext(): void {
    // The types are asked for in rising order: if type 1 was the last, the next request is for 2.
    const { lastReqDataType, userDataFinish } = WorkShopDataMgr.instance
    if (userDataFinish) {
      this.welcome()
      return
    }
    WebSocketMgr.instance.on(ProtoBufId.CMSG_CRESPWORKSHOPUSERDATA, this.onUserData, this)
    WebSocketMgr.instance.ReqWorkShopUserData(lastReqDataType + 1)
  }

  /** What was asked for on the lost line has no answer. */
  private askAgain(): void {
    // Before heroDesignData exists begin() has not run and will ask by itself; once the hub is
    // ready nothing is left to ask for.
    if (!this.isReady && WorkShopConfMgr.heroDesignData) this.askNext()
  }

  /**
   * Base data leads to designs, designs to votes, and votes to the hub. An error repeats the same
   * type after a pause, so no part is skipped.
   */
  private onUserData({ error_code, data_type }: cmsg.CRespWorkshopUserData): void {
    const socket = WebSocketMgr.instance
    // A refusal may not say what it refuses; the store still lacks it.
    const refused = data_type || WorkShopDataMgr.instance.lastReqDataType + 1
    if (error_code) this.after(retrySeconds, () => socket.ReqWorkShopUserData(refused))
    else if (data_type === BASE_DATA) socket.ReqWorkShopUserData(HERO_DESIGN)
    else if (data_type === HERO_DESIGN) socket.ReqWorkShopUserData(HERO_VOTE)
    else {
      // From here on a later answer of this kind must not run welcome() again.
      socket.off(ProtoBufId.CMSG_CRESPWORKSHOPUSERDATA, this.onUserData, this)
      this.welcome()
    }
  }

  protected override openHub(): void {
    WinMgr.showWin(WinMgr.WorkshopWin, WinMgr.Hide)
  }

  private welcome(): void {
    GameCore.hideLoading()
    this.node.need(Awaited).isLate = false
    this.isReady = true
    this.openHub()
    const tables = TableDataMgr.instance
    const { designId = 0, heroId = 0 } = tables.lastGameData ?? {}
    // Used up on the first entry, so the next visit does not lead to the same design again.
    tables.lastGameData = null
    const { heroVoteList } = WorkShopDataMgr.instance
    // An activity may have ended since.
    const isGone = heroVoteList.length > 0 && !heroVoteList.some(each => each.design_id === designId)
    if (!designId || isGone) return
    WinMgr.showWin(WinMgr.HeroVote, WinMgr.Hide)
    WinMgr.showWin(WinMgr.HeroVotingInfo, WinMgr.Hide, heroId, designId)
  }

  private onDesignStarted({ error_code, hero_id }: cmsg.CRespWorkshopDesignHero): void {
    if (error_code) return
    // The store learns of the new design even if the player has left the hub window and no editor
    // opens.
    WorkShopDataMgr.instance.updateHeroDesignStatu(hero_id, STATUS_NONE)
    // Whoever has gone on to something else finds it at the hub.
    if (WinMgr.isPopWin(WinMgr.WorkshopWin)) WinMgr.showWin(WinMgr.HeroDesign, WinMgr.Hide, hero_id)
  }

  private onDesignSaved({ error_code }: cmsg.CRespWorkshopSaveHeroDesignData): void {
    if (error_code) return
    GameCore.addActionInfo(words_ch.herodesign_save_suc_prompt)
    GameCore.addActionInfo(words_ch.herodesign_submited)
  }
}
