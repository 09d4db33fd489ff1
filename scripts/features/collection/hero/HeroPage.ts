import { Component } from '#engine'

/** What stands on one tab of a hero's window. It belongs to one hero for its whole life. */
export abstract class HeroPage extends Component {
  abstract set heroId(id: number)
  /** The skin that the player came for; told before the hero. */
  setDefaulSkinId(_skinId: number): void {}
  abstract updateView(): void
}
