/*
 * Builds the hero's detail window with the same builder as skinDetailWin, but with HeroDetailWin
 * on it.
 */
import { HeroDetailWin } from '#features/collection/hero/HeroDetailWin'
import { heroDetail } from './_heroDetail'

export default () => heroDetail('heroDetailWin', HeroDetailWin)
