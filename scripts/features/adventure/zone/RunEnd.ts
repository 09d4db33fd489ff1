/*
 * Fills the closing view of a run and plays its entrance. `show` reads the map's table row and the
 * active run, sets picture, spirit, heroes, rewards and time, then makes both opacity parts
 * invisible and hands over to `seal`. From there three tweens run side by side, and the node emits
 * 'sealed' when the icon is fully visible.
 */
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { HeroSpiritDataMgr } from '#common/tables/HeroSpiritDataMgr'
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import type { ItemPair } from '#common/tables/rows'
import { WSQZDataMgr } from '#common/tables/WSQZDataMgr'
import { words_ch } from '#common/texts/words_ch'
import { DateUtils } from '#common/time/DateUtils'
import { AudioMgr } from '#core/AudioMgr'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Component, type Label, type Node, type Opacity, tween } from '#engine'
import { itemSlot } from '#features/adventure/tiles'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import type { ZoneHeroItem } from './ZoneHeroItem'

const stampSeconds = 0.3

/** The last guard has fallen: the map gets its seal, with who was there and what it brings. Emits 'sealed'. */
export class RunEnd extends Component {
  finishedIcon!: Opacity
  /** Party and rewards, which follow the seal. */
  sides!: Opacity
  mapImg!: RuntimeImg
  mapName!: Label
  spiritHead!: RuntimeImg
  spiritName!: Label
  members!: { item: ZoneHeroItem; name: Label }[]
  rewards!: Node
  timeLabel!: Label

  /** Drawn before the party is home: afterwards nobody knows who walked. */
  show(mapId: number): void {
    const { wsqzData, spiritData } = UserDataMgr
    const map = WSQZDataMgr.getMapData(mapId)
    const info = wsqzData.getMapInfo(mapId)?.active_info
    // Without a table row or an active run nothing is drawn and no 'sealed' follows.
    if (!map || !info) return
    this.mapImg.load(`wsqz/landMap/map_bg_${mapId}`)
    this.mapName.text = map.Name
    const spirit = HeroSpiritDataMgr.getHeroSpiritData(spiritData.getSpiritTmplIdById(info.hero_spirit?.spirit_id ?? 0))
    this.spiritHead.loadHeroSpiritHead(spirit?.Id ?? 0)
    this.spiritName.text = spirit?.Name ?? ''
    for (const [i, { item, name }] of this.members.entries()) {
      // Slots beyond the number of heroes get null, which hides them. This has to precede the next
      // line, because `heroId` reads the record set here.
      item.heroData = info.heroes[i] ?? null
      name.text = HeroDataMgr.getHeroCard(item.heroId)?.Name ?? ''
    }
    // A missing or zero count means a first pass, so this must run before the count goes up, or
    // the first rewards drop out.
    const isFirst = !wsqzData.getMapInfo(mapId)?.finish_info?.finish_times
    this.fillRewards([...(isFirst ? (map.FirstPassReward ?? []) : []), ...(map.PassReward ?? [])])
    const time = DateUtils.timeFormat(info.finished_time, 'yyyy/MM/dd hh:mm')
    this.timeLabel.text = words_ch.rank_pve_time + time
    this.finishedIcon.value = this.sides.value = 0
    this.seal()
  }

  private fillRewards(packs: readonly ItemPair[]): void {
    this.rewards.destroyChildren()
    // VIP experience gets no slot, though it may be among the rewards.
    for (const pack of packs) if (pack.Id !== ItemDataMgr.VIP_EXP) this.rewards.addChild(itemSlot(pack, 136))
  }

  /** The seal falls onto the map, then the sides appear. */
  private seal(): void {
    AudioMgr.inst.playUIEffect('ui_reward')
    const icon = this.finishedIcon.node
    icon.scale = 2
    tween(icon).to(stampSeconds, { scaleX: 1, scaleY: 1 }, 'sineIn').start()
    tween(this.finishedIcon)
      .to(stampSeconds, { value: 255 })
      .call(() => this.node.emit('sealed'))
      .start()
    // The wait equals the stamp's length: the sides start at 0.3 s, just as 'sealed' goes out, and
    // are full at 0.6 s.
    tween(this.sides).wait(stampSeconds).to(stampSeconds, { value: 255 }).start()
  }
}
