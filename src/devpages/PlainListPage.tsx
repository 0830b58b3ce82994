import { FlashList } from '@shopify/flash-list'
import { Text } from '../theme/Text'

const rows = Array.from({ length: 5000 }, (_, index) => `Row ${index + 1}`)

/** The baseline of `npm run bench` for the catalogue: a list with as many rows, but minimal content. */
export default function PlainListPage() {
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
