/*
 * Turns one page between the choice of a god and the tasks with the chosen one. The hero id in the
 * player's journey data and the field left decide together which side is shown, and updateView
 * compares them. The items are built once, at the first init, and report back through events; the
 * handlers change left and redraw, open a window or send a request.
 */
import { HeroDataMgr } from '#common/tables/HeroDataMgr'
import { UserDataMgr } from '#core/player/UserDataMgr'
import type { Node } from '#engine'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { createPrefabNode } from '#ui/prefabs/createPrefabNode'
import { TabPageView } from '#ui/windows/TabPageView'
import { WinMgr } from '#ui/windows/WinMgr'
import type { NewbieTaskComp } from './NewbieTaskComp'
import { NewbieTravelItem } from './NewbieTravelItem'

/**
 * Logo and reward keep their heights and both stand 234 further left during the choice: 374 - 140
 * and 364 - 130.
 */
const places = {
  tasks: { logo: { x: 374, y: 373 }, reward: { x: 364, y: 283 } },
  choice: { logo: { x: 140, y: 373 }, reward: { x: 130, y: 283 } },
}

/** The player chooses a god and travels with him for seven days; who finishes them keeps him. */
export class NewBieTravelView extends TabPageView {
  logo!: Node
  reward!: Node
  itemContainer!: Node
  newBieLayout!: Node
  taskView!: NewbieTaskComp
  private items: NewbieTravelItem[] = []
  /** The god whom the player thinks of leaving; another one ends the choice. */
  private left = 0

  /**
   * Zero as long as there is no journey, which updateView takes as no god chosen.
   */
  private get heroId(): number {
    return UserDataMgr.heroData.getHeroJourneyData()?.hero_id ?? 0
  }

  override init(owner: Node): void {
    super.init(owner)
    if (this.items.length === 0) this.build()
    // A change that was begun but not finished is forgotten when the page opens again.
    this.left = 0
    this.updateView()
  }

  private build(): void {
    this.taskView.node.on('showHero', this.showHeroInfoView, this)
    this.items = HeroDataMgr.heroJourney.flatMap(({ HeroId }) => {
      const item = createPrefabNode('prefabs/win/newbie/newBieTravelItem')?.need(NewbieTravelItem)
      if (!item) return []
      this.itemContainer.addChild(item.node)
      item.setData(HeroId)
      item.node.on('showHero', this.showHeroInfoView, this)
      item.statuNode.on('click', this.goOn, this)
      return item
    })
  }

  override updateView(): void {
    for (const item of this.items) item.updateView()
    // If god 10 is chosen and left is 0, the tasks show. clickChangeHero sets left to 10 and the
    // choice shows; once the data names 19, the two differ and the tasks return without a reset of
    // left.
    if (this.heroId > 0 && this.heroId !== this.left) this.updateTaskView()
    else this.turnTo('choice')
  }

  updateTaskView(): void {
    this.turnTo('tasks')
    this.taskView.init()
  }

  private turnTo(side: keyof typeof places): void {
    this.newBieLayout.active = side === 'choice'
    this.taskView.node.active = side === 'tasks'
    const { logo, reward } = places[side]
    Object.assign(this.logo, logo)
    Object.assign(this.reward, reward)
  }

  /** All that a god can do, and the cards that come with him. */
  showHeroInfoView(heroId: number): void {
    WinMgr.showWin(WinMgr.newbieHeroInfo, WinMgr.Hide, heroId)
  }

  clickChangeHero(): void {
    // The same button claims the reward once the tasks are finished, and no change is begun.
    if (this.taskView.isFinished) this.clickGetReward()
    else {
      this.left = this.heroId
      this.updateView()
    }
  }

  /** The player stays with his god after all. */
  goOn(): void {
    this.left = 0
    this.updateView()
  }

  clickGetReward(): void {
    WebSocketMgr.instance.ReqHeroJourneyGetReward()
  }
}
