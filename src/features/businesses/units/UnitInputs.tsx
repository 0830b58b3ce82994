import { Container } from '@brenvo/design-system'
import { AddressFields } from '../../../components/inputs/AddressFields'
import { FormInput, type FormInputProps } from '../../../components/inputs/FormInput'
import type { UnitTexts } from './unitFields'

export function UnitInputs({ field }: { field: (name: keyof UnitTexts) => FormInputProps }) {
  return (
    <Container gap="4">
      <FormInput {...field('name')} />
      <AddressFields field={field} />
      <FormInput {...field('name1')} />
    </Container>
  )
}
