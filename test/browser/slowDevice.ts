import type { Page, Worker } from 'playwright-core'

/** Before each answer of a painter, `times` as long passes as it took to make. It sleeps: other games need the processor. */
function workSlowly(times: number): void {
  /** On a busy machine work takes long, too; but no single picture does on any phone. */
  const maxRestMs = 3000
  const clock = new Int32Array(new WebAssembly.Memory({ initial: 1, maximum: 1, shared: true }).buffer)
  const afterwards = new MessageChannel()
  let began = 0
  const begin = () => {
    if (began) return
    began = performance.now()
    afterwards.port2.postMessage('')
  }
  const rest = () => {
    if (began) Atomics.wait(clock, 0, 0, Math.min(maxRestMs, (times - 1) * (performance.now() - began)))
    began = 0
  }
  // Some answers are on their way for longer than the work on them.
  afterwards.port1.onmessage = rest
  // In front of the worker's own listener, which may be there already.
  const { onmessage } = self
  self.onmessage = null
  self.addEventListener('message', begin)
  self.onmessage = onmessage
  // Where a painter had to wait for something, this is how it goes on.
  self.OffscreenCanvas = class extends OffscreenCanvas {
    constructor(width: number, height: number) {
      begin()
      super(width, height)
    }
  }
  const send = self.postMessage.bind(self) as (...message: unknown[]) => void
  self.postMessage = (...message: unknown[]) => {
    // A sign of life is no work.
    if (typeof message[0] === 'object') rest()
    send(...message)
    begin()
  }
}

interface Slowness {
  /** How many times slower painters are; as many as the page. */
  painters?: number
  /** A second, on a slow line. */
  kilobits?: number
}

/** From now on the page and its painters are so many times slower. */
export async function slowDown(
  page: Page,
  times: number,
  { painters = times, kilobits }: Slowness = {},
): Promise<void> {
  // The browser slows pages, but not their workers.
  const slowWorker = async (worker: Worker) => {
    try {
      await worker.evaluate('globalThis.__name = named => named')
      await worker.evaluate(workSlowly, painters)
    } catch {} // it has ended already
  }
  page.on('worker', slowWorker)
  await Promise.all(page.workers().map(slowWorker))
  const devtools = await page.context().newCDPSession(page)
  await devtools.send('Emulation.setCPUThrottlingRate', { rate: times })
  if (!kilobits) return
  const bytes = (kilobits * 1000) / 8
  const line = { offline: false, latency: 100, downloadThroughput: bytes, uploadThroughput: bytes }
  await devtools.send('Network.enable')
  await devtools.send('Network.emulateNetworkConditions', line)
}
