/*
 * Builds the versus card whose head lies at the left.
 */
import { versusCard } from './versusCard.pieces'

export default () => versusCard('matchStartinfoItem', 'left')
