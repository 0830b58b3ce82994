import { useState } from 'react'
import { View } from 'react-native'
import { Section } from '../components/sections/Section'
import { SelectSection } from '../components/sections/SelectSection'
import { Text } from '../theme/Text'
import { theme } from '../theme/theme'
import { Page } from './Page'

const createChoices = (...labels: string[]) => labels.map(label => ({ id: label, label }))
const few = createChoices('Bar', 'Küche', 'Keller')
const many = createChoices('Eimer', 'Packung', 'Beutel', 'Sack', 'Glas', 'Schale', 'Karton', 'Stück', 'Dose')

const examples = [
  { title: 'Always one, sharing the row', choices: few, expand: true, isLayoutHorizontal: true },
  { title: 'One or none', choices: few, singleSelect: true },
  { title: 'Several', choices: many, multiSelect: true, canCollapse: true },
  { title: 'Or one of your own', choices: many, canCreateChoice: true, canCollapse: true },
  { title: 'Disabled', choices: many, canCollapse: true, disabled: true },
]

export function SectionPage() {
  const [chosen, setChosen] = useState<Record<string, string[]>>({})
  return (
    <Page>
      <View style={{ gap: theme.spacing[6] }}>
        {examples.map(example => (
          <SelectSection
            key={example.title}
            {...example}
            selected={chosen[example.title] ?? []}
            onChange={selected => setChosen({ ...chosen, [example.title]: selected })}
          />
        ))}
        <Section title="Bis wann kann ich für den nächsten Morgen bestellen?" canCollapse withSummary={false}>
          <Text variant="copyRegular">Die Bestellfrist deines Händlers steht über dem Warenkorb.</Text>
        </Section>
      </View>
    </Page>
  )
}
