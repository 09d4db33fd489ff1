/*
 * Shows one collection with its picture, its name with the number of owned skins, and a warning
 * mark. Setting bookId draws the texts at once and loads the picture; updateView can be called
 * again later without loading it anew.
 */
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Component, type Node, type RichText } from '#engine'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'

/** Between the picture of a collection and the next one there is room for its name. */
const nameHeight = 32

/** One collection of skins on its page. */
export class SkinBookItem extends Component {
  skinImg!: RuntimeImg
  nameText!: RichText
  warningNode!: Node
  nameContent!: Node
  private _bookId = 0

  get bookId(): number {
    return this._bookId
  }
  set bookId(id: number) {
    this._bookId = id
    this.updateView()
    // The name is placed after loading, because its position depends on the picture's size.
    this.skinImg.load(`hero_skinbook/skinbook_${id}`, false, () => this.fitName())
  }

  updateView(): void {
    const { skinData } = UserDataMgr
    const book = HeroDataMgr.getSkinCollectionData(this._bookId)
    const owned = skinData.getHeroOwnCountInBook(this._bookId)
    this.nameText.text = StringUtils.Format(words_ch.heroBook_name, book?.Name ?? '', owned, book?.SkinIds?.length ?? 0)
    this.warningNode.active = skinData.collectionHasCompleteQuest(this._bookId)
  }

  private fitName(): void {
    const { width, height } = this.skinImg.node
    // Puts the name just under the picture. With a height of 200, y is -(200 + 32) / 2 = -116,
    // which is 16 below the lower edge at -100; the node's height becomes 32 + 116 = 148.
    this.nameContent.y = -(height + nameHeight) / 2
    this.node.width = width
    this.node.height = nameHeight + (height + nameHeight) / 2
  }
}
