import { Component, type Node } from '#engine'
import type { gamedef } from '#schema/messages'

export type Detail = gamedef.UserDetailInfoForClient

/** What stands on one tab of a profile. It shows what it is given, and is given it anew whenever something changed. */
export abstract class ProfilePage extends Component {
  /** What lies behind it and behind the bar of the window. */
  ground!: Node

  abstract show(detail: Detail): void
}
