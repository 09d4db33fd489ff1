/*
 * Returns the node of the shared hero head, with LadderHeroItemComp on it.
 */
import { heroHead } from '#ui/look/heroHead'
import { LadderHeroItemComp } from '#ui/tiles/LadderHeroItemComp'

export default () => heroHead('ladderHeroItem', LadderHeroItemComp).node
