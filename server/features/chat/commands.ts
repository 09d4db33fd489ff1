/*
 * Chat commands that put sample lines on the screen, each built by hand and passed straight to
 * say, so level, pace and price play no part. Senders are robots picked by their place in the
 * list. Lines for one player name him as the only hearer; the others leave the hearers to say.
 */
import { gameconf } from '#schema/messages'
import type { Command } from '#server/Feature'
import { personOf } from '#server/people/people'
import { robots } from '#server/people/robots'
import { say } from '#server/say'
import { rows } from '#server/tables'

const { ChatChannelWorld, ChatChannelPrivate, ChatChannelSystem } = gameconf.ChatChannelType
const { ChatMsgSpeaker, ChatMsgVipUserOnline, ChatMsgRecruitHero, ChatMsgRecruitBuildCard, ChatMsgRankUserOnline } =
  gameconf.ChatMsgType
const vipWithACard = [8, 12]

/**
 * Places up to 7 are used below, so the list must hold at least eight robots; the assertion hides
 * a shorter one from the type checker.
 */
const speaker = (i: number) => robots()[i]!
/**
 * Takes the first rows in table order; a shorter table just gives fewer ids.
 */
const idsOf = (all: readonly { Id: number }[], count: number) => all.slice(0, count).map(({ Id }) => ({ id: Id }))

/** Ways to see every kind of line. */
export const commands: Record<string, Command> = {
  say: {
    usage: '<text>',
    help: 'a robot speaks in the world channel',
    run({ server }, words) {
      say(server, speaker(0), { channel: ChatChannelWorld, msg: words.join(' ') })
    },
  },
  whisper: {
    usage: '<text>',
    help: 'a friend writes to the player',
    run(player, words) {
      const line = { channel: ChatChannelPrivate, msg: words.join(' '), receiver: personOf(player) }
      say(player.server, speaker(1), line, [player])
    },
  },
  marquee: {
    help: 'the marquee tells which gods and cards were recruited',
    run({ server }) {
      // Shared by both lines below, which differ in sender, type and param and carry ids instead
      // of text.
      const line = { channel: ChatChannelSystem, is_marquee: true }
      const heroes = rows('heroes', 'HeroCardConf').filter(each => each.Rarity === 2)
      const build_cards = rows('cards', 'BuildCardConf').filter(
        each => each.Quality === gameconf.BuildCardQualityType.BCQTLegend,
      )
      say(server, speaker(2), { ...line, msg_type: ChatMsgRecruitHero, param: { heroes: idsOf(heroes, 3) } })
      const param = { build_cards: idsOf(build_cards, 2) }
      say(server, speaker(3), { ...line, msg_type: ChatMsgRecruitBuildCard, param })
    },
  },
  trumpets: {
    help: 'three speakers sound at once',
    run({ server }) {
      for (const [i, msg] of ['来人组队！', '今晚八点公会集合。', '恭喜自己升到巅峰！'].entries()) {
        const line = { channel: ChatChannelWorld, msg_type: ChatMsgSpeaker, msg, is_marquee: true }
        // i runs from 0 to 2, so the robots at places 4, 5 and 6 speak, a different one for each
        // line.
        say(server, speaker(i + 4), line)
      }
    },
  },
  celebrity: {
    help: 'tells that VIPs and the first of the ranking are online',
    run({ server }) {
      const line = { channel: ChatChannelSystem, is_marquee: true }
      for (const [i, vip_level] of vipWithACard.entries()) {
        // The VIP fields are set on a copy; the robot in the list keeps its own.
        const sender = { ...speaker(i), vip_level, is_vip_active: true }
        say(server, sender, { ...line, msg_type: ChatMsgVipUserOnline })
      }
      const param = { rank: 1, ranking_list_type: gameconf.RankingListType.RLTLadder }
      say(server, speaker(7), { ...line, msg_type: ChatMsgRankUserOnline, param })
    },
  },
  hostile: {
    help: 'the player gets a chat line full of hostile markup',
    run(player) {
      const sender = { ...speaker(4), nickname: '<b>恶</b>{0}' }
      const msg = '<color=#ff0000><on click="nickHandler" param="1">点我</on><img src="x"/>{0}</color>'
      // Goes straight to say, so the markup does not pass through the cleaning that a player's own
      // line gets in speak.
      say(player.server, sender, { channel: ChatChannelWorld, msg }, [player])
    },
  },
}
