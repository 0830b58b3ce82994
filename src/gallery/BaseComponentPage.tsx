import {
  type ButtonProps,
  Container,
  Button as LibraryButton,
  Divider as LibraryDivider,
  Spacer,
  TrashBinIcon,
} from '@brenvo/design-system'
import { Divider } from '../components/layout/Divider'
import { Text } from '../theme/Text'
import { type TextVariant, textStyles } from '../theme/textStyles'
import { Example, Page } from './Page'

const types: ButtonProps['type'][] = ['primary', 'secondary', 'error', 'icon']
const states: [string, ButtonProps][] = [
  ['Weiter', {}],
  ['Gesperrt', { disabled: true }],
  ['Wird geladen', { loading: true }],
  ['Klein', { small: true, icon: <TrashBinIcon width={16} /> }],
]

export function BaseComponentPage() {
  return (
    <Page>
      {types.map(type => (
        <Example key={type} title={`Button ${type}`}>
          <Container row gap="2" flexWrap="wrap">
            {states.map(([text, props]) => (
              <LibraryButton
                key={text}
                type={type}
                text={text}
                icon={<TrashBinIcon width={20} />}
                {...props}
              />
            ))}
          </Container>
          <LibraryButton type={type} text="Geschäftsführerverantwortlichkeitserklärung bestätigen" />
        </Example>
      ))}
      {Object.entries({ 'The app’s Divider': Divider, 'The library’s': LibraryDivider }).map(
        ([name, Line]) => (
          <Example key={name} title={`${name}: light, half, dark`}>
            <Line />
            <Line half />
            <Line dark />
            <Spacer size="2" />
          </Example>
        ),
      )}
      <Example title="Text styles of the app">
        {(Object.keys(textStyles) as TextVariant[]).map(variant => (
          <Text key={variant} variant={variant}>
            {variant}: Süßgetränke (12)
          </Text>
        ))}
      </Example>
    </Page>
  )
}
