/*
 * Shows the players of a coming battle in one of three arrangements: two sides facing each other,
 * a list beside the bosses, or two plain columns. The method show sets up the listeners and the
 * heading, and present picks the arrangement from the number of players and the table's mode
 * flags. Each arrangement makes its cards through createCard, and for two sides lineUp decides the
 * places. A progress bar runs only if the caller asks for it.
 */
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import { ModeDataMgr } from '#common/tables/ModeDataMgr'
import { words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { TableDataMgr } from '#core/TableDataMgr'
import { type Label, loop, type Node, type Opacity, sprite, tween, view } from '#engine'
import type { cmsg } from '#schema/messages'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { BossItemComp } from '#ui/tiles/heroes/BossItemComp'
import { BaseWindow } from '#ui/windows/BaseWindow'
import { lineUp, type Place } from './lineUp'
import { MatchStartUserInfo } from './MatchStartUserInfo'

type TableUser = cmsg.CNotifyTableInfo.TableUser

/**
 * Distances from the middle, made negative for the left side: a left card flies from -1126 to
 * -431, a right one from 1126 to 431.
 */
const outsideX = 1126
const insideX = 431
const flightSeconds = 0.4
const loadingSeconds = 2.9

/** Where the gods of a side stand, counted from the middle of the screen: one large, two smaller. */
const stands = [
  [{ x: 404, y: 70, scale: 1 }],
  [
    { x: 282, y: 86, scale: 0.76 },
    { x: 588, y: 112, scale: 0.76 },
  ],
]

/** Shows who meets whom until the battle is there. */
export class MatchStartInfoWin extends BaseWindow {
  override isBlur = true
  override hideBanner = true
  override isUrgent = true
  override isTimed = true
  duel!: Opacity
  /** Grows over the whole width. */
  progressUITrans!: Node
  progressMark!: Node
  userContent!: Node
  bossContent!: Node
  bossInfoNode!: Node
  progressNode!: Node
  titleNode!: Node
  titleLabel!: Label
  /** Two worlds that break apart. */
  sides!: Node[]
  /** In their place when there are no sides. */
  ground!: RuntimeImg
  unknown!: Node
  leftGods!: Node
  rightGods!: Node
  /** Players stay; whoever watches need not wait for them. */
  leave!: Node

  /** `news`: what a spectator reads about the choice of gods. */
  override show(
    userInfos?: readonly TableUser[],
    gameMode?: number,
    withProgress = false,
    news: string = words_ch.watch_pick_all,
  ): void {
    super.show()
    // What spectators watch goes on.
    if (TableDataMgr.isSpectator) GameCore.on(GameCore.PICK_NEWS, this.tell, this)
    else GameCore.on(GameCore.NOTIFY_CURRENT_TABLE_LEAVE, this.onLeave, this)
    const table = TableDataMgr.instance
    // A caller that passes players gets the title picture. Without them the players come from the
    // table, and the news text and the leave button are shown instead.
    this.titleNode.active = !!userInfos
    this.leave.active = !userInfos
    this.titleLabel.node.active = !userInfos
    this.tell(news)
    this.present(userInfos ?? table.tableInfo?.user_info ?? [], gameMode ?? table.gameMode)
    this.progressNode.active = withProgress
    if (withProgress) this.runProgress()
  }

  private tell(news: string): void {
    this.titleLabel.text = news
  }

  private present(users: readonly TableUser[], mode: number): void {
    // Up to two players always face each other, whatever the mode flags say. With more, the flags
    // are tried in this order, and if none holds no card is made.
    const inPairs = users.length > 2
    if (!inPairs || TableDataMgr.is2v2) this.faceEachOther(users, mode, inPairs)
    else if (TableDataMgr.isBattleBoss) this.listBeforeBoss()
    else if (TableDataMgr.isZSZB) this.listUnknown(users)
  }

  private createCard(user: TableUser, isLeft = true, ladderType = 0): Node | null {
    const card = createPrefabNode(`prefabs/win/ladder/matchStartinfo${isLeft ? 'Item' : 'EnemyItem'}`)
    if (!card) return null
    const info = card.need(MatchStartUserInfo)
    // Must come before userInfo, whose setter reads it at once to find the player's own rank.
    info.ladderType = ladderType
    info.userInfo = user
    return this.userContent.addChild(card)
  }

  // Two sides

  private faceEachOther(users: readonly TableUser[], mode: number, inPairs: boolean): void {
    // A spectator sees the match from the side of the player he watches, so that player's side
    // stands on the left.
    const viewer = TableDataMgr.isSpectator ? TableDataMgr.instance.spectatorTargetUserId : GameCore.myUserData.userId
    const places = lineUp(users, viewer, inPairs)
    const ladderType = ModeDataMgr.getLadderTypeByMode(mode)
    for (const { user, isLeft, y } of places) {
      const card = this.createCard(user, isLeft, ladderType)
      if (!card) continue
      const side = isLeft ? -1 : 1
      card.x = side * outsideX
      card.y = y
      const flight = tween(card).to(flightSeconds, { x: side * insideX }, 'backInOut')
      loop.whenSeen(() => flight.start())
    }
    this.placeGods(places)
    const duel = tween(this.duel).wait(0.1).to(0.3, { value: 255 })
    loop.whenSeen(() => duel.start())
  }

  /** Behind each card stands the god whose head the player wears; the upper one's is in front. */
  private placeGods(places: readonly Place[]): void {
    for (const isLeft of [true, false]) {
      const side = places.filter(place => place.isLeft === isLeft).sort((a, b) => b.y - a.y)
      // A side holds one or two players, and its size picks the row of stands. The upper player of
      // a left pair gets the first stand, 282, turned to x -282 and tilted by -4. A missing head
      // or an effect id of 0 falls back to god 1.
      const gods = side.map(({ user }, i) => {
        const god = ItemDataMgr.getItemEffectId(user.user_info?.avatar_data?.head_item_id ?? 0) || 1
        const { x, ...stand } = stands[side.length - 1]![i]!
        const way = isLeft ? -1 : 1
        const picture = `versus/god_${isLeft ? 'left' : 'right'}/${god}`
        return sprite('god', { picture, ...stand, x: way * x, angle: 4 * way }).node
      })
      const content = isLeft ? this.leftGods : this.rightGods
      // Added from the bottom up, so the upper player's god comes last and is drawn over the
      // other.
      for (const god of gods.reverse()) content.addChild(god)
    }
  }

  // Many players: two columns

  /** Nobody knows yet who stands with whom. */
  private listUnknown(users: readonly TableUser[]): void {
    for (const side of this.sides) side.active = false
    this.ground.node.active = true
    this.ground.load('popup/bg_match')
    this.unknown.active = true
    this.list(users, 1)
  }

  private listBeforeBoss(): void {
    // Players and bosses are both read from the table here, so a list handed to show has no effect
    // in this arrangement.
    const info = TableDataMgr.instance.tableInfo
    this.duel.node.active = false
    this.bossContent.active = true
    this.bossInfoNode.active = true
    for (const id of info?.boss_list ?? []) {
      const boss = createPrefabNode('prefabs/game/bossItem')
      if (boss) this.bossContent.addChild(boss).need(BossItemComp).bossId = id
    }
    this.list(info?.user_info ?? [], 0)
  }

  /** `nextRowAfter`: the column whose card ends a row, 0 on the right and 1 on the left. */
  private list(users: readonly TableUser[], nextRowAfter: 0 | 1): void {
    // Even indexes go right, odd ones left. With nextRowAfter 1, cards 0 and 1 share y 244 and
    // card 2 starts the next row. With 0, card 0 stands alone at 244 and cards 1 and 2 share the
    // row below, leaving the top left place empty. For cards 100 high the next row is at 104.
    let y = 244
    for (const [i, user] of users.entries()) {
      const card = this.createCard(user)
      if (!card) continue
      const column = i % 2
      // No gods stand behind these columns, so the card's body is brought back to its own place.
      card.need(MatchStartUserInfo).body.y = 0
      card.x = column === 0 ? 456 : -470
      card.y = y
      if (column === nextRowAfter) y -= card.height + 40
    }
  }

  // Until the battle is there

  private runProgress(): void {
    const bar = this.progressUITrans
    // Read once, so the bar heads for the width the view had at the start. On a view 1600 wide,
    // the mark is at bar.x + 800 when the share is one half.
    const { width } = view
    bar.width = 0
    tween(bar)
      .to(loadingSeconds, { width }, 'linear', share => {
        this.progressMark.x = bar.x + width * share
      })
      .start()
  }

  private onLeave(): void {
    GameCore.addActionInfo(words_ch.table_leave_prompt)
    this.onClose()
  }
}

/**
 * Ties the window's key to the parameters of show, so changing that signature also changes what
 * callers must pass.
 */
declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/ladder/matchStartInfoWin': Parameters<MatchStartInfoWin['show']>
  }
}
