/*
 * Plays whole battles between computers whose fighters carry randomly written skills, and expects
 * none to throw. Each skill is learned under its own id before the game is created, since the
 * seats name skills by id only.
 */
import { expect, test } from 'vitest'
import { createGame } from '#server/battle/createGame'
import { Random } from '#server/Random'
import { randomSkill } from '#test/battles/designedSkills'
import { playOut } from '#test/battles/simulate'
import { learn } from './learn'

const duel = 3
const identity = 5
let last = 70_000_000

test.each([
  [duel, 2, 200],
  [identity, 8, 25],
])('mode %i: whatever %i designers write, computers can play it to the end of a battle', (mode, count, battles) => {
  const random = new Random(7)
  for (let battle = 0; battle < battles; battle++) {
    const skills = Array.from({ length: 2 * count }, () => ({ id: ++last, skill: randomSkill(random) }))
    for (const { id, skill } of skills) learn(id, '试', '', skill)
    const seats = Array.from({ length: count }, (_, i) => {
      // Two skills for each seat: seat 0 takes the skills 0 and 1, seat 1 takes 2 and 3.
      const ownSkills = skills.slice(2 * i, 2 * i + 2).map(({ id }) => id)
      return { user_id: i + 1, fighter: { hero: 22, ownSkills, hp: 20, attack: 4, stats: [5, 5, 5] } }
    })
    let fault = ''
    try {
      playOut(createGame({ mode, seats, seed: battle }))
    } catch (error) {
      // The skills are added to the error, because the battle number alone would not show what was
      // designed.
      fault = `${error}\n${skills.map(({ skill }) => JSON.stringify(skill)).join('\n')}`
    }
    expect(fault, `battle ${battle}`).toBe('')
  }
})
