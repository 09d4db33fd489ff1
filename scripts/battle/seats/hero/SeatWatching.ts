/*
 * Fills in the plate with a player's name on his seat, and gives the seat two icons: one asks the
 * server to look on from there, the other opens and closes a view of his hand. Both icons are made
 * when first needed and kept for later. The card gives only a roleId, and each handler looks the
 * role up again through BattleMgr, so a tap goes by the state of that moment and not by the one in
 * which the icon was made.
 */
import { HandCardRefereeView } from '#battle/seats/attachments/HandCardRefereeView'
import { BattleMgr } from '#battle/state/BattleMgr'
import { GameStyles } from '#common/GameStyles'
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { AudioMgr } from '#core/AudioMgr'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { TableDataMgr } from '#core/TableDataMgr'
import { type Node, sprite } from '#engine'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import type { HeroCardComp } from './HeroCardComp'
import { onTap } from './onTap'

/** Who sits there, for the mouse; and what only spectators and judges can do with a seat. */
export class SeatWatching {
  private spectateIcon: Node | null = null
  private judgeIcon: Node | null = null
  private hand: Node | null = null

  constructor(private readonly card: HeroCardComp) {}

  enter(): void {
    const role = BattleMgr.getRoleById(this.card.roleId)
    if (!role || role.isSelf) return
    // Only a spectator gets the icon, and only over a role whose userId is above 0.
    const canWatch = role.userId > 0 && TableDataMgr.isSpectator
    if (canWatch) this.spectateIcon ??= this.makeSpectateIcon()
    // Also switches off an icon from an earlier call, if watching is no longer possible.
    if (this.spectateIcon) this.spectateIcon.active = canWatch
  }

  /**
   * The icon is hidden and not destroyed, so that the next enter shows the same one again.
   */
  leave(): void {
    if (this.spectateIcon) this.spectateIcon.active = false
  }

  /** The player knows himself, and monsters go by their own names, also those who take the place of a fallen one. */
  showPlayer(): void {
    const { nicknameLabel, roleId } = this.card
    const role = BattleMgr.getRoleById(roleId)
    const plate = nicknameLabel?.node.parent
    if (!nicknameLabel || !plate || !role) return
    const user = role.player
    // Two signs of a monster: his nickname is just the hero's name, or, while isWSQZ holds, his
    // hero is hidden from the book. With neither user nor heroData both names are undefined and
    // count as equal, which changes nothing, as the plate needs a user anyway.
    const isMonster =
      user?.nickname === role.heroData?.Name ||
      (TableDataMgr.isWSQZ && !!HeroDataMgr.getHeroCard(role.hero_id)?.HideInBook)
    // Set before the return below, so that a role without a player does not keep the plate of an
    // earlier one.
    plate.active = !!user && !role.isOwn && !isMonster && UserDataMgr.guideData.isFinishAll
    if (!user) return
    nicknameLabel.text = user.nickname
    nicknameLabel.color = GameStyles.colour('color_gender_', user.gender) ?? nicknameLabel.color
  }

  private makeSpectateIcon(): Node {
    const icon = this.card.node.addChild(sprite('spectate', { picture: 'battle/hero/icon_spectate', y: 48 }).node)
    onTap(icon, () => this.onTouchSpectator())
    return icon
  }

  private onTouchSpectator(): void {
    AudioMgr.inst.playClick()
    const role = BattleMgr.getRoleById(this.card.roleId)
    if (role) WebSocketMgr.instance.ReqTableChangeLookOnSeat(role.userId)
  }

  // The judge looks at every hand

  initSpectatorJudgeNode(): void {
    // Further calls change nothing, so a seat has at most one such icon and one tap handler on it.
    if (this.judgeIcon) return
    const { card } = this
    const icon = sprite('hand', { picture: 'battle/hero/spectate_card', x: card.isLeftDir ? 120 : -120, y: 100 }).node
    this.judgeIcon = card.node.addChild(icon)
    onTap(icon, () => this.onTouchJudgeNode(icon.x))
  }

  private onTouchJudgeNode(x: number): void {
    const role = BattleMgr.getRoleById(this.card.roleId)
    const { cardMoveNode } = BattleMgr
    // Later taps only show or hide the hand that is there. It is built anew once its node has been
    // destroyed.
    if (this.hand?.alive) {
      this.hand.active = !this.hand.active
      return
    }
    this.hand = cardMoveNode && createPrefabNode('prefabs/game/handcardRefereeView')
    if (!this.hand || !role) return
    cardMoveNode!.addChild(this.hand)
    this.hand.need(HandCardRefereeView).role = role
    // The view hangs under cardMoveNode and not under the seat, so the spot beside the seat is
    // converted first. The x is that of the icon, 120 or -120, which opens the hand on the same
    // side.
    Object.assign(this.hand, BattleMgr.posConvert2CardMove(this.card.node, { x, y: 0 }))
  }
}
