// What every scene has: its camera and the layers that windows, tips and prompt lines live on.
import { Blocker, Camera, type Kid, type Node, node, RevealWhenPainted, Sprite } from '#engine'
import { RuntimeImg } from '#ui/runtime/RuntimeImg'
import { NotchScreenAdapter } from '#ui/screen/NotchScreenAdapter'
import { AdapterMode, ResolutionAdapter } from '#ui/screen/ResolutionAdapter'
import { backdrop, layer } from './look'

const winLayer = 1 << 19

export function background(): Node {
  const bg = backdrop('bg')
  bg.add(RuntimeImg)
  return bg
}

function popupLayer(): Node {
  const popup = layer('popup')
  popup.add(Sprite, { covers: true })
  // Windows come with the ground behind them.
  popup.add(RevealWhenPainted)
  popup.add(Blocker)
  popup.active = false
  return popup
}

export interface SceneLayers {
  /** The currency bar with the system buttons. */
  banner?: Node
  /** The chat button. */
  social?: Node
  marqueeinfo?: Node
  /** What is explained once, and the steps of the tutorial. */
  guidePrompt?: Node
  guide?: Node
}

/**
 * The scene's own nodes lie between the background and the windows. What must be seen over a full-screen window stands
 * behind "popup" and on the windows' layer.
 */
export function canvas(own: Kid[], { banner, social, marqueeinfo, guidePrompt, guide }: SceneLayers = {}): Node {
  const popup = popupLayer()
  const tip = layer('tip')
  const actionInfo = node('actionInfo')
  actionInfo.add(Blocker).enabled = false
  actionInfo.hits = () => true
  const above = [popup, banner, social, marqueeinfo, guidePrompt, guide, tip, actionInfo]
  const camera = node('camera')
  camera.add(Camera)
  const windows = above.filter(one => one !== undefined)
  for (const one of windows) one.layer = winLayer
  const root = node('Canvas', {}, camera, background(), ...own, ...windows)
  root.add(ResolutionAdapter, { adapterMode: AdapterMode.无 })
  root.add(NotchScreenAdapter, { notChangeNode: [popup, tip, ...(guide ? [guide] : [])] })
  return root
}
