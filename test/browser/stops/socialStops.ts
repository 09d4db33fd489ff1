/*
 * Visits the chat, the friends and the mail, in the windows of the phone layout and around the
 * chat panel of the other one. Every stop enters the lobby first, taps on from there and ends on a
 * settled picture. Stops that need somebody to talk let the server's console do it, before or
 * after the chat is opened, depending on what is to be seen.
 */
import { lobby, painted } from '#test/browser/visits'
import type { Stop } from './stops'

/** Chat, friends and mail. */
export const socialStops: Stop[] = [
  {
    name: 'mail',
    async visit(player) {
      await lobby(player)
      await player.tap('mail')
      await player.sees('mailWin')
      await painted(player)
    },
  },
  {
    name: 'mail_write_phone',
    phone: true,
    async visit(player) {
      await lobby(player)
      await player.tap('mail')
      await player.tap('mailWin/tab_999999')
      await painted(player)
    },
  },
  {
    name: 'chat_phone',
    phone: true,
    async visit(player, game) {
      await lobby(player)
      await player.tap('chat/icon')
      await player.sees('chatWin')
      // Said only once the chat is open, so the lines arrive while the window is watched. The
      // console gets them one after another without a pause, and the wait for the picture comes
      // after the last.
      for (const said of ['say 三缺一，来人！', 'marquee', 'hostile', 'trumpets']) game.server.console(said)
      await painted(player)
    },
  },
  {
    name: 'chat_friends_phone',
    phone: true,
    async visit(player) {
      await lobby(player)
      await player.tap('chat/icon')
      await player.tap('chatWin/views/SelectContrlItem1')
      await painted(player)
    },
  },
  {
    name: 'friends_phone',
    phone: true,
    async visit(player) {
      await lobby(player)
      await player.tap('showSocial')
      await player.sees('friendWin')
      await painted(player)
    },
  },
  {
    name: 'player_card_phone',
    phone: true,
    async visit(player) {
      await lobby(player)
      await player.tap('showSocial')
      await player.tap('friendWin/userHead')
      await painted(player)
    },
  },
  {
    name: 'trumpet',
    async visit(player) {
      await lobby(player)
      await player.tap('chatPanel/callAll')
      await painted(player)
    },
  },
  {
    name: 'friend_requests_phone',
    phone: true,
    async visit(player) {
      await lobby(player)
      await player.tap('showSocial')
      await player.tap('friendWin/requests')
      await painted(player)
    },
  },
  {
    name: 'chat_panel',
    async visit(player, game) {
      await lobby(player)
      // Here the lines are said before the panel's height is touched, so the picture shows the
      // panel after both.
      for (const said of ['say 三缺一，来人！', 'marquee', 'hostile', 'trumpets']) game.server.console(said)
      await player.tap('chatPanel/height')
      await painted(player)
    },
  },
  {
    name: 'chat_panel_private',
    async visit(player, game) {
      await lobby(player)
      // The whispers come before the switch of channel, so that there is a private chat when its
      // entry is waited for below.
      for (const said of ['whisper 今晚一起打双人吗？', 'whisper 我先排一局']) game.server.console(said)
      await player.tap('chatPanel/channel')
      await player.tap('chatPanel/channel/list/"私聊"')
      await player.sees('privateChatItemPC')
      await player.tap('chatPanel/channel')
      await painted(player)
    },
  },
  {
    name: 'friends',
    async visit(player, game) {
      await lobby(player)
      // The whisper is sent before the window opens, not while it is watched.
      game.server.console('whisper 在吗？')
      await player.tap('chatPanel/people')
      await player.sees('friendWinPC')
      await painted(player)
    },
  },
  {
    name: 'friends_requests',
    async visit(player) {
      await lobby(player)
      await player.tap('chatPanel/people')
      await player.tap('friendWinPC/requests')
      await painted(player)
    },
  },
  {
    name: 'friends_search',
    async visit(player) {
      await lobby(player)
      await player.tap('chatPanel/people')
      await player.tap('friendWinPC/addFriend')
      await painted(player)
    },
  },
  {
    name: 'stickers_phone',
    phone: true,
    async visit(player) {
      await lobby(player)
      await player.tap('modes/match')
      await player.tap('ladderWin/startArea/team')
      // The stickers are reached through the chat of a team, so the team's view must be there
      // before the button is tapped.
      await player.sees('team2V2MatchView')
      await player.tap('social/chat/stickers')
      await painted(player)
    },
  },
]
