/*
 * Tells ProfilePageCtrl which prefab the user info page uses.
 */
import { ProfilePageCtrl } from '#features/profile/window/ProfilePageCtrl'

export class UserInfoViewCtrl extends ProfilePageCtrl {
  override readonly prefab = 'userInfoView'
}
