/*
 * Loads a skeleton in steps and then plays its 'animation' in a loop. The order matters: the atlas
 * text names the pages, and the pages are loaded before the skeleton that uses them. An error in
 * one step ends the chain, so the skeleton does not play, and it is logged in one place. What has
 * been loaded is held by references in GameCore, which onDestroy leaves alone.
 */
import { GameCore } from '#core/GameCore'
import { assets, Component, type Picture, type Skeleton } from '#engine'

const framesASecond = 60

/** Shows a large skeleton whose pages come one after another, so that no frame has to carry them all. */
export class SpineMultiTextureLoader extends Component {
  skeleton!: Skeleton
  /** Of the text that names the pages. */
  atlasPath = 'resruntime/animate/UI/aobing/aobing'
  /** Frames between two pages. */
  loadInterval = 2
  /** Seconds. */
  delay = 0
  private readonly _textures = new Map<string, Picture>()
  private _atlasText = ''
  private _pngNames: string[] = []

  override start(): void {
    if (this.delay > 0) this.after(this.delay, () => this.loadSpineWithMultiTextures())
    else void this.loadSpineWithMultiTextures()
  }

  private async loadSpineWithMultiTextures(): Promise<void> {
    // start does not wait for the result, so an error not caught here would become an unhandled
    // rejection.
    try {
      await this.loadAtlasText()
      this.parsePngNames()
      await this.loadPngsFrameByFrame()
      await this.createSkeletonData()
    } catch (error) {
      console.error('加载失败:', error)
    }
  }

  private async loadAtlasText(): Promise<void> {
    await this.load(this.atlasPath)
    const text = assets.table(this.atlasPath)
    if (typeof text !== 'string') throw new Error(`${this.atlasPath} is no text`)
    GameCore.addResRef(`${this.atlasPath}atlas`, text)
    this._atlasText = text
  }

  private parsePngNames(): void {
    const pages = this._atlasText.split('\n').filter(line => line.endsWith('.png'))
    // The Set drops repeats and keeps the order in which the names first appear.
    this._pngNames = [...new Set(pages.map(line => line.trim()))]
  }

  private async loadPngsFrameByFrame(): Promise<void> {
    for (const [index, name] of this._pngNames.entries()) {
      // The first page comes without a pause. The others wait after the page before has arrived: 2
      // frames are about 0.033 seconds.
      if (index > 0) await new Promise<void>(next => this.after(this.loadInterval / framesASecond, next))
      await this.loadSinglePng(name)
    }
  }

  private async loadSinglePng(name: string): Promise<void> {
    // Pages lie beside the atlas: with a/b/giant as atlasPath, giant2.png is loaded from
    // a/b/giant2.
    const folder = this.atlasPath.slice(0, this.atlasPath.lastIndexOf('/'))
    const path = `${folder}/${name.replace('.png', '')}`
    await this.load(path)
    const picture = GameCore.res.get(path)
    if (!picture) throw new Error(`There is no picture ${path}`)
    GameCore.addResRef(`${path}png`, picture)
    this._textures.set(name, picture)
  }

  /** It finds its pages by their paths. */
  private async createSkeletonData(): Promise<void> {
    // A path without '.atlas', such as the default, stays as it is.
    const path = this.atlasPath.replace('.atlas', '.json')
    await this.load(path)
    this.skeleton.path = path
    // clips is looked at after path is set, and a skeleton without 'animation' counts as a
    // failure.
    if (!('animation' in this.skeleton.clips)) throw new Error(`There is no skeleton ${path}`)
    GameCore.addResRef(path, path)
    this.skeleton.play('animation', { loop: true })
  }

  private load(path: string): Promise<void> {
    return new Promise((loaded, failed) => {
      GameCore.res.load(path, error => (error ? failed(error) : loaded()))
    })
  }

  override onDestroy(): void {
    this._textures.clear()
    this._pngNames = []
  }
}
