import { type BottomSheetHandle, Text } from '@brenvo/design-system'
import type { ReactNode, Ref } from 'react'
import { StyleSheet } from 'react-native'
import { theme } from '../../theme/theme'
import { ScreenContainer } from '../layout/ScreenContainer'
import { BottomSheet } from './BottomSheet'

type Props = {
  ref: Ref<BottomSheetHandle>
  title: string
  onClose: () => void
  onClosePress: () => void
  children: ReactNode
}

/** A sheet that says something: a cross, a heading and what belongs to it. */
export function DialogueSheet({ title, onClosePress, children, ...sheet }: Props) {
  return (
    <BottomSheet
      {...sheet}
      header={<BottomSheet.XButton size={24} iconContainerStyle={styles.cross} onPress={onClosePress} />}
    >
      <ScreenContainer.OnlyPaddings gap="6">
        <Text variant="headingDisplay2" role="heading">
          {title}
        </Text>
        {children}
      </ScreenContainer.OnlyPaddings>
    </BottomSheet>
  )
}

const styles = StyleSheet.create({ cross: { alignSelf: 'flex-end', marginRight: -theme.spacing[1] } })
