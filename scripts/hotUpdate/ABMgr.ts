import { assets, scenes } from '#engine'

type Done = (ok: boolean) => void

const nobody: Done = () => {}

/** The folders that the build delivers as bundles. What lies in one is loaded once its bundle is there. */
export class ABMgr {
  private static instance: ABMgr | null = null
  private readonly loaded = new Set<string>()
  /** What was asked for and is held, by its bundle. */
  private readonly held = new Map<string, Set<string>>()

  static getInstance(): ABMgr {
    ABMgr.instance ??= new ABMgr()
    return ABMgr.instance
  }

  loadBundle(name: string, done = nobody): void {
    assets.loadDir(name, ok => {
      if (ok) this.loaded.add(name)
      done(ok)
    })
  }

  /** The files of a build carry their version in their names: only the build's own one can come. */
  loadBundleByHash(name: string, _version: string, done = nobody): void {
    this.loadBundle(name, done)
  }

  /** The bundle's name once it is loaded. */
  getBundle(name: string): string | null {
    return this.loaded.has(name) ? name : null
  }

  /** Code cannot be unloaded; what was held of the bundle is free. */
  removeBundle(name: string): void {
    for (const path of [...(this.held.get(name) ?? [])]) this.relaseBundleRes(name, path)
    this.loaded.delete(name)
  }

  loadRes(bundle: string, path: string, done = nobody): void {
    this.within(bundle, done, () => assets.load(`${bundle}/${path}`, ok => done(ok && this.hold(bundle, path))))
  }

  loadDirRes(bundle: string, folder: string, done = nobody): void {
    this.within(bundle, done, () => assets.loadDir(`${bundle}/${folder}`, done))
  }

  loadScene(bundle: string, scene: string, done = nobody): void {
    this.within(bundle, done, () => scenes.preload(scene, done))
  }

  preloadRes(bundle: string, path: string): void {
    this.within(bundle, nobody, () => assets.load(`${bundle}/${path}`, nobody))
  }

  preloadDirRes(bundle: string, folder: string): void {
    this.loadDirRes(bundle, folder)
  }

  preloadDir(bundle: string): void {
    assets.preloadDir(bundle)
  }

  relaseAllBundle(): void {
    for (const name of [...this.loaded]) this.removeBundle(name)
  }

  relaseBundleRes(bundle: string, path: string): void {
    if (this.held.get(bundle)?.delete(path)) assets.drop(`${bundle}/${path}`)
  }

  private within(bundle: string, done: Done, then: () => void): void {
    if (this.loaded.has(bundle)) then()
    else this.loadBundle(bundle, ok => (ok ? then() : done(false)))
  }

  private hold(bundle: string, path: string): boolean {
    const held = this.held.get(bundle) ?? new Set()
    this.held.set(bundle, held)
    if (!held.has(path)) assets.hold(`${bundle}/${path}`)
    held.add(path)
    return true
  }
}
