/*
 * Seats the heroes, counts them and opens the battle when there are as many as roles. The opening
 * holds the messages back and hands the release from step to step, through the boss's entrance if
 * there is one, to the opening banner, which gets it last. After the opening a notice counts as a
 * change of hero and shows just that one birth. Figures that change are taken here too, apart from
 * the count.
 */
import { seatOf } from '#battle/seats/seatOf'
import { BattleMgr } from '#battle/state/BattleMgr'
import { messageHold } from '#battle/state/messageHold'
import type { RoleData } from '#battle/state/roles/RoleData'
import { ZszbFigureType } from '#common/GameEnum'
import { StringUtils } from '#common/texts/StringUtils'
import { word, words_ch } from '#common/texts/words_ch'
import { AudioMgr } from '#core/AudioMgr'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { TableDataMgr } from '#core/TableDataMgr'
import type { logicmsg } from '#schema/messages'
import { fadeIn } from '#ui/motion/tweens'
import { WinMgr } from '#ui/windows/WinMgr'
import type { BattleTable } from './BattleTable'

const bannerDelaySeconds = 0.4

/** Takes the notices of heroes who take their seats. The battle opens when the last one is there. */
export class HeroBirths {
  /** Every seat has its hero. */
  isComplete = false
  private count = 0
  private isOpened = false

  constructor(private readonly table: BattleTable) {}

  onNotifySetHero(notice: logicmsg.CNotifySetHero): void {
    const { id, hero_conf_id, skin_id, is_dynamic_skin, has_main_stats, main_stats, is_face_down, hp } = notice
    const role = BattleMgr.getRoleById(id)
    if (!role) return
    const { battleInfo } = this.table
    role.skinId = skin_id
    role.isDynamicSkin = is_dynamic_skin
    // A boss battle takes the hero as it comes, even 0, and writes no record. Elsewhere 0 leaves
    // the hero in place until the check for a series below.
    if (TableDataMgr.isBattleBoss) role.hero_id = hero_conf_id
    else if (hero_conf_id) {
      role.hero_id = hero_conf_id
      const name = role.heroData?.Name ?? ''
      battleInfo.addRecord(id, StringUtils.Format(words_ch.record_setHero, role.seatDesc, name))
    }
    // His other numbers come when he has been welcomed.
    if (hp) role.hp = hp
    battleInfo.initAttriView(role)
    if (has_main_stats) role.mainStat = main_stats
    // After a reconnect the role keeps its state, so whoever was dead stays dead.
    if (!TableDataMgr.gameIsReconnect) role.isDead = false
    // Hero 0 in a series clears the seat for the next battle. It returns before the count, or the
    // battle would open with a hero still to come.
    if (TableDataMgr.isBest1V1 && !hero_conf_id) {
      role.hero_id = 0
      return
    }
    this.count++
    role.game_borderid = role.player?.game_border_item_id
    role.isFaceDown = is_face_down
    BattleMgr.emit('NOTIFY_SETHERO', id)
    battleInfo.hideDamageView()
    // Once the battle is open the count no longer matters. In a series isOpened stays false, so
    // each battle goes through the count again.
    if (this.isOpened) this.later(role, hero_conf_id)
    else if (this.count === BattleMgr.roleIds.length) this.open()
  }

  /** Somebody changes his hero, or comes back with a new one. */
  private later(role: RoleData, heroId: number): void {
    // The hold passes to showBirth, which gives it back when the hero is visible. Without a hero
    // there is no birth and no hold is taken.
    if (heroId) this.showBirth(role, messageHold.take())
    this.table.updateTeamView()
    this.table.handleSetHeroFinish()
  }

  private open(): void {
    // Set before handleSetHeroFinish, so that whatever this call starts already finds it true.
    this.isComplete = true
    // Every battle of a series opens anew.
    if (TableDataMgr.isBest1V1) this.count = 0
    else this.isOpened = true
    this.table.handleSetHeroFinish()
    WinMgr.clear()
    // The release travels through callbacks to the banner. Each step has to pass it on, or the
    // messages would stay held.
    const release = messageHold.takeUntimed()
    const boss = BattleMgr.bossRole
    if (TableDataMgr.isBattleBoss && !TableDataMgr.gameIsReconnect && boss) {
      // The seats stay hidden while the boss enters; playHeroBorn shows them again.
      this.showSeats(false)
      this.table.animate.playBossBorn(boss.hero_id, () => this.playHeroBorn(release))
    } else this.playHeroBorn(release)
    this.table.updateTeamView()
  }

  private playHeroBorn(release: () => void): void {
    this.showSeats(true)
    for (const role of BattleMgr.roles) {
      // The boss has his own entrance and gets no birth here.
      if (role.isBoss) continue
      role.playHeroStart()
      this.showBirth(role)
    }
    const own = BattleMgr.selfRole
    if (own) AudioMgr.inst.playDub(`${UserDataMgr.heroData.getDubHeroId(own.hero_id)}_start`)
    // The births carry no release of their own; the messages go on with the banner, which starts
    // 0.4 seconds later.
    this.table.after(bannerDelaySeconds, () => this.table.battleInfo.playGameStart(release))
  }

  /**
   * Calls done on every path, because it may be the release of a hold: at once if the role has no
   * seat, by the fade when it ends, or right here if fadeIn reports that it has not started.
   */
  private showBirth(role: RoleData, done: (() => void) | null = null): void {
    const seat = seatOf(role.id)
    if (!seat) {
      done?.()
      return
    }
    this.table.animate.playBorn(seat.node)
    if (!fadeIn(seat.img.node, 0, 0.3, 1, 1, done)) done?.()
  }

  private showSeats(shown: boolean): void {
    for (const node of this.table.seatNodes) node.active = shown
  }

  /** Identities come to light, and guards take the place of their kings. */
  onNotifyRoleFigure({ role_id, original_figure, figure }: logicmsg.CNotifyRoleFigure): void {
    const role = BattleMgr.getRoleById(role_id)
    if (!role) return
    role.originFigure = original_figure
    role.figure = figure
    const isKing = figure === ZszbFigureType.ShenWang || figure === ZszbFigureType.MoWang
    // The model has changed by now; the rest is only for the eye. It is left out after a
    // reconnect, for a figure that is still the original one, and for a new figure that is no
    // king.
    if (TableDataMgr.gameIsReconnect || figure === original_figure || !isKing) return
    const name = word(`ZSZB_FIGURE_${figure}`) ?? ''
    this.table.prompt(StringUtils.Format(words_ch.figure_jicheng, role.heroNameDesc, name))
    const mark = seatOf(role_id)?.figureNode
    if (mark) this.table.animate.playFigureChanged(mark)
  }
}
