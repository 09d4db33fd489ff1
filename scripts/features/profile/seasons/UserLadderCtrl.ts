/*
 * Names the ladder prefab for the inherited page logic.
 */
import { ProfilePageCtrl } from '#features/profile/window/ProfilePageCtrl'

export class UserLadderCtrl extends ProfilePageCtrl {
  override readonly prefab = 'userLadderView'
}
