/*
 * Runs `HotUpdate` against a fake app that is platform and assets manager in one. A test starts
 * the check, lets the fake report events through `says`, and looks at which of the `told`
 * callbacks were called and what happened to files and search paths. App, callbacks and local
 * storage are made anew before each test.
 */
import { beforeEach, expect, type Mock, test, vi } from 'vitest'
import { LocalDataMgr } from '#common/device/LocalDataMgr'
import { MemoryStorage } from '#common/device/storage'
import { hex_md5 } from '#network/MD5'
import { compareVersions, HotUpdate, type HotUpdateOptions } from './HotUpdate'
import {
  type AssetsManager,
  type HotUpdatePlatform,
  type ManifestEntry,
  UpdateEvent,
  type UpdateNotice,
} from './HotUpdatePlatform'

/** An app with files of its own, and a manager that tells what the test says. */
class FakeApp implements HotUpdatePlatform, AssetsManager {
  manifest = 'project.manifest'
  readonly files = new Map<string, Uint8Array>()
  readonly paths = ['@assets/']
  /**
   * The callbacks that `HotUpdate` hands over are kept, so that a test can call them as a real
   * manager would.
   */
  compare!: (local: string, remote: string) => number
  accept!: (file: string, entry: ManifestEntry) => boolean
  private hear: ((notice: UpdateNotice) => void) | null = null
  loaded = true

  writablePath = () => '/data/'
  searchPaths = () => this.paths
  setSearchPaths = vi.fn()
  /**
   * A file that does not exist reads as empty bytes instead of throwing.
   */
  readFile = (path: string) => this.files.get(path) ?? new Uint8Array()
  exists = (path: string) => this.files.has(path)
  removeFile = (path: string) => void this.files.delete(path)
  removeFolder = vi.fn()
  createManager(_manifest: string, _storage: string, compare: FakeApp['compare']): AssetsManager {
    this.compare = compare
    return this
  }
  endGame = vi.fn()
  restartGame = vi.fn()

  isInited = () => true
  localManifest = () => ({ isLoaded: () => this.loaded, searchPaths: () => ['hotupdate_storage/'] })
  onVerify(accept: FakeApp['accept']): void {
    this.accept = accept
  }
  onEvent(hear: FakeApp['hear']): void {
    this.hear = hear
  }
  checkUpdate = vi.fn()
  update = vi.fn()

  says(code: UpdateEvent): void {
    // Reaches nobody once `HotUpdate` has set its listener to null, as it does after a failure or
    // a finished update.
    this.hear?.({ code, message: '', downloadedBytes: 0, totalBytes: 0, percent: 0 })
  }
}

let app: FakeApp
let told: { [Name in keyof HotUpdateOptions]: Mock<HotUpdateOptions[Name]> }

beforeEach(async () => {
  vi.spyOn(console, 'log').mockReturnValue()
  // Must be open before an update finishes, because the new search paths are stored through it.
  await LocalDataMgr.open(new MemoryStorage(), Promise.resolve(null))
  app = new FakeApp()
  told = {
    OnVersionInfo: vi.fn(),
    OnNeedToUpdate: vi.fn(),
    OnNoNeedToUpdate: vi.fn(),
    OnUpdateFailed: vi.fn(),
    OnUpdateSucceed: vi.fn(),
    OnUpdateProgress: vi.fn(),
  }
})

const started = () => {
  const update = new HotUpdate(app, told)
  update.checkUpdate()
  return update
}

// Parts compare as numbers: 10 is more than 9, though as text it would come first. An additional
// part on the remote side makes that version newer.
test.each([
  ['1.0.0.10', '1.0.0.9', false],
  ['1.0.0', '1.0.0.1', true],
  ['1.0.2.9', '1.0.3.0', true],
  ['1.0.0.0', '1.0.0.0', false],
])('%s against %s: update %s', (local, remote, newer) => {
  expect(compareVersions(local, remote) < 0).toBe(newer)
})

// Of these three only a manifest that could not be fetched leaves the installed game usable.
test.each([
  [UpdateEvent.ERROR_DOWNLOAD_MANIFEST, true],
  [UpdateEvent.ERROR_PARSE_MANIFEST, false],
  [UpdateEvent.ERROR_DECOMPRESS, false],
])('failure %i: the game may go on %s', (code, mayGoOn) => {
  started()
  app.says(code)
  expect(told.OnUpdateFailed).toHaveBeenCalledWith(code, mayGoOn)
})

test('without its own manifest the game goes on as it is', () => {
  app.loaded = false
  started()
  expect(told.OnUpdateFailed).toHaveBeenCalledWith(UpdateEvent.ERROR_NO_LOCAL_MANIFEST, true)
  expect(app.checkUpdate).not.toHaveBeenCalled()
})

test('new files are found first after the restart', () => {
  const update = started()
  app.says(UpdateEvent.NEW_VERSION_FOUND)
  update.hotUpdate()
  app.says(UpdateEvent.UPDATE_FINISHED)
  // The update's folder has to stand before the app's own, since the first path that has a file
  // wins.
  const paths = ['hotupdate_storage/', '@assets/']
  expect(app.setSearchPaths).toHaveBeenCalledWith(paths)
  expect(JSON.parse(LocalDataMgr.getStrogeValueByKey('HotUpdateSearchPaths'))).toEqual(paths)
  expect(told.OnUpdateSucceed).toHaveBeenCalledTimes(1)
})

test('a damaged file is removed from the storage, and nothing outside of it', () => {
  started()
  const bytes = new TextEncoder().encode('good')
  // Unless a hash is given, 'other' stands in its place and matches no content, so the file counts
  // as damaged.
  const entry = (path: string, md5 = 'other') => ({ path, md5, compressed: false, size: 4 })
  app.files.set('downloaded', bytes)
  for (const path of ['/data/hotupdate_storage/a.js', '/data/secret', '/etc/hosts']) app.files.set(path, bytes)
  expect(app.accept('downloaded', entry('a.js', hex_md5(bytes)))).toBe(true)
  // All four are refused, but only `a.js` names a place inside the storage, so it alone is
  // deleted. The others would lead to files that must still be there at the end.
  for (const path of ['a.js', '../secret', '/etc/hosts', 'b/../../secret']) {
    expect(app.accept('downloaded', entry(path))).toBe(false)
  }
  expect([...app.files.keys()]).toEqual(['downloaded', '/data/secret', '/etc/hosts'])
})
