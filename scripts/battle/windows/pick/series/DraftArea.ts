/*
 * Builds one player's list of hero tiles and keeps the marks on it: who is in focus, who is
 * recommended, who is banned and whom the partner took. `fill` comes first, because the lookups
 * walk whatever tiles the list then holds. The other methods find a tile by hero id and set flags
 * on it, and an id without a tile marks nobody.
 */
import { BattleMgr } from '#battle/state/BattleMgr'
import { Component, type Label } from '#engine'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { LadderHeroItemComp } from '#ui/tiles/heroes/LadderHeroItemComp'

interface Heroes {
  roleId: number
  ids: readonly number[]
  isOwn?: boolean
  deckOf?: (heroId: number) => number
  onTouch: (hero: LadderHeroItemComp) => void
}

/** The heroes of one of four players, from whom somebody bans or chooses. */
export class DraftArea extends Component {
  ctrl!: ListViewCtrl
  owner!: Label
  userId = 0
  /** About to be chosen. */
  focus: LadderHeroItemComp | null = null
  private recommended: LadderHeroItemComp | null = null
  /**
   * Id of the hero the partner has confirmed, 0 while there is none.
   */
  private taken = 0

  fill({ roleId, ids, isOwn = false, deckOf, onTouch }: Heroes): void {
    const role = BattleMgr.getRoleById(roleId)
    const userId = role?.userId ?? 0
    this.userId = userId
    this.owner.text = role?.playerName ?? ''
    // The marks point at tiles of the old list, so they go together with it.
    this.focus = null
    this.recommended = null
    this.taken = 0
    this.ctrl.removeAllItems()
    for (const id of ids) {
      const hero = createPrefabNode('prefabs/win/ladder/ladderHeroItem')?.need(LadderHeroItemComp)
      if (!hero) return
      hero.showDeckCountLabel = false
      hero.setData(id)
      // The ids ride on the tile, so a touch handler can build its request from the tile alone.
      // Without `deckOf`, as during bans, the deck id is 0.
      Object.assign(hero, { userId, roleId, deckId: deckOf?.(id) ?? 0, isSelf: isOwn })
      // Fits the tile to the column: a tile 200 wide in a column of 150 is scaled to 0.75.
      hero.node.scale = this.ctrl.itemWidth / hero.node.width
      hero.node.on('touch-end', () => onTouch(hero))
      this.ctrl.addItem(hero.node)
    }
    this.ctrl.resizeContent()
  }

  private get heroes(): LadderHeroItemComp[] {
    return this.ctrl.items.map(node => node.need(LadderHeroItemComp))
  }

  /** The first one whom the partner has neither banned nor taken. */
  get first(): LadderHeroItemComp | null {
    return this.heroes.find(({ isBan, heroId }) => !isBan && heroId !== this.taken) ?? null
  }

  ban(heroId: number): void {
    const hero = this.find(heroId)
    if (hero) Object.assign(hero, { isBan: true, selectedBorder: false })
  }

  /** By the partner: the server gives nobody the same hero. */
  take(heroId: number): void {
    this.taken = heroId
    const hero = this.find(heroId)
    if (hero) hero.otherSideSelected = true
  }

  /** Somebody is about to be chosen whom the partner has not taken. */
  get isReady(): boolean {
    // With hero 12 in focus and 12 taken this is false, until `choose` moves the focus to another.
    return !!this.focus && this.focus.heroId !== this.taken
  }

  /**
   * A confirmed choice clears the recommendation even if the hero has no tile here. The old focus
   * stays in that case.
   */
  choose(heroId: number, isConfirmed: boolean): void {
    if (isConfirmed) this.recommend(0)
    const hero = this.find(heroId)
    if (!hero) return
    if (this.focus) this.focus.isPreselect = false
    hero.isPreselect = true
    this.focus = hero
  }

  recommend(heroId: number): void {
    // The old mark goes first, so at most one tile carries it. An id that matches no tile, such as
    // the 0 from `choose`, only clears.
    if (this.recommended) this.recommended.isRecommend = false
    this.recommended = this.find(heroId)
    if (this.recommended) this.recommended.isRecommend = true
  }

  private find(heroId: number): LadderHeroItemComp | null {
    return this.heroes.find(hero => hero.heroId === heroId) ?? null
  }
}
