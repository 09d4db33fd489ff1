/*
 * Shows a picture by its path in the sprite of the node and keeps a reference to it in GameCore.
 * The loaders for heroes, skins, cards and spirits only build a path; load does the work: it
 * compares, looks up, references, shows, fits and fades, in this order. Two fields carry the state
 * between calls: resName tells whether a request repeats the last one, and _cachePath tells which
 * reference to give back. Fitting needs a box, which is either set through setParentSize or taken
 * from the node before its first picture.
 */
import { ImgFitType } from '#common/GameEnum'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Component, Opacity, type Picture, Sprite, stopTweens, tween } from '#engine'
import { getSkinResId } from '#ui/describe/paths'

export const fadeSeconds = 0.5

/** Called once the picture is shown, on the object that may follow. */
type Then = [done?: (() => void) | null, thisArg?: unknown]

/** Shows pictures by path in the sprite of its node. Sizes are known at once; the pixels follow when they are painted. */
export class RuntimeImg extends Component {
  /** Gives the picture back as soon as another one takes its place, not only at the scene's end. */
  decRefImmidiate = false
  /** Resizes the sprite so that it fits its box. */
  isEnableFit = false
  /**
   * Shown by onLoad, so it has to be set before then.
   */
  preLoadPath = ''
  resName = ''
  private mFit = ImgFitType.fitAuto
  private size: { width: number; height: number } | null = null
  private _cachePath = ''

  override onLoad(): void {
    if (this.preLoadPath) this.load(this.preLoadPath)
  }

  /**
   * Asking for the path already shown calls done at once, with no new fade or fit. When no picture
   * is found, done is not called.
   */
  load(path: string, fade = false, ...[done, thisArg]: Then): void {
    if (path === this.resName) {
      // Whoever hid it sees it again.
      this.node.active ||= this.sprite.picture !== ''
      done?.call(thisArg)
      return
    }
    // The box is noted once, before doFit overwrites the node's width and height. Measured anew
    // each time, the next picture would be fitted to the size of the last one.
    if (this.isEnableFit) this.size ??= { width: this.node.width, height: this.node.height }
    // Has to come before _cachePath is overwritten, because release finds the old reference by it.
    if (this.decRefImmidiate) this.release()
    this.resName = path
    this._cachePath = `resruntime/${path}/spriteFrame`
    const picture = GameCore.res.get(this._cachePath)
    if (!picture) {
      // The setter goes through unLoad, which hides the node and empties resName, so a later
      // request for this path looks it up again.
      this.spriteFrame = null
      return
    }
    GameCore.addResRef(this._cachePath, picture)
    this.node.active = true
    this.sprite.picture = picture.path
    if (this.isEnableFit) this.doFit()
    if (fade) this.fadeIn()
    done?.call(thisArg)
  }

  /** The same picture once more. */
  startLoad(fade = false): void {
    const path = this.resName
    // With resName still set, load would take the path for a repeat and return early.
    this.resName = ''
    this.load(path, fade)
  }

  // By what is shown

  loadHeroHead(heroId: number, fade?: boolean, ...then: Then): void {
    this.load(`hero_head/${UserDataMgr.heroData.getHeroSkinId(heroId, true)}`, fade, ...then)
  }

  /**
   * Hero id 0 leaves what is shown as it is.
   */
  loadByHeroId(heroId: number, fade?: boolean, folder = 'hero/', ...then: Then): void {
    if (heroId) this.loadSkin(UserDataMgr.heroData.getHeroSkinId(heroId), fade, folder, ...then)
  }

  loadGameHeroSkin(skinId: number, fade?: boolean, folder = 'hero/', ...then: Then): void {
    this.loadSkin(skinId, fade, folder, ...then)
  }

  loadSkin(skinId: number, fade?: boolean, folder = 'hero/', ...then: Then): void {
    this.load(folder + getSkinResId(skinId), fade, ...then)
  }

  loadSkinIcon(skinId: number, fade?: boolean, ...then: Then): void {
    this.loadSkin(skinId, fade, 'hero_skin/', ...then)
  }

  loadTransparentSkinById(skinId: number, fade?: boolean, ...then: Then): void {
    this.loadSkin(skinId, fade, 'hero_transparent/', ...then)
  }

  loadFullSkinById(skinId: number, fade?: boolean, ...then: Then): void {
    this.loadSkin(skinId, fade, 'hero_fullscreen/', ...then)
  }

  loadTipsSkinById(skinId: number, fade?: boolean, ...then: Then): void {
    this.loadSkin(skinId, fade, 'hero_big/', ...then)
  }

  /**
   * Cards fade in unless told otherwise; in the other loaders leaving out fade means none.
   */
  loadCard(id: number, fade = true, ...then: Then): void {
    this.load(`card/${id}`, fade, ...then)
  }

  loadHeroSpiritHead(id: number, fade?: boolean, ...then: Then): void {
    this.load(`herospirit_head/${id}`, fade, ...then)
  }

  loadSpiritBig(id: number, fade?: boolean, ...then: Then): void {
    this.load(`herospirit_big/${id}`, fade, ...then)
  }

  loadByHeroSpiritCard(id: number, fade?: boolean, folder = 'herospirit/', ...then: Then): void {
    if (id) this.load(folder + id, fade, ...then)
  }

  loadByHeroSpiritFullSkin(id: number, fade?: boolean, folder = 'herospirit_full/', ...then: Then): void {
    this.load(folder + id, fade, ...then)
  }

  unLoad(): void {
    if (this.decRefImmidiate) this.release()
    this.resName = ''
    this.sprite.picture = ''
    this.node.active = false
  }

  get spriteFrame(): Picture | null {
    return this.sprite.picture ? GameCore.res.get(this.sprite.picture) : null
  }
  /**
   * Takes a picture directly, without a path in resName and without adding a reference.
   */
  set spriteFrame(picture: Picture | null) {
    this.unLoad()
    if (!picture) return
    this.sprite.picture = picture.path
    this.node.active = true
  }

  set gray(grey: boolean) {
    this.sprite.grey = grey
  }

  /**
   * A box given before the first load wins, since load only fills in a missing one.
   */
  setParentSize(size: { width: number; height: number }): void {
    this.size = size
  }

  setFitMode(mode: ImgFitType): void {
    this.mFit = mode
  }

  /**
   * Without a picture or a box, and with fitAll, the node keeps its size.
   */
  doFit(): void {
    const picture = this.spriteFrame
    if (!picture || !this.size || this.mFit === ImgFitType.fitAll) return
    const byWidth = this.size.width / picture.w
    const byHeight = this.size.height / picture.h
    if (this.mFit === ImgFitType.fitAuto) {
      // The side with the smaller ratio decides, so that the whole picture fits. A box of 100 x
      // 200 and a picture of 400 x 400 give 0.25 by width and 0.5 by height: fitWidth, and the
      // node becomes 100 x 100. The choice stays in mFit until setFitMode sets another.
      this.mFit = byHeight > byWidth ? ImgFitType.fitWidth : ImgFitType.fitHeigth
    }
    const scale = this.mFit === ImgFitType.fitWidth ? byWidth : byHeight
    this.sprite.size = 'custom'
    this.node.width = picture.w * scale
    this.node.height = picture.h * scale
  }

  override onDestroy(): void {
    if (this.decRefImmidiate) this.release()
  }

  private get sprite(): Sprite {
    return this.node.need(Sprite)
  }

  private release(): void {
    if (this._cachePath) GameCore.delResRef(this._cachePath)
    // Emptied so that a second call, such as onDestroy after unLoad, does not give the same
    // reference back twice.
    this._cachePath = ''
  }

  private fadeIn(): void {
    const opacity = this.node.get(Opacity) ?? this.node.add(Opacity)
    // A fade still running from the picture before would write to the same opacity.
    stopTweens(opacity)
    opacity.value = 0
    tween(opacity).to(fadeSeconds, { value: 255 }).start()
  }
}
