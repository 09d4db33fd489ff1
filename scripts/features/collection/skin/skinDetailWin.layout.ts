import { heroDetail } from '#features/collection/heroDetail.pieces'
import { SkinDetailWin } from '#features/collection/skin/SkinDetailWin'

export default () => heroDetail('skinDetailWin', SkinDetailWin)
