/*
 * Dresses a group of sprites in a player's appearance. `wear` takes the tried effects by kind and
 * falls back to what the player wears for kinds that the map lacks, so it serves one tried thing
 * as well as several. `only` hides the parts of other kinds, and `isLocked` greys the parts or
 * restores them.
 */
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { GameCore } from '#core/GameCore'
import { Component, type Sprite } from '#engine'
import { gameconf } from '#schema/messages'
import { getChatbubble, getGameBorder, getheadIconPath } from '#ui/describe/paths'
import { worn } from './kinds'

const { ITAvatarHead, ITAvatarBorder, ITGameBorder, ITChatBubble } = gameconf.ItemType
/**
 * Serves as hero id when the player's deck names no hero, and as skin when no card is found.
 */
const newcomersGod = 1

/** How somebody looks who tries something on: one thing of each kind, and what he wears for the others. */
export class Look extends Component {
  head!: Sprite
  ring!: Sprite
  /**
   * Null where no card is shown; the methods here then skip it.
   */
  hero: Sprite | null = null
  border!: Sprite
  bubble!: Sprite

  wear(tried: ReadonlyMap<gameconf.ItemType, number>): void {
    // A tried effect of 0 still counts; just a missing kind falls back.
    const effect = (type: gameconf.ItemType) => tried.get(type) ?? worn(type)
    this.head.picture = getheadIconPath(effect(ITAvatarHead))
    this.ring.picture = getheadIconPath(effect(ITAvatarBorder))
    this.border.picture = getGameBorder(effect(ITGameBorder))
    this.bubble.picture = getChatbubble(effect(ITChatBubble))
    if (!this.hero) return
    const shown = HeroDataMgr.getHeroCard(GameCore.myUserData.baseInfo?.show_deck_data?.hero ?? newcomersGod)
    this.hero.picture = `hero/${shown?.OriginSkin ?? newcomersGod}`
  }

  /** Only that kind of it can be seen. */
  only(type: gameconf.ItemType): void {
    // Head and ring belong together: either kind shows both.
    this.head.node.active = this.ring.node.active = type === ITAvatarHead || type === ITAvatarBorder
    this.border.node.active = type === ITGameBorder
    if (this.hero) this.hero.node.active = type === ITGameBorder
    this.bubble.node.active = type === ITChatBubble
  }

  set isLocked(locked: boolean) {
    for (const part of [this.head, this.ring, this.hero, this.border, this.bubble]) {
      if (part) Object.assign(part, { grey: locked, color: locked ? 0x707898 : 0xffffff })
    }
  }
}
