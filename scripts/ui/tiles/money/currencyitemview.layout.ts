/*
 * Builds the item counter with its add button and sends the button's tap to Currencyitemcomp on
 * the root.
 */
import { addButton, counter } from '#ui/look/counter'
import { Currencyitemcomp } from './Currencyitemcomp'

export default () => {
  const btnAdd = addButton()
  const { root, count, icon } = counter('currencyitemview', '', {}, btnAdd)
  const view = root.add(Currencyitemcomp, { icon, btnAdd, countLabel: count })
  btnAdd.on('click', view.addClick, view)
  return root
}
