/*
 * Builds the skin's detail window with the same builder as heroDetailWin, but with SkinDetailWin
 * on it.
 */
import { SkinDetailWin } from '#features/collection/skin/SkinDetailWin'
import { heroDetail } from './_heroDetail'

export default () => heroDetail('skinDetailWin', SkinDetailWin)
