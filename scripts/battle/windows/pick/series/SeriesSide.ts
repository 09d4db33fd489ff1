/*
 * Fills one player's half of the pick window with his head, nickname, number of wins and list of
 * heroes. The list is built in a fixed order: the pool he can choose from, then the banned heroes,
 * then those that won and those that lost before. Choosing and banning work later on the tiles in
 * that list, and the focus is what ties them together, so the list has to be filled before a hero
 * can come into focus.
 */
import { BattleMgr } from '#battle/state/BattleMgr'
import { HeroAliveState } from '#common/GameEnum'
import { StringUtils } from '#common/texts/StringUtils'
import { words_ch } from '#common/texts/words_ch'
import { Component, type Label, type Sprite } from '#engine'
import type { gamedef } from '#schema/messages'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { createHeroItem } from '#ui/prefabs/widgetFactories'
import { HeroItemComp } from '#ui/tiles/heroes/HeroItemComp'
import type { UserHeadComp } from '#ui/tiles/heroes/UserHeadComp'
import type { SeriesRecord } from './seriesRecords'

interface Heroes {
  pool: readonly number[]
  banned: readonly number[]
  record?: SeriesRecord | undefined
  isGrey?: boolean
  /** Without it the heroes are only looked at. */
  onTouch?: ((hero: HeroItemComp) => void) | null
}

/** One player of a series: who he is, whom he can still choose and what became of the others. */
export class SeriesSide extends Component {
  ctrl!: ListViewCtrl
  head!: UserHeadComp
  nickName!: Label
  lbWinCount!: Label
  rolestate!: Sprite
  /** In focus: to be chosen or banned. */
  focus: HeroItemComp | null = null

  showPlayer(user: Pick<gamedef.UserInfoForClient, 'nickname' | 'avatar_data'> | null | undefined): void {
    this.head.node.active = !!user
    if (user) this.head.headId = user.avatar_data?.head_item_id ?? 0
    this.nickName.text = user?.nickname ?? ''
  }

  set hasPicked(picked: boolean) {
    this.rolestate.picture = `battle/hero/${picked ? 'selected_hero' : 'selecting_hero'}`
  }

  showHeroList(userId: number, { pool, banned, record, isGrey = false, onTouch }: Heroes): void {
    const { ctrl } = this
    // The tiles of the last list are removed below, so the focus must not go on pointing at one of
    // them.
    this.focus = null
    this.hasPicked = false
    this.lbWinCount.text = StringUtils.Format(words_ch.winCount, record?.winCount ?? 0)
    ctrl.removeAllItems()
    const add = (heroId: number) => {
      const hero = createHeroItem()?.need(HeroItemComp)
      if (!hero) return null
      hero.enableTips = true
      hero.heroId = heroId
      hero.setHeroBorder(BattleMgr.playerOf(userId)?.game_border_item_id ?? 0)
      hero.fitWidth(ctrl.itemWidth)
      ctrl.addItem(hero.node)
      return hero
    }
    for (const id of pool) {
      const hero = add(id)
      hero?.setMask(isGrey)
      // The listener is set in this loop alone, so touching a banned hero or one used in an
      // earlier game chooses nothing.
      if (hero && onTouch) hero.node.on('touch-end', () => onTouch(hero))
    }
    for (const id of banned) {
      const hero = add(id)
      if (hero) hero.selectedBan = true
    }
    for (const id of record?.winHeroId ?? []) add(id)?.setAliveState(HeroAliveState.Win)
    for (const id of record?.lostHeroId ?? []) add(id)?.setAliveState(HeroAliveState.Lost)
    ctrl.resizeContent()
    ctrl.scrollToTop()
  }

  get first(): HeroItemComp | null {
    // Goes by the order of the list, so a free hero of the pool comes before any tile added after
    // it. An empty list, or one with nothing but banned heroes, gives null.
    return this.ctrl.items.map(node => node.need(HeroItemComp)).find(({ selectedBan }) => !selectedBan) ?? null
  }

  choose(hero: HeroItemComp | null): void {
    if (this.focus) this.focus.selected = false
    this.focus = hero
    if (hero) hero.selected = true
  }

  ban(heroIds: readonly number[]): void {
    for (const node of this.ctrl.items) {
      const hero = node.need(HeroItemComp)
      // Goes by hero id, not by place: with 8 in the list of bans, any tile of hero 8 is marked.
      if (heroIds.includes(hero.heroId)) hero.selectedBan = true
    }
    // A hero who was in focus when the ban came loses it, so the choice has to be made again.
    if (this.focus?.selectedBan) this.choose(null)
  }
}
