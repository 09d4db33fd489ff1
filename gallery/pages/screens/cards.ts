import actPasscardView from '#assets/prefabs/win/activity/actPasscardView'
import { node, sprite } from '#engine'
import { page } from '../../page'

/** Week and month card, as several windows show them. */
const cards = () =>
  node('page', { w: 1600, h: 900 }, sprite('night', { picture: 'bg/window', w: 2000, h: 900 }), actPasscardView())

export default [page('cards', cards)]
