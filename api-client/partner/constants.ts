import { createResourceTypes } from '../core/createEnum'

export const DeliveryDate = createResourceTypes('delivery_date')
