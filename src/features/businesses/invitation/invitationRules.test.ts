import { isInvitationId, tellRefusal } from './invitationRules'

test('an id has letters, digits and hyphens, and nothing else', () => {
  const good = ['inv-moosgrund', '3F2504E0-4f89-11d3-9a0c-0305e82c3301']
  const bad = [undefined, '', '..', '../../x', 'a/b', 'a?b', 'a%2Fb', 'a b', 'a\n']
  expect([...good, ...bad].filter(isInvitationId)).toEqual(good)
})

test.each([
  ['404', 'Customer with uuid 1 not found', ['genericError']],
  ['404', 'CustomerInvitation with uuid 1 not found', ['cannotUseInvitationError']],
  ['404', 'No route', []],
  ['409', '', ['cannotUseInvitationError']],
  ['422', '', ['cannotUseInvitationError']],
  ['500', 'CustomerInvitation with uuid 1 is broken', ['genericError']],
])('refused with %s "%s"', (status, detail, expected) => {
  const told: string[] = []
  tellRefusal({ errors: [{ status, detail }] }, text => told.push(text.replace('chooseCustomerScreen.', '')))
  expect(told).toEqual(expected)
})
