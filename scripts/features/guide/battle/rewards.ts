/*
 * Ends a won battle and leads on from it. showRewards sorts what the step brings and queues the
 * windows; the last of them carries goOn as its handler, which starts the next chapter or opens
 * the lobby. Without rewards goOn runs at once.
 */
import { HandlerData } from '#common/HandlerData'
import { GuideConf } from '#common/tables/GuideConf'
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import type { ItemPair } from '#common/tables/rows'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { chapterInReserve } from '#features/guide/chapter/chapterInReserve'
import { gameconf } from '#schema/messages'
import { WinMgr } from '#ui/windows/WinMgr'
import type { GuideScene } from './GuideScene'

const { ITCardHero, ITCardBuild, ITExp } = gameconf.ItemType

/**
 * Gives 0 when the table has no mode of this rule type.
 */
const trials = () =>
  ModeDataMgr.Modes.find(({ RuleType }) => RuleType === gameconf.GameRuleType.GRTBeginnerChallenge)?.ModeId ?? 0

/** The next chapter begins; or the lobby opens, with the trials before anybody meets other players. */
function goOn(): void {
  const { guideData } = UserDataMgr
  if (guideData.isFinishAll || guideData.currentGuideId >= GuideConf.lobbyStartGuideId) {
    guideData.gotoNext()
    GameCore.lastMatchModeId = trials()
    GameCore.gotoLobby()
  } else guideData.activateGuide()
}

/** The battle is won: what it brought, one window after the other. */
export function showRewards(scene: GuideScene): void {
  const rewards = (scene.step?.Reward ?? []) as ItemPair[]
  scene.endBattle()
  const next = UserDataMgr.guideData.currentGuideId + 1
  // The coming chapter, 2 after battle 1, is put in place before the windows open. After the last
  // battle there is no data and nothing is added.
  if (GuideConf.getBattleGuideData(next)) scene.node.addChild(chapterInReserve(next))
  if (rewards.length === 0) {
    goOn()
    return
  }
  const typeOf = ({ Id }: ItemPair) => ItemDataMgr.getItemDataById(Id)?.ItemType
  const heroes = rewards.filter(item => typeOf(item) === ITCardHero)
  const cards = rewards.filter(item => typeOf(item) === ITCardBuild)
  // An item that the table does not know counts as ITExp here, so it lands in none of the three
  // lists.
  const others = rewards.filter(item => ![ITCardHero, ITCardBuild, ITExp].includes(typeOf(item) ?? ITExp))
  WinMgr.clear()
  WinMgr.resetWinQueueFlag()
  const revealed = [heroes, cards].filter(items => items.length > 0)
  // Exactly one window gets this handler, so goOn runs once. With heroes but no cards it is the
  // heroes' window; with both, the cards' window; with neither, the result window.
  const closed = new HandlerData(goOn)
  const isLast = revealed.length === 0
  WinMgr.showWinInQueue(
    WinMgr.GAME_RESULT,
    WinMgr.None,
    null,
    isLast ? closed : null,
    gameconf.GameResultType.GRTWin,
    others,
  )
  for (const [i, items] of revealed.entries()) {
    WinMgr.showWinInQueue(WinMgr.NEWGET, WinMgr.None, items, i === revealed.length - 1 ? closed : null)
  }
}
