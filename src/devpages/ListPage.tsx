import { FlashList } from '@shopify/flash-list'
import { Text } from '../theme/Text'

const rows = Array.from({ length: 5000 }, (_, at) => `Row ${at + 1}`)

/** What `npm run bench` compares the catalogue with: the least that a list of so many rows costs here. */
export default function ListPage() {
  return (
    <FlashList
      data={rows}
      keyExtractor={row => row}
      renderItem={({ item }) => (
        <Text testID="row" variant="copyRegular" style={{ height: 213 }}>
          {item}
        </Text>
      )}
    />
  )
}
