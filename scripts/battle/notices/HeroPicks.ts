/*
 * Turns notices of bans and picks into windows, stored choices and, for spectators, a line of
 * news. An ask first goes to the clock; then a spectator gets text, while a player gets the window
 * of his mode. The list of ban results sets hasBan, which later decides both the window for two
 * against two and the spectators' wording, so it has to come before the asks it shall influence.
 * The last two handlers keep the battles of a series in one map, from which score() counts the
 * wins.
 */
import { BattleMgr } from '#battle/state/BattleMgr'
import { seriesRecords } from '#battle/windows/pick/series/seriesRecords'
import { TargetSide, ZszbFigureType } from '#common/GameEnum'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { TableDataMgr } from '#core/TableDataMgr'
import { logicmsg } from '#schema/messages'
import { WinMgr } from '#ui/windows/WinMgr'
import type { BattleTable } from './BattleTable'

/**
 * A role that BattleMgr does not know has no figure and so is no king.
 */
const isKing = (roleId: number) => {
  const figure = BattleMgr.getRoleById(roleId)?.figure
  return figure === ZszbFigureType.ShenWang || figure === ZszbFigureType.MoWang
}

/** Takes the notices of banned and picked heroes; every mode has a window of its own for it. */
export class HeroPicks {
  /** Bans were made: two against two then has the larger window. */
  private hasBan = false

  constructor(private readonly table: BattleTable) {}

  onAskSelectHero(ask: logicmsg.CAskSelectHero): void {
    BattleMgr.clock.begin(ask)
    this.table.battleInfo.clearComboInfo()
    // Spectators leave here: their ask neither touches the hero lists nor is emitted.
    if (TableDataMgr.isSpectator) {
      this.tellSpectator(this.pickNews(ask))
      return
    }
    const battle = BattleMgr.instance!
    // With hero_list_is_send set, the heroes and decks in the ask are ignored and the list held by
    // the battle stays.
    if (!ask.hero_list_is_send) {
      battle.updateRoleHeroList(
        ask.role_id,
        ask.heroes.map(({ id }) => id),
        ask.decks,
      )
    }
    if (BattleMgr.isSelf(ask.role_id)) this.askOwn(ask)
    else this.askOther(ask)
    // Comes after the hero list was updated, so that a listener does not read the former one.
    GameCore.emit(GameCore.NOTIFY_UPDATE_BATTLE_ASK_INFO, ask)
  }

  private askOwn(ask: logicmsg.CAskSelectHero): void {
    if (TableDataMgr.is2v2) this.openPairs(ask)
    else if (TableDataMgr.isBest1V1) WinMgr.openSelecBest1V1(ask, null)
    else WinMgr.openSelectHero(ask)
  }

  /** Partners advise each other, and a series shows what its other player picks. Elsewhere only kings are waited for. */
  private askOther(ask: logicmsg.CAskSelectHero): void {
    const { is2v2, isBest1V1, isZSZB } = TableDataMgr
    const isPartner = is2v2 && BattleMgr.isTargetSide(TargetSide.team, ask.role_id)
    // Stored before a window is asked for. In two against two an opponent's ask is not stored,
    // though openPairs below runs for him as well.
    if (isPartner || isBest1V1) BattleMgr.instance!.askSelectHero = ask
    if (is2v2) this.openPairs(ask)
    else if (isZSZB && isKing(ask.role_id) && !isKing(BattleMgr.selfRoleId)) {
      WinMgr.showWin(WinMgr.FIGUREINFOWIN, WinMgr.Hide, ask.wait_time)
    }
  }

  private openPairs(ask: logicmsg.CAskSelectHero): void {
    if (this.hasBan) WinMgr.openSelectHeroBest2V2(ask, null)
    else WinMgr.openSelectHero2V2(ask)
  }

  onAskBan(ask: logicmsg.CAskBanHero): void {
    BattleMgr.clock.begin(ask)
    if (TableDataMgr.isSpectator) {
      this.tellSpectator(banNews(ask))
      return
    }
    const { isBest1V1, is2v2, gameModeData } = TableDataMgr
    // Where each player of a series has a single ban, the ask to the other player is not emitted,
    // though the window below still opens. With a BanCount of 2, both asks are emitted.
    const isForOther = isBest1V1 && gameModeData?.LadderHeroBanParam?.BanCount === 1 && !BattleMgr.isSelf(ask.role_id)
    if (!isForOther) GameCore.emit(GameCore.NOTIFY_UPDATE_BATTLE_ASK_BAN, ask)
    if (is2v2) WinMgr.openSelectHeroBest2V2(null, ask)
    else if (isBest1V1) WinMgr.openSelecBest1V1(null, ask)
  }

  /**
   * The window takes its first line as an argument when it is opened; once it is there, further
   * lines reach it by the event.
   */
  private tellSpectator(news: string): void {
    if (WinMgr.getWin(WinMgr.MatchStartInfoWin)) GameCore.emit(GameCore.PICK_NEWS, news)
    else WinMgr.showWin(WinMgr.MatchStartInfoWin, WinMgr.None, undefined, undefined, false, news)
  }

  /** After bans pairs choose one after the other, and kings before all others; otherwise everybody chooses at once. */
  private pickNews({ role_id }: logicmsg.CAskSelectHero): string {
    // The mode of kings is asked first, so its wording holds even after bans.
    if (TableDataMgr.isZSZB) return isKing(role_id) ? words_ch.watch_pick_kings : words_ch.watch_pick_others
    if (this.hasBan) return StringUtils.Format(words_ch.watch_pick, nameOf(role_id))
    const game = BattleMgr.currentBest1v1BattleSeq
    // A number of 0 means that no battle of a series was announced yet, and the general wording is
    // used. In game 3 at one win each, the line gets 3 and （1:1）.
    const isSeries = TableDataMgr.isBest1V1 && game > 0
    return isSeries ? StringUtils.Format(words_ch.watch_pick_series, game, score()) : words_ch.watch_pick_all
  }

  onRoleSelectHeroList(notice: logicmsg.CNotifyRoleSelectHeroList): void {
    if (BattleMgr.instance) BattleMgr.instance.roleSelectHeroList = notice
  }

  onPreSelectHero(notice: logicmsg.CNotifyPreSelectHero): void {
    // Kept by the choosing role, so a later choice of the same role replaces the earlier one.
    BattleMgr.instance?.heroChoices.set(notice.src_role_id, notice)
  }

  onRoleBanHeroList({ list_data }: logicmsg.CNotifyBanHeroList): void {
    // Replaces the entries of the users in the list; those who are not in it keep theirs.
    for (const data of list_data) BattleMgr.banHeroMap.set(data.user_id, data)
  }

  onNotifyBanResult({ data }: logicmsg.CNotifyBanHeroResult): void {
    // Without an entry or its user_id, nothing is remembered and no event goes out.
    if (!data?.user_id) return
    remember(data)
    GameCore.emit(GameCore.NOTIFY_UPDATE_BATTLE1V1BANRESULTINFO, data)
  }

  onNotifyBanResultList({ list_data }: logicmsg.CNotifyBanHeroResultList): void {
    // Set even by an empty list, and not taken back for the life of this object.
    this.hasBan = true
    for (const data of list_data) remember(data)
    GameCore.emit(GameCore.NOTIFY_UPDATE_BATTLE1V1BANRESULTINFO)
  }

  // A series has several battles

  onCNotifyBestOfN1v1BattleState(notice: logicmsg.CNotifyBestOfN1v1BattleState): void {
    // Has to be compared before the new number is stored below. A repeated notice for the same
    // battle leaves table and round alone and merely replaces the stored state.
    if (notice.battle_seq !== BattleMgr.currentBest1v1BattleSeq) {
      this.table.stackCardArea.clearCards()
      this.table.setActioning(0)
      // Until the next battle tells its first round, that of the last one would stand there.
      if (BattleMgr.gameRound) this.table.gameInfo.turn = BattleMgr.gameRound = 1
    }
    BattleMgr.currentBest1v1BattleSeq = notice.battle_seq
    BattleMgr.bestOfN1v1BattleState.set(notice.battle_seq, notice)
  }

  onCNotifyBestOfN1v1BattleResult(notice: logicmsg.CNotifyBestOfN1v1BattleResult): void {
    BattleMgr.bestOfN1v1BattleResult = notice
    for (const battle_data of notice.battle_data) {
      const { battle_seq } = battle_data
      // Wrapped as a state notice, so that score() finds finished and running battles in the same
      // map; an earlier state with this number is replaced.
      const state = new logicmsg.CNotifyBestOfN1v1BattleState({ battle_seq, battle_data })
      BattleMgr.bestOfN1v1BattleState.set(battle_seq, state)
    }
  }
}

const nameOf = (roleId: number) => BattleMgr.getRoleById(roleId)?.playerName ?? ''

/** How a series stands. Whoever is watched comes first, as on the screen. */
function score(): string {
  // Sorts a copy, so the order of BattleMgr.roles stays. The player's own role moves to the front
  // and the others keep their order.
  const ids = BattleMgr.roles.toSorted((a, b) => Number(b.isSelf) - Number(a.isSelf)).map(({ userId }) => userId)
  const records = seriesRecords(ids, BattleMgr.bestOfN1v1BattleState.values())
  // Relies on seriesRecords giving a record for every id it was handed, even one without a win.
  const wins = ids.map(id => records.get(id)!.winCount)
  // Before the first win there is no score to tell, so 0:0 is left out.
  return wins.some(count => count > 0) ? `（${wins.join(':')}）` : ''
}

function banNews({ role_id }: logicmsg.CAskBanHero): string {
  // The ban being asked for is the one after those made. With a BanCount of 2, two roles and one
  // ban made, it is 2 of 4. Without a BanCount the total would be 0, so Math.max lifts it to the
  // current number: 1 of 1.
  const made = BattleMgr.instance?.heroBans.length ?? 0
  const all = (TableDataMgr.gameModeData?.LadderHeroBanParam?.BanCount ?? 0) * BattleMgr.roles.length
  return StringUtils.Format(words_ch.watch_ban, nameOf(role_id), made + 1, Math.max(all, made + 1))
}

function remember(ban: logicmsg.CNotifyBanHeroResult.Data): void {
  const { user_id, hero_id } = ban
  BattleMgr.instance?.heroBans.push(ban)
  // A user's first ban creates the array, hence the set at the end. A hero stands in it once,
  // however often his ban is told.
  const banned = BattleMgr.banHeroId.get(user_id) ?? []
  if (!banned.includes(hero_id)) banned.push(hero_id)
  BattleMgr.banHeroId.set(user_id, banned)
}
