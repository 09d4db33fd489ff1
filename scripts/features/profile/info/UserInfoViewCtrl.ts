import { ProfilePageCtrl } from '../window/ProfilePageCtrl'

export class UserInfoViewCtrl extends ProfilePageCtrl {
  override readonly prefab = 'userInfoView'
}
