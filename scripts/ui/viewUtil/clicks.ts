const settledMs = 600
const quickMs = 200

export const clicks = {
  /** Quick clicks that have just come. */
  clickTime: 0,

  /** Lets a click through when the last one, by the device's clock, is long enough ago. */
  check_click(lastTime: number, callback: () => void): void {
    const since = Date.now() - lastTime
    if (since > settledMs) callback()
    else if (since < quickMs) {
      this.clickTime++
      setTimeout(() => {
        this.clickTime = 0
      }, quickMs)
    }
  },
}
