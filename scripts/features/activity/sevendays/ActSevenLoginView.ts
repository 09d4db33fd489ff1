import { words_ch } from '#common/words_ch'
import { AudioMgr } from '#core/AudioMgr'
import { UserDataMgr } from '#core/UserDataMgr'
import type { Node } from '#engine'
import { claimStateOf } from '#features/quest/pieces/claimState'
import type { GiftCard } from '#features/quest/pieces/GiftCard'
import { EfeMgr } from '#ui/scene/EfeMgr'
import { fadeIn } from '#ui/view/tweens'
import { TabPageView } from '#ui/windows/TabPageView'

const claimColor = 0xffda75
const tomorrowColor = 0x7bd6bd

export interface LoginDay {
  card: GiftCard
  /** Lies round the one that was touched last. */
  frame: Node
}

/** A gift for each of the first logins; a god comes with the last one. */
export class ActSevenLoginView extends TabPageView {
  actSevenLogin!: readonly LoginDay[]
  /** Light round the god, once he can be taken. */
  finalLight!: Node

  override onLoad(): void {
    EfeMgr.playUltraEff(EfeMgr.card_quality_highest, this.finalLight)
    this.actSevenLogin.forEach(({ card }, i) => {
      card.node.on('click', () => {
        AudioMgr.inst.playClick()
        this.select(i)
      })
    })
    this.select(0)
  }

  private select(index: number): void {
    this.actSevenLogin.forEach(({ frame }, i) => {
      frame.active = i === index
    })
  }

  override init(owner: Node): void {
    super.init(owner)
    this.updateView()
    this.actSevenLogin.forEach(({ card }, i) => void fadeIn(card.node, i * 0.03, 0.2, 0.94))
  }

  override updateView(): void {
    const quests = UserDataMgr.activityData.sevenLoginQuestIds.toSorted((a, b) => a - b)
    const next = quests.find(id => claimStateOf(id) === 'waiting')
    this.actSevenLogin.forEach(({ card }, i) => {
      const questId = quests[i]
      card.node.active = !!questId
      if (!questId) return
      card.show(questId, questId === next ? words_ch.click_tomorrow_reward : '')
      if (card.state === 'claimable') card.hint.color = claimColor
      if (questId === next) card.hint.color = tomorrowColor
    })
    this.finalLight.active = this.actSevenLogin.at(-1)?.card.state === 'claimable'
  }
}
