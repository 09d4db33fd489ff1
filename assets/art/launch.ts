// What is seen and heard until the login: the page loads it at once, and everything else beside the prefabs.
import './kit/frames'
import './kit/controls'
import './backgrounds/backgrounds'
import './figures/portraits'
import './sounds/battle'
import './sounds/draws'
import './sounds/sounds'
