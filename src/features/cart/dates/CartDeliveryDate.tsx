import { useNavigation } from '@react-navigation/native'
import { type CartReading, fetchBusinessGetCartByBusinessUnitsWithProducts } from '../../../data/cart/cart'
import { useAppTranslations } from '../../../i18n/TranslationContext'
import { Routes } from '../../../navigation/routes'
import { logError } from '../../../services/logging'
import { stableEmptyArray } from '../../../utils/constants'
import { findDeliveryDateWithSameDate } from '../../../utils/deliveryDates'
import { formatDate } from '../../../utils/formatDate'
import { areDatesTheSame } from '../../../utils/sameDay'
import { showDeliveryDateChangedSuccessMessageMirel } from '../cartMessages'
import { useDeliveryDateContext } from '../DeliveryDateContext'
import { DeliveryDatePickerVariantMirel } from './datePickerVariants'

type Props = { cart: CartReading; disabled: boolean; isExpanded: boolean; onExpand: () => void }

/** The day for which one orders at the partner wholesaler. His prices change with it, so the cart is read anew. */
export function CartDeliveryDate({ cart, disabled, isExpanded, onExpand }: Props) {
  const { i18n } = useAppTranslations(['i18n'])
  const navigation = useNavigation()
  const {
    deliveryDate: chosen,
    deliveryDates,
    isDeliveryDatesLoading,
    ...dates
  } = useDeliveryDateContext([
    'deliveryDate',
    'deliveryDates',
    'isDeliveryDatesLoading',
    'setDeliveryDate',
    'setIsCustomerDeadlineChanged',
    'setUnavailableDirectSkuList',
  ])

  const apply = async (picked: Date) => {
    const day = findDeliveryDateWithSameDate(deliveryDates, picked)
    if (!day) return
    dates.setDeliveryDate(day)
    if (areDatesTheSame(day.date, chosen?.date)) return
    try {
      await fetchBusinessGetCartByBusinessUnitsWithProducts({ ...cart, deliveryDate: formatDate(day.date) })
      dates.setIsCustomerDeadlineChanged(true)
      dates.setUnavailableDirectSkuList(stableEmptyArray)
      showDeliveryDateChangedSuccessMessageMirel()
    } catch (error) {
      logError(`Error when fetching cart after updating delivery date ${error}`)
    }
  }
  const openCalendar = () => {
    if (deliveryDates.length === 0 || isDeliveryDatesLoading) return
    navigation.navigate(Routes.DATEPICKER_BOTTOM_SHEET, {
      title: i18n.t('components.deliveryDatePicker.mirel.description'),
      firstDayOfWeek: 1,
      includedDates: deliveryDates.map(({ date }) => date),
      selectedDate: chosen?.date,
      currentMonth: chosen?.date,
      onApply: picked => void apply(picked),
    })
  }

  return (
    <DeliveryDatePickerVariantMirel
      selectedDeliveryDate={chosen}
      disabled={disabled || isDeliveryDatesLoading}
      hasSpacing={false}
      showExpandedView={isExpanded}
      onExpand={onExpand}
      onPress={openCalendar}
    />
  )
}
