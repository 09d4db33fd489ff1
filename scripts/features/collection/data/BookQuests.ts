/*
 * Keeps the ids of collection quests that are complete, for the warning marks of the book. check
 * adds to the set, delete takes out, and both announce the change.
 */
import { WarningEvent } from '#common/GameEnum'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'

interface Book {
  QuestIds?: number[]
}

/** Quests for the collections of the illustrated book that are complete and not rewarded yet. */
export class BookQuests {
  readonly complete = new Set<number>()

  check<B extends Book>(books: readonly B[], ownedIn: (book: B) => number): void {
    // Compared after the loops: several new quests bring one warning, and those already in the set
    // bring none.
    const before = this.complete.size
    for (const book of books) {
      const count = ownedIn(book)
      for (const quest of book.QuestIds ?? []) {
        if (UserDataMgr.questData.updateCollectionQuestProgress(quest, count)) this.complete.add(quest)
      }
    }
    if (this.complete.size > before) GameCore.emitWarning(WarningEvent.illustrated)
  }

  anyIn(book: Book | undefined): boolean {
    return book?.QuestIds?.some(quest => this.complete.has(quest)) ?? false
  }

  delete(questId: number): void {
    this.complete.delete(questId)
    GameCore.emitWarning(WarningEvent.illustrated)
  }
}
