import { type Options, type RunningServer, startServer } from './index'

const begun = Date.now()
/** Whenever tests run, it is past noon in the middle of a month: sales end, modes close at night, months begin anew. */
export const testClock = (): number => +new Date(2026, 11, 16, 12) + Date.now() - begun

/** A silent server of its own for a test. Without a seed its chance follows that of the page. */
export const startTestServer = (options: Partial<Options> = {}): Promise<RunningServer> =>
  startServer({
    port: 0,
    host: '127.0.0.1',
    quiet: true,
    clock: testClock,
    seed: Math.floor(Math.random() * 2 ** 31),
    ...options,
  })
