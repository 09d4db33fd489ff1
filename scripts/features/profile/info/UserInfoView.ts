/*
 * Fills a profile page with one player's identity, deck, collections, ladders, arena, battles and
 * favourite heroes. Setting `detailData` keeps the detail and runs `updateView`, which hands the
 * pieces to private methods and to children such as DeckFan, RecordCell and Favourite. The click
 * handlers, connected in the layout, work later from the detail kept here. Whether the profile is
 * the player's own decides what can be pressed and whether the VIP dot may show.
 */
import { GameStyles } from '#common/GameStyles'
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { UserConfMgr } from '#common/tables/UserConfMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Button, hex, type Label, type Node, type RichText, type Sprite } from '#engine'
import { hasRecords, isOwn } from '#features/profile/window/ownDetail'
import { type Detail, ProfilePage } from '#features/profile/window/ProfilePage'
import { gameconf, type gamedef } from '#schema/messages'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import type { WarningComponent } from '#ui/controls/marks/WarningComponent'
import { landOf } from '#ui/describe/landOf'
import { getLadderRankIconPath } from '#ui/describe/paths'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import type { RuntimeNode } from '#ui/runtime/RuntimeNode'
import type { RuntimeSpine } from '#ui/runtime/RuntimeSpine'
import type { UserHeadComp } from '#ui/tiles/heroes/UserHeadComp'
import { WinMgr } from '#ui/windows/WinMgr'
import type { CollectionKind, CollectionTip } from './CollectionTip'
import type { DeckFan } from './DeckFan'
import type { Favourite } from './Favourite'
import type { RecordCell } from './RecordCell'
import { favourites } from './records'

const { LT1V1, LT2V2 } = gameconf.LadderType
const { GRT1v1, GRT2v2, GRTFactionBattle, GRTZhuShenZhengBa } = gameconf.GameRuleType
const barWidth = 268
const ranked = hex('#FFD88C')
const rankless = hex(GameStyles.hex_text_gray)
const vipTab = 2

export interface LadderCell {
  icon: Sprite
  rank: Label
  /** The ground of the words that stand there instead of a rank. */
  unranked: Node
  record: RecordCell
}

/** Who somebody is: his god with the deck that he shows, and what he has reached. */
export class UserInfoView extends ProfilePage {
  land!: Sprite
  clouds!: Sprite
  god!: RuntimeImg
  heroLine!: Node
  force!: Sprite
  heroName!: Label
  fan!: DeckFan
  counters!: Record<CollectionKind, Label>
  tip!: CollectionTip
  setDeck!: CommonBtn
  userHead!: UserHeadComp
  level!: Label
  nickname!: Label
  userId!: Label
  vip!: RuntimeImg
  vipWarning!: WarningComponent
  /** The highest VIP levels have a ground that moves. */
  vipBg!: RuntimeSpine
  expBar!: Sprite
  exp!: RichText
  titleIcon!: RuntimeNode
  /**
   * One against one first, then two against two, the order in which `updateView` fills them.
   */
  ladders!: [LadderCell, LadderCell]
  arena!: Label
  arenaCup!: Sprite
  /** What so many victories are called. */
  arenaName!: Label
  /** One against one, two against two, forces, identities. */
  battles!: RecordCell[]
  favourites!: Favourite[]
  noRecords!: Node
  /**
   * Null until the first data comes, so the handlers that need it check first.
   */
  private detail: Detail | null = null

  set detailData(detail: Detail) {
    this.detail = detail
    this.updateView()
  }

  updateView(): void {
    const { detail } = this
    // Without `info` nothing is drawn, and the page stays as it was.
    if (!detail?.info) return
    const { info, ladder_datas, arena_info, game_result_data } = detail
    // One value for both: in somebody else's profile the button for the deck is gone and the head
    // cannot be pressed.
    this.setDeck.node.active = this.userHead.node.need(Button).interactable = isOwn(detail)
    this.showIdentity(info)
    this.updateTitleIcon(info)
    this.updateVipInfo(detail)
    this.updateSkinView(info.show_deck_data)
    this.counters.heroes.text = String(detail.hero_collection[0] ?? 0)
    this.counters.skins.text = String(detail.skin_collection[0] ?? 0)
    this.counters.buildCards.text = String(detail.build_card_collection[0] ?? 0)
    this.tip.count(detail)
    for (const [i, type] of [LT1V1, LT2V2].entries()) {
      // The last record of a ladder is that of the latest season.
      showLadder(
        this.ladders[i]!,
        ladder_datas.findLast(each => each.ladder_type === type),
      )
    }
    // Just the first arena record counts. Without one the wins are 0, which still picks a cup
    // picture, while the text below says that there is no score.
    const { arena_type = 0, win_count: wins = 0 } = arena_info[0] ?? {}
    this.arenaName.text = ModeDataMgr.getArenaRewardByWin(arena_type, wins)?.Name ?? ''
    // Letters are larger on phones: the number has a line of its own there.
    const best = words_ch.userinfo_jjc_win + (GameCore.isNative ? '\n' : '') + wins
    this.arena.text = arena_info.length ? best : words_ch.userinfo_jjcnoscore
    this.arenaCup.picture = `arena_cup/${wins}`
    for (const [i, rule] of [GRT1v1, GRT2v2, GRTFactionBattle, GRTZhuShenZhengBa].entries()) {
      // The rules stand in the order of the layout's `battles`, since the index alone joins them.
      // A missing record passes undefined, which `show` takes as 0 wins in 0 games.
      const record = game_result_data?.rule_record[rule]
      this.battles[i]?.show(record?.win_count, record?.total_count)
    }
    // Until there are records, the tiles and the picture for "none" keep their state; the layout
    // starts them hidden.
    if (hasRecords(detail)) this.showFavourites(detail)
  }

  private showFavourites(detail: Detail): void {
    const used = favourites(detail, this.favourites.length)
    // With two heroes and five tiles, the last three get undefined and hide themselves.
    for (const [i, tile] of this.favourites.entries()) tile.data = used[i]
    this.noRecords.active = used.length === 0
  }

  private showIdentity(info: gamedef.UserInfoForClient): void {
    this.userId.text = `ID:${info.user_id}`
    this.level.text = String(info.level)
    this.nickname.text = info.nickname
    this.userHead.avatar = info.avatar_data
    const { exp, expTotal } = UserConfMgr.getExpNextLevel(info.level, info.exp)
    this.exp.text = StringUtils.Format(words_ch.exp_label, exp, expTotal)
    // With 150 of 600 the bar is 268 × 0.25 = 67 wide. More than the total is cut to a full bar,
    // and a total of 0 counts as full too, which avoids dividing by it.
    this.expBar.node.width = Math.trunc(barWidth * Math.min(1, expTotal ? exp / expTotal : 1))
  }

  private updateTitleIcon({ title_id }: gamedef.UserInfoForClient): void {
    this.titleIcon.node.active = title_id > 0
    if (title_id) this.titleIcon.showVipEff(title_id, gameconf.ItemType.ITTitle)
  }

  private updateVipInfo(detail: Detail): void {
    const { vip_level, is_vip_active } = detail
    this.vip.load(`vip/viplv/V${vip_level}`)
    this.vip.gray = !is_vip_active
    // The dot is about the player's own rewards and has no place in other profiles.
    this.vipWarning.isMuted = !isOwn(detail)
    // An inactive VIP gets undefined, as does a level without an item, and both hide the moving
    // ground.
    this.playAnimation(is_vip_active ? UserDataMgr.vipData.getPostCardItemInfo(vip_level)?.effPath : undefined)
  }

  private playAnimation(ground: string | undefined): void {
    this.vipBg.node.active = !!ground
    // A ground that is already loaded is left running, so that a refresh does not start its
    // animation again.
    if (ground && this.vipBg.resName !== ground) this.vipBg.loadAndPlay(ground, 'animation', true)
  }

  private updateSkinView(deck: gamedef.ShowDeckData | null): void {
    // Without a deck the lookup uses id 0. If no hero is found, the land is chosen from an
    // undefined force, and the god and his name are hidden.
    const hero = HeroDataMgr.getHeroCard(deck?.hero ?? 0)
    const land = landOf(hero?.Force)
    this.land.picture = `profile/land_${land}`
    this.clouds.picture = `profile/clouds_${land}`
    this.heroLine.active = this.god.node.active = !!hero
    // Set before the return below, so that a profile without a deck also clears the cards of the
    // one before.
    this.fan.cardIds = deck?.build_cards ?? []
    if (!hero || !deck) return
    // A deck that names no skin falls back on the one that the player's own hero data gives for
    // this hero.
    this.god.loadTransparentSkinById(deck.skin_id || UserDataMgr.heroData.getHeroSkinId(deck.hero), true)
    this.force.picture = `base/baseui/force_${hero.Force}`
    this.heroName.text = hero.Name
  }

  // What can be touched

  showHeroClick(x: number): void {
    this.showTip('heroes', x)
  }

  showSkinClick(x: number): void {
    this.showTip('skins', x)
  }

  showBuildCardClick(x: number): void {
    this.showTip('buildCards', x)
  }

  private showTip(kind: CollectionKind, x: number): void {
    if (this.detail) this.tip.open(this.detail, kind, x)
  }

  hideTips(): void {
    this.tip.hide()
  }

  showLevelWin(): void {
    // Asks again although `updateView` already switches the head off in other profiles.
    if (this.detail && isOwn(this.detail)) WinMgr.showWin(WinMgr.USERLEVELWIN)
  }

  clickSetDeck(): void {
    WinMgr.showWin(WinMgr.SELECT_BUILD, WinMgr.None, null, null, null, true)
  }

  showVipCtrl(): void {
    WinMgr.showWin(WinMgr.RECHARGE, WinMgr.Hide, vipTab)
  }
}

/**
 * Draws one ladder, with or without a rank. In place of a rank stand smaller words, grey and
 * without outline, on a ground of their own.
 */
function showLadder({ icon, rank, unranked, record }: LadderCell, ladder: gamedef.LadderData | undefined): void {
  // A ladder without games counts as unranked even if it carries a rank, and so does a rank that
  // the table does not know.
  const row = ladder?.total_count ? ModeDataMgr.getLadderScoreByRank(ladder.rank) : undefined
  icon.picture = getLadderRankIconPath(row?.MainRank ?? 0)
  rank.text = row?.MainRankName ?? words_ch.userinfo_noscore
  rank.color = row ? ranked : rankless
  rank.outline = row ? 2 : 0
  rank.size = row ? 28 : 22
  unranked.active = !row
  record.show(ladder?.win_count, ladder?.total_count)
}
