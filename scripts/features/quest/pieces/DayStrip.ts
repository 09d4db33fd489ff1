import { AudioMgr } from '#core/AudioMgr'
import { Component, type Label, type Node, type Sprite } from '#engine'

export interface DayState {
  isLocked?: boolean
  /** Something can be claimed there. */
  isDue?: boolean
}

/** One day. */
export interface DayTab {
  /** Takes the touches. */
  node: Node
  ground: Sprite
  day: Label
  /** Lies under the chosen one. */
  chosen: Node
  lock: Node
  dot: Node
}

export interface DayLook {
  pictures: { open: string; locked: string }
  colors: { open: number; chosen: number; locked: number }
}

/** The days of an event. Those to come are locked; the node emits 'dayChosen' (day), which counts from 1. */
export class DayStrip extends Component {
  tabs!: readonly DayTab[]
  look!: DayLook
  private states: readonly DayState[] = []
  private chosenDay = 0

  get day(): number {
    return this.chosenDay
  }

  override onLoad(): void {
    this.tabs.forEach(({ node }, i) => {
      node.on('click', () => {
        AudioMgr.inst.playClick()
        this.choose(i + 1)
      })
    })
  }

  /** A state for each tab. */
  show(states: readonly DayState[]): void {
    this.states = states
    this.tabs.forEach((tab, i) => this.draw(tab, i + 1, states[i] ?? {}))
  }

  choose(day: number): void {
    const state = this.states[day - 1]
    if (day === this.chosenDay || !state || state.isLocked) return
    this.chosenDay = day
    this.show(this.states)
    this.node.emit('dayChosen', day)
  }

  private draw(tab: DayTab, day: number, { isLocked = false, isDue = false }: DayState): void {
    const isChosen = day === this.chosenDay
    const { pictures, colors } = this.look
    tab.ground.picture = isLocked ? pictures.locked : pictures.open
    tab.day.color = isLocked ? colors.locked : isChosen ? colors.chosen : colors.open
    tab.chosen.active = isChosen
    tab.dot.active = isDue && !isLocked
    tab.lock.active = isLocked
  }
}
