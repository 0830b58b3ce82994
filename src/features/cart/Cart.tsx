import { KeyboardAwareScrollView } from '@brenvo/design-system'
import type { FlashListRef } from '@shopify/flash-list'
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { Button } from '../../components/buttons/Button'
import { FiltersButton } from '../../components/buttons/FiltersButton'
import { useFocus } from '../../components/hooks/useFocus'
import { useScrollOnTabPress } from '../../components/hooks/useScrollOnTabPress'
import { RefreshControl } from '../../components/layout/RefreshControl'
import { ScreenContainer } from '../../components/layout/ScreenContainer'
import { LoadingOverlay } from '../../components/overlays/LoadingOverlay'
import { useAppTranslations } from '../../i18n/TranslationContext'
import { Routes } from '../../navigation/routes'
import { useDragEvents } from '../../platform/dragEvents'
import { theme } from '../../theme/theme'
import { useCollapsingHeader } from '../catalogue/useCollapsingHeader'
import { useMerchantContext } from '../merchants/MerchantContext'
import { CartFooter } from './CartFooter'
import { CartNotShown } from './CartNotShown'
import { CartScreenHeader } from './CartScreenHeader'
import { CartDeliveryDate } from './dates/CartDeliveryDate'
import { CartDeliveryType } from './dates/CartDeliveryType'
import { useDayChoice } from './dates/useDayChoice'
import { EmptyCart } from './EmptyCart'
import { getOrderSubmitButtonTranslationKey } from './ordering/orderInput'
import { useOrderPlacement } from './ordering/useOrderPlacement'
import { CartListItem, type CartRow } from './rows/CartListItem'
import { useCartRows } from './useCartRows'
import { useCartScreenModel } from './useCartScreenModel'
import { useEditAddress } from './useEditAddress'
import { useKeyboard } from './useKeyboard'
import { useTrackCart } from './useTrackCart'

/** The cart of one unit. */
export function Cart() {
  const { i18n } = useAppTranslations(['i18n'])
  const { merchantHasDeliveryDates, paymentEnabled, priceFormatOnFrontend } = useMerchantContext([
    'merchantHasDeliveryDates',
    'paymentEnabled',
    'priceFormatOnFrontend',
  ])
  const model = useCartScreenModel()
  const { cart, cartData, items } = model
  const days = useDayChoice()
  const [comment, setComment] = useState('')
  const [isCommentRefused, setIsCommentRefused] = useState(false)
  const { scrollViewRef, setIsScrollingFlag } = useScrollOnTabPress<FlashListRef<CartRow>>({
    route: Routes.SHOPPING_CART_STACK,
  })
  const order = useOrderPlacement({
    cart,
    cartData,
    comment,
    days,
    refreshCart: model.refreshCart,
    onCommentRefused: () => setIsCommentRefused(true),
    onDayRefused: () => scrollViewRef.current?.scrollToOffset({ offset: 0, animated: true }),
  })
  const { pauseTracking } = useTrackCart(cartData)
  const rows = useCartRows({ ...model, onAsk: pauseTracking })
  const { isTitleShown, isDateExpanded, expandDate, scrollEvents } = useCollapsingHeader({
    productCount: items.length,
  })
  const dragEvents = useDragEvents({
    ...scrollEvents,
    onScrollEndDrag(event) {
      setIsScrollingFlag(false)
      scrollEvents.onScrollEndDrag(event)
    },
  })
  const { keyboardVisible } = useKeyboard()
  const focus = useFocus()
  const { hasAddress, editAddress } = useEditAddress()

  if (!cartData) return <CartNotShown {...model} />
  if (items.length === 0) return <EmptyCart />

  const count = items.length === 1 ? 'singular' : 'plural'
  return (
    <>
      <ScreenContainer
        useAnimatedMainHeader
        collapseMainHeader={!isTitleShown}
        showSeparator
        mainHeader={
          <CartScreenHeader
            title={i18n.t('cartListScreen.headerTitle')}
            additionalInfo={i18n.t(`cartScreen.typeOfProducts.${count}`, { total: items.length })}
            rightButton={
              <FiltersButton testId="cart-sort" activeFiltersNumber={0} onPress={model.openSorting} />
            }
          />
        }
        headerBottom={
          merchantHasDeliveryDates && (
            <View style={styles.date}>
              <CartDeliveryDate
                cart={cart}
                disabled={model.areDaysDisabled}
                isExpanded={isDateExpanded}
                onExpand={expandDate}
              />
            </View>
          )
        }
        useFlashList
        flashListProps={{
          ref: scrollViewRef,
          data: items,
          keyExtractor: ({ product }) => product.directSku,
          renderItem: ({ item, index }) => (
            <CartListItem
              {...rows}
              item={item}
              index={index}
              cart={cart}
              deliveryDate={model.deliveryDate}
              merchantHasDeliveryDates={merchantHasDeliveryDates}
              isUnavailable={model.isUnavailable(item.product.directSku)}
              numberFormatOptions={priceFormatOnFrontend.CART_LIST_ITEMS}
            />
          ),
          extraData: model,
          ListHeaderComponent: (
            <CartDeliveryType
              days={days}
              disabled={model.areDaysDisabled}
              errorType={order.placeOrderDPSError}
              onChange={order.resetPlaceOrderMutationState}
            />
          ),
          ListFooterComponent: (
            <CartFooter
              cartData={cartData}
              isCartLoading={model.isCartLoading}
              refreshCart={model.refreshCart}
              editAddress={editAddress}
              comment={{
                ref: field => focus.populateFieldRefs(field, 0),
                onLayout: event => focus.populateFieldHeights(event, 0),
                value: comment,
                isReference: merchantHasDeliveryDates,
                isRefused: isCommentRefused,
                onChange(text) {
                  setComment(text)
                  setIsCommentRefused(false)
                },
              }}
            />
          ),
          ...dragEvents,
          keyboardDismissMode: 'on-drag',
          renderScrollComponent: props => (
            <KeyboardAwareScrollView
              {...props}
              getHeightOfTheCurrentlyFocusedField={focus.getHeightOfTheCurrentlyFocusedField}
            />
          ),
          refreshControl: (
            <RefreshControl
              refreshing={false}
              onRefresh={() => {
                model.refreshAll()
                order.resetPlaceOrderMutationState()
              }}
            />
          ),
        }}
        footer={
          !keyboardVisible &&
          (hasAddress ? (
            <Button
              type="blue"
              testID="place-order-button"
              text={i18n.t(getOrderSubmitButtonTranslationKey(model.isOffline, paymentEnabled))}
              loading={order.isOrdering}
              disabled={model.isOrderingBlocked}
              onPress={order.placeOrder}
            />
          ) : (
            <Button type="secondary" text={i18n.t('cartListScreen.addMerchant')} onPress={editAddress} />
          ))
        }
      />
      <LoadingOverlay loading={model.isCartLoading || order.isOrdering} />
    </>
  )
}

const styles = StyleSheet.create({ date: { paddingBottom: theme.spacing[3] } })
