/*
 * Makes a tab for each open mode of a group and keeps at most one selected. Touches and the first
 * choice both end in selectTab, which moves the mark and reports the mode through onSelect.
 */
import type { ModeFilterType } from '#common/GameEnum'
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { words_ch } from '#common/texts/words_ch'
import type { Node } from '#engine'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { WinMgr } from '#ui/windows/WinMgr'
import { ModeChoice } from './ModeChoice'
import { ModeTab } from './ModeTab'

/** The open modes of one group, of which the player selects one. */
export class ModeTabs {
  private tabs: ModeTab[] = []
  private _lastselectedTab: ModeTab | null = null

  constructor(private readonly onSelect: (modeId: number) => void) {}

  /** Without the wanted mode the group's first one is selected, if it is open. */
  initTabs(container: Node, group: ModeFilterType, wanted: number): void {
    const ids = ModeDataMgr.getModeIdsByFilter(group)
    const open = ids.filter(id => {
      const mode = ModeDataMgr.getModeByid(id)
      return mode && !mode.IsHide && !mode.IsAllowCreateTable && ModeDataMgr.modeIsOpen(id, false)
    })
    // Up to three tabs are high; from the fourth on all are low.
    const isLow = open.length > 3
    this.tabs = open.map(id => {
      const tab = createPrefabNode(`prefabs/win/ladder/${isLow ? 'lowModeTab' : 'modeTab'}`)!.need(ModeTab)
      tab.mode = ModeDataMgr.getModeByid(id)!
      tab.node.on('click', () => this.onTouchTab(tab), this)
      container.addChild(tab.node)
      return tab
    })
    // For ids 3 and 5, a wanted 9 falls back to 3; if 3 is not open, nothing is selected and
    // onSelect is not called, even if 5 is open.
    const first = this.tabs.find(tab => tab.value === wanted) ?? this.tabs.find(tab => tab.value === ids[0])
    if (first) this.selectTab(first)
  }

  private onTouchTab(tab: ModeTab): void {
    // Before any selection the mode is 0. In a team the touch only asks to leave; confirming does
    // not change the tab here.
    if (new ModeChoice(this._lastselectedTab?.value).isInTeam) {
      WinMgr.ask(words_ch.teamleave_confirm, () => WebSocketMgr.instance.ReqTeamLeave())
    } else this.selectTab(tab)
  }

  private selectTab(tab: ModeTab): void {
    // Keeps a repeated touch from calling onSelect again.
    if (tab === this._lastselectedTab) return
    if (this._lastselectedTab) this._lastselectedTab.selected = false
    this._lastselectedTab = tab
    tab.selected = true
    this.onSelect(tab.value)
  }

  /** Levels and ranks change in games and other windows. */
  updateNotes(): void {
    for (const tab of this.tabs) tab.updateNote()
  }
}
