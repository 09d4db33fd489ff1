/*
 * Ties the shop's page to its prefab, its background and the two item types listed as its money,
 * leaving all behaviour to GuildPageCtrl.
 */
import { GuildPageCtrl } from '#features/guild/home/GuildPageCtrl'
import { gameconf } from '#schema/messages'

/** The tab with the guild's shop. */
export class GuildShopViewCtrl extends GuildPageCtrl {
  protected override readonly prefab = 'prefabs/win/guild/guildShopView'
  override readonly ground = 'guild/wall'
  override readonly money = [gameconf.ItemType.ITZhanGongShopRefresh, gameconf.ItemType.ITZhanGong]
}
