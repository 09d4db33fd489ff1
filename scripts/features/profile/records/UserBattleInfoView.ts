import { register } from '#engine'
import { type Detail, ProfilePage } from '../window/ProfilePage'
import type { RecordList } from './RecordList'

/** The battles of a profile. */
export class UserBattleInfoView extends ProfilePage {
  list!: RecordList
  private isReady = false

  show(detail: Detail): void {
    if (!this.isReady) this.list.init()
    this.isReady = true
    this.list.data = detail
  }
}
register('UserBattleInfoView', UserBattleInfoView)
