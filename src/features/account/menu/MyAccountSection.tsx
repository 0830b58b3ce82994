import { Container, Text as LibraryText } from '@brenvo/design-system'
import type { ComponentProps } from 'react'
import { AccountRow } from '../AccountRow'
import { getRowPosition } from './menu'

type Props = { title: string; items: (ComponentProps<typeof AccountRow> & { title: string })[] }

export function MyAccountSection({ title, items }: Props) {
  return (
    <Container gap="2">
      <LibraryText variant="captionMediumBold" role="heading" aria-level={2}>
        {title}
      </LibraryText>
      <Container>
        {items.map((item, index) => (
          <AccountRow key={item.title} {...item} position={getRowPosition(index, items.length)} />
        ))}
      </Container>
    </Container>
  )
}
