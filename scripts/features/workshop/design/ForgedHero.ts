/*
 * Shows a god's picture, force and name by his id, and passes the values of his design on to
 * `DesignValues`, so that they can be refreshed without loading the god again.
 */
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { Component, type Label, type Sprite } from '#engine'
import type { DesignValues } from '#features/workshop/card/DesignValues'
import type { gamedef } from '#schema/messages'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'

/** The god on the anvil, as far as his design has come. */
export class ForgedHero extends Component {
  god!: RuntimeImg
  force!: Sprite
  heroName!: Label
  values!: DesignValues

  set heroId(id: number) {
    const hero = HeroDataMgr.getHeroCard(id)
    this.god.load(`workshop/glowing/${id}`)
    // An id without a hero card falls back to force 0 and an empty name.
    this.force.picture = `base/baseui/force_${hero?.Force ?? 0}`
    this.heroName.text = hero?.Name ?? ''
  }

  show(design: gamedef.WorkshopHeroBaseData): void {
    this.values.show(design)
  }
}
