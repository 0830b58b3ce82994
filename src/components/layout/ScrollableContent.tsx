import { KeyboardAwareScrollView, type ScrollViewHandle } from '@brenvo/design-system'
import type { ReactNode, Ref } from 'react'
import { ScrollView, type ScrollViewProps, type StyleProp, View, type ViewStyle } from 'react-native'
import { theme } from '../../theme/theme'
import { ListContent, type ListProps, scrolling } from './ListContent'
import { useScrollDivider } from './useScrollDivider'
import type { TouchListener } from './watchOutside'

export type ScrollableContentProps<Item> = {
  /** The content is a virtual list; keyboard-aware screens have none. */
  useFlashList?: boolean
  flashListProps?: ListProps<Item>
  /** The field in use stays above the keyboard. */
  isKeyboardAware?: boolean
  getHeightOfTheCurrentlyFocusedField?: () => number
  /** What stands below the field and must be seen with it. */
  additionalSpacingToPlaceAboveTheKeyboard?: number
  /** Of the plain scroll view only. */
  scrollViewRef?: Ref<ScrollViewHandle>
  scrollViewProps?: ScrollViewProps
  /** Shows `loadingComponent` in place of the list. */
  loading?: boolean
  loadingComponent?: ReactNode
}

type Props<Item> = ScrollableContentProps<Item> & {
  children?: ReactNode
  testID?: string
  /** Listens to the touches of the content. */
  touches: TouchListener
  style: StyleProp<ViewStyle>
  showDivider: boolean
  /** Ends the content of a keyboard-aware screen. */
  staticFooter?: ReactNode
  /** Of a floating footer, 0 without one. */
  footerHeight: number
  /** What a floating footer covers of the screen; the end of the content can be scrolled above it. */
  roomForFooter: number
}

const noHeight = () => 0

export function ScrollableContent<Item>({
  children,
  testID,
  touches,
  style,
  showDivider,
  staticFooter,
  footerHeight,
  roomForFooter,
  useFlashList,
  flashListProps,
  isKeyboardAware,
  getHeightOfTheCurrentlyFocusedField = noHeight,
  additionalSpacingToPlaceAboveTheKeyboard = 0,
  scrollViewRef,
  scrollViewProps,
  loading,
  loadingComponent,
}: Props<Item>) {
  const isList = useFlashList && !isKeyboardAware
  const { scrollDivider, onScroll } = useScrollDivider((isList ? flashListProps : scrollViewProps)?.onScroll)
  const contentStyle = [style, scrollViewProps?.contentContainerStyle]

  if (isKeyboardAware)
    return (
      <>
        {showDivider && scrollDivider}
        <KeyboardAwareScrollView
          testID={testID}
          getHeightOfTheCurrentlyFocusedField={getHeightOfTheCurrentlyFocusedField}
          paddingAboveTheKeyboard={footerHeight + additionalSpacingToPlaceAboveTheKeyboard + theme.spacing[4]}
          footerHeightToAddAsASubstituteToTheScrollView={roomForFooter}
          {...scrollViewProps}
          onScroll={onScroll}
          contentContainerStyle={theme.styles.flexGrow}
        >
          <View {...touches} style={[theme.styles.flexGrow, contentStyle]}>
            {children}
          </View>
          {staticFooter}
        </KeyboardAwareScrollView>
      </>
    )
  return (
    <>
      {showDivider && scrollDivider}
      <View {...touches} testID={testID} style={theme.styles.flex}>
        {isList ? (
          flashListProps && (
            <ListContent
              list={flashListProps}
              loading={loading}
              loadingComponent={loadingComponent}
              style={style}
              roomBelow={roomForFooter}
              onScroll={onScroll}
            />
          )
        ) : (
          <>
            <ScrollView
              ref={scrollViewRef}
              {...scrolling}
              {...scrollViewProps}
              onScroll={onScroll}
              contentContainerStyle={contentStyle}
            >
              {children}
              {roomForFooter > 0 && <View style={{ height: roomForFooter }} />}
            </ScrollView>
            {loadingComponent}
          </>
        )}
      </View>
    </>
  )
}
