import '@/data/initData'
import { persistence } from '@/data/persistence'
import { appSignOut } from '@/services/signIn'
import { getDraft, updateDraft } from './drafts'

jest.mock('@/services/logging')

test('a half-written message outlives a session that expires, but not a sign-out', async () => {
  persistence.open('anna')
  updateDraft('anna bar', { text: 'Two more' })
  await appSignOut({ isUserInitiated: false })
  expect(getDraft('anna bar').text).toBe('Two more')
  await appSignOut()
  expect(getDraft('anna bar').text).toBe('')
})
