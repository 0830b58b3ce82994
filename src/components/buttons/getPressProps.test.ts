import { getPressProps } from './getPressProps'

test('Voice Control presses a button, but not a disabled one', () => {
  const onPress = jest.fn()
  getPressProps(onPress, true).onAccessibilityTap()
  expect(onPress).not.toHaveBeenCalled()
  getPressProps(onPress, false).onAccessibilityTap()
  expect(onPress).toHaveBeenCalledTimes(1)
})
