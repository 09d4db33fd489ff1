/*
 * Builds a ladder hero tile from the shared hero head, with LadderHeroItemComp on it.
 */
import { LadderHeroItemComp } from '#ui/tiles/LadderHeroItemComp'
import { heroHead } from '../../common/_heroHead'

export default () => heroHead('ladderHeroItem', LadderHeroItemComp).node
