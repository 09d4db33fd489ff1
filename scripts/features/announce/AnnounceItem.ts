/*
 * Shows one row of the announcement list, with a sign chosen from its title and a red point while
 * it is unread. `init` has to run first, since the red point is looked up by the id stored as the
 * value.
 */
import type { AnnounceConfRow } from '#common/tables/rows'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Label, Node, Sprite } from '#engine'
import { CheckBox } from '#ui/controls/choices/CheckBox'

/** The sign of an announcement by the first word that its title has. */
const signs: [words: RegExp, glyph: string][] = [
  [/赛季|天梯/, 'laurel-crown'],
  [/文明|规范|处罚/, 'shield'],
  [/福利|礼|奖/, 'present'],
  [/更新|维护|修复|平衡/, 'anvil'],
  [/活动|庆典|节/, 'sun'],
  [/欢迎|新手/, 'greek-temple'],
]
const titleColor = 0xb9c3dc
const selectedTitleColor = 0x6a3a10

/** One announcement in the list; its value is the announcement's id. */
export class AnnounceItem extends CheckBox {
  bg!: Sprite
  title!: Label
  titleSub!: Label
  icon!: Sprite
  red!: Node

  init({ id, tabTitle, tabSubTitle = '' }: AnnounceConfRow): void {
    this.value = id
    this.title.text = tabTitle
    // The first matching entry wins: a title with both 赛季 and 更新 gets the laurel crown. Without a
    // match it is the megaphone.
    this.icon.picture = `kit/round_${signs.find(([words]) => words.test(tabTitle))?.[1] ?? 'megaphone'}`
    this.titleSub.text = tabSubTitle
    this.titleSub.node.active = tabSubTitle !== ''
    this.updateRedPoint()
  }

  /**
   * Needed beside the setter: overriding only one accessor would hide the inherited other.
   */
  override get selected(): boolean {
    return super.selected
  }
  override set selected(selected: boolean) {
    super.selected = selected
    this.titleSub.color = selected ? selectedTitleColor : titleColor
  }

  updateRedPoint(): void {
    this.red.active = UserDataMgr.instance.getAnnounceRed(this.value)
  }
}
