import { useState } from 'react'
import { OrderDeliveryType } from '../data/graphqlSchema'
import { DeliveryTypeSelector } from '../features/cart/dates/DeliveryTypeSelector'
import { DeliveryDatePickerVariantMirel } from '../features/cart/dates/datePickerVariants'
import { Example, Page } from './Page'

const HOUR = 60 * 60 * 1000
const { DELIVERY, PICK_UP } = OrderDeliveryType

const selectorProps = {
  showTheDeliveryDateSelector: true,
  showThePickupDateSelector: true,
  areBusinessUnitDeliveryDatesAvailable: true,
  isSameDayPickupEnabled: true,
  availablePickupTimes: ['Mo–Fr 09:00–16:00', 'Sa 09:00–12:00'],
  onPressDelivery: () => undefined,
  onPressPickup: () => undefined,
  onPressDeliveryDatePicker: () => undefined,
}

export function DatePage() {
  const [type, setType] = useState<OrderDeliveryType>(DELIVERY)
  const [isExpanded, setIsExpanded] = useState(false)
  const [now] = useState(Date.now)
  const tomorrow = new Date(now + 24 * HOUR)
  const dates = {
    selectedBUDeliveryDate: tomorrow,
    selectedPickupDate: new Date(now),
    todaysPickupDeadline: tomorrow,
  }
  return (
    <Page>
      <Example title="DeliveryDatePickerVariantMirel">
        {[undefined, 30, 1, -1].map(hours => (
          <DeliveryDatePickerVariantMirel
            key={String(hours)}
            hasSpacing={false}
            showExpandedView={isExpanded}
            onExpand={() => setIsExpanded(true)}
            onPress={() => setIsExpanded(false)}
            selectedDeliveryDate={
              hours ? { date: tomorrow, deadLine: new Date(now + hours * HOUR) } : undefined
            }
          />
        ))}
      </Example>
      <Example title="DeliveryTypeSelector">
        <DeliveryTypeSelector
          {...selectorProps}
          {...dates}
          selectedDeliveryType={type}
          onPressDelivery={() => setType(DELIVERY)}
          onPressPickup={() => setType(PICK_UP)}
        />
        <DeliveryTypeSelector
          {...selectorProps}
          {...dates}
          selectedDeliveryType={PICK_UP}
          showTheDeliveryDateSelector={false}
          errorType={PICK_UP}
          availablePickupTimes={[]}
          disabled
        />
        <DeliveryTypeSelector
          {...selectorProps}
          {...dates}
          selectedDeliveryType={DELIVERY}
          showThePickupDateSelector={false}
          areBusinessUnitDeliveryDatesAvailable={false}
        />
      </Example>
    </Page>
  )
}
