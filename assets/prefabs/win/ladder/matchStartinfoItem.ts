/*
 * Builds the versus card for the left side; matchStartinfoEnemyItem is its right counterpart.
 */
import { versusCard } from './_versusCard'

export default () => versusCard('matchStartinfoItem', 'left')
