import { Node } from '#engine'

/** A node that no scene takes with it, for whoever times or moves things beyond its end. */
export class TimerMgr {
  private static instance: TimerMgr | null = null
  private node: Node | null = null

  static get inst(): TimerMgr {
    TimerMgr.instance ??= new TimerMgr()
    return TimerMgr.instance
  }

  getNode(): Node {
    this.node ??= new Node('TimerMgr')
    return this.node
  }
}
