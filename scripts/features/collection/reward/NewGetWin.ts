import { UIEffectName } from '#common/GameEnum'
import type { HandlerData } from '#common/HandlerData'
import { CardDataMgr } from '#common/tables/CardDataMgr'
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { ItemDataMgr } from '#common/tables/ItemDataMgr'
import type { ItemPair } from '#common/tables/rows'
import { words_ch } from '#common/texts/words_ch'
import { AudioMgr } from '#core/AudioMgr'
import { Clips, type Label, type Node, type Skeleton } from '#engine'
import { QuestDataMgr } from '#features/quest/data/QuestDataMgr'
import type { RewardTiles } from '#features/quest/pieces/RewardTiles'
import { gameconf } from '#schema/messages'
import { TaskQueue } from '#ui/queues/TaskQueue'
import type { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { ViewUtil } from '#ui/viewUtil/ViewUtil'
import type { BuildCardNewInfo } from './BuildCardNewInfo'
import { HeroNewsWin } from './HeroNewsWin'

const { ITCardHero, ITCardBuild } = gameconf.ItemType
const secondsToPointer = 3
/** When the light falls on a god. */
const unveilDelaySeconds = 0.5
const pointerY = -368

function promptFor(questId: number): string {
  const { Recuirt_hero_baodi_id1, Recuirt_hero_baodi_id2 } = QuestDataMgr
  if (questId === Recuirt_hero_baodi_id1 || questId === Recuirt_hero_baodi_id2) return words_ch.newget_hero_quest_prompt
  const { Recuirt_card_baodi_id1, Recuirt_card_baodi_id2 } = QuestDataMgr
  if (questId === Recuirt_card_baodi_id1 || questId === Recuirt_card_baodi_id2) return words_ch.newget_card_quest_prompt
  return ''
}

/** New heroes, skins or build cards, one at a time; a tap leads to the next. */
export class NewGetWin extends HeroNewsWin {
  override leadsOn = true
  override celebrates = true
  bgImg!: RuntimeImg
  /** Bursts behind a god when the light falls on him. */
  dawn!: Skeleton
  buildCardInfo!: BuildCardNewInfo
  lb_getPrompt!: Label
  /** Less than a god, and of the same gift. */
  besideNode!: Node
  beside!: RewardTiles
  override isFullScreen = true
  override black = 'popup/bg/bg/spriteFrame'
  override hideBanner = true
  private readonly taskQueue = new TaskQueue()
  private pointer: Node | null = null

  override show(
    items: ItemPair[],
    closed: HandlerData | null = null,
    questId = 0,
    beside: readonly ItemPair[] = [],
  ): void {
    super.show()
    this._cb = closed
    this.bgImg.load('popup/bg_newget')
    for (const item of items) {
      this.taskQueue.pushTask(done => {
        this.present(item)
        done()
      })
    }
    this.taskQueue.setAutoState(false)
    this.taskQueue.executeNextTask()
    this.lb_getPrompt.text = promptFor(questId)
    this.besideNode.active = beside.length > 0
    this.beside.show(beside)
    this.after(secondsToPointer, () => this.addPointer())
  }

  /** Whoever hesitates is shown where to tap. */
  private addPointer(): void {
    const spine = ViewUtil.createFocusSpine()
    if (!spine) return
    // Before the clouds, and by the words that say so, not on what is revealed.
    this.pointer = this.node.addChild(spine.node)
    spine.node.y = pointerY
    spine.loadAndPlay('UI/ydts/ydts', 'animation', true)
    this.updatePointer()
  }

  /** The tutorial's own card has a pointer of its own. */
  private updatePointer(): void {
    const { node, cardId } = this.buildCardInfo
    if (this.pointer) this.pointer.active = !node.active || cardId !== CardDataMgr.ENZE
  }

  private present(item: ItemPair): void {
    const row = ItemDataMgr.getItemDataById(item.Id)
    const isCard = row?.ItemType === ITCardBuild
    this.heroCardInfo.active = !isCard
    this.buildCardInfo.node.active = isCard
    this.node.get(Clips)?.play(isCard ? 'card' : 'god')
    this.dawn.path = isCard ? '' : 'UI/newGet/dawn'
    this.dawn.play('animation', { done: () => this.dawn.play('loop', { loop: true }) })
    const id = row?.EffectId ?? 0
    if (!isCard) this.after(unveilDelaySeconds, () => AudioMgr.inst.playUIEffect('legend'))
    if (isCard) {
      AudioMgr.inst.playUIEffect(UIEffectName.buildcard_new)
      this.buildCardInfo.init(item)
    } else if (row?.ItemType === ITCardHero) {
      const hero = HeroDataMgr.getHeroCard(id)
      if (hero) this.showHero(hero)
    } else {
      const skin = HeroDataMgr.getHeroSkinData(id)
      if (skin) this.showSkin(skin)
    }
    this.updatePointer()
  }

  override goOn(): void {
    if (!this.taskQueue.executeNextTask()) this.onClose()
  }

  override onDestroy(): void {
    super.onDestroy()
    this.taskQueue.clearTask()
  }
}

declare module '#ui/windows/WindowKeys' {
  interface WindowArgs {
    'prefabs/win/newGet': Parameters<NewGetWin['show']>
  }
}
