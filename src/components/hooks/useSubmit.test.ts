import { act } from '@testing-library/react'
import { SessionOver } from '../../data/runChange'
import { Routes } from '../../navigation/routes'
import { startSession } from '../../services/session'
import { showSnackbar } from '../snackbar/snackbar'
import { cover, goBack, open, ref, routes } from './testStack'
import { useSubmit } from './useSubmit'

jest.mock('../snackbar/snackbar')
jest.mock('../../services/logging')

const { HOME, CART: FORM, CONFIRMATION_DIALOGUE_BOTTOM_SHEET: QUESTION } = Routes

function openForm(options: Partial<Parameters<typeof useSubmit<[], void>>[0]> = {}) {
  const heard: string[] = []
  const requests: { resolve: () => void; reject: (error: Error) => void }[] = []
  jest.mocked(showSnackbar).mockImplementation(({ text }) => heard.push(String(text)) > 0)
  const form = open(() =>
    useSubmit({
      send: () => new Promise<void>((resolve, reject) => requests.push({ resolve, reject })),
      onSuccess: () => heard.push('success'),
      onLateSuccess: () => heard.push('late success'),
      onFailure: (_, { isInFront }) => heard.push(isInFront ? 'failure' : 'covered failure'),
      ...options,
    }),
  )
  return {
    form,
    heard,
    requests,
    /** Twice, before anything is drawn. */
    press: () => act(async () => void [form.current.submit(), form.current.submit()]),
    succeed: () => act(async () => requests.at(-1)?.resolve()),
    fail: (error = new Error('refused')) => act(async () => requests.at(-1)?.reject(error)),
  }
}

test('a form sends once, again after a failure, and never after its success', async () => {
  const { form, requests, press, succeed, fail } = openForm()
  const state = () => [requests.length, form.current.button.loading, form.current.button.disabled]
  await press()
  await press()
  expect(state()).toEqual([1, true, false])
  await fail()
  expect(state()).toEqual([1, false, false])
  await press()
  await succeed()
  await press()
  expect(state()).toEqual([2, false, true])
})

test.each([
  ['is not valid', { isValid: false }, 0],
  ['may be repeated', { isRepeatable: true }, 2],
  ['fails in its last step', { onSuccess: () => Promise.reject(new Error('no list')) }, 2],
])('a form that %s', async (_, options, count) => {
  const { requests, press, succeed } = openForm(options)
  await press()
  await succeed()
  await press()
  expect(requests).toHaveLength(count)
})

const signOut = () => {
  startSession()
  goBack()
}

describe.each([
  ['in front', () => {}, ['success'], ['failure']],
  ['covered', cover, ['late success'], ['covered failure']],
  ['left', goBack, ['late success'], ['global.somethingWentWrong']],
  ['gone with its session', signOut, [], []],
])('a form that is %s when the answer comes', (_, move, ofSuccess, ofFailure) => {
  test.each([
    ['succeed', ofSuccess],
    ['fail', ofFailure],
  ] as const)('may %s', async (answer, expected) => {
    const form = openForm({ isChanged: true })
    await form.press()
    move()
    await form[answer]()
    expect(form.heard).toEqual(expected)
  })
})

test('a request that a sign-out broke off is no failure, though its form is still there', async () => {
  const { heard, press, fail } = openForm()
  await press()
  await fail(new SessionOver())
  expect(heard).toEqual([])
})

test('leaving asks after a failure, but not on the way that a success takes', async () => {
  // the question carries what to do next, which navigation state that is written to disk could not
  jest.spyOn(console, 'warn').mockImplementation()
  const { press, succeed, fail } = openForm({ isChanged: true, onSuccess: () => ref.goBack() })
  await press()
  await fail()
  goBack()
  expect(routes()).toEqual([HOME, FORM, QUESTION])

  goBack()
  await press()
  await succeed()
  expect(routes()).toEqual([HOME])
})
