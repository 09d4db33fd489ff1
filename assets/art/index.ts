// Every picture family of the game. The first that matches a path paints it, so the general ones come last.
import './kit/frames'
import './kit/controls'
import './backgrounds/backgrounds'
import './figures/portraits'
import './things/items'
import './things/cards'
import './things/anything'
