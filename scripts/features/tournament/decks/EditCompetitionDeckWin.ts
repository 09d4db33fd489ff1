/*
 * Fits the shared deck editor to the tournament by supplying the heroes on offer, the heroes
 * already used and the request that saves a deck. `show` keeps the tournament's id for that
 * request and opens the editor on the given deck, or on none.
 */
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { byUse, canTake } from '#features/collection/deck/heroChoice'
import { EditDeckWin, type OfferedHero, type PlayedDeck } from '#features/match/ladder/decks/EditDeckWin'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { gamedef } from '#schema/messages'

/** Adds a deck to those of the tournament, or puts another one in its place. Every hero may be played there. */
export class EditCompetitionDeckWin extends EditDeckWin {
  private competitionId = 0

  override show(competitionId: number, targetDeck: gamedef.CompetitionDeck | null = null): void {
    super.show()
    this.competitionId = competitionId
    this.open(targetDeck)
  }

  protected override get offered(): OfferedHero[] {
    // Starts from the whole hero table and not from what the player owns; `canTake` still sifts
    // it.
    const all = [...HeroDataMgr.heroDataMap.keys()]
    return byUse(all.filter(canTake)).map(id => ({ id }))
  }

  protected override get usedHeroes(): readonly number[] {
    return UserDataMgr.competitionData.usedHeroIds
  }

  protected override save(deck: PlayedDeck): void {
    // The first hero id names the deck to be replaced; 0 is sent when the deck is a new one.
    WebSocketMgr.instance.ReqCompetitionEditDeck(this.competitionId, this._targetDeck?.hero_id ?? 0, deck)
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/ladder/editCompetitionDeckWin': Parameters<EditCompetitionDeckWin['show']>
  }
}
