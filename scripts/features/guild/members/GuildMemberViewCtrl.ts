import { GuildPageCtrl } from '#features/guild/home/GuildPageCtrl'

/** The members, and who could become one. */
export class GuildMemberViewCtrl extends GuildPageCtrl {
  protected override readonly prefab = 'prefabs/win/guild/guildMemberView'
  override readonly ground = 'guild/wall'

  override readonly warnsOfDisband = true
}
