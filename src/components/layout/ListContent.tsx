import { FlashList, type FlashListProps, type FlashListRef } from '@shopify/flash-list'
import { type ComponentType, isValidElement, type ReactElement, type ReactNode, type Ref } from 'react'
import {
  ScrollView,
  type ScrollViewProps,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native'
import { theme } from '../../theme/theme'

export type ListProps<Item> = FlashListProps<Item> & { ref?: Ref<FlashListRef<Item>> }

type Props<Item> = {
  list: ListProps<Item>
  loading?: boolean
  loadingComponent?: ReactNode
  style: StyleProp<ViewStyle>
  /** Below the last row. */
  roomBelow: number
  onScroll: ScrollViewProps['onScroll']
}

/** What all scrolling content shares. */
export const scrolling = { scrollEventThrottle: 100, showsVerticalScrollIndicator: false }

/** A virtual list, or what stands in its place while it loads or has nothing to show. */
export function ListContent<Item>({
  list,
  loading,
  loadingComponent,
  style,
  roomBelow,
  onScroll,
}: Props<Item>) {
  const content = StyleSheet.flatten([style, roomBelow > 0 && { paddingBottom: roomBelow }])
  const header = draw(list.ListHeaderComponent)
  if (loading)
    return (
      <View
        style={[
          theme.styles.flex,
          content,
          !header && theme.styles.resetPaddingTop,
          theme.styles.resetPaddingBottom,
        ]}
      >
        {header}
        {loadingComponent}
      </View>
    )
  if (!list.data?.length) {
    const empty = draw(list.ListEmptyComponent)
    return empty ? (
      <ScrollView
        {...scrolling}
        refreshControl={list.refreshControl}
        keyboardShouldPersistTaps={list.keyboardShouldPersistTaps}
        onScroll={onScroll}
        contentContainerStyle={[content, theme.styles.flexGrow, list.contentContainerStyle]}
      >
        {header}
        {empty}
      </ScrollView>
    ) : null
  }
  return (
    <FlashList
      {...scrolling}
      // else a row that comes in front scrolls away what stands above the rows, while the tab is hidden
      maintainVisibleContentPosition={{ disabled: true }}
      {...list}
      onScroll={onScroll}
      contentContainerStyle={{ ...StyleSheet.flatten(list.contentContainerStyle), ...content }}
    />
  )
}

const draw = (part: ComponentType | ReactElement | null | undefined) => {
  if (!part || isValidElement(part)) return part
  const Part = part as ComponentType
  return <Part />
}
