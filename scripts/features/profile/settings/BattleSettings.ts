/*
 * Keeps the battle page of the settings: six tick boxes and a list of backgrounds. The boxes are
 * drawn from the current settings on load and again at UPDATE_SETTING; a click flips the box first
 * and then writes its new state, either to the local store or to settingData. Backgrounds are
 * filled by a separate call, initGameBgSetting, which also selects one. In a game the options are
 * cut down to those that fit the table.
 */
import { LocalDataMgr } from '#common/device/LocalDataMgr'
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { TableDataMgr } from '#core/TableDataMgr'
import { Component } from '#engine'
import type { CheckBox } from '#ui/controls/choices/CheckBox'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { apart, minThumbSize } from '#ui/look/phones'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { SettingComp } from './SettingComp'

/** From one option to the next. */
export const optionStep = () => apart(60, minThumbSize)

/** What a player may tick for his battles. */
export type BattleOption =
  'skipJinzhi' | 'heroAnimate' | 'openSpellView' | 'openMainAttriView' | 'allowSpectate' | 'operatePrompt'

/** Backgrounds and hints of battles. */
export class BattleSettings extends Component {
  backgrounds!: ListViewCtrl
  boxes!: Record<BattleOption, CheckBox>
  private chosen: SettingComp | null = null

  override onLoad(): void {
    GameCore.on(GameCore.UPDATE_SETTING, this.draw, this)
    this.draw()
    if (GameCore.isInGame) this.suitTable()
  }

  private draw(): void {
    const { settingData } = UserDataMgr
    // This box says the reverse of its flag: disableAutoSkip true leaves it unticked. heroAnimate
    // below is not reversed, since its tick itself means disabled.
    this.boxes.skipJinzhi.selected = !GameCore.disableAutoSkip
    this.boxes.heroAnimate.selected = GameCore.disableHeroAnimate
    this.boxes.openSpellView.selected = settingData.openSpellView > 0
    this.boxes.openMainAttriView.selected = settingData.openMainAttriView > 0
    this.boxes.allowSpectate.selected = settingData.allowSpectate
    this.boxes.operatePrompt.selected = settingData.enableOperatePrompt
  }

  private flip(option: BattleOption): boolean {
    const box = this.boxes[option]
    box.selected = !box.selected
    return box.selected
  }

  clickHeroAnimateBox(): void {
    this.flip('heroAnimate')
    this.storeBattleHabits()
  }

  clickSKipJinzhiBox(): void {
    this.flip('skipJinzhi')
    this.storeBattleHabits()
  }

  /**
   * Writes both values whichever box was clicked, so the clicked box must be flipped before. A
   * ticked skipJinzhi is stored as 0 under its disabling key, a ticked heroAnimate as 1.
   */
  private storeBattleHabits(): void {
    const { heroAnimate, skipJinzhi } = this.boxes
    LocalDataMgr.setStrogeValueByKey(LocalDataMgr.disableHeroAnimate, heroAnimate.selected ? 1 : 0)
    LocalDataMgr.setStrogeValueByKey(LocalDataMgr.disableAutoSkipJInzhi, skipJinzhi.selected ? 0 : 1)
  }

  clickOpenSpellView(): void {
    UserDataMgr.settingData.openSpellView = this.flip('openSpellView') ? 1 : 0
  }

  clickOpenMainAttriView(): void {
    UserDataMgr.settingData.openMainAttriView = this.flip('openMainAttriView') ? 1 : 0
  }

  clickSpectate(): void {
    UserDataMgr.settingData.allowSpectate = this.flip('allowSpectate')
  }

  clickOperatePromptBox(): void {
    UserDataMgr.settingData.enableOperatePrompt = this.flip('operatePrompt')
  }

  /** Only what has a meaning at this table. */
  private suitTable(): void {
    // With a step of 60, allowSpectate stands at -120 in a one-on-one game and at -60 elsewhere,
    // in the row that the hidden openSpellView leaves free.
    const { is1v1All, isTimingGuideMode } = TableDataMgr
    const { operatePrompt, openMainAttriView, openSpellView, allowSpectate } = this.boxes
    operatePrompt.node.active = is1v1All && !isTimingGuideMode
    openMainAttriView.node.active = is1v1All
    openSpellView.node.active = is1v1All
    // It moves up when the one above it is of no use.
    allowSpectate.node.y = (is1v1All ? -2 : -1) * optionStep()
  }

  /** What this device does not offer any more gives way to the usual one, also while nobody looks here. */
  initGameBgSetting(): void {
    // Read before an item is touched, because touchItem overwrites modeBgId.
    const own = UserDataMgr.settingData.modeBgId
    // An entry without loginType or platform fits all of them. The filters make a new array, so
    // sorting leaves the table's own order alone.
    const open = ModeDataMgr.mode_battle_bg
      .filter(({ loginType }) => !loginType || loginType === GameCore.loginType)
      .filter(({ platform }) => !platform || platform === GameCore.platform)
      .sort((a, b) => a.sortIndex - b.sortIndex)
    const items = open.flatMap(({ id, bgName }) => {
      const item = createPrefabNode('prefabs/win/setting/settingItem')?.need(SettingComp)
      if (!item) return []
      item.bgId = id
      item.modeName.text = bgName
      item.node.on('click', () => this.touchItem(item))
      this.backgrounds.addItem(item.node)
      return [item]
    })
    this.backgrounds.resizeContent()
    // With 3, 1 and 5 on offer in that order and 4 stored, nothing matches, so 3 is selected and
    // stored in place of 4. An empty list changes nothing.
    const first = items.find(({ bgId }) => bgId === own) ?? items[0]
    if (first) this.touchItem(first)
  }

  private touchItem(item: SettingComp): void {
    // The old choice is unmarked and the new one marked; on a first choice null is skipped, and
    // touching the chosen item again leaves it marked.
    for (const other of [this.chosen, item]) {
      if (other) other.selected = other.isUse = other === item
    }
    this.chosen = item
    UserDataMgr.settingData.modeBgId = item.bgId
  }
}
