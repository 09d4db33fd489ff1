/*
 * Loads the settings with one bad variable at a time and expects the import itself to fail with a
 * message naming it.
 */
import { expect, test, vi } from 'vitest'

test.each([
  ['VITE_SERVER_PORT', '80a0', 'VITE_SERVER_PORT=80a0 is no port.'],
  ['VITE_SOCKET_KEY', 'O61ADIoPNzIaoDxaP0DfF9JvncQ', 'VITE_SOCKET_KEY must be 32 bytes in Base64.'],
  ['VITE_RESOURCE_HOST', 'cards.test', 'VITE_RESOURCE_HOST=cards.test is no address of a page.'],
  ['LOGIN_KEY', '123456', 'LOGIN_KEY must be 32 bytes in Base64.'],
  ['TRUST_PROXY', 'yes', 'TRUST_PROXY=yes is neither 0 nor 1.'],
  ['OPENS_AT', '1.5.2027 10:00', 'OPENS_AT=1.5.2027 10:00 is no time like 2000-01-01 01:01:01.'],
  ['VITE_SOCKET_COUNTER', 'AAAA', 'VITE_SOCKET_COUNTER must be 16 bytes in Base64.'],
])('a mistyped %s is told at the start', async (name, value, told) => {
  vi.stubEnv(name, value)
  // The settings read the environment once, while loading; without this an already loaded copy
  // could be returned.
  vi.resetModules()
  await expect(import('./settings')).rejects.toThrow(told)
  vi.unstubAllEnvs()
})
