/*
 * Shows the single opponent in a battle of two and hides its node when there is no other role,
 * more than one, or one without a player. Face, name and level come from that player, except in
 * the lesson on a new hero, where fixed values replace them.
 */
import { BattleMgr } from '#battle/state/BattleMgr'
import { words_ch } from '#common/texts/words_ch'
import { TableDataMgr } from '#core/TableDataMgr'
import { Component, type Label } from '#engine'
import type { UserHeadComp } from '#ui/tiles/heroes/UserHeadComp'
import { guardOf } from './guardOf'

/** Who chooses at the same time, in a battle of two. */
export class Rival extends Component {
  head!: UserHeadComp
  nickname!: Label
  level!: Label

  show(): void {
    const [rival, ...others] = BattleMgr.roles.filter(role => !role.isSelf)
    const user = rival && !others.length && rival.player
    this.node.active = !!user
    if (!user) return
    this.head.avatar = user.avatar_data
    // Computers that play somebody have his face.
    const isTeacher = TableDataMgr.isTimingGuideMode
    // The lesson takes precedence over the adventure. A result of false or 0, as guardOf gives
    // where nobody waits, leaves the player's own avatar in place.
    const played = isTeacher ? TableDataMgr.teacherHero : TableDataMgr.isWSQZ && guardOf(TableDataMgr.instance.stageId)
    if (played) this.head.heroId = played
    this.nickname.text = isTeacher ? words_ch.timingGuideEnemy : user.nickname
    this.level.text = `Lv.${isTeacher ? 1 : user.level}`
  }
}
