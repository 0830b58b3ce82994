import { cleanup, fireEvent, render, screen } from '@testing-library/react'
import { createRef } from 'react'
import { Text, View } from 'react-native'
import { KeyboardProvider } from 'react-native-keyboard-controller'
import { ScreenContainer } from './ScreenContainer'
import type { Component } from './watchOutside'

jest.mock('@shopify/flash-list', () => ({ FlashList: () => null }))
jest.mock('@react-navigation/native', () => ({
  ...jest.requireActual('@react-navigation/native'),
  useIsFocused: () => true,
}))
afterEach(cleanup)

test.each([
  ['scrolls', {}],
  ['keeps its fields above the keyboard', { isKeyboardAware: true }],
  ['stands still', { useStaticContainer: true }],
])(
  'a screen that %s hears of touches beside a part of it, and leaves them to what is pressed',
  (_, frame) => {
    const part = createRef<Component>()
    const onPressOutside = jest.fn()
    const onPress = jest.fn()
    render(
      <ScreenContainer {...frame} trackOutsideTouchesRef={part} onPressOutside={onPressOutside}>
        <View ref={part}>
          <Text onPress={onPress}>inside</Text>
        </View>
        <Text onPress={onPress}>outside</Text>
      </ScreenContainer>,
      { wrapper: KeyboardProvider },
    )
    const press = (text: string) => {
      fireEvent.mouseDown(screen.getByText(text))
      fireEvent.mouseUp(screen.getByText(text))
      fireEvent.click(screen.getByText(text))
    }
    press('inside')
    expect(onPressOutside).not.toHaveBeenCalled()
    press('outside')
    expect(onPressOutside).toHaveBeenCalledTimes(1)
    expect(onPress).toHaveBeenCalledTimes(2)
  },
)
