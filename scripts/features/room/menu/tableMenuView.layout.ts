/*
 * Builds the mouse menu that `TableMenuView` fills and hides.
 */
import { mouseMenu } from '#features/social/pc/mouseMenu.pieces'
import { TableMenuView } from './TableMenuView'

export default () => mouseMenu('tableMenuView', TableMenuView)
