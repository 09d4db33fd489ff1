/*
 * Puts a picture or a skeleton figure into its node and makes it fit a box. The show methods
 * decide which of the two an id calls for and note it in isEff; loadImg and play then create the
 * child if there is none and reuse it otherwise. Through isEff, runtimeNode picks the child on
 * which the fit methods work, so isEff must be right before play runs. Pictures are fitted by
 * RuntimeImg while they load, figures by doFit here.
 */
import { ImgFitType } from '#common/GameEnum'
import { chatStickerConfig } from '#common/tables/chatStickers'
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Component, type Node } from '#engine'
import { DynamicEmojiComp } from '#ui/chat/DynamicEmojiComp'
import { createEmojiSpineNode, createRuntimeImg, createSpineNode } from '#ui/prefabs/widgetFactories'
import { RuntimeImg } from './RuntimeImg'
import { RuntimeSpine } from './RuntimeSpine'

interface Size {
  width: number
  height: number
}

const landSize: Size = { width: 435, height: 766 }

/** Shows a thing that is a picture or a moving figure, whichever there is, within the size of its own node. */
export class RuntimeNode extends Component {
  /**
   * Read by doFit. loadImg does not pass it on, so a picture goes by the mode of its own
   * RuntimeImg.
   */
  mFit = ImgFitType.fitAll
  /** A box of its own instead of the node's size. */
  mDiyWH = false
  mBgW = 0
  mBgH = 0
  /**
   * The id shown last, by which showVipEff knows a repeat; clear sets it to 0.
   */
  itemEffid = 0
  isEff = false
  private runtimeSpine: Node | null = null
  private runtimeSprite: Node | null = null

  /** The art of an adventure land, moving or still, as high as the node is. */
  showLandEff(landId: number, asEffect: boolean): void {
    this.itemEffid = landId
    // Has to run before isEff changes: runtimeNode still means the old child here, and left active
    // it would show together with the new one.
    if (this.isEff !== asEffect && this.runtimeNode) this.runtimeNode.active = false
    this.isEff = asEffect
    const height = Math.max(landSize.height, Math.round(this.node.height))
    // Higher nodes have art of their own. For land 3, a height of 900.4 rounds to 900 and gives
    // 3_h900; a height of 700 is raised to 766 and gives plain 3.
    const land = height > landSize.height ? `${landId}_h${height}` : landId
    if (asEffect) this.play(`UI/wsqz/LandId_${land}/skeleton`, { ...landSize, height })
    else this.loadImg(`wsqz/land_${land}`)
  }

  /** An animated chat sticker. */
  showEmojiEff(itemId: number): void {
    this.clear()
    const row = chatStickerConfig().find(({ ItemId }) => ItemId === itemId)
    const node = row && createEmojiSpineNode()
    const sticker = node?.get(DynamicEmojiComp)
    // The node was cleared before this, so an item without a sticker row leaves it empty.
    if (!row || !node || !sticker) return
    this.isEff = true
    this.runtimeSpine = this.node.addChild(node)
    this.node.active = true
    sticker.initData(`UI/dynamic_emoji/dynamic_emoji_${row.ResId}`, 1, row, false, 'animation', false)
  }

  /** A title, border or decoration: moving where there is such a form of it. */
  showVipEff(itemId: number, itemType: number): void {
    // A repeat is skipped only while its child exists; an item for which nothing was made is tried
    // again.
    if (itemId === this.itemEffid && this.runtimeNode) return
    this.clear()
    this.itemEffid = itemId
    const { vipData } = UserDataMgr
    const isSpecial = vipData.specialId.includes(itemId)
    const special = isSpecial ? vipData.getSpecialItemInfo(itemId) : null
    const effect = vipData.getEffPath(itemId) ?? (special && { path: special.effPath, size: special.size })
    // A special item counts as moving even without a path; it then shows nothing, as only other
    // items fall back to a picture.
    this.isEff = isSpecial || !!effect
    if (effect) this.play(effect.path, effect.size)
    else if (!isSpecial) this.loadImg(ItemDataMgr.getResPathByItemType(itemId, itemType))
  }

  /** Shows nothing. */
  clear(): void {
    this.runtimeSpine?.destroy()
    this.runtimeSprite?.destroy()
    this.runtimeSpine = null
    this.runtimeSprite = null
    this.itemEffid = 0
  }

  private get runtimeNode(): Node | null {
    return this.isEff ? this.runtimeSpine : this.runtimeSprite
  }

  private get box(): Size {
    return this.mDiyWH ? { width: this.mBgW, height: this.mBgH } : this.node
  }

  private loadImg(path: string): void {
    this.runtimeSprite ??= createRuntimeImg()
    const image = this.runtimeSprite?.need(RuntimeImg)
    if (!image) return
    this.setParent(image.node)
    image.decRefImmidiate = true
    image.isEnableFit = true
    // Given before load, as RuntimeImg would otherwise take the child's own size for the box.
    image.setParentSize({ width: this.box.width, height: this.box.height })
    image.load(path)
  }

  private play(path: string, size: Size): void {
    this.runtimeSpine ??= createSpineNode()
    const spine = this.runtimeSpine?.need(RuntimeSpine)
    if (!spine) return
    this.setParent(spine.node)
    // The size for which the figure is drawn. doFit divides the box by it, so it must be set
    // first.
    spine.node.width = size.width
    spine.node.height = size.height
    this.doFit()
    spine.loadAndPlay(path, 'animation', true, null, false)
  }

  private setParent(child: Node): void {
    child.active = true
    this.node.active = true
    if (child.parent !== this.node) this.node.addChild(child)
  }

  /** Makes what is shown as large as the box lets it be. */
  doFit(): void {
    if (this.mFit === ImgFitType.fitWidth) this.fitWidth()
    else if (this.mFit === ImgFitType.fitHeigth) this.fitHeigth()
    else this.fitAll()
  }

  fitAuto(): void {
    this.fitAll()
  }

  fitAll(): void {
    const { box, runtimeNode: shown } = this
    if (!shown) return
    // The smaller ratio wins, so that nothing sticks out of the box. For a box of 300 x 300 and a
    // figure of 435 x 766, the height gives 0.39 and the width 0.69, so the height decides and the
    // figure is scaled by 0.39.
    if (box.height / shown.height > box.width / shown.width) this.fitWidth()
    else this.fitHeigth()
  }

  fitHeigth(): void {
    if (this.runtimeNode) this.resize(this.box.height / this.runtimeNode.height)
  }

  fitWidth(): void {
    if (this.runtimeNode) this.resize(this.box.width / this.runtimeNode.width)
  }

  private resize(factor: number): void {
    const { runtimeNode: shown, isEff } = this
    if (!shown) return
    // A figure keeps its width and height and only its scale changes, so fitting it again gives
    // the same result. A picture is resized itself, and fitting it again gives a factor of 1.
    if (isEff) shown.scale = factor
    else Object.assign(shown, { width: shown.width * factor, height: shown.height * factor })
  }

  hide(): void {
    this.node.active = false
  }

  removeThis(): void {
    this.node.destroy()
  }
}
