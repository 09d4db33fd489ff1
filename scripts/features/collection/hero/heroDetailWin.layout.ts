import { HeroDetailWin } from '#features/collection/hero/HeroDetailWin'
import { heroDetail } from '#features/collection/heroDetail.pieces'

export default () => heroDetail('heroDetailWin', HeroDetailWin)
