/*
 * Builds the shared hero head with LadderHeroItemComp on it and returns its node.
 */
import { heroHead } from '#ui/look/heroHead'
import { LadderHeroItemComp } from './LadderHeroItemComp'

export default () => heroHead('ladderHeroItem', LadderHeroItemComp).node
