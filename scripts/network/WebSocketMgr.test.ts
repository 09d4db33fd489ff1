/*
 * Drives the one shared connection manager through a fake game socket and checks claims, message
 * handling, the hold, reconnecting, odd server input and the requests sent. Requests made on `mgr`
 * are read back from `GameSocket.last.sent`; answers given to that socket pass through the
 * manager's decoding and queue to handlers registered under `view`. What the manager asks of or
 * tells the client goes through the functions given to `connectClientState`: they read the flags
 * in `state` and note the calls in `told`. The manager and these variables outlive each test, so
 * the hooks rebuild them, and time moves only when a test advances the fake timers.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { words_ch } from '#common/texts/words_ch'
import { cmsg, gamedef, logicmsg } from '#schema/messages'
import settings from '#settings'
import { GameSocket, recorded } from '#test/players/gameSocket'
import { clientState, connectClientState } from './clientState'
import { ProtoBufId } from './ProtoBufId'
import { WebSocketMgr } from './WebSocketMgr'

/**
 * The constructor throws once an instance exists, so the tests cannot make a fresh manager each
 * and have to reset this one.
 */
const mgr = WebSocketMgr.instance
/**
 * Serves only as the target under which handlers are registered, so that one `removeAll(view)`
 * takes them off again.
 */
const view = {}
/**
 * Copied before the first hook replaces the functions, so that `afterEach` has something to put
 * back.
 */
const before = { ...clientState }
const told: string[] = []
/**
 * The functions below read these flags when the manager calls them, so a test can change one in
 * mid-course, for instance between a drop and the retry.
 */
const state = { login: true, hidden: false, tutorial: true, minor: false, loading: false, battle: false }

beforeEach(() => {
  // Has to precede `Connect`, which starts the wait for a login answer at once; that timer must be
  // a fake one to be advanced.
  vi.useFakeTimers()
  vi.spyOn(console, 'log').mockReturnValue()
  vi.spyOn(console, 'warn').mockReturnValue()
  ProtoBufId.Init()
  GameSocket.install()
  told.length = 0
  Object.assign(state, { login: true, hidden: false, tutorial: true, minor: false, loading: false, battle: false })
  connectClientState({
    isLogin: () => state.login,
    isHidden: () => state.hidden,
    tutorialFinished: () => state.tutorial,
    stoppedAsMinor: () => state.minor,
    isLoadingScene: () => state.loading,
    isInBattle: () => state.battle,
    showError: code => told.push(`error ${code}`),
    prompt: text => told.push(text),
    showReconnecting: () => told.push('reconnecting'),
    reLogin: () => told.push('login again'),
    logout: () => told.push('logout'),
  })
  // One test switches the limit off, and the shared manager would carry that into the next.
  mgr.cacheTimeoutEnable = true
  // A plain `Connect` also sets the retry count back to 0 and clears the questions that an earlier
  // test left open.
  mgr.Connect()
  GameSocket.last.accept()
})

afterEach(() => {
  mgr.removeAll(view)
  // Closing ends in `clientState.logout()`, so it has to come while the test's own functions are
  // still connected. It also clears a pending reconnect timer, which must happen before the real
  // timers return.
  mgr.Close()
  connectClientState(before)
  vi.useRealTimers()
  vi.unstubAllGlobals()
  vi.restoreAllMocks()
})

/** Notes the items' ids in the order in which they are handled. */
function hearItems(): number[] {
  const heard: number[] = []
  mgr.on(ProtoBufId.CMSG_CNOTIFYUPDATEITEM, ({ items }) => heard.push(items[0]!.item_id), view)
  return heard
}
/**
 * Looks up `GameSocket.last` at each call, so after a reconnect the item arrives on the new line.
 */
const tellItem = (item_id: number) => GameSocket.last.tell(ProtoBufId.CMSG_CNOTIFYUPDATEITEM, { items: [{ item_id }] })

describe('a claim', () => {
  it('goes out once until it is answered, or the line is a new one', () => {
    const claims = () => GameSocket.last.sent.map(({ message }) => (message as cmsg.CReqQuestReward).quest_id)
    mgr.ReqQuestReward(1)
    mgr.ReqQuestReward(1)
    mgr.ReqQuestReward(2)
    expect(claims()).toEqual([1, 2])
    // Answers the claim for 1 only. Claim 1 may then go out again while 2 is still open and stays
    // blocked, which gives 1, 2, 1.
    GameSocket.last.tell(ProtoBufId.CMSG_CRESPQUESTREWARD, { quest_id: 1 })
    mgr.ReqQuestReward(1)
    mgr.ReqQuestReward(2)
    expect(claims()).toEqual([1, 2, 1])
    // What nobody can read is an answer, too.
    for (let i = 0; i < 2; i++)
      GameSocket.last.raw(GameSocket.last.frame(ProtoBufId.CMSG_CRESPQUESTREWARD, new Uint8Array([8])))
    mgr.ReqQuestReward(2)
    expect(claims()).toEqual([1, 2, 1, 2])
    // `Connect` clears the open questions, as their answers can no longer come. The new socket
    // starts with an empty list, so only the repeated 2 is in it.
    mgr.Connect()
    GameSocket.last.accept()
    mgr.ReqQuestReward(2)
    expect(claims()).toEqual([2])
  })
})

describe('messages', () => {
  it('reach every handler once, in order, whatever the others do', () => {
    const heard: string[] = []
    const first = (message: cmsg.CRespLogin) => heard.push(`first ${message.user!.nickname}`)
    mgr.on(ProtoBufId.CMSG_CRESPLOGIN, first, view)
    mgr.on(ProtoBufId.CMSG_CRESPLOGIN, first, view)
    const broken = () => {
      throw new Error('broken view')
    }
    vi.spyOn(console, 'error').mockReturnValue()
    // Registered between the two others, so 'last' is heard only if the throw does not end the
    // round of handlers.
    mgr.on(ProtoBufId.CMSG_CRESPLOGIN, broken, view)
    mgr.on(ProtoBufId.CMSG_CRESPLOGIN, () => heard.push('last'), view)
    GameSocket.last.tell(ProtoBufId.CMSG_CRESPLOGIN, { user: { nickname: 'Freya' } })
    expect(heard).toEqual(['first Freya', 'last'])
    mgr.off(ProtoBufId.CMSG_CRESPLOGIN, first, view)
    GameSocket.last.tell(ProtoBufId.CMSG_CRESPLOGIN)
    mgr.removeAll(view)
    GameSocket.last.tell(ProtoBufId.CMSG_CRESPLOGIN)
    expect(heard).toEqual(['first Freya', 'last', 'last'])
  })

  // `notifyPbData` decides two things apart from each other. A code in `isnotErrorIds`, such as
  // 3025, is not shown, while 1008 is. The handlers hear the message in either case, unless its id
  // is in `issuedpbIds`, as in the last two rows, where a code other than 0 keeps it from them.
  it.each([
    [ProtoBufId.CMSG_CRESPTABLEJOIN, 40057, false, true],
    [ProtoBufId.CMSG_CRESPTABLEJOIN, 3025, false, true],
    [ProtoBufId.CMSG_CRESPTABLEJOIN, 1008, true, true],
    [ProtoBufId.CMSG_CRESPSETSHOWDECK, 1008, true, false],
    [ProtoBufId.LOGICMSG_CRESPSELECTHERORECOMMEND, 1008, true, false],
  ])('%i with error %i: shown %s, handled %s', (id, error_code, shown, handled) => {
    const handler = vi.fn()
    mgr.on(id, handler, view)
    GameSocket.last.tell(id, { error_code })
    expect([told, handler.mock.calls.length]).toEqual([shown ? [`error ${error_code}`] : [], handled ? 1 : 0])
  })

  it('are logged without secrets', () => {
    const log = vi.spyOn(console, 'debug').mockReturnValue()
    settings.logTraffic = true
    mgr.ReqAccountAuth('hera', 0, 'secret1', '', '', 0, '', 'secret3', false, '', 'secret2')
    mgr.ReqReqSetRealName('secret4', 'secret5')
    // A name that is no secret has to stay readable, so that the check also fails if everything
    // were blanked out.
    mgr.ReqGuildChangeName('Olympus')
    GameSocket.last.tell(ProtoBufId.CMSG_CRESPACCOUNTAUTH, { token: 'secret6' })
    GameSocket.last.tell(ProtoBufId.CMSG_CNOTIFYTABLEINFO, { setting: { pw: 'secret7' } })
    // Switched off before the expectations, because `settings` is shared and a failing one would
    // skip whatever follows it.
    settings.logTraffic = false
    const text = JSON.stringify(log.mock.calls)
    expect(text).toContain('hera')
    expect(text).toContain('Olympus')
    // The secrets share this beginning, so one check covers them, and the number in a failure's
    // text tells which one got out.
    expect(text).not.toContain('secret')
  })

  it('can be played again from a recording', () => {
    const heard = hearItems()
    const body = cmsg.CNotifyUpdateItem.encode({ items: [{ item_id: 8 }] })
    const line = recorded(ProtoBufId.CMSG_CNOTIFYUPDATEITEM, body)
    // The middle line carries a name but no body; the item behind it must still arrive, hence 8
    // twice.
    GameSocket.last.replay(`${line}\nCMSG_CNOTIFYLOGOUT\n${line}`)
    expect(heard).toEqual([8, 8])
  })
})

describe('the hold', () => {
  it('keeps messages in order, except those that may pass', () => {
    const heard: (number | string)[] = hearItems()
    mgr.on(ProtoBufId.CMSG_CRESPHEARTBEAT, () => heard.push('beat'), view)
    mgr.isCaching = true
    for (const id of [1, 2, 3]) tellItem(id)
    // Told last but heard first: the heart beat's answer passes the hold while the three items
    // wait.
    GameSocket.last.tell(ProtoBufId.CMSG_CRESPHEARTBEAT)
    expect(heard).toEqual(['beat'])
    mgr.isCaching = false
    expect(heard).toEqual(['beat', 1, 2, 3])
  })

  it('stops its release behind the message that asks for a new one', () => {
    const heard = hearItems()
    // This handler runs after the one from `hearItems`, so item 1 is noted and then the hold
    // begins again. The release has to stop there with item 2 still waiting, and a second release
    // brings it.
    mgr.on(ProtoBufId.CMSG_CNOTIFYUPDATEITEM, () => (mgr.isCaching = true), view)
    mgr.isCaching = true
    for (const id of [1, 2]) tellItem(id)
    mgr.isCaching = false
    expect(heard).toEqual([1])
    mgr.isCaching = false
    expect(heard).toEqual([1, 2])
  })

  it('lets no message overtake one that holds them only for a moment', () => {
    // Registered before `hearItems`, so for item 1 the hold is set and lifted before 1 is noted.
    // If that inner release handled the waiting items at once, 2 and 3 would be noted ahead of 1.
    mgr.on(
      ProtoBufId.CMSG_CNOTIFYUPDATEITEM,
      () => {
        mgr.isCaching = true
        mgr.isCaching = false
      },
      view,
    )
    const heard = hearItems()
    mgr.isCaching = true
    for (const id of [1, 2, 3]) tellItem(id)
    mgr.isCaching = false
    expect(heard).toEqual([1, 2, 3])
  })

  it('asks the gate before each message, also when that holds only for a moment', () => {
    const heard = hearItems()
    let held = 0
    // Item 1 finds `held` at 0 and is held; 2 and 3 queue behind it without asking the gate. The
    // first release asks again with 1 and is held once more. The second asks with 2, the gate
    // lifts the hold, and the three items follow in order.
    mgr.queue.gate = () => {
      mgr.isCaching = held < 2
      if (held++ === 2) mgr.isCaching = false
    }
    for (const id of [1, 2, 3]) tellItem(id)
    expect(heard).toEqual([])
    mgr.isCaching = false
    mgr.isCaching = false
    expect(heard).toEqual([1, 2, 3])
    // The queue belongs to the shared manager, so a gate left here would go on deciding in later
    // tests.
    mgr.queue.gate = null
  })

  it('ends by itself three seconds after it began, but not while a scene still loads', () => {
    mgr.isCaching = true
    vi.advanceTimersByTime(2000)
    // Setting a hold that already stands does not restart its limit: 2000 and 1000 ms make the
    // three seconds counted from the first setting.
    mgr.isCaching = true
    vi.advanceTimersByTime(1000)
    expect(mgr.isCaching).toBe(false)

    state.loading = true
    mgr.isCaching = true
    vi.advanceTimersByTime(10_000)
    expect(mgr.isCaching).toBe(true)
    // The end of loading does not release by itself; the hold ends at a later check, which comes
    // within three seconds.
    state.loading = false
    vi.advanceTimersByTime(3000)
    expect(mgr.isCaching).toBe(false)

    // Loading prolongs the hold but not without bound: after two minutes it is over although the
    // flag is still set.
    state.loading = true
    mgr.isCaching = true
    vi.advanceTimersByTime(120_000)
    expect(mgr.isCaching, 'a scene that never loads').toBe(false)

    mgr.cacheTimeoutEnable = false
    mgr.isCaching = true
    vi.advanceTimersByTime(120_000)
    expect(mgr.isCaching, 'without a limit').toBe(true)
  })
})

describe('a lost connection', () => {
  it('is replaced three times, later each time, and then ends the login', () => {
    // The delay is 800 ms times the retry count plus one. The count rises with each
    // `Connect(true)`, so the drops wait for 800, 1600 and 2400 ms.
    for (const delay of [800, 1600, 2400]) {
      told.length = 0
      GameSocket.last.drop()
      expect([told, mgr.IsReconnect]).toEqual([['reconnecting'], true])
      const sockets = GameSocket.all.length
      // One millisecond short of the delay there must be no new socket yet, which pins the delay
      // from both sides.
      vi.advanceTimersByTime(delay - 1)
      expect(GameSocket.all).toHaveLength(sockets)
      vi.advanceTimersByTime(1)
      GameSocket.last.accept()
      expect(told).toEqual(['reconnecting', 'login again'])
      // Ends the reconnecting state as a finished login would, but leaves the retry count alone;
      // otherwise the next delay would be 800 again.
      mgr.clearReconnect()
    }
    // The count now stands at 3, the limit, so `retry` refuses and the player is sent to the login
    // with the reason after it.
    GameSocket.last.drop()
    expect(told.slice(-2)).toEqual(['logout', words_ch.reconnect_fail])
    mgr.Connect()
    GameSocket.last.accept().drop()
    expect(told.at(-1), 'a new login may reconnect again').toBe('reconnecting')
  })

  it('is replaced as soon as the device has a network again', () => {
    const device = { onLine: false }
    vi.stubGlobal('navigator', device)
    GameSocket.last.drop()
    // The attempt due after 800 ms finds no network and looks again each 200 ms, without using up
    // a retry. At 5000 ms there is still only the first socket.
    vi.advanceTimersByTime(5000)
    expect(GameSocket.all).toHaveLength(1)
    device.onLine = true
    vi.advanceTimersByTime(200)
    GameSocket.last.accept()
    expect(told).toEqual(['reconnecting', 'login again'])
  })

  describe('on a line that stands', () => {
    let line: GameSocket
    /** The heart beats only of those who are in the game. */
    const enterGame = () => {
      line = GameSocket.last
      mgr.ReqHeartBeat()
      line.tell(ProtoBufId.CMSG_CRESPHEARTBEAT)
    }

    it('is noticed within seconds where others are answered, and never counts as one attempt too many', () => {
      // Five rounds are more than the three retries allowed. They succeed because an answer on the
      // second line sets the retry count to 0 before the reconnect, which also keeps the delay at
      // 800 ms each time.
      for (let i = 0; i < 5; i++) {
        told.length = 0
        enterGame()
        mgr.ReqUseCard(1, 1, 0)
        vi.advanceTimersByTime(6000)
        expect([mgr.isSilent, told]).toEqual([true, []])
        // The newest socket is now the one opened beside the silent line for comparison. Its
        // answer proves that the server is there and only the old line is dead, so that line is
        // given up.
        GameSocket.last.accept().tell(ProtoBufId.CMSG_CRESPHEARTBEAT)
        expect([mgr.isSilent, told]).toEqual([false, ['reconnecting']])
        vi.advanceTimersByTime(800)
        GameSocket.last.accept()
        expect(told).toEqual(['reconnecting', 'login again'])
        mgr.clearReconnect()
      }
    })

    it('is noticed in a battle also while nothing is asked', () => {
      // Has to be set before `enterGame`: `onData` reads it when the heart beat's answer arrives
      // and then starts a wait although no question is open.
      state.battle = true
      enterGame()
      vi.advanceTimersByTime(6000)
      expect(mgr.isSilent).toBe(true)
    })

    it('is not what a slow one is taken for: it answers before a second one does', () => {
      enterGame()
      mgr.ReqUseCard(1, 1, 0)
      vi.advanceTimersByTime(9000)
      const beside = GameSocket.last.accept()
      line.confirm('CReqUseCard')
      // The old line answers first, so the comparison is dropped and the second socket is closed,
      // as its `readyState` of 3 shows. With nothing left open and no battle, no new wait begins,
      // and the minute that follows passes quietly.
      line.tell(ProtoBufId.CMSG_CRESPHEARTBEAT)
      expect([mgr.isSilent, beside.readyState]).toEqual([false, 3])
      vi.advanceTimersByTime(60_000)
      expect([told, mgr.IsConnected]).toEqual([[], true])
    })

    it('is noticed in the end where nobody is answered, unless the device has no network', () => {
      const device = { onLine: false }
      vi.stubGlobal('navigator', device)
      enterGame()
      mgr.doubt()
      vi.advanceTimersByTime(3000)
      expect(mgr.isSilent).toBe(true)
      // The 45 second limit runs out meanwhile, but without a network it is only started again,
      // because no new line could take the old one's place.
      vi.advanceTimersByTime(100_000)
      expect(told).toEqual([])
      device.onLine = true
      // The wait now running began before the network returned, so it ends within one full limit.
      // Nobody accepts the second socket, so it is this limit that ends the line.
      vi.advanceTimersByTime(45_000)
      expect(told).toEqual(['reconnecting'])
    })

    it('lets nobody ask again for what may still be answered', () => {
      enterGame()
      const answered = vi.fn()
      mgr.ReqQuestReward(1)
      // Binds to the question asked last, so it has to follow the claim directly; later heart
      // beats do not move it to another question.
      mgr.whenAnswered(answered)
      vi.advanceTimersByTime(40_000)
      expect(answered).not.toHaveBeenCalled()
      // An answer to something else shows that the line lives, and from then on the claim can
      // count as lost. It also starts the 45 second limit anew, so the callback within the next 30
      // seconds does not come from the connection ending.
      line.tell(ProtoBufId.CMSG_CRESPHEARTBEAT)
      vi.advanceTimersByTime(30_000)
      expect(answered, 'who answers others has lost it').toHaveBeenCalled()
    })
  })

  it('is not what a page finds that stood still, or is looked at often', () => {
    // The wait for the login's answer must not hang on a single timer: after a standstill one
    // overdue timer may run before the answer that has come meanwhile is read.
    mgr.ReqLogin(1)
    // Of all that has come meanwhile, one timer may be first.
    vi.advanceTimersToNextTimer()
    GameSocket.last.tell(ProtoBufId.CMSG_CRESPLOGIN)
    // No time passes between these heart beats, so nine of them without an answer say nothing
    // about the line.
    for (let i = 0; i < 9; i++) mgr.ReqHeartBeat()
    expect([told, mgr.IsConnected]).toEqual([[], true])
  })

  it('takes no time from the next one, which may be slow to open', () => {
    mgr.ReqLogin(1)
    vi.advanceTimersByTime(14_000)
    // `Connect` stops the old wait before it starts its own. Otherwise the old one would go on
    // with one second left of its 15 and end the new line, which opens only after 14.
    mgr.Connect()
    vi.advanceTimersByTime(14_000)
    GameSocket.last.accept()
    expect([told, mgr.IsConnected]).toEqual([[], true])
  })

  it('ends the login when the new one fails', () => {
    GameSocket.last.drop()
    vi.advanceTimersByTime(800)
    // `retry` closes the old line as if the client wanted it, and only a successful opening takes
    // that back. A refused reconnect therefore ends the login, and no third socket is opened.
    GameSocket.last.refuse()
    vi.advanceTimersByTime(60_000)
    expect(told).toEqual(['reconnecting', 'logout', words_ch.reconnect_fail])
    expect(GameSocket.all).toHaveLength(2)
  })

  // The reason is prompted only when someone was logged in or waiting for an answer and the client
  // did not close the line itself. A minor who has to stop gets no prompt from here either.
  it.each([
    ['closed by the client', () => mgr.Close(), ['logout']],
    ['while nobody is logged in or wants to be', () => Object.assign(state, { login: false }), ['logout']],
    [
      'amid a login',
      () => {
        state.login = false
        mgr.ReqLogin(1)
      },
      ['logout', words_ch.socket_error],
    ],
    ['in the tutorial', () => Object.assign(state, { tutorial: false }), ['logout', words_ch.socket_error]],
    ['when a minor has to stop', () => Object.assign(state, { minor: true }), ['logout']],
  ])('ends the login at once %s', (_, prepare, expected) => {
    prepare()
    // In the first case `prepare` has already closed the line, so there is nothing left to drop.
    if (mgr.IsConnected) GameSocket.last.drop()
    expect(told).toEqual(expected)
  })

  it('is noticed while a login waits for its first answers', () => {
    state.login = false
    mgr.Connect()
    vi.advanceTimersByTime(15_000)
    expect(told, 'a line that does not open').toEqual(['logout', words_ch.socket_error])
    // The callback runs after `onOpen` has ended the wait for the opening, so the login gets its
    // own 15 seconds and an answer after 14 is in time.
    mgr.Connect(false, () => mgr.ReqLogin(1))
    GameSocket.last.accept()
    vi.advanceTimersByTime(14_000)
    GameSocket.last.tell(ProtoBufId.CMSG_CRESPLOGIN)
    // With its question answered and no heart beat going, nothing is awaited, so a minute at the
    // login scene costs nothing.
    vi.advanceTimersByTime(60_000)
    expect(told, 'the player takes his time').toHaveLength(2)
    mgr.ReqServerTime()
    vi.advanceTimersByTime(15_000)
    expect(told, 'a request that nobody answers').toHaveLength(4)
  })

  it('in the background waits for the player to come back', () => {
    state.hidden = true
    GameSocket.last.drop()
    expect([told, mgr.needTryReconnect]).toEqual([[], true])
    // While hidden, the loss is only noted in `needTryReconnect`; this call stands for the return
    // to the page and makes the decision.
    mgr.handleReconnect()
    expect([told, mgr.needTryReconnect]).toEqual([['reconnecting'], false])
  })

  it('forgets half a frame and begins both key streams anew', () => {
    const heard = hearItems()
    tellItem(1)
    // Only the first 20 bytes of a longer frame arrive. If they were kept, the first bytes of the
    // next connection would be taken for the rest of it.
    GameSocket.last.raw(GameSocket.last.frame(ProtoBufId.CMSG_CRESPLOGIN, new Uint8Array(50)).slice(0, 20))
    GameSocket.last.drop()
    vi.advanceTimersByTime(800)
    GameSocket.last.accept()
    // Both directions are used after the reconnect: the request must be readable for the server
    // side and the item for the client, which needs fresh key streams at both ends.
    mgr.ReqHeartBeat()
    tellItem(2)
    expect([heard, GameSocket.last.sent.map(({ name }) => name)]).toEqual([[1, 2], ['CReqHeartBeat']])
  })

  it('drops requests without a word to the caller', () => {
    GameSocket.last.drop()
    // The next socket is opened only after 800 ms, so this goes to the dropped one and is neither
    // sent nor counted as a question.
    mgr.ReqHeartBeat()
    expect(GameSocket.last.sent).toEqual([])
  })
})

describe('a hostile server', () => {
  it('can send unknown numbers and nonsense bodies', () => {
    const heard = hearItems()
    const { last } = GameSocket
    // A quarter of the frames carry a running number as id, the rest known ids with random bodies
    // of 0 to 59 bytes. Both kinds may only be skipped, as the good item afterwards has to arrive.
    for (let i = 0; i < 5000; i++) {
      const body = Uint8Array.from({ length: i % 60 }, () => Math.random() * 256)
      const ids = [i, ProtoBufId.LOGICMSG_MOVECARD, ProtoBufId.CMSG_CNOTIFYUSERDATA, ProtoBufId.CMSG_CNOTIFYGUILDDATA]
      last.raw(last.frame(ids[i % 4]!, body))
    }
    last.onmessage?.({ data: 'text' })
    last.raw(new Uint8Array())
    tellItem(9)
    expect(heard).toEqual([9])
    // An unknown id alone warns twice, so thousands of lines would be possible; `maxWarnings`
    // stops them at 50 for each connection.
    expect(vi.mocked(console.warn).mock.calls.length).toBeLessThan(100)
  })

  it('loses the client when it announces a giant frame or sends random bytes', () => {
    GameSocket.last.raw(new Uint8Array([255, 255, 255, 255, 1, 2, 3, 4]))
    // The reconnect that follows shows that the line counts as lost and not as closed on purpose.
    expect([GameSocket.last.readyState, told]).toEqual([3, ['reconnecting']])
    vi.advanceTimersByTime(800)
    GameSocket.last.accept()
    for (let i = 0; i < 20_000 && mgr.IsConnected; i++) {
      GameSocket.last.raw(Uint8Array.from({ length: 1000 }, () => Math.random() * 256))
    }
    expect(mgr.IsConnected).toBe(false)
  })

  it('cannot freeze the client with a flood', () => {
    const heard = hearItems()
    // CPU time is measured because the faked clock stands still. The count includes building the
    // frames, and the figure is in microseconds, so the limit below is five seconds.
    const start = process.cpuUsage()
    const frames = Array.from({ length: 100_000 }, () => GameSocket.last.frame(ProtoBufId.CMSG_CRESPHEARTBEAT))
    GameSocket.last.raw(Buffer.concat(frames))
    tellItem(1)
    expect([heard, mgr.IsConnected]).toEqual([[1], true])
    GameSocket.last.raw(new Uint8Array(20_000_000))
    expect(mgr.IsConnected).toBe(false)
    expect(process.cpuUsage(start).user).toBeLessThan(5_000_000)
  })

  it('cannot fill the memory behind a hold', () => {
    // Without the time limit only the size of the queue can end this. When the queue refuses a
    // message, `onData` closes the connection, which has to happen before 30,000 items.
    mgr.cacheTimeoutEnable = false
    mgr.isCaching = true
    for (let i = 0; i < 30_000 && mgr.IsConnected; i++) tellItem(i)
    expect(mgr.IsConnected).toBe(false)
  })
})

describe('requests', () => {
  const { sender, ALL_USER } = { sender: mgr, ALL_USER: cmsg.CReqTableSendInvite.InviteType.ALL_USER }

  // The rows are built while the tests are collected, before any connection exists, so each holds
  // a function that sends only inside its test. The objects name just the fields worth checking,
  // such as a table password 1234 that goes out as the string '1234', or a search for 'abc' that
  // leaves `user_id` at 0.
  it.each<[string, () => unknown, object]>([
    ['CReqTableEnterRobot', () => sender.ReqTableEnterRobot(false, 3), { fill_all_empty_seat: false, seat: 3 }],
    ['CReqTableModifySetting', () => sender.ReqTableModifySetting('7', true, true), { pw: '7', seat_mode: 1 }],
    ['CReqTableJoin', () => sender.ReqJoinTable(5, 1234), { table_id: 5, table_pwd: '1234', req_type: 1 }],
    ['CReqTableCreate', () => sender.ReqCreateTable(3, 15, '', 'x'), { game_mode: 3, table_pwd: 'x', seat_mode: 2 }],
    ['CReqTableSendInvite', () => sender.ReqTableInvite(null, ALL_USER, 6), { dest_user_id: 0, invite_type: ALL_USER }],
    ['CReqSendSmsCode', () => sender.ReqSmsCode(13800000000, 1), { phone_number: '13800000000', code_type: 1 }],
    ['CReqUseSpell', () => sender.ReqUseSpell(9, 1, [4], [5, 7]), { targets: [{ target_id: 5 }, { target_id: 7 }] }],
    ['CReqFriendSearch', () => sender.ReqFriendSearch('abc', 2), { user_id: 0, nickname: 'abc', type: 2 }],
    ['CReqFriendSearch', () => sender.ReqFriendSearch('1024', 1), { user_id: 1024, nickname: '1024' }],
    [
      'CReqSendChatMessage',
      () => sender.ReqSendTrumpetMsg(2, 0, 'hi', true),
      { channel: 1, msg_type: 2, is_free: true },
    ],
    ['CReqUpdateDeck', () => sender.UpdateDeck({ id: 4, cards: [1, 2] }), { deck_id: 4, hero_id: 0, cards: [1, 2] }],
    ['CReqGuildQueryInfo', () => sender.ReqQueryGuildInfo(0, 'Asgard'), { guild_id: 0, name: 'Asgard' }],
    ['CReqRankList', () => sender.ReqPVERankList(2, 3), { ranking_list_type: 2, ladder_type: 0, param1: 3 }],
    ['CReqGameRecordDetailInfo', () => sender.CReqGameRecordDetailInfo(2n ** 63n, 1, 2), { game_id: 2n ** 63n }],
    ['CReqWorkshopSaveHeroDesignData', () => sender.ReqSaveHeroDesignData({}), { spell_desc: [], is_submit: false }],
    ['CReqReconnect', () => sender.ReqReconnect(), { reconnect: true }],
  ])('%s', (name, send, fields) => {
    send()
    expect(GameSocket.last.sent).toHaveLength(1)
    expect(GameSocket.last.sent[0]).toMatchObject({ name, message: fields })
  })

  it('name the device, the channel and the kind of account when they authenticate', () => {
    const chosen = vi.fn()
    connectClientState({ channel: () => 3, loginTypeChosen: chosen })
    // Without an account this kind of login sends nothing and does not report a chosen type
    // either.
    mgr.ReqAccountAuth('', gamedef.AccountLoginType.ALT_STEAM)
    expect([GameSocket.last.sent.length, chosen.mock.calls.length]).toEqual([0, 0])
    mgr.ReqAccountAuth('hera')
    const message = { account: 'hera', login_type: 0, age: -1, is_temp_token: false, extra_info: { channel: 3 } }
    expect(GameSocket.last.sent).toMatchObject([{ message }])
    expect(chosen).toHaveBeenCalledWith(0)
  })

  it('are held back while the player has to wait, or when there is nobody to ask about', () => {
    // Replaces only the functions named here; the prompt from `beforeEach` stays connected and
    // still writes to `told`.
    connectClientState({ canSearchFriend: () => false, canRecommendFriends: () => false, friendAsked: () => true })
    mgr.leftTime = 0
    mgr.ReqFriendSearch('abc', 2)
    mgr.ReqFriendRecommendList()
    mgr.ReqFriendAdd(5)
    mgr.ReqUserSimpleInfo(0)
    expect([GameSocket.last.sent, mgr.leftTime, told]).toEqual([[], 0, ['已发送申请信息, 请等待对方同意']])
    connectClientState({ canRecommendFriends: () => true, serverTime: () => 100 })
    mgr.ReqFriendRecommendList()
    // Only the request that really goes out starts the waiting time: server time 100 plus 30 gives
    // 130.
    expect([GameSocket.last.sent.length, mgr.leftTime]).toEqual([1, 130])
  })

  it('are typed by their number, and so is what comes back', () => {
    mgr.on(ProtoBufId.LOGICMSG_CNOTIFYPHASE, message => expect(message).toBeInstanceOf(logicmsg.CNotifyPhase), view)
    GameSocket.last.tell(ProtoBufId.LOGICMSG_CNOTIFYPHASE, { phase: 1 })
    // The expectation sits inside the handler, so without this count the test would pass even if
    // the message never arrived.
    expect.assertions(1)
  })
})
