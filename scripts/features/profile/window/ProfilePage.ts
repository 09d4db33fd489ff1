import { Component, type Node } from '#engine'
import type { gamedef } from '#schema/messages'

export type Detail = gamedef.UserDetailInfoForClient

/** A page of a profile. All pages read the same record, which the window keeps up to date. */
export abstract class ProfilePage extends Component {
  /** What lies behind it and behind the bar of the window. */
  ground!: Node

  abstract set detailData(detail: Detail)

  abstract updateView(): void
}
