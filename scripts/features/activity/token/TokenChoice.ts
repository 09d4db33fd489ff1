import type { Label } from '#engine'
import { CheckBox } from '#ui/controls/choices/CheckBox'

/** A token by how long it works; its value is the good of the shop. */
export class TokenChoice extends CheckBox {
  price!: Label
}
