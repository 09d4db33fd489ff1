import { MouseViewPC } from '#features/social/pc/MouseViewPC'
import { mouseMenu } from './mouseMenu.pieces'

export default () => mouseMenu('mouseView', MouseViewPC)
