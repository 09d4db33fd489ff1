import { scenes, view } from '#engine'

const sidewaysAngle = -90

/** Whether somebody holds a touch screen upright: the game then lies on its side, because his rotation may be locked. */
export const isUpright = () => view.isTouched && view.pageWidth < view.pageHeight

/** Of the camera, for the view as it is. */
export const cameraAngle = () => (view.turned ? sidewaysAngle : 0)

/** A scene begins as the last one stood; only who turns the screen sees the game turn. */
export function beginTurned(): void {
  view.turned = isUpright()
  scenes.camera.node.angle = cameraAngle()
}
