/*
 * Builds the versus card whose head lies at the right.
 */
import { versusCard } from './versusCard.pieces'

export default () => versusCard('matchStartinfoEnemyItem', 'right')
