/*
 * Runs the server as a process of its own, ends it with SIGKILL, and compares what its data file
 * holds with what clients had been told by then. The kill leaves the process no chance to save on
 * its way out, so an answer may count only if its effect was written already. The first test kills
 * at a random moment under load, the second directly after a row of single requests.
 */
import { once } from 'node:events'
import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, onTestFinished, test } from 'vitest'
import { cmsg, gameconf } from '#schema/messages'
import { Store } from './accounts/Store'
import { features } from './features'
import { startServerProcess } from './serverProcess'
import { TestClient } from './testClient'

/**
 * The number of rounds, all on the same file, so later ones start from what a kill left behind.
 */
const kills = Number(process.env.KILLS ?? 1)
/** For each, on a busy machine. */
const timeoutMs = 120_000
const trumpet = { shop_id: 1, item: 10_011, price: 20 }
const cardTicket = 4_666_669

function owned(file: string) {
  // Opens the file afresh and takes the first account, which is enough because the first test logs
  // in one player only.
  const { state } = [...new Store(file).accounts][0]!
  const trumpets = state.items[trumpet.item]?.count ?? 0
  // A purchase leaves worth as it was: 100 diamonds and 1 trumpet make 120, and so do 80 diamonds
  // and 2 trumpets. Payment and goods saved apart would show as a difference.
  return {
    trumpets,
    worth: state.user.currency[gameconf.CurrencyType.CURTDiamond]! + trumpets * trumpet.price,
    tickets: state.items[cardTicket]?.count ?? 0,
    battles: state.records?.length ?? 0,
  }
}

test(
  'a server that is killed amid purchases, draws and battles has kept all that its players were told',
  async () => {
    const folder = mkdtempSync(join(tmpdir(), 'killed-'))
    onTestFinished(() => rmSync(folder, { recursive: true }))
    const file = join(folder, 'accounts.mdb')
    for (let kill = 0; kill < kills; kill++) {
      const { port, server } = await startServerProcess({ dataFile: file, pace: 0.01 })
      const client = await TestClient.login(port)
      server.stdin!.write(`grant ${cardTicket} 50\n`)
      // The grant goes through the console, so this notice is the sign that it has been carried
      // out and the file can be read for comparison.
      await client.next(cmsg.CNotifyGetItems)
      const before = owned(file)
      const done = { purchases: 0, draws: 0, battles: 0 }
      // Listens before the kill is planned, so that the exit cannot be missed.
      const ended = once(server, 'exit')
      // In the midst of it, however slow the machine is.
      const begun = setInterval(() => {
        // Waits until each of the three kinds has succeeded at least once, otherwise a round could
        // prove nothing about one of them.
        if (!Object.values(done).every(Boolean)) return
        clearInterval(begun)
        // The random delay lets the kill fall at different points of the work.
        setTimeout(() => server.kill('SIGKILL'), Math.random() * 500)
      }, 10)
      const until = async (doOne: () => Promise<void>) => {
        while (server.exitCode === null && client.socket.readyState === client.socket.OPEN) await doOne()
      }
      // A request cut off by the kill is expected to fail and must not fail the test.
      const lost = () => {}
      await Promise.all([
        until(async () => {
          const bought = { shop_id: trumpet.shop_id, count: 1, price: trumpet.price }
          const { error_code } = await client.ask(cmsg.CReqBuyShopItem, cmsg.CRespBuyShopItem, bought)
          if (!error_code) done.purchases++
        }).catch(lost),
        until(async () => {
          const { error_code } = await client.ask(cmsg.CReqRecruit, cmsg.CRespRecruit, { id: 3, recruit_type: 2 })
          if (!error_code) done.draws++
        }).catch(lost),
        until(async () => {
          await client.forget(cmsg.CNotifyUpdateGameRecord)
          server.stdin!.write('battle\nwin\n')
          await client.next(cmsg.CNotifyUpdateGameRecord)
          done.battles++
        }).catch(lost),
        ended,
      ])
      const after = owned(file)
      expect(after.worth).toBe(before.worth)
      // Bounds and not equality: the last action may have been saved although its answer no longer
      // arrived. What was answered has to be there.
      expect(after.trumpets).toBeGreaterThanOrEqual(before.trumpets + done.purchases)
      expect(after.tickets).toBeLessThanOrEqual(before.tickets - done.draws)
      // No more than 100 records are demanded: from 98 with 5 more battles the test expects 100,
      // not 103.
      expect(after.battles).toBeGreaterThanOrEqual(Math.min(100, before.battles + done.battles))
    }
  },
  kills * timeoutMs,
)

test(
  'a mail, a vote, and what was thrown away or renamed outlive the server’s end in the same moment',
  async () => {
    const folder = mkdtempSync(join(tmpdir(), 'killed-'))
    onTestFinished(() => rmSync(folder, { recursive: true }))
    const file = join(folder, 'accounts.mdb')
    // A new Store for each look, so that it shows the file and not something read earlier.
    const store = () => new Store(file, features)
    const { port, server } = await startServerProcess({ dataFile: file, pace: 0.01 })
    const [writer, reader] = [await TestClient.login(port), await TestClient.login(port, '13900000002')]
    const [user_id, receiver_id] = [writer.id, reader.id]
    // The two become friends first, since the mail below is sent as one between friends.
    await writer.ask(cmsg.CReqFriendRequest, cmsg.CRespFriendRequest, { user_id: receiver_id })
    await reader.ask(cmsg.CReqFriendRequestReply, cmsg.CRespFriendRequestReply, { user_id, agree: true })
    const { hero_infos } = await writer.ask(cmsg.CReqWorkshopHeroList, cmsg.CRespWorkshopHeroList)
    const { design_id, score } = hero_infos[0]!
    const vote = { design_id, score: 10, activity_id: store().world.workshop.designs[design_id]!.activity }
    const mail = { receiver_id, content: '别忘了我', send_type: cmsg.CReqMailSend.SendType.FRIEND }
    // Whatever is saved a moment later has been by then.
    await new Promise(done => setTimeout(done, 4000))
    // From here to the kill nothing waits on purpose, so a save that is put off for later would be
    // missing from the file.
    expect((await writer.ask(cmsg.CReqMailSend, cmsg.CRespMailSend, mail)).error_code).toBe(0)
    expect((await writer.ask(cmsg.CReqWorkshopHeroVote, cmsg.CRespWorkshopHeroVote, vote)).error_code).toBe(0)
    const mail_id = Number(Object.keys(store().account(user_id)!.state.mails)[0])
    expect((await writer.ask(cmsg.CReqMailDelete, cmsg.CRespMailDelete, { mail_id })).error_code).toBe(0)
    const deck_id = Object.values(store().account(user_id)!.state.decks).find(each => !each.is_common)!.id
    const renamed = { deck_id, name: '夜航' }
    expect((await writer.ask(cmsg.CReqChangeDeckName, cmsg.CRespChangeDeckName, renamed)).error_code).toBe(0)
    server.kill('SIGKILL')
    await once(server, 'exit')
    // Read only after the exit, when the process can write no more.
    const left = store()
    const { mails, decks } = left.account(user_id)!.state
    // The deleted mail must not come back, and the deck must bear its new name.
    expect([mails[mail_id], decks[deck_id]!.name]).toEqual([undefined, renamed.name])
    expect(Object.values(left.account(receiver_id)!.state.mails).map(each => each.content)).toContain(mail.content)
    // The score has to be the one listed before the vote plus the 10 given.
    expect(left.world.workshop.designs[design_id]!.info.score).toBe(score + vote.score)
  },
  timeoutMs,
)
