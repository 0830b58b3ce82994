import { Container } from '@brenvo/design-system'
import { type ComponentProps, useState } from 'react'
import { FormInput } from '../components/inputs/FormInput'
import { Example, Page } from './Page'

type Props = Partial<ComponentProps<typeof FormInput>>

const longText = 'Umsatzsteueridentifikationsnummer des Betriebs'
const fields: Record<string, Props[]> = {
  'FormInput: empty, filled, disabled': [
    { label: 'E-Mail-Adresse' },
    { label: longText, value: 'Süßgetränkegroßhandelsgesellschaft Mecklenburg' },
    { label: 'Bisherige E-Mail-Adresse', value: 'anna@example.com', disabled: true },
  ],
  'Error with and without a text, room for one': [
    { label: 'Vorname', showError: true },
    {
      label: 'Passwort',
      value: 'x',
      showError: true,
      error: 'Das Passwort muss mindestens acht Zeichen lang sein.',
    },
    { label: 'Nachname', shouldShowErrorMessagePlaceholder: true },
  ],
  'Password, search, hint, counter': [
    { label: 'Passwort', value: 'Sonne123!', type: 'password' },
    { label: 'Lieferanten suchen', type: 'search' },
    { label: 'Lieferanten suchen', value: 'Getränke', type: 'search' },
    { label: 'Telefonnummer', onHintPressed: () => undefined },
    { label: 'Name der Liste', value: 'Bar', maxLength: 20, testID: 'counted' },
  ],
  'Several lines': [
    { label: 'Deine Nachricht', multiline: true, numberOfLines: 5, maxLength: 255, testID: 'lines' },
  ],
}

function Field({ value: start = '', ...rest }: Props) {
  const [value, setValue] = useState(start)
  return <FormInput {...rest} value={value} onChangeText={setValue} />
}

export function FieldPage() {
  return (
    <Page>
      {Object.entries(fields).map(([title, list]) => (
        <Example key={title} title={title}>
          {list.map(field => (
            <Field key={`${field.label}${field.value}`} {...field} />
          ))}
        </Example>
      ))}
      <Example title="A field that grows with its text">
        <Container row gap="3">
          <Field label="Straße" value="Mondgasse" flexible />
          <Field label="Nr." value="7" dynamicWidth style={{ width: 100 }} testID="growing" />
        </Container>
      </Example>
    </Page>
  )
}
