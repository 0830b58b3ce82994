import { type ComponentRef, memo, useRef, useState } from 'react'
import { type FlatList, StyleSheet } from 'react-native'
import { Gesture } from 'react-native-gesture-handler'
import ReorderableList, { reorderItems, useIsActive, useReorderableDrag } from 'react-native-reorderable-list'
import { ScrollToTopButton } from '../../../components/buttons/ScrollToTopButton'
import { ComponentType, onViewableItemsChanged } from '../../../components/buttons/scrollToTop'
import { useStableHandlers } from '../../../components/hooks/useStableHandlers'
import type { ListItemWithProduct as Item } from '../../../data/lists/listDocument'
import { theme } from '../../../theme/theme'
import { LIST_ITEM_HEIGHT } from '../../products/rows/ListItem'
import { ProductDraggableListItem } from '../../products/rows/ProductDraggableListItem'

/** A finger that holds a row may move this far. Once the list follows it, phones end the long press. */
const TREMBLE = 10
const type = ComponentType.SHOPPING_LIST_UTILS
/** This kind of list never learns that a wheel has scrolled it, so it can't wait for that. */
const VIEWABILITY = { ...ScrollToTopButton.CONFIG.VIEWABILITY_CONFIG, waitForInteraction: false }
const reportRows: typeof onViewableItemsChanged = ({ changed }) => onViewableItemsChanged({ changed, type })

/** Rows that are carried to other places: pressed and held, then moved. */
export function DraggableItems({ items, onChange }: { items: Item[]; onChange: (items: Item[]) => void }) {
  const list = useRef<ComponentRef<typeof FlatList<Item>>>(null)
  // sideways, the finger belongs to the swipe that leads back
  const [pan] = useState(() => Gesture.Pan().activeOffsetY([-TREMBLE, TREMBLE]))
  const { onMove } = useStableHandlers({
    onMove(from: number, to: number) {
      onChange(reorderItems(items, from, to))
      list.current?.scrollToIndex({ index: to, viewPosition: 0.5, animated: false })
    },
  })
  return (
    <>
      <ReorderableList
        ref={list}
        testID="draggable-items"
        data={items}
        keyExtractor={({ id }) => id}
        renderItem={({ item, index }) => (
          <Row item={item} index={index} count={items.length} onMove={onMove} />
        )}
        getItemLayout={(_, index) => ({ index, length: LIST_ITEM_HEIGHT, offset: LIST_ITEM_HEIGHT * index })}
        windowSize={5}
        // @ts-expect-error the list builds on `Gesture.Pan()`, but its types name the gesture of the newer hooks
        panGesture={pan}
        shouldUpdateActiveItem
        onReorder={({ from, to }) => onChange(reorderItems(items, from, to))}
        viewabilityConfig={VIEWABILITY}
        onViewableItemsChanged={reportRows}
        showsVerticalScrollIndicator={false}
        contentContainerStyle={styles.content}
      />
      <ScrollToTopButton type={type} onPress={() => list.current?.scrollToOffset({ offset: 0 })} />
    </>
  )
}

type RowProps = { item: Item; index: number; count: number; onMove: (from: number, to: number) => void }

const Row = memo(({ item, index, count, onMove }: RowProps) => {
  const drag = useReorderableDrag()
  const isActive = useIsActive()
  return (
    <ProductDraggableListItem
      product={item.attributes.product}
      place={index + 1}
      places={count}
      isActive={isActive}
      drag={drag}
      onMove={steps => onMove(index, index + steps)}
    />
  )
})

const styles = StyleSheet.create({ content: { paddingHorizontal: theme.spacing.screenMargin } })
