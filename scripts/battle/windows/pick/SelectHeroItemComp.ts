/*
 * Draws one player's seat on the waiting screen: a hero tile, a card back or an empty place, with
 * the nickname below. Both entry points, setData from the battle state and setDataMode from
 * explicit ids, end in the same draw and setName. Between them travels one number: 0 for still
 * choosing, -1 for chosen but hidden, and a positive id for a hero who may be shown.
 */
import { BattleMgr } from '#battle/state/BattleMgr'
import type { RoleData } from '#battle/state/roles/RoleData'
import { GameStyles } from '#common/GameStyles'
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { TableDataMgr } from '#core/TableDataMgr'
import { Component, hex, type Label, type Node, Sprite } from '#engine'
import { createHeroItem } from '#ui/prefabs/widgetFactories'
import { HeroItemComp } from '#ui/tiles/heroes/HeroItemComp'

/** A hero who is set but whom this client may not see. */
const hiddenHero = -1

/** One player while the others still pick: whether he has, whom, and who he is. */
export class SelectHeroItemComp extends Component {
  heroInfo!: Node
  selectStatu!: Sprite
  nickNameLabel!: Label
  rid = 0

  setData(role: RoleData | null | undefined): void {
    if (!role) return
    const choice = BattleMgr.instance?.heroChoices.get(role.id)
    // An unconfirmed choice counts as 0, even if it already names a hero. A confirmed one without
    // an id becomes -1, so the seat reads as decided without giving the hero away.
    const chosen = choice?.is_confirmed ? choice.hero_id || hiddenHero : 0
    // A hero already set on the role outranks the announced choice, and his id 0 is likewise
    // turned into -1.
    this.draw(role.id, role.heroData ? role.heroData.Id || hiddenHero : chosen, role.hp)
    const isEnemy = TableDataMgr.isTimingGuideMode && !role.isSelf
    this.setName(role.userId, role.isSelf, isEnemy ? words_ch.timingGuideEnemy : '')
  }

  setDataMode(roleId: number, heroId: number, userId: number): void {
    // The role's hit points are used only if they belong to this very hero. Otherwise 0 is passed,
    // and draw leaves the tile's own values alone.
    const role = BattleMgr.getRoleById(roleId)
    this.draw(roleId, heroId, role?.hero_id === heroId ? role.hp : 0)
    this.setName(userId, userId === GameCore.myUserData.userId)
  }

  /** First battles are short: then a hero has other hit points than the tables say. */
  private draw(roleId: number, heroId: number, hp = 0): void {
    this.rid = roleId
    this.selectStatu.picture = `battle/hero/${heroId === 0 ? 'selecting_hero' : 'selected_hero'}`
    // Seats are drawn again with each piece of news, so the former tile has to go or the new one
    // would be stacked upon it.
    this.heroInfo.destroyChildren()
    const back = this.heroInfo.need(Sprite)
    back.picture = heroId > 0 ? '' : 'battle/hero/back'
    const tile = heroId > 0 ? createHeroItem()?.need(HeroItemComp) : null
    // For 0 and -1 the work ends here, with the status picture and the card back already set.
    if (!tile) return
    tile.heroId = heroId
    if (hp) tile.initHpAndAtk(hp, HeroDataMgr.getHeroCard(heroId)?.Atk)
    tile.setHeroBorder(BattleMgr.getUserInfoByRole(roleId)?.user_info?.game_border_item_id ?? 0)
    this.heroInfo.addChild(tile.node)
  }

  /**
   * A given replacement wins over the nickname. The colour marks the player's own seat; other
   * names are coloured by gender.
   */
  private setName(userId: number, isOwn: boolean, instead = ''): void {
    const user = BattleMgr.playerOf(userId)
    if (!user) return
    this.nickNameLabel.text = instead || user.nickname
    this.nickNameLabel.color = hex(
      isOwn ? GameStyles.hex_text_nicknameself : GameStyles.colourText('hex_text_gender_', user.gender),
    )
  }
}
