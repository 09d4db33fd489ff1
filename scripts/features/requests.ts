/*
 * Joins the request functions of the battle and of the features into one object and copies them
 * onto the prototype of WebSocketMgr, so that a connection can call them as its own methods. The
 * copying happens when this module is evaluated, so it has to be loaded before the first request
 * is made.
 */
import { battleRequests } from '#battle/requests'
import { WebSocketMgr } from '#network/WebSocketMgr'
import { adventureRequests } from './adventure/requests'
import { arenaRequests } from './arena/requests'
import { battlepassRequests } from './battlepass/requests'
import { collectionRequests } from './collection/requests'
import { guideRequests } from './guide/requests'
import { guildRequests } from './guild/requests'
import { loginRequests } from './login/requests'
import { matchRequests } from './match/requests'
import { profileRequests } from './profile/requests'
import { questRequests } from './quest/requests'
import { rankingRequests } from './ranking/requests'
import { roomRequests } from './room/requests'
import { shopRequests } from './shop/requests'
import { signinRequests } from './signin/requests'
import { socialRequests } from './social/requests'
import { spiritRequests } from './spirit/requests'
import { tournamentRequests } from './tournament/requests'
import { workshopRequests } from './workshop/requests'

/**
 * Where two groups share a name, the later spread wins without an error, so names must be unique
 * across the groups.
 */
const allRequests = {
  ...battleRequests,
  ...adventureRequests,
  ...arenaRequests,
  ...battlepassRequests,
  ...collectionRequests,
  ...guideRequests,
  ...guildRequests,
  ...loginRequests,
  ...matchRequests,
  ...profileRequests,
  ...questRequests,
  ...rankingRequests,
  ...roomRequests,
  ...shopRequests,
  ...signinRequests,
  ...socialRequests,
  ...spiritRequests,
  ...tournamentRequests,
  ...workshopRequests,
}

type Requests = typeof allRequests

/**
 * Merges with the class, so that the type checker knows the same methods that the prototype
 * receives. Both come from allRequests, and a new group needs just its spread there.
 */
declare module '#network/WebSocketMgr' {
  interface WebSocketMgr extends Requests {}
}

/** Whatever the game asks of the server is a method of the connection. */
Object.assign(WebSocketMgr.prototype, allRequests)
