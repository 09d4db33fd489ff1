import { Component, type Label, type Sprite } from '#engine'
import type { gamedef } from '#schema/messages'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'

/** Less than this share of his life, and a hero is in danger. */
const dangerShare = 0.35
const fullBar = 64

/** A hero of the party, and how much life he has left. */
export class ZoneHeroItem extends Component {
  heroHeadImg!: RuntimeImg
  hpLabel!: Label
  fill!: Sprite
  private record: gamedef.OGExpelMapHero | null = null

  get heroId(): number {
    return this.record?.base_data?.hero_id ?? 0
  }

  get heroData(): gamedef.OGExpelMapHero | null {
    return this.record
  }
  set heroData(record: gamedef.OGExpelMapHero | null) {
    this.record = record
    this.node.active = record !== null
    const data = record?.base_data
    if (!data) return
    const share = data.max_hp ? data.hp / data.max_hp : 0
    this.heroHeadImg.loadHeroHead(data.hero_id)
    this.heroHeadImg.gray = data.hp === 0
    this.hpLabel.text = String(data.hp)
    this.fill.picture = share < dangerShare ? 'kit/bar_low' : 'kit/bar_good'
    this.fill.node.width = fullBar * share
    this.fill.node.active = share > 0
  }
}
