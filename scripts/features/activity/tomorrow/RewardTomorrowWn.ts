/*
 * Runs the two-page window around one quest and its reward. show() opens the first page and writes
 * the texts, and redraw() writes them again on quest events, so the button changes its label once
 * the quest is complete. The button claims a finished reward; before that it leads through the
 * pages and then closes. deckOfTomorrow() serves both the fan in the layout and the introduction
 * opened by clickIntro().
 */
import { LocalDataMgr } from '#common/device/LocalDataMgr'
import type { HandlerData } from '#common/HandlerData'
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Label, Node } from '#engine'
import { QuestDataMgr } from '#features/quest/data/QuestDataMgr'
import { questEvents } from '#features/quest/data/questEvents'
import type { NewbieWin } from '#features/quest/newcomer/NewbieWin'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import { fadeIn } from '#ui/motion/tweens'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { WinMgr } from '#ui/windows/WinMgr'

const quest = QuestDataMgr.Quest_reward_tomorrow

/** The cards of the deck that waits for the player. */
export const deckOfTomorrow = (): number[] =>
  (QuestDataMgr.getQuestData(quest)?.Reward ?? []).map(({ Id }) => ItemDataMgr.getItemEffectId(Id))

/** The deck for whoever comes back tomorrow; the second page shows the gods of the first days. */
export class RewardTomorrowWn extends BaseWindow {
  override leadsOn = true
  override hideBanner = true
  btnGet!: CommonBtn
  heading!: Label
  /** When the deck is his. */
  when!: Label
  /** What the gods' journey brings. */
  promise!: Label
  /** The deck, then the gods. */
  pages!: readonly Node[]
  private page = 0

  override show(closed: HandlerData | null = null): void {
    super.show()
    this._cb = closed
    // Stored as soon as the window opens, whether or not the reward is claimed later.
    LocalDataMgr.setStrogeValueByKey(LocalDataMgr.mrfl_shown, 1, true)
    this.redrawOn(...questEvents)
    this.turnTo(0)
    // turnTo() only switches the pages, so the texts need this first draw.
    this.redraw()
  }

  /**
   * Asked anew each time, so a click goes by the quest's present state and not by what was last
   * drawn.
   */
  private get isComplete(): boolean {
    return UserDataMgr.questData.questIsComplete(quest)
  }

  private turnTo(page: number): void {
    this.page = page
    this.pages.forEach((each, i) => {
      each.active = i === page
    })
    // The page is sure to exist: it is either 0 or an index that clickGet() has compared with the
    // last page.
    fadeIn(this.pages[page]!, 0, 0.24, 0.94)
  }

  protected override redraw(): void {
    const { isComplete } = this
    this.btnGet.labelstring = isComplete ? words_ch.btl_getReward : words_ch.guidePrompt_finished
    this.heading.text = isComplete ? words_ch.mrfl_today : (QuestDataMgr.getQuestData(quest)?.Name ?? '')
    this.when.text = isComplete ? words_ch.mrfl_deck_yours : words_ch.mrfl_deck_tomorrow
    // Without journey data the id is 0. If no hero is found, the general promise stands in place
    // of one with a name.
    const companion = HeroDataMgr.getHeroCard(UserDataMgr.heroData.getHeroJourneyData()?.hero_id ?? 0)
    this.promise.text = companion ? StringUtils.Format(words_ch.mrfl_gods_chosen, companion.Name) : words_ch.mrfl_gods
  }

  override goOn(): void {
    this.clickGet()
  }

  /**
   * With the quest unfinished, the first click goes from page 0 to page 1, and the second closes
   * the window, as 1 is the last index. With the quest complete, a click on either page sends the
   * claim and closes at once, without waiting for a reply.
   */
  clickGet(): void {
    if (this.isComplete) {
      WebSocketMgr.instance.ReqQuestReward(quest)
      this.onClose()
    } else if (this.page < this.pages.length - 1) this.turnTo(this.page + 1)
    else this.onClose()
  }

  clickIntro(): void {
    const cards = deckOfTomorrow()
    // Without cards there is nothing to introduce, so the click has no effect.
    if (cards.length === 0) return
    WinMgr.showWin(WinMgr.DeckIntroWin, WinMgr.None, words_ch.mrfl_deck_name, cards, words_ch.mrfl_deck_desc)
  }

  clickHeroInfo(): void {
    this.handleClose()
    const window = WinMgr.showWin(WinMgr.newBieWin, WinMgr.Hide) as NewbieWin | null
    window?.showJourney()
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/activity/RewardTomorrowWin': [closed?: HandlerData]
  }
}
