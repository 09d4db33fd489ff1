/** One file of a manifest. */
export interface ManifestEntry {
  compressed: boolean
  md5: string
  path: string
  size: number
}

export enum UpdateEvent {
  ERROR_NO_LOCAL_MANIFEST,
  ERROR_DOWNLOAD_MANIFEST,
  ERROR_PARSE_MANIFEST,
  NEW_VERSION_FOUND,
  ALREADY_UP_TO_DATE,
  UPDATE_PROGRESSION,
  ASSET_UPDATED,
  ERROR_UPDATING,
  UPDATE_FINISHED,
  UPDATE_FAILED,
  ERROR_DECOMPRESS,
}

export interface UpdateNotice {
  code: UpdateEvent
  message: string
  downloadedBytes: number
  totalBytes: number
  /** Downloaded share, 0 to 1. */
  percent: number
}

/** Compares and downloads the files that two manifests name. */
export interface AssetsManager {
  isInited(): boolean
  localManifest(): { isLoaded(): boolean; searchPaths(): string[] }
  onVerify(accept: (file: string, entry: ManifestEntry) => boolean): void
  onEvent(handler: ((notice: UpdateNotice) => void) | null): void
  checkUpdate(): void
  update(): void
}

/** What an app that can replace its own files offers; a browser gets new files by itself and offers none. */
export interface HotUpdatePlatform {
  /** Path of the manifest that was shipped with the app. */
  manifest: string
  writablePath(): string
  searchPaths(): string[]
  setSearchPaths(paths: string[]): void
  readFile(path: string): Uint8Array
  exists(path: string): boolean
  removeFile(path: string): void
  removeFolder(path: string): void
  createManager(manifest: string, storage: string, compare: (local: string, remote: string) => number): AssetsManager
  endGame(): void
  restartGame(): void
}
