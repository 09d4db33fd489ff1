/*
 * Shows the ladder seasons as a row of cards and opens one of them in detail. New data and the
 * ladder box both end in onBoxValueChanged, which renews the sky and an open season but rebuilds
 * the list only when its key has changed. A touch hides the list, fills the details and slides the
 * large card from the touched place to its rest. showlist plays this backwards, using the origin
 * that the touch has stored.
 */
import { words_ch } from '#common/texts/words_ch'
import { AudioMgr } from '#core/AudioMgr'
import { type Label, type Node, node, type Sprite, type Tween, tween } from '#engine'
import { type Detail, ProfilePage } from '#features/profile/window/ProfilePage'
import { gameconf, type gamedef } from '#schema/messages'
import type { ComboBox } from '#ui/controls/choices/ComboBox'
import type { ListViewCtrl } from '#ui/lists/ListViewCtrl'
import { fadeIn, fadeOut } from '#ui/motion/tweens'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { SelectBuildItemComp } from '#ui/tiles/cards/SelectBuildItemComp'
import { UserLadderItemComp } from './UserLadderItemComp'

const { LT1V1 } = gameconf.LadderType
/** Where the card of the opened season rests. */
const rest = { x: -372, y: -23 }
/**
 * With more than this the list scrolls to its right end, where the latest season is.
 */
const maxSeasonsInView = 3
/** They wait where nobody has fought yet. */
const hosts = [14, 4]

/** The seasons of a ladder, side by side; a touched one slides to the left and tells more. */
export class UserLadderView extends ProfilePage {
  backdrop!: Sprite
  figures!: Node
  victors!: Sprite[]
  clouds!: Sprite
  ladderBox!: ComboBox
  list!: ListViewCtrl
  details!: Node
  card!: UserLadderItemComp
  /** The other seasons wait behind the card, as the way back. */
  behind!: Sprite[]
  battleInfo!: Node
  streak!: Label
  wins!: Label
  maxStreak!: Label
  heroes!: ListViewCtrl
  noflagNode!: Node
  private detail: Detail | null = null
  private shown = ''
  private origin = { x: 0, y: 0 }
  private slide: Tween<Node> | null = null

  /**
   * The detail and the listener must be in place before init, so that a choice it reports finds
   * both.
   */
  set detailData(detail: Detail) {
    this.detail = detail
    this.ladderBox.node.on('selectedChanged', this.onBoxValueChanged, this)
    this.ladderBox.init('', [{ label: words_ch.ladderType_1, value: LT1V1 }], LT1V1)
  }

  updateView(): void {
    this.onBoxValueChanged(this.ladderBox.selectedValue)
  }

  private onBoxValueChanged(ladderType: number): void {
    const seasons = this.detail?.ladder_datas.filter(each => each.ladder_type === ladderType) ?? []
    this.showSky(seasons)
    // An open season goes on showing what it shows.
    const open = seasons.find(each => each.season_id === this.card.ladderInfo?.season_id)
    if (this.details.active && open) this.showDetaiInfo(open)
    // What the list was built from, such as "3,40,12 4,25,8" for two seasons. With the same key
    // the cards stay, and so does the place the list was scrolled to.
    const key = seasons.map(({ season_id, total_count, star }) => [season_id, total_count, star].join()).join(' ')
    if (key === this.shown) return
    this.shown = key
    this.list.removeAllItems()
    for (const season of seasons) {
      const item = createPrefabNode('prefabs/win/user/userLadderItemView')?.need(UserLadderItemComp)
      if (!item) return
      item.ladderInfo = season
      item.node.on('click', () => this.onItemTouch(item))
      this.list.addItem(item.node)
    }
    // The content needs its new size before it can be scrolled to its end.
    this.list.resizeContent()
    if (seasons.length > maxSeasonsInView) this.list.scrollToRight()
  }

  /** Of the latest season. A single card leaves room for the two gods who fought most. */
  private showSky(seasons: readonly gamedef.LadderData[]): void {
    // The latest season is the last one. Without any season the pictures of season 1 are used.
    const { season_id = 1, often_used_heros = [] } = seasons.at(-1) ?? {}
    this.backdrop.picture = `season/ground_${season_id}`
    this.clouds.picture = `season/clouds_${season_id}`
    // The set drops doubles and keeps the order: hero 4 alone gives 4 and 14, and no hero at all
    // gives 14 and 4.
    const gods = [...new Set([...often_used_heros.map(({ hero_id }) => hero_id), ...hosts])]
    for (const [i, victor] of this.victors.entries()) {
      // With no season or several the pictures are cleared, as the cards need the room.
      victor.picture = seasons.length === 1 ? `hero_transparent/${gods[i]}` : ''
    }
  }

  private onItemTouch(item: UserLadderItemComp): void {
    if (!item.ladderInfo) return
    this.list.node.active = false
    this.figures.active = false
    this.details.active = true
    // Filled before it moves, so the card already shows the touched season when it sets out.
    this.showDetaiInfo(item.ladderInfo)
    this.startTween(item)
  }

  /** From where the touched card lies in the list. */
  private startTween(item: UserLadderItemComp): void {
    fadeIn(this.battleInfo)
    // The two cards have different parents, so the place is converted into the space of the large
    // card's parent.
    const { x, y } = this.card.node.parent!.pointFrom(item.node, 0, 0)
    // Kept for the way back in showlist.
    this.origin = { x, y }
    Object.assign(this.card.node, this.origin)
    this.slideTo(rest, 0.15)
  }

  /** From where the card is, also when it is on its way. */
  private slideTo(place: { x: number; y: number }, seconds: number, done = () => {}): void {
    // Only one slide may move the card; an earlier one would pull it elsewhere.
    this.slide?.stop()
    this.slide = tween(this.card.node).to(seconds, place).call(done).start()
  }

  /**
   * Fills the large card, the cards behind it, the streaks and the most used heroes. It moves
   * nothing, so it can also renew a season that is already open.
   */
  private showDetaiInfo(season: gamedef.LadderData): void {
    this.card.ladderInfo = season
    const others = this.detail?.ladder_datas.filter(
      each => each.ladder_type === season.ladder_type && each.season_id !== season.season_id,
    )
    for (const [i, card] of this.behind.entries()) {
      // Counts from the latest: with seasons 1, 2 and 3 and the second open, the first card behind
      // shows 3, the next one 1, and further ones are hidden.
      const other = others?.at(-1 - i)
      card.node.active = !!other
      card.picture = other ? `season/card_${other.season_id}` : ''
    }
    this.streak.text = String(Number(season.winning_streak))
    this.wins.text = String(season.win_count)
    this.maxStreak.text = String(Number(season.max_winning_streak))
    this.heroes.removeAllItems()
    this.noflagNode.active = season.often_used_heros.length === 0
    for (const hero of season.often_used_heros) {
      const row = createPrefabNode('prefabs/win/build/selectBuildItem')
      if (!row) return
      const w = this.heroes.node.width
      // Scaled to the width of the list.
      row.scale = w / row.width
      row.need(SelectBuildItemComp).heroRecord = hero
      // The wrapping node has the size after scaling, so that the list reckons with what is seen
      // and not with the row's own width and height.
      this.heroes.addItem(node('row', { w, h: row.height * row.scaleY }, row))
    }
    this.heroes.resizeContent()
  }

  /**
   * The way back to the list. List and figures return, and the details go, only when the card has
   * arrived at its origin.
   */
  showlist(): void {
    AudioMgr.inst.playClick()
    fadeOut(this.battleInfo, 0, 0.15)
    this.slideTo(this.origin, 0.2, () => {
      this.list.node.active = true
      this.figures.active = true
      this.details.active = false
    })
  }

  /**
   * A slide still running would go on to move a card whose page is gone.
   */
  override onDestroy(): void {
    this.slide?.stop()
  }
}
