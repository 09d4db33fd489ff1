import { TableMenuView } from '#features/room/menu/TableMenuView'
import { mouseMenu } from '#ui/look/mouseMenu'

export default () => mouseMenu('tableMenuView', TableMenuView)
