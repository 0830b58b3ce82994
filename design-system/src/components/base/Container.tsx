import type { ComponentProps } from 'react'
import { StyleSheet, View, type ViewStyle } from 'react-native'
import { type SpacingKey, spacing } from '../../tokens/spacing'

export type ContainerProps = ComponentProps<typeof View> &
  Pick<ViewStyle, 'justifyContent' | 'alignItems' | 'flexWrap'> & {
    /** Between the children. */
    gap?: SpacingKey
    /** Takes the free room of its parent, always as a column. */
    flex?: boolean
    row?: boolean
  }

/** A box on the spacing grid. */
export function Container({
  gap,
  flex,
  row,
  justifyContent,
  alignItems,
  flexWrap,
  style,
  ...rest
}: ContainerProps) {
  return (
    <View
      {...rest}
      style={[
        { alignItems, justifyContent, flexWrap, gap: gap && spacing[gap] },
        flex ? layouts.flex : row && layouts.row,
        style,
      ]}
    />
  )
}

const layouts = StyleSheet.create({ flex: { flex: 1 }, row: { flexDirection: 'row' } })
