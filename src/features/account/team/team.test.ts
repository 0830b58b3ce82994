import { readTeam } from './team'

const team = (owners: string[]) =>
  ['ben', 'anna', 'dora'].map(id => ({
    id,
    attributes: { roles: [owners.includes(id) ? 'customer_owner' : 'customer_employee'] },
  })) as Parameters<typeof readTeam>[0]

test.each([
  ['the owner', ['anna'], 'anna', ['anna'], ['ben', 'dora'], true],
  ['an employee', ['anna'], 'ben', ['ben', 'anna'], ['dora'], false],
  ['a second owner', ['anna', 'dora'], 'dora', ['anna', 'dora'], ['ben'], false],
  ['somebody whose team has no owner', [], 'ben', ['ben'], ['anna', 'dora'], false],
  ['somebody whose profile isn’t known', ['anna'], undefined, ['anna'], ['ben', 'dora'], false],
  ['the same, in a team without an owner', [], undefined, [], ['ben', 'anna', 'dora'], false],
])('who stays, and whether the others can be removed by %s', (_, owners, userId, fixed, others, isOwner) => {
  expect(readTeam(team(owners), userId)).toMatchObject({
    undeletableMembers: fixed.map(id => ({ id })),
    deletableMembers: others.map(id => ({ id })),
    isOwner,
  })
})
