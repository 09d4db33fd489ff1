/*
 * Leads an update through two stages, the check and the download, and reports each outcome through
 * the options it was given. `checkUpdate` and `hotUpdate` attach the same listener and start the
 * manager; its events come back to `_hotUpdateCallBack`, which sorts them into callbacks. Finding
 * a new version starts nothing by itself: the owner has to call `hotUpdate`. A failure or a
 * finished update detaches the listener, so a new attempt must attach it again.
 */
import { LocalDataMgr } from '#common/device/LocalDataMgr'
import { hex_md5 } from '#network/MD5'
import {
  type AssetsManager,
  type HotUpdatePlatform,
  type ManifestEntry,
  UpdateEvent,
  type UpdateNotice,
} from './HotUpdatePlatform'

export interface HotUpdateOptions {
  OnVersionInfo(local: string, remote: string): void
  OnNeedToUpdate(code: UpdateEvent): void
  OnNoNeedToUpdate(code: UpdateEvent): void
  /**
   * `mayGoOn` tells whether the game can still be played with the files it has.
   */
  OnUpdateFailed(code: UpdateEvent, mayGoOn: boolean): void
  OnUpdateSucceed(): void
  OnUpdateProgress(notice: UpdateNotice): void
}

enum State {
  None = 0,
  Check = 1,
  Update = 2,
}

/** What the log says of an event; of errors, their names. */
const logLines: Partial<Record<UpdateEvent, string>> = {
  [UpdateEvent.ALREADY_UP_TO_DATE]: '已经和远程版本一致，无须更新',
  [UpdateEvent.NEW_VERSION_FOUND]: '发现新版本,请更新',
  [UpdateEvent.UPDATE_PROGRESSION]: '更新中...',
  [UpdateEvent.UPDATE_FINISHED]: '更新成功',
}

/** Negative when the remote version is newer; versions may have any number of parts. */
export function compareVersions(local: string, remote: string): number {
  const here = local.split('.').map(Number)
  const there = remote.split('.').map(Number)
  for (let i = 0; i < here.length; i++) {
    // A part that the remote version lacks counts as 0, so 1.0.1 against 1.0 gives 1.
    const difference = here[i]! - (there[i] ?? 0)
    if (difference !== 0) return difference
  }
  return there.length > here.length ? -1 : 0
}

/** Replaces the game's files by newer ones through the app's assets manager. */
export class HotUpdate {
  private _assetsMgr: AssetsManager | null = null
  private _state = State.None
  private readonly storagePath: string

  constructor(
    private readonly platform: HotUpdatePlatform,
    private readonly options: HotUpdateOptions,
  ) {
    this.storagePath = `${platform.writablePath()}hotupdate_storage`
    // Without a manifest there is no manager. `checkUpdate` then reports a failure with which the
    // game may go on, and `hotUpdate` does nothing.
    if (!platform.manifest) return
    // The manager calls this when it compares versions, so it is also the place where both are
    // known and can be stored and passed on.
    this._assetsMgr = platform.createManager(platform.manifest, this.storagePath, (local, remote) => {
      console.log(`客户端版本: ${local}, 当前最新版本: ${remote}`)
      LocalDataMgr.setStrogeValueByKey(LocalDataMgr.VERSION, local)
      this.options.OnVersionInfo(local, remote)
      return compareVersions(local, remote)
    })
    this._assetsMgr.onVerify((file, entry) => this.isIntact(file, entry))
  }

  private isIntact(file: string, entry: ManifestEntry): boolean {
    if (entry.compressed || hex_md5(this.platform.readFile(file)) === entry.md5) return true
    // What gets deleted is the copy under the entry's own path in the storage, and only if that
    // path stays inside it. The false tells the manager that the file failed.
    const copy = this.insideStorage(entry.path)
    if (copy && this.platform.exists(copy)) this.platform.removeFile(copy)
    return false
  }

  /** The remote manifest names the path, so it must not lead out of our own folder. */
  private insideStorage(path: string): string | null {
    // Both kinds of slash separate parts. `/etc/hosts` begins with an empty part, `b/../../secret`
    // contains `..`, and `C:\a` begins with a drive; each gives null.
    const parts = path.split(/[\\/]/)
    if (parts[0] === '' || parts.includes('..') || parts[0]!.includes(':')) return null
    return `${this.storagePath}/${path}`
  }

  checkUpdate(): void {
    const manager = this._assetsMgr
    // A missing manager also ends up here, because `?.` then yields undefined.
    if (!manager?.isInited() || !manager.localManifest().isLoaded()) {
      console.log(manager ? '加载本地 manifest 失败 ...' : '请先初始化')
      this._onUpdateFailed(UpdateEvent.ERROR_NO_LOCAL_MANIFEST, true)
      return
    }
    manager.onEvent(notice => this._hotUpdateCallBack(notice))
    this._state = State.Check
    manager.checkUpdate()
  }

  hotUpdate(): void {
    if (!this._assetsMgr) return
    this._assetsMgr.onEvent(notice => this._hotUpdateCallBack(notice))
    this._state = State.Update
    console.log('HotUpdate 开始热更')
    this._assetsMgr.update()
  }

  /** For whoever wonders which files the game runs from. */
  showSearchPath(): void {
    console.log('========================搜索路径========================')
    for (const [i, path] of this.platform.searchPaths().entries()) console.log(`[${i}]: ${path}`)
    console.log('======================================================')
  }

  /** The game runs from the files that came with the app again, once it is restarted. */
  clearHotUpdateStorage(): void {
    this.platform.removeFolder(this.storagePath)
  }

  private _hotUpdateCallBack(notice: UpdateNotice): void {
    const { code, message } = notice
    console.log('HotUpdate Code:', code)
    console.log(`[HotUpdate] ${logLines[code] ?? UpdateEvent[code]}`, message)
    switch (code) {
      case UpdateEvent.ALREADY_UP_TO_DATE:
        this.options.OnNoNeedToUpdate(code)
        break
      case UpdateEvent.NEW_VERSION_FOUND:
        this.options.OnNeedToUpdate(code)
        break
      case UpdateEvent.UPDATE_PROGRESSION:
        // Progress can also be reported during the check, when no download has been agreed to, so
        // it is passed on only in the update stage.
        if (this._state === State.Update) this.options.OnUpdateProgress(notice)
        break
      case UpdateEvent.UPDATE_FINISHED:
        this._onUpdateFinished()
        break
      // Needs a case of its own, or the default branch would report each stored file as a failure.
      case UpdateEvent.ASSET_UPDATED:
        break
      // In these two cases the update has not begun to change files, so the game may go on. Other
      // errors end in the default branch, where it may not.
      case UpdateEvent.ERROR_DOWNLOAD_MANIFEST:
      case UpdateEvent.ERROR_NO_LOCAL_MANIFEST:
        this._onUpdateFailed(code, true)
        break
      default:
        this._onUpdateFailed(code, false)
    }
  }

  private _onUpdateFailed(code: UpdateEvent, mayGoOn: boolean): void {
    // Detached before the owner is told, so that later events of this attempt are not heard, and a
    // retry from within the callback keeps its new listener.
    this._assetsMgr?.onEvent(null)
    this.options.OnUpdateFailed(code, mayGoOn)
  }

  /** The update's folders go first, so that the app finds the new files when it starts again. */
  private _onUpdateFinished(): void {
    const manager = this._assetsMgr!
    manager.onEvent(null)
    const paths = this.platform.searchPaths()
    for (const path of manager.localManifest().searchPaths()) if (!paths.includes(path)) paths.unshift(path)
    // Stored as well as set, because the list in the running app does not outlast a restart by
    // itself.
    LocalDataMgr.setStrogeValueByKey('HotUpdateSearchPaths', JSON.stringify(paths))
    this.platform.setSearchPaths(paths)
    this.options.OnUpdateSucceed()
  }
}
