import { Container, Skeleton } from '@brenvo/design-system'
import { OrderTile } from '../../components/tiles/OrderTile'
import { Tile } from '../../components/tiles/Tile'
import { theme } from '../../theme/theme'

const heights = { tile: Tile.minHeight, order: OrderTile.skeletonMinHeight }

export type Shapes = (keyof typeof heights)[]

/** Grey shapes where nothing is known yet. */
export const Placeholders = ({ of: shapes }: { of: Shapes }) => (
  <Container gap="2" aria-busy testID="home-placeholders">
    {shapes.map((shape, index) => (
      // biome-ignore lint/suspicious/noArrayIndexKey: a shape is nothing but its place
      <Skeleton key={index} height={heights[shape]} borderRadius={theme.borderRadius.xs} />
    ))}
  </Container>
)
