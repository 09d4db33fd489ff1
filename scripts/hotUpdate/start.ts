// For whoever wants the whole game at once, and not the login first.
import '#features/index'

export { chooseHost, startCore } from './startCore'
