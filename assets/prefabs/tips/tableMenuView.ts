/*
 * Builds a menu with the shared mouse menu builder and lets TableMenuView run it.
 */
import { TableMenuView } from '#features/room/menu/TableMenuView'
import { mouseMenu } from './_mouseMenu'

export default () => mouseMenu('tableMenuView', TableMenuView)
