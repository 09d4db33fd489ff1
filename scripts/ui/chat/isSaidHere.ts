import { gameconf } from '#schema/messages'

const { ChatChannelTable, ChatChannelTeam } = gameconf.ChatChannelType

/** What is said at the player's table or in his team stands beside whoever says it. */
export const isSaidHere = (channel: number) => channel === ChatChannelTable || channel === ChatChannelTeam
