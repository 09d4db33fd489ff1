import { ProfilePageCtrl } from '../window/ProfilePageCtrl'

export class UserBattleInfoCtrl extends ProfilePageCtrl {
  override readonly prefab = 'userBattleInfoView'
}
