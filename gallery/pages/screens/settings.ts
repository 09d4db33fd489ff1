/*
 * Builds the four tabs of the settings window, each laid over the lobby before its component is
 * told which tab to show. The account tab needs `GameCore` to report Steam while the window is
 * built.
 */
import { ChannelType } from '#common/GameEnum'
import { GameCore } from '#core/GameCore'
import { type Node, node } from '#engine'
import { GameSettingWin } from '#features/profile/settings/GameSettingWin'
import gameSettingWin from '#features/profile/settings/gameSettingWin.layout'
import { SteamBindView } from '#features/profile/settings/SteamBindView'
import { page } from '../../page'
import { lobby } from '../../parts'

function settings(tab: number): Node {
  const window = gameSettingWin()
  const screen = node('screen', { w: 1600, h: 900 }, lobby(), window)
  window.need(GameSettingWin).show(tab)
  return screen
}

export default [
  page('settings', () => settings(1)),
  page('settings_game', () => settings(2)),
  page('settings_gift', () => settings(3)),
  page('settings_account', () => {
    // The old platform is kept until `clickModify` has run, since both the window and that click
    // come while Steam is set.
    const { platform } = GameCore
    GameCore.platform = ChannelType.steam
    GameCore.user_bind_acc = 'stargazer'
    const screen = settings(4)
    screen.getDeep(SteamBindView)!.clickModify()
    GameCore.platform = platform
    return screen
  }),
]
