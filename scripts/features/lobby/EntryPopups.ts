import { LocalDataMgr } from '#common/device/LocalDataMgr'
import { HandlerData } from '#common/HandlerData'
import { UserConfMgr } from '#common/tables/UserConfMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { app, assets, loop, type Node, scenes } from '#engine'
import { QuestDataMgr } from '#features/quest/data/QuestDataMgr'
import { TaskQueue } from '#ui/queues/TaskQueue'
import { whenFree } from '#ui/queues/whenFree'
import type { OpenFlag } from '#ui/windows/OpenWindows'
import type { ArgsOf, WindowKey } from '#ui/windows/WindowKeys'
import { WinMgr } from '#ui/windows/WinMgr'

const { None, Hide } = WinMgr
const alone = (closed: HandlerData): [HandlerData] => [closed]
/** Smaller numbers come first. */
const priority = { first: 0, level: 1, feature: 100, offer: 1000 }
const secondsForNextDayReward = 1800

/** What the lobby has to tell a player who comes in, one window after another. */
export class EntryPopups {
  private readonly queue = new TaskQueue()
  /** Windows that are queued or open already, so that none is queued twice. */
  private readonly told = new Set<WindowKey>()
  /** Open already, but their buttons wait for their turn. */
  private readonly opening = new Set<number>()
  /** Rises when the player goes somewhere himself: what was waiting then does not open any more. */
  private round = 0

  constructor(private readonly lobby: { functionBtnOpen(id: number): void }) {}

  fill(): void {
    this.pushOffer()
    this.pushFeatures()
    if (GameCore.myUserData.levelUpgradeInfo) this.push(priority.level, WinMgr.levelUpgradeWin, None, alone)
    if (UserDataMgr.guildData.isJoin) this.push(priority.first, WinMgr.GuildJoinWin, None, alone)
    if (UserDataMgr.competitionData.promptNeedShow) {
      this.push(priority.first, WinMgr.competitionPromptWin, None, closed => [true, closed])
    }
    this.pushWegame()
    this.pushNextDayReward()
    loop.nextFrame(() => this.queue.executeNextTask())
  }

  /** The player went somewhere himself. */
  clear(): void {
    this.round++
    this.queue.clearTask()
    this.told.clear()
    for (const id of this.opening) this.openButton(id)
  }

  private openButton(id: number): void {
    this.opening.delete(id)
    this.lobby.functionBtnOpen(id)
  }

  private push<Key extends WindowKey>(
    order: number,
    key: Key,
    flag: OpenFlag,
    args: (closed: HandlerData) => ArgsOf<Key>,
    remember?: () => void,
  ): void {
    if (this.told.has(key)) return
    this.told.add(key)
    this.queue.pushTask(done => {
      const closed = () => {
        this.told.delete(key)
        done()
      }
      this.open(key, flag, args(new HandlerData(closed)), closed, remember)
    }, order)
  }

  /**
   * A window that is missing must not hold the others; nobody asked for it, so nobody hears of it. What is shown only
   * once is remembered when it is seen: whoever went away before its turn sees it when he is back.
   */
  private open<Key extends WindowKey>(
    key: Key,
    flag: OpenFlag,
    args: ArgsOf<Key>,
    done: () => void,
    remember?: () => void,
  ): void {
    const { round } = this
    const show = () => {
      if (round !== this.round) return
      const window = assets.has(key) ? WinMgr.showWin(key, flag, ...args) : null
      if (window) this.untilSeen(window.node, remember)
      else done()
    }
    // One of them may have led to a window, which the player looks at first.
    assets.load(key, () => whenFree(show, () => !WinMgr.hasPopup))
  }

  /** As long as it is being painted the player sees the lobby: a tap means what he sees there, and the window comes later. */
  private untilSeen(window: Node, seen?: () => void): void {
    const giveWay = () => {
      if (!scenes.isSeen(scenes.root) || !window.shown) return
      this.clear()
      WinMgr.closeWin(window)
    }
    app.on('early', giveWay)
    loop.whenSeen(() => {
      app.off('early', giveWay)
      if (window.alive) seen?.()
    })
  }

  private pushOffer(): void {
    const offer = UserDataMgr.activityData.hasTiggerGift()
    if (offer <= 0 || LocalDataMgr.getStorageValue(LocalDataMgr.Tigger_Gift, true) === offer) return
    this.push(priority.offer, WinMgr.ACTIVITYTIGGER, Hide, alone, () =>
      LocalDataMgr.setStrogeValueByKey(LocalDataMgr.Tigger_Gift, offer, true),
    )
  }

  private pushFeatures(): void {
    const player = UserDataMgr.instance
    if (!player.guideData.isFinishAll) return
    for (const id of UserConfMgr.getFuncIds()) {
      if (UserConfMgr.getFunctionOpenLevel(id) > GameCore.myUserData.level || player.checkIsFunctionOpen(id)) continue
      player.openFuncByType(id)
      this.opening.add(id)
      const announced = UserConfMgr.getFunctionOpenById(id)?.isPopWin
      this.queue.pushTask(done => this.showFeature(id, !!announced, done), priority.feature)
    }
  }

  private showFeature(id: number, announced: boolean, done: () => void): void {
    if (!announced) {
      this.openButton(id)
      done()
      return
    }
    const closed = () => {
      this.openButton(id)
      loop.after(0.5, done)
    }
    this.open(WinMgr.levelFuncOpenWin, Hide, [new HandlerData(closed), id], closed)
  }

  private pushWegame(): void {
    const quest = QuestDataMgr.getWeGameQuest()
    const { questData } = UserDataMgr
    if (WinMgr.hasPopup || quest <= 0 || !questData.questIsComplete(quest) || questData.getRewardedQuestById(quest)) {
      return
    }
    if (LocalDataMgr.getStorageValue(LocalDataMgr.Wegame, true) === 1) return
    this.push(priority.first, WinMgr.wegame, Hide, alone, () =>
      LocalDataMgr.setStrogeValueByKey(LocalDataMgr.Wegame, 1, true),
    )
  }

  private pushNextDayReward(): void {
    const shown = LocalDataMgr.getStrogeValueByKey(LocalDataMgr.mrfl_shown, true)
    const isWaiting = !!UserDataMgr.questData.getQuestById(QuestDataMgr.Quest_reward_tomorrow)
    if (!isWaiting || shown || GameCore.onlineSecond <= secondsForNextDayReward) return
    this.push(priority.first, WinMgr.RewardTomorrowWin, None, alone)
  }
}
