import * as designSystem from '@brenvo/design-system'
import { Container, type IconComponent } from '@brenvo/design-system'
import { Text } from '../theme/Text'
import { theme } from '../theme/theme'
import { Example, Page } from './Page'

const isIcon = (name: string) =>
  /Icon|Chevron|Logo|^(Checkmark|Illus|Three|Date|Exclam|ShowP|Notif)/.test(name)
const icons = Object.entries(designSystem).filter(([name]) => isIcon(name)) as [string, IconComponent][]
const size = 24

export function IconPage() {
  return (
    <Page>
      <Example title="Icons: plain, with fill, small">
        {icons.map(([name, Icon]) => (
          <Container key={name} row gap="4" alignItems="center">
            <Container row gap="2" style={{ backgroundColor: theme.colors.surface.static.base }}>
              <Icon />
              <Icon width={size} height={size} fill={theme.colors.plum[10]} />
              <Icon width={16} height={16} color={theme.colors.plum[50]} />
            </Container>
            <Text variant="copySmallRegular">{name}</Text>
          </Container>
        ))}
      </Example>
    </Page>
  )
}
