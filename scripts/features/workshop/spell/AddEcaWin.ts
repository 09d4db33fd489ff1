/*
 * Leads through a tree of options: the tabs hold the groups, the first list the options of a
 * group, the second what lies below the one picked. Each tap goes through select(), which keeps a
 * single chosen id and derives button, preview, hint and ticks from it. Confirming only announces
 * the choice through GameCore and closes; the skill itself is changed by whoever listens.
 */
import { EcaType } from '#common/GameEnum'
import { StringUtils } from '#common/texts/StringUtils'
import { word, words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import type { Label, RichText } from '#engine'
import { ActivityWindow } from '#features/workshop/ActivityWindow'
import { WorkShopConfMgr } from '#features/workshop/data/WorkShopConfMgr'
import { client } from '#schema/messages'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import type { TabGroup } from '#ui/controls/choices/TabGroup'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { OptionItem } from './OptionItem'

/** Picks a part of a skill from the tree of all that there are. */
export class AddEcaWin extends ActivityWindow {
  override isBlur = true
  override updateCurrency = false
  titleLabel!: Label
  tabGroup!: TabGroup
  firstChildCtrl!: ListViewCtrl
  secChildCtrl!: ListViewCtrl
  priviewText!: RichText
  /** What is still to be chosen. */
  hint!: Label
  confirmBtn!: CommonBtn
  private _ecaType = EcaType.Action
  private _parentOptionId = 0
  private _selectedOptionId = 0

  override show(type = EcaType.Action, parentOptionId = 0): void {
    super.show()
    this._ecaType = type
    this._parentOptionId = parentOptionId
    this.titleLabel.text = StringUtils.Format(words_ch.addEca_title, word(`eca_${type}`))
    // Bound before init, so that a tab change reported while the tabs are being filled is not
    // missed.
    this.tabGroup.node.on('onTabChanged', this.onGroup, this)
    // The type serves as an option id here: its children in the tree are the groups.
    const groups = WorkShopConfMgr.getChildOptionIds(type) ?? []
    this.tabGroup.init(
      groups.map(value => ({ value, label: WorkShopConfMgr.getOptionData(value)?.Name ?? '' })),
      0,
      false,
    )
  }

  private onGroup(groupId: number): void {
    // The old choice goes first, so that nothing from the former group can still be confirmed. The
    // second list then stays empty until an option with children is picked.
    this.select(0)
    this.secChildCtrl.removeAllItems()
    this.fill(this.firstChildCtrl, groupId)
  }

  private fill(list: ListViewCtrl, optionId: number): void {
    list.removeAllItems()
    for (const id of WorkShopConfMgr.getChildOptionIds(optionId) ?? []) {
      // Both a forbidden option and a prefab that cannot be made give an empty item, which is
      // skipped.
      const item = this.mayFollow(id) && createPrefabNode('workshop/prefabs/optionItem')?.need(OptionItem)
      if (!item) continue
      item.optionId = id
      item.node.on('click', () => this.select(id))
      list.addItem(item.node)
    }
    list.resizeContent()
  }

  /** What follows another action leads to no further one. */
  private mayFollow(optionId: number): boolean {
    // Without a parent everything is offered. With one, options whose parameters include an action
    // are left out, which keeps the chain at two. An option without a row, such as a mere branch,
    // stays.
    if (!this._parentOptionId) return true
    const row = WorkShopConfMgr.getEcaData(this._ecaType, optionId)
    return !row?.Params?.includes(WorkShopConfMgr.PARAMETERID_ACTION)
  }

  private select(optionId: number): void {
    // Tapping the chosen option again changes nothing, but 0 always passes, so a reset works even
    // when nothing was chosen.
    if (optionId && optionId === this._selectedOptionId) return
    this._selectedOptionId = optionId
    const row = WorkShopConfMgr.getEcaData(this._ecaType, optionId)
    this.confirmBtn.interactable = !!row
    this.priviewText.text = row
      ? WorkShopConfMgr.getPreview(new client.WorkShopECAItemData({ ecaType: row.Type, optionId }))
      : ''
    // Three cases: nothing chosen asks for a first choice, a branch without a row asks for one on
    // the right, and a row needs no hint.
    const missing = optionId ? words_ch.workshop_choose_right : words_ch.workshop_choose
    this.hint.text = row ? '' : missing
    if (WorkShopConfMgr.getChildOptionIds(optionId)) this.fill(this.secChildCtrl, optionId)
    // Done after the second list is filled, so that its new items are marked too.
    const chosen = WorkShopConfMgr.getParentOptionIds(optionId)
    for (const node of [...this.firstChildCtrl.items, ...this.secChildCtrl.items]) {
      const item = node.need(OptionItem)
      item.selected = chosen.includes(item.optionId)
    }
  }

  clickComfirm(): void {
    GameCore.emit(GameCore.ADD_ECA, this._selectedOptionId, this._ecaType, this._parentOptionId)
    this.handleClose()
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'workshop/prefabs/addEcaWin': Parameters<AddEcaWin['show']>
  }
}
