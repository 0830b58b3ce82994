import { resource } from '../core/constants'

export const DeliveryDate = resource('delivery_date')
