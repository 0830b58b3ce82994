import { ActionTypes, Synchronizer } from './synchronizer'

const bus = Synchronizer.getInstance()
const home = { type: ActionTypes.RESET_TO_HOME } as const
const close = { type: ActionTypes.GLOBAL_CLOSE_BOTTOM_SHEETS } as const

test('a listener may dispatch; the outer action is the last one then', () => {
  const heard: unknown[] = []
  const stop = bus.addListener(({ previous, current }) => {
    heard.push([previous?.type, current.type])
    if (current === home) bus.dispatch(close)
  })
  bus.dispatch(home)
  bus.dispatch(home)
  stop()
  bus.dispatch(close)
  expect(heard).toEqual([
    [undefined, 'RESET_TO_HOME'],
    [undefined, 'GLOBAL_CLOSE_BOTTOM_SHEETS'],
    ['RESET_TO_HOME', 'RESET_TO_HOME'],
    ['RESET_TO_HOME', 'GLOBAL_CLOSE_BOTTOM_SHEETS'],
  ])
})
