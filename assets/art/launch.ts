// What is seen and heard until the login: the page loads it at once, and everything else beside the prefabs.
import './kit/frames'
import './kit/controls'
import './kit/coins'
import './kit/lights'
import './marks/frames'
import './backgrounds/backgrounds'
import './figures/portraits'
import './sounds/index'
