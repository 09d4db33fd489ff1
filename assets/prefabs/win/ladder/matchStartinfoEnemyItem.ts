/*
 * Builds the versus card for the right side; matchStartinfoItem is its left counterpart.
 */
import { versusCard } from './_versusCard'

export default () => versusCard('matchStartinfoEnemyItem', 'right')
