/*
 * Lets the player choose a flag, an emblem and a way of joining for the guild, and sends the three
 * together. Showing fills the two sliders and the box from the guild's data; each choice then
 * updates its picture, if it has one, and compares all choices with what the guild has now. The
 * sliders work with item ids while the guild stores effect ids, so ids are translated on the way
 * in and out.
 */
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import { word } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Label } from '#engine'
import { showArms, showEmblem, showFlag } from '#features/guild/join/arms'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { gameconf } from '#schema/messages'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import type { ComboBox } from '#ui/controls/choices/ComboBox'
import { ItemSlider } from '#ui/lists/ItemSlider'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { BaseWindow } from '#ui/windows/BaseWindow'

const { ITGuildFlag, ITGuildEmblem } = gameconf.ItemType
const { GuildJoinPolicyOpen, GuildJoinPolicyValidate } = gameconf.GuildJoinPolicyType

/** The flag and the emblem of the guild, and how others join it. */
export class GuildSettingWin extends BaseWindow {
  override hideBanner = true
  flagImg!: RuntimeImg
  emblemImg!: RuntimeImg
  nameLabel!: Label
  flagSlider!: ItemSlider
  emblemSlider!: ItemSlider
  joinBox!: ComboBox
  comfirmBtn!: CommonBtn

  override show(): void {
    super.show()
    const { guild } = this
    if (guild) {
      showArms(this, guild.flag_id, guild.emblem_id, true)
      // Each slider is filled before its event is listened to. Otherwise an event raised during
      // the filling would reach updateChangeBtn, which reads the join box before it has its rows.
      this.offer(this.flagSlider, ITGuildFlag, guild.flag_id)
      this.flagSlider.node.on(ItemSlider.selectChanged, this.onFlagChanged, this)
      this.offer(this.emblemSlider, ITGuildEmblem, guild.emblem_id)
      this.emblemSlider.node.on(ItemSlider.selectChanged, this.onEmblemChanged, this)
      const policies = [GuildJoinPolicyOpen, GuildJoinPolicyValidate]
      // The text is looked up by the number of the policy, and a missing text leaves the row
      // blank.
      const rows = policies.map(value => ({ value, label: word(`guildJoinSet_${value}`) ?? '' }))
      this.joinBox.init('', rows, guild.join_policy_type)
      this.joinBox.node.on('selectedChanged', this.onJoinBox, this)
    }
    this.redrawOn(GameCore.NOTIFY_GUILD_BASEINFO)
    this.redraw()
  }

  private get guild() {
    return UserDataMgr.guildData.guildInfo
  }

  private offer(slider: ItemSlider, type: gameconf.ItemType, current: number): void {
    const ids = ItemDataMgr.getItemIdsByType(type) ?? []
    // Finds the item whose effect the guild now has. With effects 7, 9, 9 and a current 9 the
    // result is index 2, the last match; with no match it is -1.
    const selected = ids.findLastIndex(id => ItemDataMgr.getItemEffectId(id) === current)
    slider.setItems(
      ids.map(Id => ({ Id, Count: 0 })),
      selected,
    )
  }

  onFlagChanged(itemId: number): void {
    showFlag(this.flagImg, ItemDataMgr.getItemEffectId(itemId), true)
    this.updateChangeBtn()
  }

  onEmblemChanged(itemId: number): void {
    showEmblem(this.emblemImg, ItemDataMgr.getItemEffectId(itemId), true)
    this.updateChangeBtn()
  }

  onJoinBox(): void {
    this.updateChangeBtn()
  }

  /** What is chosen; the guild keeps what is not among the choices. */
  private get chosen() {
    const { guild, flagSlider, emblemSlider, joinBox } = this
    // Item id 0 stands in when the slider has nothing selected.
    const effect = (slider: ItemSlider) => ItemDataMgr.getItemEffectId(slider.selectedComp?.itemId ?? 0)
    // An effect of 0 counts as no choice, hence || for the flag and emblem: the guild's own id
    // takes its place, so an unmatched slider does not register as a change.
    return {
      flag: effect(flagSlider) || (guild?.flag_id ?? 0),
      emblem: effect(emblemSlider) || (guild?.emblem_id ?? 0),
      policy: joinBox.selectedValue as gameconf.GuildJoinPolicyType,
    }
  }

  protected override redraw(): void {
    // Only the name and the button follow news of the guild. Sliders and box are left alone, so
    // that choices not yet sent are kept.
    this.nameLabel.text = this.guild?.name ?? ''
    this.updateChangeBtn()
  }

  updateChangeBtn(): void {
    const { guild } = this
    const { flag, emblem, policy } = this.chosen
    // Compares with the guild as it is now: going from flag 3 to 5 turns the button on, and going
    // back to 3 turns it off again.
    this.comfirmBtn.interactable =
      !!guild && (flag !== guild.flag_id || emblem !== guild.emblem_id || policy !== guild.join_policy_type)
  }

  clickChange(): void {
    // The guild may be gone since the window was shown.
    if (!this.guild) return
    const { flag, emblem, policy } = this.chosen
    // All three values go out even if just one was changed, which is why chosen has to fill the
    // gaps.
    WebSocketMgr.instance.ReqGuildMofiyBaseinfo(flag, emblem, policy)
    this.onClose()
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/guild/guildSettingWin': []
  }
}
