/*
 * Turns chat notices into lines that pass over the screen. A notice enters through `addInfo`,
 * which either holds it back in one of two lists or passes it to `tell`; there its type decides
 * which of three queues gets it. Each queue builds a line from a prefab when its turn comes and
 * removes it when the line reports its end. `update` moves, shrinks or hides the whole node to
 * suit the open windows, and releases what had to wait for a celebration.
 */
import { CardDataMgr } from '#common/tables/CardDataMgr'
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { playerText } from '#common/texts/playerText'
import { recruitText } from '#common/texts/recruitText'
import { StringUtils } from '#common/texts/StringUtils'
import { word, words_ch } from '#common/texts/words_ch'
import { GameCore } from '#core/GameCore'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { Component, type Node, Opacity } from '#engine'
import { type cmsg, gameconf, type gamedef } from '#schema/messages'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { SerialTaskQueue } from '#ui/queues/SerialTaskQueue'
import { WinMgr } from '#ui/windows/WinMgr'
import { MarqueeSystemInfoItem } from './MarqueeSystemInfoItem'
import { MarqueeTrumpetInfoItem } from './MarqueeTrumpetInfoItem'
import { MarqueeVipOnlineItem } from './MarqueeVipOnlineItem'

const {
  ChatMsgRecruitHero,
  ChatMsgRecruitBuildCard,
  ChatMsgRankUserOnline,
  ChatMsgStopServer,
  ChatMsgSpeaker,
  ChatMsgVipUserOnline,
} = gameconf.ChatMsgType

const systemTypes = [ChatMsgRecruitHero, ChatMsgRecruitBuildCard, ChatMsgRankUserOnline, ChatMsgStopServer]

/** Between the open chat and the right edge of the screen, whatever its width. */
const besideChat = { x: 512, scale: 0.84 }

/**
 * Starts a line that has just been put on the screen; `done` is to be called when it has run
 * through.
 */
type Play = (line: Node, done: () => void) => void

/** Lines over every window: what the server tells, what players call out, and which high VIP came online. */
export class MarqueeInfoCtrl extends Component {
  // Each kind waits for its own kind only.
  private readonly taskSystemMarquee = new SerialTaskQueue()
  private readonly taskTrumpetMarquee = new SerialTaskQueue()
  private readonly taskVipMarquee = new SerialTaskQueue()
  /** What the player has drawn himself stays a secret until the cards are turned. */
  private ownFinds: cmsg.CNotifyChatMessage[] = []
  /** What came while the player was celebrating. */
  private late: cmsg.CNotifyChatMessage[] = []

  /**
   * The place to return to when the chat closes, read before `update` first moves the node.
   */
  private ownX = 0

  override onLoad(): void {
    this.ownX = this.node.x
    GameCore.on(GameCore.DRAW_AGAINST, this.tellOwnFinds, this)
  }

  /** The chat lies at the left and is to be read. */
  override update(): void {
    // Both cases set `x` and `scale`, so that closing the chat undoes all that opening it changed.
    Object.assign(this.node, WinMgr.isPopWinShow(WinMgr.CHAT) ? besideChat : { x: this.ownX, scale: 1 })
    const opacity = this.node.get(Opacity) ?? this.node.add(Opacity)
    // Hiding pauses no queue: a line already under way goes on unseen. That is why new notices
    // wait in `late` meanwhile.
    opacity.value = isCelebrating() ? 0 : 255
    if (!isCelebrating()) for (const notice of this.late.splice(0)) this.tell(notice)
  }

  private tellOwnFinds(): void {
    // `splice(0)` empties the list and returns what was in it, so no notice is told twice and
    // their order stays.
    for (const notice of this.ownFinds.splice(0)) this.tell(notice)
  }

  addInfo(notice: cmsg.CNotifyChatMessage): void {
    // The player's own finds are tested first: in `late` they would be told as soon as the
    // celebration ends, perhaps before the draw is revealed.
    if (isOwnFind(notice) && WinMgr.hasDrawWin()) this.ownFinds.push(notice)
    else if (isCelebrating()) this.late.push(notice)
    else this.tell(notice)
  }

  private tell(notice: cmsg.CNotifyChatMessage): void {
    const line = notice.chat_message
    // During a game only the notice of a server stop passes; others are dropped, not kept for
    // later. This is judged when a notice is told, so one from `late` can still be dropped here.
    if (!line || (GameCore.isInGame && line.msg_type !== ChatMsgStopServer)) return
    const { msg_type: type } = line
    if (this.isSystemMarquee(type)) for (const text of systemTexts(notice)) this.addSystemMarquee(text)
    if (this.isTrumpetMarquee(type)) this.addTrumpetMarquee(line)
    // A VIP without a login card gets no line at all.
    if (this.isVipUserOnlineMarquee(type) && hasLoginCard(line)) this.addVipOnlineMarquee(line)
  }

  isSystemMarquee(type: gameconf.ChatMsgType): boolean {
    return systemTypes.includes(type)
  }

  isTrumpetMarquee(type: gameconf.ChatMsgType): boolean {
    return type === ChatMsgSpeaker
  }

  isVipUserOnlineMarquee(type: gameconf.ChatMsgType): boolean {
    return type === ChatMsgVipUserOnline
  }

  private addSystemMarquee(msg: string): void {
    const play: Play = (node, done) => node.need(MarqueeSystemInfoItem).init({ msg }, done)
    this.push(this.taskSystemMarquee, 'marqueeSystem', 296, play)
  }

  private addTrumpetMarquee(line: gamedef.ChatMessage): void {
    const play: Play = (node, done) => node.need(MarqueeTrumpetInfoItem).init(line, done)
    this.push(this.taskTrumpetMarquee, 'marqueeTumpet', 235, play)
  }

  private addVipOnlineMarquee(line: gamedef.ChatMessage): void {
    const play: Play = (node, done) => node.need(MarqueeVipOnlineItem).init(line, done)
    this.push(this.taskVipMarquee, 'marqueeVipOnline', 389, play)
  }

  /**
   * `y` is the height of the line within this node. The kinds run at 235, 296 and 389, at least 61
   * apart, since lines of different kinds can be seen at the same time.
   */
  private push(queue: SerialTaskQueue, prefab: string, y: number, play: Play): void {
    queue.pushTask(done => {
      // Made only when its turn comes, which may be long after the push; by then this node may be
      // gone.
      const line = this.node.alive ? createPrefabNode(`prefabs/common/${prefab}`) : null
      if (!line) return
      line.y = y
      this.node.addChild(line)
      play(line, () => {
        // The old line goes before `done` lets the next of its kind begin, as both stand at the
        // same height.
        line.destroy()
        done()
      })
    })
  }

  clear(): void {
    // Empties the queues only; what waits in `ownFinds` and `late` stays there.
    for (const queue of [this.taskSystemMarquee, this.taskTrumpetMarquee, this.taskVipMarquee]) queue.clearTask()
  }
}

/** Rewards, and what is drawn or reached, have their headline where the lines pass. */
const isCelebrating = () => WinMgr.isCelebrating || WinMgr.isPopWinShow(WinMgr.GET_ITEM)

/**
 * A notice without a line is no find, and one without a sender does not count as the player's own.
 */
function isOwnFind({ chat_message: line }: cmsg.CNotifyChatMessage): boolean {
  const isFind = line?.msg_type === ChatMsgRecruitHero || line?.msg_type === ChatMsgRecruitBuildCard
  return isFind && line.sender?.user_id === GameCore.myUserData.userId
}

function hasLoginCard({ sender }: gamedef.ChatMessage): boolean {
  return !!sender?.is_vip_active && !!UserDataMgr.vipData.getLoginCardItemInfo(sender.vip_level)
}

/** One text for each line that the notice is worth. */
function systemTexts(notice: cmsg.CNotifyChatMessage): string[] {
  // `tell` has already returned when there is no `chat_message`, so the `!` holds for calls from
  // there.
  const { msg_type, msg, param, sender } = notice.chat_message!
  // Leaves out ids that are not above 0 or not in the tables, and keeps duplicates: 0, 7, 7 gives
  // two texts if 7 is known. A missing list gives none.
  const drawn = (ids: readonly { id: number }[] = [], isKnown: (id: number) => unknown) =>
    ids.filter(({ id }) => id > 0 && isKnown(id)).map(({ id }) => recruitText(sender?.nickname, id))
  switch (msg_type) {
    case ChatMsgRecruitHero:
      return drawn(param?.heroes, id => HeroDataMgr.getHeroCard(id))
    case ChatMsgRecruitBuildCard:
      return drawn(param?.build_cards, id => CardDataMgr.GetBuildCardData(id))
    case ChatMsgRankUserOnline: {
      const place = StringUtils.digitNumToChinese(param?.rank ?? 0)
      // A ranking list without a word of its own leaves its place in the sentence empty.
      const list = word(`rankType_${param?.ranking_list_type ?? 0}`) ?? ''
      return [StringUtils.Format(words_ch.marqueeRankInfo, list, place, playerText(sender?.nickname))]
    }
    case ChatMsgStopServer:
      return [msg]
    default:
      return []
  }
}
