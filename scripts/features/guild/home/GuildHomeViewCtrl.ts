import { hallX } from '#features/guild/hall.pieces'
import { GuildPageCtrl } from './GuildPageCtrl'

/** The tab with the guild's hall, on which the window opens. */
export class GuildHomeViewCtrl extends GuildPageCtrl {
  protected override readonly prefab = 'prefabs/win/guild/guildHomeView'
  override readonly ground = 'guild/hall'
  override readonly groundX = hallX

  override readonly warnsOfDisband = true
}
