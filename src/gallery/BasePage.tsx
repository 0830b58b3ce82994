import {
  type ButtonProps,
  Container,
  Divider,
  Button as LibraryButton,
  Spacer,
  TrashBinIcon,
} from '@brenvo/design-system'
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

export function BasePage() {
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
      <Example title="Divider: light, half, dark">
        <Divider />
        <Divider half />
        <Divider dark />
        <Spacer size="2" />
      </Example>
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
