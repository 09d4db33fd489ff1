/*
 * Makes the workshop's scene by handing WorkShopScene to awayScene.
 */
import { awayScene } from '#features/lobby/awayScene.pieces'
import { WorkShopScene } from './WorkShopScene'

export default () => awayScene(WorkShopScene)
