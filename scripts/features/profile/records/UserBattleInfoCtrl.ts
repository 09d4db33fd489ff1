/*
 * Names the prefab for the inherited page logic to work with.
 */
import { ProfilePageCtrl } from '#features/profile/window/ProfilePageCtrl'

export class UserBattleInfoCtrl extends ProfilePageCtrl {
  override readonly prefab = 'userBattleInfoView'
}
