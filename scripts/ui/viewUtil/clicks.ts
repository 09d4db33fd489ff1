const settled = 600
const quick = 200

export const clicks = {
  /** Quick clicks that have just come. */
  clickTime: 0,

  /** Lets a click through when the last one, by the device's clock, is long enough ago. */
  check_click(lastTime: number, callback: () => void): void {
    const since = Date.now() - lastTime
    if (since > settled) callback()
    else if (since < quick) {
      this.clickTime++
      setTimeout(() => {
        this.clickTime = 0
      }, quick)
    }
  },
}
