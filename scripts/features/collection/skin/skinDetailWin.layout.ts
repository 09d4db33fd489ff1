/*
 * Uses the common hero detail layout with SkinDetailWin as its window.
 */
import { heroDetail } from '#features/collection/heroDetail.pieces'
import { SkinDetailWin } from './SkinDetailWin'

export default () => heroDetail('skinDetailWin', SkinDetailWin)
