// The built game with a way to find its buttons.
import * as engine from '#engine'
import '../main'

Object.assign(window, { engine })
