import { ProfilePageCtrl } from '../window/ProfilePageCtrl'

export class UserTitleCtrl extends ProfilePageCtrl {
  override readonly prefab = 'userTitleView'
}
