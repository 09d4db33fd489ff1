/*
 * Shows two logs in one list, one at a time, as the chosen tab decides. Each log has its own row
 * type and its own DataRows, but both write into logCtrl, so a change of tab empties them before
 * drawing. The entries are read anew from the guild data on each redraw.
 */
import { words_ch } from '#common/texts/words_ch'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Component, Label, type Node } from '#engine'
import type { gamedef } from '#schema/messages'
import type { TabGroup } from '#ui/controls/choices/TabGroup'
import { DataRows } from '#ui/lists/DataRows'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { GuildInfoLogItem } from './GuildInfoLogItem'
import { GuildMemeberLogItem } from './GuildMemeberLogItem'

enum Tab {
  ACTIVE_GUILD = 1,
  ACTIVE_MEMBER = 2,
}

/** News of the members and of the guild, the latest first. */
export class GuildLogs extends Component {
  activeTabGroup!: TabGroup
  logCtrl!: ListViewCtrl
  noFlag!: Node
  /**
   * The list is fetched through a function because logCtrl is not yet set when this field is
   * initialised.
   */
  private readonly members = new DataRows<gamedef.GuildMemberLog, GuildMemeberLogItem, gamedef.GuildMemberLog>({
    list: () => this.logCtrl,
    prefab: 'prefabs/win/guild/guildMemebeLog',
    type: GuildMemeberLogItem,
    // The entry object itself is the key, so two entries with equal contents still count as two.
    keyOf: log => log,
  })
  private readonly guild = new DataRows<gamedef.GuildLog, GuildInfoLogItem, gamedef.GuildLog>({
    list: () => this.logCtrl,
    prefab: 'prefabs/win/guild/guildInfoLog',
    type: GuildInfoLogItem,
    keyOf: log => log,
  })

  override onLoad(): void {
    this.activeTabGroup.node.on('onTabChanged', this.onTabChanged, this)
    this.activeTabGroup.init([
      { label: words_ch.myGuild_Active_tab_2, value: Tab.ACTIVE_MEMBER },
      { label: words_ch.myGuild_Active_tab_1, value: Tab.ACTIVE_GUILD },
    ])
  }

  private onTabChanged(): void {
    // Both are cleared, whichever was shown, so that no row of the other log remains in the shared
    // list.
    this.members.clear()
    this.guild.clear()
    this.redraw()
  }

  redraw(): void {
    const { guildData } = UserDataMgr
    const isOfGuild = this.activeTabGroup.selectedValue === Tab.ACTIVE_GUILD
    // reverse works in place, so it is given a copy; otherwise each redraw would turn the stored
    // log around.
    if (isOfGuild) this.guild.show([...guildData.getGuildLog()].reverse())
    else this.members.show([...guildData.getMemberLog()].reverse())
    this.noFlag.active = (isOfGuild ? guildData.getGuildLog() : guildData.getMemberLog()).length === 0
    this.noFlag.getDeep(Label)!.text = words_ch.guildListEmpty
  }
}
