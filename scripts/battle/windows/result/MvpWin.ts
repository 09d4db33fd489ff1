/*
 * Presents one player of a finished battle with his hero, quality effect, name and figures. show
 * takes the result and the mode, finds the role by seat, and then branches: the player himself
 * gets avatar, level, title and ladder rank, another player just his name in the middle of the
 * plate. start plays the sound, the hero's voice and the opening effect, and hands the result to
 * mvpInfoView in that effect's callback. Both halves share data, so show has to come before start
 * for the figures to appear.
 */
import { BattleMgr } from '#battle/state/BattleMgr'
import type { RoleData } from '#battle/state/roles/RoleData'
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { AudioMgr } from '#core/AudioMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Clips, hex, Label, type Node, Skeleton, Sprite } from '#engine'
import { gameconf } from '#schema/messages'
import { getLadderRankIconPath, getSkinResId } from '#ui/describe/paths'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { EfeMgr } from '#ui/scene/EfeMgr'
import type { UserHeadComp } from '#ui/tiles/heroes/UserHeadComp'
import { BaseWindow } from '#ui/windows/BaseWindow'
import type { GameResult, MvpInfoView } from './MvpInfoView'

/** A name that has the plate to itself stands in its middle, and the plate is no higher than that needs. */
const alone = { plate: 88, scale: 1.2 }

/** The best player of a battle, with his hero. */
export class MvpWin extends BaseWindow {
  override leadsOn = true
  override openingSound = ''
  bgImg!: RuntimeImg
  mvpInfoView!: MvpInfoView
  mvpEff!: Node
  userHeadComp!: UserHeadComp
  levelLabel!: Label
  nickName!: Label
  rankImg!: RuntimeImg
  titleIcon!: Sprite
  nameLayout!: Node
  hero!: RuntimeImg
  quality!: Node
  actorLine!: Label
  titleBg!: Node
  /** His name, beside whatever else is shown of him. */
  names!: Node
  private data: GameResult | null = null
  /**
   * Needed to find the ladder whose rank is shown to the player himself.
   */
  private modeid = 0

  override show(best: GameResult, modeId: number): void {
    super.show()
    this.bgImg.load('popup/bg_mvp')
    this.data = best
    this.modeid = modeId
    const role = BattleMgr.getRoleBySeat(best.seat_id)
    const hero = HeroDataMgr.getHeroCard(role?.hero_id ?? 0)
    // Without a role on that seat or a card for its hero, everything below stays as the layout
    // left it. The result is already stored, so start can still show the figures.
    if (!role || !hero) return
    // Emptied first, so that a second call does not lay one effect over another or leave it on a
    // hero of lower rarity.
    this.quality.destroyChildren()
    if (hero.Rarity === gameconf.HeroRarityType.HRTSuperRare) {
      EfeMgr.playUltraEff(EfeMgr.card_quality_highest, this.quality)
    }
    const { heroData } = UserDataMgr
    this.hero.loadTransparentSkinById(getSkinResId(heroData.getHeroSkinId(hero.Id)), true)
    this.nameLayout.getDeep(Label)!.text = hero.Name
    this.nameLayout.getDeep(Sprite)!.picture = `base/baseui/force_${hero.Force ?? 0}`
    this.actorLine.text = HeroDataMgr.getStartDubBySkinId(heroData.getDubHeroId(hero.Id))?.line ?? ''
    if (role.isSelf) this.showMyself()
    else this.showOther(role)
  }

  private showMyself(): void {
    const own = GameCore.myUserData.baseInfo
    if (!own) return
    this.levelLabel.text = String(own.level)
    this.nickName.text = own.nickname
    this.userHeadComp.avatar = own.avatar_data
    this.titleIcon.picture = GameCore.getTitleIcon(own.title_id)?.path ?? ''
    // Without a title above it, the name moves to the middle line.
    if (!this.titleIcon.picture) this.names.y = 0
    const mode = ModeDataMgr.getModeByid(this.modeid)
    if (!mode) return
    const rank = UserDataMgr.ladderData.getLadderDataCurrentSeason(mode.LadderType ?? 0)?.rank
    const row = rank ? ModeDataMgr.getLadderScoreByRank(rank) : undefined
    if (row) this.rankImg.load(getLadderRankIconPath(row.MainRank))
    this.showBlock(true)
  }

  private showOther({ player: user }: RoleData): void {
    if (!user) {
      console.error('拿不到当前座位的玩家信息')
      return
    }
    this.nickName.text = user.nickname
    this.nickName.color = hex(UserDataMgr.instance.getUserNameColor(user.gender))
    this.levelLabel.text = ''
    this.showBlock(false)
  }

  /** Only the player himself has more to show than his name. */
  private showBlock(isOwn: boolean): void {
    const { userHeadComp, levelLabel, rankImg, titleIcon } = this
    for (const { node } of [userHeadComp, levelLabel, rankImg, titleIcon]) node.active = isOwn
    // The plate follows the width of the avatar's parent: 120 there makes 480 here, and a name
    // standing alone then goes to x 240. The width must be set before the name is placed, since
    // its x is read from it.
    this.titleBg.width = (userHeadComp.node.parent?.width ?? 0) + 360
    if (isOwn) return
    this.titleBg.height = alone.plate
    Object.assign(this.names, { anchorX: 0.5, x: this.titleBg.width / 2, y: 0, scale: alone.scale })
  }

  override start(): void {
    const { data } = this
    AudioMgr.inst.playUIEffect('ui_MVP')
    if (data?.hero_id) AudioMgr.inst.playDub(`${UserDataMgr.heroData.getDubHeroId(data.hero_id)}_start`, null, true)
    // The callback keeps the result read at the top of start, so clearing the field in onDestroy
    // does not change what it passes on. A null result is ignored by setData.
    const shine = (effect: Node) => {
      EfeMgr.playAnimation(effect.need(Skeleton), 'loop', true)
      this.mvpInfoView.setData(data)
    }
    EfeMgr.playEffOnce(EfeMgr.mvp_ani, this.mvpEff, shine, false)
    const clips = this.node.get(Clips)
    // A clip that is already running is left alone instead of being started again from the
    // beginning.
    if (clips?.first && !clips.playing) clips.play(clips.first)
  }

  override onDestroy(): void {
    super.onDestroy()
    this.data = null
    AudioMgr.inst.stopEffect()
  }
}

/**
 * Ties the window's key to the parameters of show, so a change to that signature changes the type
 * of the key's arguments too.
 */
declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/battle/mvpWin': Parameters<MvpWin['show']>
  }
}
