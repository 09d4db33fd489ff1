/*
 * Runs a server whose account data can no longer be written, and checks what clients are told and
 * what still works. One test fills the data file beforehand and starts a separate process with a
 * limited number of disk blocks; the other takes the folder away from under a server in the test's
 * own process. Both create an order and pay it by posting to the address from the order's answer,
 * and both expect a page that says nothing was deducted.
 */
import { once } from 'node:events'
import { mkdtempSync, renameSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, onTestFinished, test, vi } from 'vitest'
import { cmsg, gamedef } from '#schema/messages'
import { errors } from '#server/errors'
import { startServerProcess } from '#server/serverProcess'
import { TestClient } from '#server/testClient'
import { startTestServer } from '#server/testServer'
import { openDatabase } from './database'

const trumpet = { shop_id: 1, count: 1, price: 20 }
const diamonds = { shop_item_id: 190, count: 1, price: 600, pay_channel: gamedef.PayChannelType.PAY_CT_ALIPAY }
const guild_id = 3001
/** 8 MB in blocks of half a kilobyte. */
const diskBlocks = 16 * 1024

test('when its files cannot grow any more, the server goes on, keeps what it answered, and refuses the rest', async () => {
  const folder = mkdtempSync(join(tmpdir(), 'full-'))
  onTestFinished(() => rmSync(folder, { recursive: true }))
  const dataFile = join(folder, 'accounts.mdb')
  const first = await startTestServer({ dataFile })
  await TestClient.login(first.port)
  await first.close()
  // What is kept needs more than half of the room, and is written elsewhere before the old one is free.
  const database = openDatabase(dataFile)
  const guilds = database.get('guilds')
  // The limit is 16384 blocks of 512 bytes, so 8 MiB. One copy of these 5 MiB fits, but the old
  // one and its replacement together would take 10.
  guilds[guild_id].text = 'x'.repeat(5 * 1024 * 1024)
  await database.put('guilds', guilds)
  await database.close()

  const { port, server } = await startServerProcess({ dataFile }, diskBlocks)
  const client = await TestClient.login(port)
  const { result } = await client.ask(cmsg.CReqPayCreateOrder, cmsg.CRespPayCreateOrder, diamonds)
  await client.ask(cmsg.CReqGuildJoinApply, cmsg.CRespGuildJoinApply, { guild_id })
  const buy = async () => (await client.ask(cmsg.CReqBuyShopItem, cmsg.CRespBuyShopItem, trumpet)).error_code
  // Each poll buys once more. Purchases may still succeed at first, and the first serverFault
  // shows that the room is used up, which the steps below depend on.
  await expect.poll(buy).toBe(errors.serverFault)
  const payment = await fetch(result, { method: 'POST', body: new URLSearchParams({ outcome: 'paid' }) })
  expect(await payment.text()).toContain('没有扣款')
  const looked = await client.ask(cmsg.CReqUserDetailInfo, cmsg.CRespUserDetailInfo, { user_id: client.id })
  expect(looked.error_code).toBe(0)
  const newcomer = await TestClient.connect(port)
  const { ALT_PHONE_SMS } = gamedef.AccountLoginType
  const request = { account: '13900000002', login_type: ALT_PHONE_SMS, token: '123456' }
  const { error_code } = await newcomer.ask(cmsg.CReqAccountAuth, cmsg.CRespAccountAuth, request)
  // An exit code of null means that the process is still running after the refusals.
  expect([error_code, server.exitCode]).toEqual([errors.serverFault, null])
  server.stdin!.end()
  // The pair is exit code and signal: the process has to end by itself with 0, not be killed.
  expect(await once(server, 'exit')).toEqual([0, null])
})

test('whoever pays at the moment when nothing can be written any more has not paid, and his order stays', async () => {
  const folder = mkdtempSync(join(tmpdir(), 'full-'))
  const away = `${folder}-away`
  const told = vi.spyOn(console, 'error').mockReturnValue()
  const server = await startTestServer({ dataFile: join(folder, 'accounts.mdb') })
  onTestFinished(async () => {
    await server.close()
    told.mockRestore()
    for (const each of [folder, away]) rmSync(each, { recursive: true, force: true })
  })
  const client = await TestClient.login(server.port)
  const { result } = await client.ask(cmsg.CReqPayCreateOrder, cmsg.CRespPayCreateOrder, diamonds)
  // What the login and the order have changed is written while the folder is still there, so the
  // payment is the first to meet the failure.
  await server.game.store.flush()
  renameSync(folder, away)
  // A plain file now has the folder's name, so no path below it can be opened or created.
  writeFileSync(folder, '')
  expect(server.game.store.isFull).toBe(false)
  const pay = () => fetch(result, { method: 'POST', body: new URLSearchParams({ outcome: 'paid' }) })
  // He taps twice.
  const pages = await Promise.all([pay(), pay()].map(async page => (await page).text()))
  expect(pages.map(page => page.includes('没有扣款'))).toEqual([true, true])
  // The order is still open at its price: 600 is shown as ￥6.00.
  expect(await (await fetch(result)).text()).toContain('￥6.00')
  expect(server.game.online[0]!.state.user.pay_record?.monthly_consumption).toBe(0)
  expect(await client.heardOf(cmsg.CNotifyOrderPaySuccess)).toEqual([])
})
