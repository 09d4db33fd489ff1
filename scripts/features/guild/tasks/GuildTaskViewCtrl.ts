import { GuildPageCtrl } from '#features/guild/home/GuildPageCtrl'
import { gameconf } from '#schema/messages'

/** The tab with the guild's tasks of the day. */
export class GuildTaskViewCtrl extends GuildPageCtrl {
  protected override readonly prefab = 'prefabs/win/guild/guildTaskView'
  override readonly ground = 'guild/court'
  override readonly money = [gameconf.ItemType.ITZhanGong]
}
