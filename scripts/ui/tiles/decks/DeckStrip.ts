import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Button, Component, type Label, type Layout, type Node } from '#engine'
import type { gamedef } from '#schema/messages'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { createBuildcard } from '#ui/prefabs/widgetFactories'
import { BuildCardComp } from '#ui/tiles/cards/BuildCardComp'
import { DeckTile } from './DeckTile'

/** What the player will play with: the gods of his ladder decks, or the cards of his common deck. */
export class DeckStrip extends Component {
  row!: Layout
  countLabel!: Label
  /** Leads to where the decks are changed, as each of the places does. During a choice of gods there is no way. */
  edit: Node | null = null
  /** Tiles are as small as all of them need. */
  roomWidth = 600

  showLadderDecks(ladderType: number, record: gamedef.LadderData | null): void {
    if (!record) {
      this.fill([])
      return
    }
    const { used_decks } = record
    const open = ModeDataMgr.getUnlockDeckCount(ladderType, record.rank)
    const { maxDeckCount, CountNeedRankMap } = ModeDataMgr.getNeedDeckCountData(ladderType)!
    const tiles = Array.from({ length: Math.max(used_decks.length, maxDeckCount) }, (_, i) => {
      const node = this.createPlace()
      const tile = node?.need(DeckTile)
      const deck = used_decks[i]
      if (tile && deck) tile.heroId = deck.hero_id
      else if (tile && i >= open) {
        tile.lockedUntil = ModeDataMgr.getLadderScoreByRank(CountNeedRankMap.get(i + 1) ?? 0)?.Name ?? ''
      }
      return node
    })
    this.fill(tiles, used_decks.length, open)
  }

  /** The gods of a tournament, and the places that are still free. */
  showHeroes(heroIds: readonly number[], needed: number): void {
    const tiles = Array.from({ length: Math.max(heroIds.length, needed) }, (_, i) => {
      const node = this.createPlace()
      const id = heroIds[i]
      if (node && id) node.need(DeckTile).heroId = id
      return node
    })
    this.fill(tiles, heroIds.length, needed)
  }

  private createPlace(): Node | null {
    const place = createPrefabNode('prefabs/win/ladder/deckTile')
    const { edit } = this
    if (!edit) return place
    place?.add(Button)
    place?.on('click', () => edit.emit('click'))
    return place
  }

  showCommonDeck(): void {
    this.showCards(UserDataMgr.deckData.commonDeck?.cards ?? [])
  }

  showCards(cards: readonly number[]): void {
    const tiles = cards.map(cardId => {
      const card = createBuildcard()
      if (card) Object.assign(card.need(BuildCardComp), { showOwnstatu: false, cardId })
      return card
    })
    // What was found on the way comes on top.
    this.fill(tiles, cards.length, Math.max(cards.length, GameCore.globalData.MaxDecksCount))
    for (const card of tiles) if (card) card.need(BuildCardComp).seenAt = this.row.node.scale
  }

  private fill(tiles: (Node | null)[], count = 0, needed = 0): void {
    this.countLabel.text = needed ? `${count} / ${needed}` : ''
    const { node, gapX } = this.row
    node.destroyChildren()
    for (const tile of tiles) if (tile) node.addChild(tile)
    // A few are no larger than all would be: they would leave the strip.
    const each = (node.width + gapX) / Math.max(1, tiles.length)
    const whole = each * Math.max(tiles.length, needed) - gapX
    node.scale = Math.min(1, this.roomWidth / Math.max(1, whole))
  }
}
