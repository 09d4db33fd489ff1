import { Mesh, type Picture, type Point } from '#engine'
import { triangulate } from './polygons'

/** One piece of a picture; all of it until it gets another outline. */
export class SplitRender extends Mesh {
  private frame: Picture | null = null

  get spriteFrame(): Picture | null {
    return this.frame
  }
  set spriteFrame(frame: Picture | null) {
    if (frame === this.frame) return
    this.frame = frame
    this.picture = frame?.path ?? ''
    if (!frame?.w || !frame.h) return
    const [x, y] = [frame.w / 2, frame.h / 2]
    this.polygon = [
      { x: -x, y: -y },
      { x, y: -y },
      { x, y },
      { x: -x, y },
    ]
    this.node.width = frame.w
    this.node.height = frame.h
  }

  /** Counter-clockwise, in the picture's space. */
  get polygon(): Point[] {
    return this.points
  }
  set polygon(outline: Point[]) {
    this.points = outline
    this.triangles = triangulate(outline)
  }
}
