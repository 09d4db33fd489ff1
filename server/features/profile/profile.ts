/*
 * Looks after the user's basic data: it fills in accounts at login, and handles names, titles and
 * settings and the requests for other people's profiles. An account starts in one of two ways.
 * prepare completes it at once, or, if isNew says so, leaves it for CReqCompleteUserInfo, which
 * works only while complete_info_time is unset. Both ways of choosing a name go through rename,
 * and changes to the user are sent with tellUser.
 */
import { isName } from '#common/texts/isName'
import { cmsg, gameconf, gamedef } from '#schema/messages'
import { isNew, isVeteran } from '#server/accounts/testAccounts'
import { errors } from '#server/errors'
import type { Feature } from '#server/Feature'
import { avatar, ownAvatar } from '#server/features/collection/outfit'
import { roomOf } from '#server/features/rooms/Room'
import { amount, firstItemOfType, take } from '#server/inventory/bag'
import { give } from '#server/inventory/give'
import { addExp, levelAt, tellUser } from '#server/inventory/growth'
import type { Player } from '#server/Player'
import { friendInfo, person } from '#server/people/people'
import { isRobotName } from '#server/people/robots'
import { row, rows } from '#server/tables'
import { collectionOf, details } from './details'

declare module '#server/accounts/Account' {
  interface PlayerState {
    setting: gamedef.Setting
  }
}

const { ItemType } = gameconf
/** Behind the last step of every tutorial. */
const tutorialDone = 999_999
const startingLevel = 15
const veteranLevel = 30
const grownUp = 30

/**
 * Returns 0 on success and an error code otherwise, so callers can test it directly. The name is
 * written only after all checks have passed.
 */
function rename({ state, server }: Player, nickname: string): number {
  const longest = rows('global_conf', 'GlobalConf')[0]?.UserNicknameMaxNum ?? 7
  // Spreading counts code points, so a character that takes two UTF-16 units, such as a rare
  // ideograph, counts once.
  if ([...nickname].length > longest) return errors.nicknameTooLong
  if (!isName(nickname, longest)) return errors.nameRefused
  // The player's own state is left out, so keeping one's present name is no conflict.
  const isTaken = [...server.store.accounts].some(each => each.state !== state && each.state.user.nickname === nickname)
  if (isTaken || isRobotName(nickname)) return errors.nicknameTaken
  state.user.nickname = nickname
  return 0
}

export default {
  state: () => ({ setting: new gamedef.Setting() }),
  gains: { [ItemType.ITExp]: addExp },
  // Works on every account, finished or not, so each step must leave alone what is already set.
  // The level can only rise here: with level 10 stored and experience worth 12 it becomes 12, with
  // experience worth 8 it stays 10.
  prepare({ id, account, state: { user }, server }) {
    // Who had to register his real name is as old as it says.
    user.age ||= grownUp
    // Levels may have become easier since the player was here.
    if (user.level) user.level = Math.max(user.level, levelAt(rows('user', 'LevelConf'), user.exp))
    // A new account stops here without a name and completes its profile by request.
    if (user.nickname || isNew(account)) return
    // The last four digits of the id: 200230 becomes 神使0230.
    user.nickname = `神使${String(id).slice(-4)}`
    user.gender = gameconf.GenderType.GTMale
    user.avatar_data = avatar(user.gender)
    user.level = isVeteran(account) ? veteranLevel : startingLevel
    // The experience at which the level begins, so that the two agree when levels are worked out
    // from it.
    user.exp = row('user', 'LevelConf', 'Level', user.level)?.TotalExp ?? 0
    // Marks the profile as complete, which closes CReqCompleteUserInfo to this account.
    user.complete_info_time = server.now
    user.guide_step = tutorialDone
    user.is_beginner_mode_finished = true
  },

  data: ({ state }) => ({
    data_types: [gamedef.UserDataType.UDTBaseInfo],
    user: state.user,
  }),

  requests: {
    CReqCompleteUserInfo(player, { nickname, gender, avatar_data }) {
      const { user } = player.state
      // The profile can be completed once; later names cost a card.
      if (user.complete_info_time) return errors.badRequest
      const error = rename(player, nickname)
      if (error) return error
      user.gender = gender || gameconf.GenderType.GTMale
      user.avatar_data = ownAvatar(player, avatar_data)
      // Keeps a level that is already there and starts at 1 otherwise.
      user.level ||= 1
      user.complete_info_time = player.server.now
      tellUser(player)
    },
    CReqModifyNickname(player, { nickname }) {
      const card = firstItemOfType(ItemType.ITChangeNickname)
      // Checked before renaming, while the card is taken only afterwards, so a refused name costs
      // nothing.
      if (!card || amount(player, card.Id) < 1) return errors.notEnoughItems
      const error = rename(player, nickname)
      if (error) return error
      take(player, [{ Id: card.Id, Count: 1 }])
      tellUser(player)
    },
    CReqUserDetailInfo(player, { user_id }) {
      const found = person(player, user_id)
      return found ? { info: details(player, found) } : errors.noPlayer
    },
    CReqUserSimpleInfo(player, { user_id }) {
      const found = person(player, user_id)
      if (!found) return errors.noPlayer
      const { heroes, skins, cards } = collectionOf(player, found)
      const counts = { hero_count: heroes.length, skin_count: skins.length, build_card_count: cards.length }
      const { user_status } = found
      // Whoever isn't a player on this server has no mode_id.
      return { info: { ...friendInfo(found), ...counts }, user_status, mode_id: player.server.player(user_id)?.mode_id }
    },
    CReqSetTitle(player, { title_id }) {
      // Title 0 takes the title off and needs no ownership.
      if (title_id && !player.state.titles[title_id]) return errors.notOwned
      player.state.user.title_id = title_id
      tellUser(player)
      return { title_id }
    },
    CReqChangeSetting(player, { change_mark, is_hand_card_spectate_allowed }) {
      const { setting } = player.state
      const { MARK_IS_HAND_CARD_SPECTATE_ALLOWED } = cmsg.CReqChangeSetting.Mark
      const isOther = setting.is_hand_card_spectate_allowed !== is_hand_card_spectate_allowed
      // change_mark has one bit for each setting that the client means to change. Without the bit
      // the value sent is ignored, so a field left at its default doesn't reset anything.
      if (isOther && change_mark & (1 << MARK_IS_HAND_CARD_SPECTATE_ALLOWED)) {
        setting.is_hand_card_spectate_allowed = is_hand_card_spectate_allowed
        roomOf(player)?.spectators.showHandAnew(player)
      }
      // Sent even if nothing changed, so the client ends up with what the server holds.
      player.tell(cmsg.CNotifyUpdateSetting, { setting })
    },
  },

  greet(player) {
    player.tell(cmsg.CNotifyUpdateSetting, { setting: player.state.setting })
  },

  commands: {
    level: {
      usage: '<level>',
      help: 'raises the player to a level',
      run(player, [level]) {
        const conf = row('user', 'LevelConf', 'Level', Number(level))
        if (!conf) return 'There is no such level.'
        // Adds only the missing experience. For a level already passed the difference is negative
        // and becomes 0, so nobody is lowered.
        addExp(player, Math.max(0, conf.TotalExp - player.state.user.exp))
      },
    },
    grant: {
      usage: '<item> [count] [reason]',
      help: 'gives items; the reason decides how the client shows them',
      run(player, [id, count = '1', reason = String(gamedef.ItemChangeReason.ICR_GM_ADD)]) {
        if (!row('item', 'ItemConf', 'Id', Number(id))) return 'There is no such item.'
        // Written as a negation because NaN > 0 is false: a count that is no number is refused as
        // well.
        if (!(Number(count) > 0)) return 'The count must be above 0.'
        give(player, [{ Id: Number(id), Count: Math.floor(Number(count)) }], Number(reason))
      },
    },
  },
} satisfies Feature
