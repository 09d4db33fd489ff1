import { HandlerData } from '#common/HandlerData'
import { RecruitDataMgr } from '#common/tables/RecruitDataMgr'
import { words_ch } from '#common/texts/words_ch'
import { AudioMgr } from '#core/AudioMgr'
import { UserDataMgr } from '#core/player/UserDataMgr'
import { loop, type Node, type Opacity, type Skeleton, type Sprite, stopTweens, tween } from '#engine'
import { received } from '#features/collection/reward/received'
import { type cmsg, gameconf, gamedef } from '#schema/messages'
import type { CommonBtn } from '#ui/controls/buttons/CommonBtn'
import { buildInSlices } from '#ui/lists/buildInSlices'
import { SerialTaskQueue } from '#ui/queues/SerialTaskQueue'
import type { RuntimeSpine } from '#ui/runtime/RuntimeSpine'
import { WinMgr } from '#ui/windows/WinMgr'
import { cardDrawing } from './cardDrawing'
import type { Drawing, DrawnCard } from './Drawing'
import { DrawResultWin } from './DrawResultWin'
import type { DrawSlot } from './DrawSlot'
import { godDrawing } from './godDrawing'

const { ICR_HERO_RECRUIT } = gamedef.ItemChangeReason
const closingSun = 'UI/shenlingzhaomu/jgdh/jgdh'
const feast = 'UI/recruit/feast'
const seconds = {
  /** Until the cards leave the sun. */
  dazzled: 0.24,
  blind: 0.3,
  /** Between the cards' arrival and the moment in which they can be taken. */
  settling: 0.4,
  /** From a face to the window that presents it. */
  admired: 0.1,
  /** How long one of the rarest stays before the others when the player had it already. */
  adored: 0.5,
  /** Until also the last face is seen. */
  last: 0.25,
  /** From the last card to the buttons. */
  closing: 0.6,
}
/** Of a card that comes alone. */
const closeUp = 1.4
/** How much of the sun's closing the next step does not wait for. */
const restOfClosing = 0.2

/** Drawn gods or build cards come out of the sun, face down, and the player turns them over. */
export class DrawCardWin extends DrawResultWin {
  override hideBanner = true
  /** The light out of which the cards come, and which they share while they are closed. */
  guochangSpine!: RuntimeSpine
  /** Who has looked into the sun sees white for a moment. */
  dazzle!: Opacity
  confetti!: Skeleton
  /** Holds the slots. */
  table!: Node
  slots!: DrawSlot[]
  /** Nobody sees it: the next new god is painted before his window opens. */
  arrival!: Sprite
  commonBtn!: CommonBtn
  btnJump!: CommonBtn
  private drawing: Drawing = godDrawing
  private isFlippingAll = false
  private readonly flips = new SerialTaskQueue()

  protected get category(): number {
    return this.drawing.category
  }

  override show(notice: cmsg.CNotifyGetItems): void {
    super.show(notice)
    this.drawing = notice.change_reason === ICR_HERO_RECRUIT ? godDrawing : cardDrawing
    this.prepare()
    AudioMgr.inst.playUIEffect(`draw_start${this.drawing.category}`)
    const { stage, opened } = this.drawing
    this.enterSpine.loadAndCrossPlay(stage, 'guochang', false, false, () => this.deal(), 1 - opened)
  }

  private prepare(): void {
    const { drawing, commonBtn, btnJump } = this
    commonBtn.labelstring = words_ch.DrawCardWin2
    commonBtn.node.active = false
    btnJump.labelstring = words_ch.DrawCardWin3
    btnJump.node.active = UserDataMgr.guideData.isFinishAll
    this.setLand(drawing.category)
    const ticket = RecruitDataMgr.getRecruitParam(drawing.category, gameconf.RecruitType.RTTen)?.ReqItemId
    this.banner_itemIds = ticket ? [ticket] : null
    for (const slot of this.slots) {
      slot.node.active = false
      slot.close(drawing)
      slot.node.on('taken', () => this.take(slot), this)
      slot.node.on('looked-at', on => this.dimOthers(slot, on as boolean), this)
    }
    if (this.isSingle) this.table.scale = closeUp
    const { get_items, replace_items } = this.notice
    this.slots.length = Math.min(this.slots.length, get_items.length + replace_items.length)
  }

  // The cards come

  /** Skips the way of the cards out of the sun's scene. */
  jump(): void {
    this.enterSpine.stop()
    for (const _ of this.build());
    this.deal()
  }

  private deal(): void {
    const { category } = this.drawing
    this.btnJump.node.active = false
    AudioMgr.inst.playUIEffect(this.isSingle ? 'draw_one' : 'draw_ten')
    AudioMgr.inst.playUIEffect(`draw_end${category}`)
    this.mask.value = 255
    this.dazzle.value = 255
    tween(this.dazzle).to(seconds.blind, { value: 0 }, 'sineIn').start()
    const { guochangSpine, slots } = this
    if (this.isSingle) {
      guochangSpine.loadAndPlay(closingSun, 'jieguo', false, null, false)
      slots[0]?.appear()
      this.settle()
      return
    }
    for (const slot of slots) slot.flyIn(seconds.dazzled)
    guochangSpine.loadAndCrossPlay(closingSun, 'jieguo', false, false, () => this.settle(), restOfClosing)
  }

  private settle(): void {
    buildInSlices(this, this.build())
    this.after(seconds.settling, () => {
      for (const slot of this.slots) slot.wait()
      this.commonBtn.node.active = true
    })
  }

  private *build(): Generator {
    const { get_items, replace_items } = this.notice
    for (const [i, one] of received(get_items, replace_items).entries()) {
      const slot = this.slots[i]
      const card = slot && !slot.card && this.drawing.make(one)
      if (card) slot.put(card)
      yield
    }
    this.expectNext()
  }

  private expectNext(): void {
    const next = this.slots.find(({ card, isOpen }) => card?.isNew && !isOpen)
    this.arrival.picture = next?.card?.portrait ?? ''
  }

  // They are turned over

  private dimOthers(looked: DrawSlot, isDim: boolean): void {
    this.guochangSpine.node.active = !isDim
    for (const slot of this.slots) if (slot !== looked) slot.isDim = isDim
  }

  private take(slot: DrawSlot): void {
    AudioMgr.inst.playUIEffect('ui_pick')
    AudioMgr.inst.playUIEffect('ui_win')
    slot.hold()
    this.flips.pushTask(done => this.flip(slot, done, false))
    if (!this.slots.some(({ isWaiting }) => isWaiting)) this.finishLater()
  }

  autoPlayDrawEffCard(): void {
    if (this.isFlippingAll) return
    this.isFlippingAll = true
    const closed = this.slots.filter(({ isWaiting }) => isWaiting)
    for (const slot of closed) slot.hold()
    for (const slot of closed) this.flips.pushTask(done => this.flip(slot, done, true))
    this.finishLater()
  }

  /** The next card waits for the window of a new one, and among many for each face. */
  private flip(slot: DrawSlot, done: () => void, waits: boolean): void {
    const isNew = slot.card?.isNew ?? false
    slot.turn(this.drawing, card => {
      card.open()
      if (card.isRarest) this.shake()
      if (isNew || card.isRarest) slot.come(true)
      // The face is drawn before, however slow the device: that picture stays until the window is there.
      const present = () => this.nextFrame(() => this.present(slot, card, done))
      if (isNew) this.after(seconds.admired, () => loop.whenSeen(present))
      else {
        if (card.isRarest) this.after(seconds.adored, () => slot.come(false))
        if (waits) done()
      }
    })
    if (!isNew && !waits) done()
  }

  private present(slot: DrawSlot, { item }: DrawnCard, done: () => void): void {
    const seen = () => {
      slot.come(false)
      done()
    }
    const window = WinMgr.showWin(WinMgr.NEWGET, WinMgr.None, [item], new HandlerData(seen))
    if (!window) seen()
    this.expectNext()
  }

  private shake(): void {
    AudioMgr.inst.playUIEffect('draw_rare')
    const { table } = this
    stopTweens(table)
    tween(table)
      .run(0.3, share => {
        table.x = Math.sin(share * 40) * 9 * (1 - share)
        table.y = Math.cos(share * 34) * 6 * (1 - share)
      })
      .call(() => Object.assign(table, { x: 0, y: 0 }))
      .start()
  }

  /** Ends once the last card lies open. */
  private finishLater(): void {
    this.commonBtn.node.active = false
    this.flips.pushTask(() => {
      this.after(seconds.last, () => this.celebrate())
      this.after(seconds.closing, () => this.finish())
    })
  }

  private celebrate(): void {
    this.guochangSpine.node.active = true
    this.guochangSpine.loadAndPlay(feast, 'sun', false, () => this.guochangSpine.playAnimtion(true, 'glow'), false)
    this.confetti.path = feast
    this.confetti.play('confetti', { done: () => this.confetti.clear() })
    for (const [i, slot] of this.slots.entries()) slot.bow(i)
  }

  protected override finish(): void {
    super.finish()
    this.tellVipRise()
    this.hideBanner = false
    this.changeBanner()
  }

  override onDestroy(): void {
    super.onDestroy()
    this.flips.clearTask()
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/recruit/drawcardWin': Parameters<DrawCardWin['show']>
  }
}
