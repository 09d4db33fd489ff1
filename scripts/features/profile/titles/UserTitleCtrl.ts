/*
 * Tells ProfilePageCtrl which prefab to build for the titles tab.
 */
import { ProfilePageCtrl } from '#features/profile/window/ProfilePageCtrl'

export class UserTitleCtrl extends ProfilePageCtrl {
  override readonly prefab = 'userTitleView'
}
