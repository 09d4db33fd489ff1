/*
 * Fills the boss's row with his picture and name, both found by hero_id; a hero missing from the
 * table leaves the name empty.
 */
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { Component, type Label, type Sprite } from '#engine'
import type { Participant } from './sides'

/** The boss against whom all forces fought. */
export class BattleDetailBossComp extends Component {
  picture!: Sprite
  heroName!: Label

  setData({ hero_id }: Participant): void {
    this.picture.picture = `boss/boss_${hero_id}`
    this.heroName.text = HeroDataMgr.getHeroCard(hero_id)?.Name ?? ''
  }
}
