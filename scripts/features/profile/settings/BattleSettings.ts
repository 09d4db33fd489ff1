import { ModeDataMgr } from '#common/ModeDataMgr'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { TableDataMgr } from '#core/TableDataMgr'
import { UserDataMgr } from '#core/UserDataMgr'
import { Component } from '#engine'
import type { CheckBox } from '#ui/controls/CheckBox'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { createPrefabNode } from '#ui/windows/createPrefabNode'
import { type BattleOptionName, battleOptions } from './battleOptions'
import { SettingComp } from './SettingComp'

const names = Object.keys(battleOptions) as BattleOptionName[]
/** Where the fifth option stands, and where it moves up when those above it are of no use. */
const spectateY = { last: -120, second: -60 }

/** Backgrounds and hints of battles. */
export class BattleSettings extends Component {
  backgrounds!: ListViewCtrl
  boxes!: Record<BattleOptionName, CheckBox>
  private chosen: SettingComp | null = null

  override onLoad(): void {
    GameCore.on(GameCore.UPDATE_SETTING, this.draw, this)
    for (const name of names) this.boxes[name].node.on('click', () => this.toggle(name))
    this.draw()
    this.showBackgrounds()
    if (GameCore.isInGame) this.suitTable()
  }

  private draw(): void {
    for (const name of names) this.boxes[name].selected = battleOptions[name].isOn()
  }

  private toggle(name: BattleOptionName): void {
    AudioMgr.inst.playClick()
    const option = battleOptions[name]
    option.set(!option.isOn())
    this.draw()
  }

  /** Only what has a meaning at this table. */
  private suitTable(): void {
    const { is1v1All, isTimingGuideMode } = TableDataMgr
    const { operatePrompt, openMainAttriView, openSpellView, allowSpectate } = this.boxes
    operatePrompt.node.active = is1v1All && !isTimingGuideMode
    openMainAttriView.node.active = is1v1All
    openSpellView.node.active = is1v1All
    allowSpectate.node.y = is1v1All ? spectateY.last : spectateY.second
  }

  private showBackgrounds(): void {
    const own = UserDataMgr.settingData.modeBgId
    const open = ModeDataMgr.mode_battle_bg
      .filter(({ loginType }) => !loginType || loginType === GameCore.loginType)
      .filter(({ platform }) => !platform || platform === GameCore.platform)
      .sort((a, b) => a.sortIndex - b.sortIndex)
    const items = open.flatMap(({ id, bgName }) => {
      const item = createPrefabNode('prefabs/win/setting/settingItem')?.need(SettingComp)
      if (!item) return []
      item.bgId = id
      item.modeName.text = bgName
      item.node.on('click', () => this.choose(item))
      this.backgrounds.addItem(item.node)
      return [item]
    })
    this.backgrounds.resizeContent()
    const first = items.find(({ bgId }) => bgId === own) ?? items[0]
    if (first) this.choose(first)
  }

  private choose(item: SettingComp): void {
    for (const other of [this.chosen, item]) {
      if (other) other.selected = other.isUse = other === item
    }
    this.chosen = item
    UserDataMgr.settingData.modeBgId = item.bgId
  }

  override onDestroy(): void {
    GameCore.removeAll(this)
  }
}
