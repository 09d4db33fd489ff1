import { BlurFilter, type Container, Matrix, RenderTexture, Sprite, type Texture, type WebGLRenderer } from 'pixi.js'

/** Halvings on the way to the blurred picture: few pixels are cheap to blur and to keep. */
const halvings = 3

/** A blurred screenshot: what `root` shows now, small and soft. */
export function blurredPicture(renderer: WebGLRenderer, root: Container, width: number, height: number): Texture {
  let picture: Texture = RenderTexture.create({ width, height })
  renderer.render({ container: root, target: picture, clear: true, clearColor: 0x070b1a })
  for (let i = 1; i <= halvings; i++) {
    width = Math.ceil(width / 2)
    height = Math.ceil(height / 2)
    const smaller = RenderTexture.create({ width, height })
    const sprite = new Sprite(picture)
    sprite.setSize(width, height)
    const transform = new Matrix(sprite.scale.x, 0, 0, sprite.scale.y, 0, 0)
    if (i === halvings) {
      const blur = new BlurFilter({ strength: 2, quality: 3 })
      blur.repeatEdgePixels = true
      sprite.filters = [blur]
    }
    renderer.render({ container: sprite, target: smaller, transform, clear: true })
    sprite.destroy()
    picture.destroy(true)
    picture = smaller
  }
  return picture
}
