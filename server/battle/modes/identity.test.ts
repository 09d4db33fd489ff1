import { expect, test } from 'vitest'
import { logicmsg, type MessageType } from '#schema/messages'
import { createGame } from '../createGame'
import { playOut } from '../simulate'
import type { Role } from '../state/Role'

const IDENTITY = 5

test('who takes the place of a king is announced once', () => {
  for (let seed = 1; seed <= 10; seed++) {
    const heirs: number[] = []
    const hear = ({ seat }: Role, type: MessageType, message: object) => {
      const { role_id, figure, original_figure } = message as logicmsg.CNotifyRoleFigure
      if (seat === 1 && type === logicmsg.CNotifyRoleFigure && figure !== original_figure) heirs.push(role_id)
    }
    playOut(
      createGame({ mode: IDENTITY, seats: Array.from({ length: 8 }, (_, i) => ({ user_id: i + 1 })), seed, hear }),
    )
    expect(heirs).toEqual([...new Set(heirs)])
  }
})
