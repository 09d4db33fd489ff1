import { ProfilePageCtrl } from '../window/ProfilePageCtrl'

export class UserLadderCtrl extends ProfilePageCtrl {
  override readonly prefab = 'userLadderView'
}
