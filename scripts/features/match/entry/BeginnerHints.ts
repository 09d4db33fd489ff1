/*
 * Chooses at most one hint for the match window from the selected mode and the player's progress.
 * An update removes the old hint first, then either points at the start button or teaches a lesson
 * with words. A lesson that was followed is stored on the device and is not shown again.
 */
import { LocalDataMgr } from '#common/device/LocalDataMgr'
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { GameCore } from '#core/GameCore'
import type { Node, Point } from '#engine'
import { FocusMark } from '#ui/scene/FocusMark'
import type { ModeChoice } from './modes/ModeChoice'

type Lesson = typeof LocalDataMgr.guide_challenge | typeof LocalDataMgr.guide_ladder_deck

interface Places {
  start: Node
  challenge: Node
  ladderDeck: Node
}

const newcomerLevel = 10
/** Where the hint begins, seen from what it is about. */
const hintPlaces: Record<Lesson, Point> = {
  [LocalDataMgr.guide_challenge]: { x: -540, y: 0 },
  [LocalDataMgr.guide_ladder_deck]: { x: -56, y: 170 },
}
const learned = (lesson: Lesson) => LocalDataMgr.getStorageValue(lesson, true) === 1

/** Shows players who have just begun what to touch in the match window. */
export class BeginnerHints {
  private readonly mark = new FocusMark()
  private lesson: Lesson | null = null

  updateFocus({ modeId, ladderType, record }: ModeChoice, places: Places): void {
    // Comes first, so a hint whose reason has gone disappears even if no other takes its place.
    this.clearFocus()
    const user = GameCore.myUserData.baseInfo
    if (ModeDataMgr.isNormal(modeId) && user) {
      if (!user.is_beginner_mode_finished) {
        // Sets no lesson, so finish() neither stores nor removes this mark; it returns until the
        // beginner mode is finished.
        if (modeId === ModeDataMgr.NORMAL_MODE_1V1) this.mark.pointAt(places.start)
      } else if (
        GameCore.myUserData.level < newcomerLevel &&
        ModeDataMgr.isNormal(GameCore.lastMatchModeId) &&
        !GameCore.lastGameIsWin
      ) {
        // Offered after a lost normal match, up to level 9.
        this.teach(LocalDataMgr.guide_challenge, places.challenge)
      }
    } else if (ModeDataMgr.isLadder1v1(modeId) && record) {
      const needed = ModeDataMgr.getUnlockDeckCount(ladderType, record.rank)
      // With 4 decks where the rank needs 5 the hint appears; with 5 it does not.
      if (record.used_decks.length < needed) this.teach(LocalDataMgr.guide_ladder_deck, places.ladderDeck)
    }
  }

  private teach(lesson: Lesson, place: Node): void {
    if (learned(lesson)) return
    this.lesson = lesson
    this.mark.pointAt(place)
    const { x, y } = hintPlaces[lesson]
    this.mark.say(lesson, place, x, y)
  }

  /** The player did what the hint asked for; he will not be told again. */
  finish(lesson: Lesson): void {
    // Doing the deed while its hint is not on show stores nothing, so the lesson can still come
    // later.
    if (this.lesson !== lesson) return
    LocalDataMgr.setStrogeValueByKey(lesson, 1, true)
    this.clearFocus()
  }

  clearFocus(): void {
    this.lesson = null
    this.mark.clear()
  }
}
