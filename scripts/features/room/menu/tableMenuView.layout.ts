import { TableMenuView } from '#features/room/menu/TableMenuView'
import { mouseMenu } from '#features/social/pc/mouseMenu.pieces'

export default () => mouseMenu('tableMenuView', TableMenuView)
