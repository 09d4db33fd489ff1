/*
 * Builds a currency tile on the shared counter, then wires its add button to the view, which has
 * to exist before the click can be bound.
 */
import { Currencyitemcomp } from '#ui/tiles/Currencyitemcomp'
import { addButton, counter } from './_counter'

export default () => {
  const btnAdd = addButton()
  const { root, count, icon } = counter('currencyitemview', '', {}, btnAdd)
  const view = root.add(Currencyitemcomp, { icon, btnAdd, countLabel: count })
  btnAdd.on('click', view.addClick, view)
  return root
}
