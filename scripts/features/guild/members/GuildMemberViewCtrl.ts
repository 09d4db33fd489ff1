import { GuildPageCtrl } from '#features/guild/home/GuildPageCtrl'

/** The tab with the members, and with who could become one. */
export class GuildMemberViewCtrl extends GuildPageCtrl {
  protected override readonly prefab = 'prefabs/win/guild/guildMemberView'
  override readonly ground = 'guild/wall'

  override readonly warnsOfDisband = true
}
