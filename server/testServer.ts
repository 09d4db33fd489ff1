import { type Options, type RunningServer, startServer } from './index'

/** A silent server of its own for a test. Without a seed its chance follows that of the page. */
export const startTestServer = (options: Partial<Options> = {}): Promise<RunningServer> =>
  startServer({ port: 0, host: '127.0.0.1', quiet: true, seed: Math.floor(Math.random() * 2 ** 31), ...options })
