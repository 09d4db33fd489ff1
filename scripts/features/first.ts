// What the login needs of the features. All else that they keep, hear and ask comes while the player logs in.
import { UserDataMgr } from '#core/player/UserDataMgr'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { loginRequests } from './login/requests'
import { GameSettingData } from './profile/data/GameSettingData'

UserDataMgr.addParts({ settingData: new GameSettingData() })
Object.assign(WebSocketMgr.prototype, loginRequests)
