import { forgetListener, report } from '#engine/events'
import { noMoreUpdates, startLater, updateFromNowOn } from '#engine/loop'
import type { Component } from './component'

type Hook = 'onLoad' | 'onEnable' | 'start' | 'onDisable' | 'onDestroy'

/** Calls a component's hooks, each at its time. Apart from the component, which may use these names itself. */
export class Lifecycle {
  /** place among those that update */
  slot = -1
  private loaded = false
  private running = false
  private started = false
  private awaitsStart = false

  constructor(readonly component: Component) {}

  load(): void {
    if (this.loaded || !this.component.node.shown) return
    this.loaded = true
    this.run('onLoad')
  }

  wake(): void {
    if (!this.mayWake()) return
    this.load()
    if (!this.mayWake()) return // onLoad may have changed it
    this.running = true
    this.run('onEnable')
    if (!this.running) return
    if (this.started) this.keepUpdating()
    else if (!this.awaitsStart) {
      this.awaitsStart = true
      startLater(this)
    }
  }

  sleep(): void {
    if (!this.running) return
    this.running = false
    noMoreUpdates(this)
    this.run('onDisable')
  }

  start(): void {
    this.awaitsStart = false
    if (!this.running || this.started) return
    this.started = true
    this.run('start')
    if (this.running) this.keepUpdating()
  }

  end(): void {
    // What it tells others at its end does not reach itself.
    forgetListener(this.component)
    this.run('onDestroy')
  }

  private mayWake(): boolean {
    return !this.running && this.component.enabled && this.component.node.shown
  }

  private keepUpdating(): void {
    if (this.component.update) updateFromNowOn(this)
  }

  private run(hook: Hook): void {
    try {
      this.component[hook]()
    } catch (error) {
      report(error)
    }
  }
}
