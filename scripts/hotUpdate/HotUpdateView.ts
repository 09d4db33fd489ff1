/*
 * Shows how far the launch has come and asks the player to confirm whenever the launch cannot
 * simply go on. `init` builds a `HotUpdate` with callbacks and starts the check; depending on the
 * outcome they lead to `done`, to a restart or to the end of the app. The preload then reuses the
 * same bar through `loadResProgress` and the same dialog through `askRetry`.
 */
import { LocalDataMgr } from '#common/device/LocalDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { newBuild } from '#core/server/newBuild'
import { Component, type Label, type Progress } from '#engine'
import type { ConfirmHotWin } from './ConfirmHotWin'
import { HotUpdate } from './HotUpdate'
import type { HotUpdatePlatform, UpdateNotice } from './HotUpdatePlatform'

/**
 * Units of 1024 with one decimal: 1572864 bytes become "1.5".
 */
const megabytes = (bytes: number) => (bytes / 1024 / 1024).toFixed(1)
/**
 * Rounds up, so a share of 0.123 shows 13% and 0.991 already shows 100%.
 */
const percent = (share: number) => `${Math.ceil(share * 100)}%`

/** The progress of the launch: first of the update, then of the preload. */
export class HotUpdateView extends Component {
  /** The app's way to replace its files; a browser has none. */
  static platform: HotUpdatePlatform | null = null

  versionLabel!: Label
  updateProgress!: Progress
  lbHotDesc!: Label
  lbProgress!: Label
  tipsDialog!: ConfirmHotWin
  private severVersion = '1.0.0.0'
  private mHot: HotUpdate | null = null

  /** Calls back when the game may go on. An update that succeeded restarts it instead. */
  init(done: () => void): void {
    this.versionLabel.text = ''
    this.updateProgress.value = 0
    this.tipsDialog.node.active = false
    const platform = HotUpdateView.platform
    if (!platform) {
      done()
      return
    }
    this.mHot = new HotUpdate(platform, {
      OnVersionInfo: (local, remote) => {
        this.versionLabel.text = `${words_ch.HotUpdateView5}${local}, ${words_ch.HotUpdateView8}${remote}`
        // Kept until `OnUpdateSucceed`, which stores it as the version on this device.
        this.severVersion = remote
      },
      OnUpdateProgress: notice => this.showDownload(notice),
      OnNeedToUpdate: () => {
        this.lbHotDesc.text = StringUtils.Format(words_ch.hotUpdateLab, 0)
        this.mHot?.hotUpdate()
      },
      OnNoNeedToUpdate: () => {
        this.lbHotDesc.text = words_ch.hotNotUpdate
        done()
      },
      OnUpdateFailed: (_code, mayGoOn) => {
        this.lbHotDesc.text = words_ch.hotUpdateFaild
        // With `mayGoOn` a confirmation continues the launch through `done`; otherwise it ends the
        // app.
        this.tell(words_ch.HotUpdateView6, mayGoOn ? done : () => this.btnRestart())
      },
      OnUpdateSucceed: () => {
        this.lbHotDesc.text = words_ch.hotUpdateSuccess
        this.lbProgress.text = percent(1)
        // Written before the dialog opens, because confirming restarts the game.
        LocalDataMgr.setStrogeValueByKey(LocalDataMgr.VERSION, this.severVersion)
        this.tell(words_ch.HotUpdateView7, () => platform.restartGame())
      },
    })
    // Comes after the assignment to `mHot`: both the check and `OnNeedToUpdate` reach the updater
    // through that field and do nothing while it is null.
    this.onCheckUpdate()
  }

  onCheckUpdate(): void {
    this.mHot?.checkUpdate()
  }

  /** Ends the app: the game cannot go on. */
  btnRestart(): void {
    HotUpdateView.platform?.endGame()
  }

  loadResProgress(share: number): void {
    this.lbHotDesc.text = words_ch.loadResDesc
    this.updateProgress.value = share
    this.lbProgress.text = percent(share)
  }

  /** Something could not be loaded: the game waits until the player tries again. */
  askRetry(name: string, retry: () => void): void {
    // While a new build waits, `retry` is dropped and confirming asks the host to restart; a host
    // without `restart` does nothing.
    if (newBuild.waits) {
      this.tell(words_ch.restartForUpdateConfirm, () => GameCore.nativeAPI.restart?.())
      return
    }
    this.tell(StringUtils.Format(words_ch.loaderr, name), retry)
  }

  private tell(text: string, next: () => void): void {
    this.tipsDialog.show(text, { btnName: words_ch.confirm, callback: next })
  }

  private showDownload({ downloadedBytes, totalBytes, percent: share }: UpdateNotice): void {
    // The bar takes the nearest hundredth while the text rounds up: 0.123 gives 0.12 and "13%".
    this.updateProgress.value = Math.round(share * 100) / 100
    this.lbHotDesc.text = StringUtils.Format(
      words_ch.hotUpdateProgress,
      megabytes(downloadedBytes),
      megabytes(totalBytes),
    )
    this.lbProgress.text = percent(share)
  }
}
