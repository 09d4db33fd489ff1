// The busy scene, drawn by the engine and, for comparison, by bare PixiJS.
export interface Item {
  x: number
  y: number
  w: number
  h: number
  /** which of the pictures */
  picture: number
  text: string
  moves: boolean
}

export const pictureCount = 24

const words = ['攻击', '防御', '等级', '神力', '出牌', '确定', '雷霆', '海浪']

/** 300 groups of five: a tile, three things on it, a text. */
export const groups: Item[][] = Array.from({ length: 300 }, (_, i) => {
  const x = (i % 20) * 78 - 741
  const y = Math.floor(i / 20) * 58 - 406
  const part = (n: number): Item => ({
    x: n * 20 - 30,
    y: n * 6 - 10,
    w: 20 + n * 4,
    h: 20 + n * 4,
    picture: (i * 3 + n) % pictureCount,
    text: '',
    moves: n === 1 && i % 3 !== 0,
  })
  const tile: Item = { x, y, w: 74, h: 54, picture: i % pictureCount, text: '', moves: false }
  const text: Item = { ...part(0), x: 0, y: -16, text: `${words[i % words.length]} ${i}` }
  return [tile, part(0), part(1), part(2), text]
})

export function paintPicture(g: CanvasRenderingContext2D, i: number): void {
  g.fillStyle = `hsl(${i * 15} 70% 45%)`
  g.beginPath()
  g.roundRect(1, 1, 62, 62, 12)
  g.fill()
  g.fillStyle = `hsl(${i * 15 + 40} 80% 70%)`
  g.beginPath()
  g.arc(32, 32, 10 + (i % 5) * 3, 0, 7)
  g.fill()
}

export const shift = (frame: number, i: number) => Math.sin(frame / 20 + i) * 6

/** Milliseconds that `draw` takes, on average over the middle frames: the clock of a page is coarse. */
export function measure(frames: number, draw: (frame: number) => void): Promise<number> {
  return new Promise(resolve => {
    const times: number[] = []
    const next = () => {
      const start = performance.now()
      draw(times.length)
      times.push(performance.now() - start)
      if (times.length < frames) {
        requestAnimationFrame(next)
        return
      }
      const middle = times.sort((a, b) => a - b).slice(frames * 0.2, frames * 0.8)
      resolve(middle.reduce((sum, time) => sum + time, 0) / middle.length)
    }
    requestAnimationFrame(next)
  })
}
