/*
 * Supplies the deck editor with the heroes of one ladder season and sends the result to the
 * server. `show` stores ladder type and season first, because `open` at once reads `offered` and
 * `usedHeroes`, which depend on both. After saving, the presence of a target deck decides between
 * an edit and an addition.
 */
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { byUse, canTake } from '#features/collection/deck/heroChoice'
import { WebSocketMgr } from '#network/WebSocketMgr'
import type { gamedef } from '#schema/messages'
import { EditDeckWin, type OfferedHero, type PlayedDeck } from './EditDeckWin'
import { seasonHeroes } from './seasonHeroes'

/** Adds a deck to those of a ladder, or puts another one in its place. Only heroes of the season are played there. */
export class EditLadderDeckWin extends EditDeckWin {
  private _ladderType = 0
  private _seasonId = 0

  override show(ladderType: number, seasonId: number, targetDeck: gamedef.LadderDeck | null = null): void {
    super.show()
    this._ladderType = ladderType
    this._seasonId = seasonId
    this.open(targetDeck)
  }

  protected override get offered(): OfferedHero[] {
    const season = ModeDataMgr.getLadderSeasonById(this._ladderType, this._seasonId)
    if (!season) return []
    const free = (season.FreeHero ?? []).map(id => ({ id, isFree: true }))
    // Free heroes come first and skip the `canTake` check that the others must pass.
    const own = byUse(seasonHeroes(season)).filter(canTake)
    return [...free, ...own.map(id => ({ id }))]
  }

  protected override get usedHeroes(): readonly number[] {
    const record = UserDataMgr.ladderData.getLadderData(this._seasonId, this._ladderType)
    // Without a record of this ladder no hero counts as used.
    return record ? UserDataMgr.instance.getUsedHeroInLadder(record) : []
  }

  protected override save(deck: PlayedDeck): void {
    const socket = WebSocketMgr.instance
    const { _ladderType, _seasonId, _targetDeck } = this
    // The old hero's id names the deck to be replaced, as the new deck may belong to another hero.
    // Going from hero 5 to hero 2 sends 5 beside a deck for 2.
    if (_targetDeck) socket.ReqLadderEditDeck(_ladderType, _seasonId, _targetDeck.hero_id, deck)
    else socket.ReqLadderAddDeck(_ladderType, _seasonId, deck)
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/ladder/editLadderDeckWin': Parameters<EditLadderDeckWin['show']>
  }
}
