/*
 * Lists the heroes of one ladder season, with tabs to narrow them to a single force. `show` stores
 * the season and sets up the tabs; tab changes and hero updates both lead to `redraw`, which
 * builds the list again from the tables. Free heroes stand before the others.
 */
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { word, words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { TabGroup } from '#ui/controls/choices/TabGroup'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { WinMgr } from '#ui/windows/WinMgr'
import { LadderHeroItemComp2 } from './LadderHeroItemComp2'
import { seasonHeroes } from './seasonHeroes'

const forces = [1, 2, 3, 4]

/** The heroes with whom this season is played. */
export class LadderHeroWin extends BaseWindow {
  override hideBanner = true
  content!: ListViewCtrl
  tagGroup!: TabGroup
  private _ladderType = 0
  private _seasonId = 0

  override show(ladderType: number, seasonId: number): void {
    super.show()
    this._ladderType = ladderType
    this._seasonId = seasonId
    // Bound before `init` and after both ids are stored, so a tab change raised during the setup
    // already finds what `redraw` needs.
    this.tagGroup.node.on('onTabChanged', this.redraw, this)
    this.tagGroup.init([
      { label: words_ch.all, value: 0 },
      ...forces.map(force => ({ label: word(`forcename_${force}`) ?? '', value: force })),
    ])
    this.redrawOn(GameCore.NOTIFY_UPDATEHERO)
  }

  protected override redraw(): void {
    const force = this.tagGroup.selectedValue
    const season = ModeDataMgr.getLadderSeasonById(this._ladderType, this._seasonId)
    // Leaves before the list is cleared, so an unknown season keeps what is shown.
    if (!season) return
    this.content.removeAllItems()
    const add = (heroId: number, isFree: boolean) => {
      if (force && HeroDataMgr.getHeroCard(heroId)?.Force !== force) return
      const item = createPrefabNode('prefabs/win/ladder/ladderHeroItem2')
      if (!item) return
      const view = item.need(LadderHeroItemComp2)
      view.setData(heroId, isFree)
      // Free heroes count as owned here, which keeps them from being greyed out. `setData` has to
      // come first.
      view.isOwn = isFree || UserDataMgr.heroData.hasHero(heroId)
      item.on('click', () => WinMgr.showWin(WinMgr.HEROINFO, WinMgr.None, heroId), this)
      this.content.addItem(item)
    }
    for (const id of season.FreeHero ?? []) add(id, true)
    for (const id of seasonHeroes(season)) add(id, false)
    this.content.resizeContent()
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/ladder/ladderHeroWin': Parameters<LadderHeroWin['show']>
  }
}
