export { NON_BREAKING_HYPHEN, NON_BREAKING_SPACE } from './src/characters'
export { Avatar } from './src/components/Avatar'
export { BadgeCounter, type BadgeCounterProps } from './src/components/BadgeCounter'
export {
  BottomSheetDRUMO,
  type BottomSheetHandle,
  type BottomSheetProps,
} from './src/components/BottomSheet/BottomSheet'
export { Banner } from './src/components/banners/Banner'
export { BannerSlider, type BannerSliderHandle } from './src/components/banners/BannerSlider'
export { AnimatedContainerCollapser } from './src/components/base/AnimatedContainerCollapser'
export { Button, type ButtonProps } from './src/components/base/Button'
export { Container, type ContainerProps } from './src/components/base/Container'
export { Divider, type DividerProps } from './src/components/base/Divider'
export { List } from './src/components/base/List'
export { Spacer, type SpacerProps } from './src/components/base/Spacer'
export { Text, type TextProps } from './src/components/base/Text'
export { TextLink } from './src/components/base/TextLink'
export { Card, type CardType, cardInteractionStyles, getCardStyles } from './src/components/Card'
export { Dialog } from './src/components/Dialog'
export { FormInputButton } from './src/components/FormInputButton'
export { getInitials } from './src/components/getInitials'
export { Header, HeaderButton, TitleSize } from './src/components/Header'
export { KeyboardDismissingButton } from './src/components/KeyboardDismissingButton'
export { BottomNavigation, type TabEntry } from './src/components/navigation/BottomNavigation'
export { Pill, ProgressPillBar } from './src/components/ProgressPillBar'
export { DrillDownElement } from './src/components/rows/DrillDownElement'
export {
  type DrillDownPosition,
  type DrillDownVariation,
  getStateStyles,
  getTypeStyle,
} from './src/components/rows/drillDownStyles'
export { ListHeader } from './src/components/rows/ListHeader'
export { Tile } from './src/components/rows/Tile'
export { UnitCard } from './src/components/rows/UnitCard'
export { Shimmer, Skeleton, SkeletonOverlay, type SkeletonProps } from './src/components/Skeleton'
export { SwitchButton } from './src/components/SwitchButton'
export { Checkbox } from './src/components/selection/Checkbox'
export { ParentSwitch } from './src/components/selection/ParentSwitch'
export { RadioButton } from './src/components/selection/RadioButton'
export { ControlButton, type Segment, SegmentedControl } from './src/components/selection/SegmentedControl'
export { ToggleButton } from './src/components/selection/ToggleButton'
export {
  ActionButton,
  type ActionButtonProps,
  DeleteActionButton,
  EditActionButton,
  MoreActionButton,
} from './src/components/swipe/ActionButton'
export { Swipeable } from './src/components/swipe/Swipeable'
export { SwipeableListItem } from './src/components/swipe/SwipeableListItem'
export { swipeDecision } from './src/components/swipe/swipeDecision'
export { Tag, type TagProps } from './src/components/Tag'
export { Canvas } from './src/icons/Canvas'
export type { IconComponent, IconProps } from './src/icons/createIcon'
export * from './src/icons/icons'
export * from './src/icons/illustrations'
export * from './src/icons/logos'
export { BrenvoKeyboard } from './src/keyboard/BrenvoKeyboard'
export { KeyboardAwareScrollView, type ScrollViewHandle } from './src/keyboard/KeyboardAwareScrollView'
export { KeyboardAwareTextInput } from './src/keyboard/KeyboardAwareTextInput'
export { KeyboardSpacer } from './src/keyboard/KeyboardSpacer'
export { PHONE_COLUMN_WIDTH } from './src/phoneColumn'
export { onHardwareBack } from './src/platform/backButton'
export { useAppWindow } from './src/platform/dimensions'
export { vibrate } from './src/platform/haptics'
export { swallowClick } from './src/platform/swallowClick'
export { useFocusTrap } from './src/platform/useFocusTrap'
export * from './src/screen'
export { colors } from './src/tokens/colors'
export { type FontFace, useAppFonts } from './src/tokens/fonts'
export { shadows } from './src/tokens/shadows'
export { radius, type SpacingKey, spacing, strokeWidth } from './src/tokens/spacing'
export { styles } from './src/tokens/styles'
export { type TextVariant, textStyles } from './src/tokens/textStyles'
