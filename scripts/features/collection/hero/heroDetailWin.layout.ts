/*
 * Builds the window of one god from heroDetail, run by HeroDetailWin.
 */
import { heroDetail } from '#features/collection/heroDetail.pieces'
import { HeroDetailWin } from './HeroDetailWin'

export default () => heroDetail('heroDetailWin', HeroDetailWin)
