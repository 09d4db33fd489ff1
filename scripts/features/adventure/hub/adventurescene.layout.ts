/*
 * Builds the layout of AdventureScene with the shared awayScene builder.
 */
import { awayScene } from '#features/lobby/awayScene.pieces'
import { AdventureScene } from './AdventureScene'

export default () => awayScene(AdventureScene)
