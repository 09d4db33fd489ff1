import type { cmsg } from '#schema/messages'

type TableUser = cmsg.CNotifyTableInfo.TableUser

export interface Place {
  user: TableUser
  isLeft: boolean
  y: number
}

const idOf = (user: TableUser) => user.user_info?.user_id
/** Seats 1 and 2 form one side, 3 and 4 the other. */
const sideOf = ({ seat }: TableUser) => (seat < 3 ? 1 : 2)

/** Two players, or two pairs, seen by one of them: his own side is the left one, and he stands on top of it. */
export function lineUp(users: readonly TableUser[], viewerId: number, inPairs: boolean): Place[] {
  if (!inPairs) return users.map(user => ({ user, isLeft: idOf(user) === viewerId, y: -8 }))
  const viewer = users.find(user => idOf(user) === viewerId)
  const ownSide = viewer ? sideOf(viewer) : 2
  return users.map(user => {
    const isLeft = sideOf(user) === ownSide
    const isUpper = isLeft ? user === viewer : user.seat % 2 === 1
    return { user, isLeft, y: isUpper ? 48 : -128 }
  })
}
