import {
  type CardType,
  ChevronRight,
  Container,
  DrillDownElement,
  type DrillDownPosition,
  FormInputButton,
  HeaderButton,
  Button as LibraryButton,
  Card as LibraryCard,
  DeleteActionButton as LibraryDeleteActionButton,
  EditActionButton as LibraryEditActionButton,
  Header as LibraryHeader,
  Swipeable as LibrarySwipeable,
  SwipeableListItem as LibrarySwipeableListItem,
  Tile as LibraryTile,
  ListHeader,
  NotificationsIcon,
  PencilIcon,
  SearchIcon,
  UnitCard,
} from '@brenvo/design-system'
import { View } from 'react-native'
import { Text } from '../theme/Text'
import { theme } from '../theme/theme'
import { Example, Page } from './Page'

const chevron = <ChevronRight width={20} color={theme.colors.plum[50]} />
const positions: DrillDownPosition[] = ['top', 'middle', 'bottom']
const longText = 'Getränkefachgroßhandelsgesellschaft Sonnenfink am Hafen'
const buttons = [
  () => <LibraryEditActionButton key="edit" accessibilityLabel="Bearbeiten" />,
  () => <LibraryDeleteActionButton key="delete" accessibilityLabel="Löschen" />,
]
const cards: CardType[] = ['elevated', 'filled', 'outlined']
const address = 'Mondgasse 7, 01234 Fabelstadt'

export function RowPage() {
  return (
    <Page>
      <Example title="DrillDownElement: menu">
        <View>
          {positions.map(position => (
            <DrillDownElement
              key={position}
              variation="highlight"
              position={position}
              title="Benachrichtigungen"
              icon={<NotificationsIcon color={theme.colors.plum[50]} />}
              iconRight={chevron}
            />
          ))}
        </View>
        <DrillDownElement variation="highlight" position="single" title="Nur ein Titel" />
        <DrillDownElement
          variation="highlight"
          position="single"
          title="Gewählt"
          active
          iconRight={chevron}
        />
      </Example>
      <Example title="DrillDownElement: subtle, with everything">
        <DrillDownElement
          variation="subtle"
          position="single"
          title="Alle Standorte ansehen"
          indicatorCounter={{ counterNumber: '4', variant: 'neutral' }}
          iconRight={chevron}
        />
        <DrillDownElement
          variation="subtle"
          position="single"
          title={longText}
          body1={address}
          body2={12}
          circleIcon={<PencilIcon width={16} />}
          indicatorTag={{ text: 'Wartet' }}
          iconRight={chevron}
        />
        <DrillDownElement position="single" title="Gesperrt" disabled iconRight={chevron} />
      </Example>
      <Example title="ListHeader with UnitCards">
        <ListHeader title="Getränke Funkelwald" active>
          <View style={{ padding: theme.spacing[3] }}>
            <UnitCard type="top" variation="selected" title="Mitte" address={address} />
            <UnitCard type="middle" title="Hafen" address={address} indicator />
            <UnitCard
              type="bottom"
              title={longText}
              address={`${longText}, ${address}`}
              tagProps={{ text: 'Neu' }}
            />
          </View>
        </ListHeader>
        <ListHeader title={longText}>
          <UnitCard
            type="single"
            variation="pending"
            pendingProps={{
              pendingTagText: 'Wartet auf Freigabe',
              pendingText: { title: 'Bald geht es los', message: 'Der Lieferant prüft deine Angaben.' },
              deleteLabel: 'Löschen',
              onDeletePress: () => undefined,
            }}
          />
        </ListHeader>
        <ListHeader title="Gesperrt" disabled />
      </Example>
      <Example title="Tile">
        <LibraryTile
          statusText="In Lieferung"
          title="Bestellung 812"
          bodyPrimaryText="Getränke Funkelwald"
          bodySecondaryText="11.03.2026, 09:30 Uhr"
          bottomText="107,76 €"
        />
        <LibraryTile title={longText} disabled />
      </Example>
      <Example title="FormInputButton, HeaderButton">
        <View style={{ backgroundColor: theme.colors.smoke[100], padding: theme.spacing[4] }}>
          <FormInputButton label="E-Mail-Adresse" holderText="anna@example.com" icon={chevron} />
        </View>
        <HeaderButton text="Zurück" icon={<ChevronRight width={20} color={theme.colors.plum[50]} />} />
      </Example>
      <Example title="Swipe to the left">
        <View style={{ height: 72 }}>
          <LibrarySwipeable actionButtonsList={buttons} actionButtonWidth={60} itemId="1" testID="swipeable">
            <View style={{ height: 72, padding: theme.spacing[4], backgroundColor: theme.colors.smoke[100] }}>
              <Text variant="copySemiBold">Swipeable</Text>
            </View>
          </LibrarySwipeable>
        </View>
        <LibrarySwipeableListItem
          name={longText}
          body="40 Artikel"
          actionButtonsList={buttons}
          showArrow
          testID="swipe-item"
        />
        <LibrarySwipeableListItem name="Ohne Knöpfe" body="40 Artikel" showArrow testID="plain-item" />
      </Example>
      {cards.map(type => (
        <Example key={type} title={`Card ${type}`}>
          <LibraryCard
            type={type}
            overline="Noch keine Listen"
            title="Lege deine erste Bestellliste an"
            paragraph="Mit Listen bestellst du in einer Minute, was du jede Woche brauchst."
            cardIcon={<PencilIcon width={16} />}
            buttons={[<LibraryButton key="go" type="primary" text="Liste anlegen" />]}
          />
        </Example>
      ))}
      <Example title="Header">
        <LibraryHeader title="Warenkorb" rightIcon={<SearchIcon />} logo={<PencilIcon />} />
        <LibraryHeader title="Warenkorb" rightIcon={<SearchIcon />} isScrolled />
        <Container />
      </Example>
    </Page>
  )
}
