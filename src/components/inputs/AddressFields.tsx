import { Container } from '@brenvo/design-system'
import { TEXT_INPUT_MAX_LENGTH } from '../../utils/constants'
import { FormInput, type FormInputProps } from './FormInput'
import type { Field, Fields } from './useFields'

type Name = 'street' | 'houseNumber' | 'zip' | 'city'

const narrow = { dynamicWidth: true, style: { width: 100 } }

/** The four fields of an address for a form's table, with what the form has of its own laid over each. */
export const addressFields = (own: Partial<Record<Name, Partial<Field>>> = {}): Fields<Name> => ({
  street: { label: 'common.address.street', testID: 'StreetInput', flexible: true, ...own.street },
  houseNumber: {
    label: 'common.address.houseNumber',
    testID: 'HouseNumberInput',
    maxLength: TEXT_INPUT_MAX_LENGTH.nine,
    mayStartLonger: true,
    ...narrow,
    ...own.houseNumber,
  },
  zip: {
    label: 'common.address.zip',
    testID: 'ZipInput',
    keyboardType: 'numeric',
    filter: text => text.replace(/\D/g, ''),
    maxLength: TEXT_INPUT_MAX_LENGTH.five,
    mayStartLonger: true,
    ...narrow,
    ...own.zip,
  },
  city: { label: 'common.address.city', testID: 'CityInput', flexible: true, ...own.city },
})

/** Draws them as an address is written. */
export function AddressFields({ field }: { field: (name: Name) => FormInputProps }) {
  return (
    <Container gap="4">
      <Container row gap="3">
        <FormInput {...field('street')} />
        <FormInput {...field('houseNumber')} />
      </Container>
      <Container row gap="3">
        <FormInput {...field('zip')} />
        <FormInput {...field('city')} />
      </Container>
    </Container>
  )
}
