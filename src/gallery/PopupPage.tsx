import { Container, InfoIcon, Button as LibraryButton } from '@brenvo/design-system'
import { useState } from 'react'
import { BottomTabsContextProvider } from '../components/BottomTabsContext'
import { PopupContextProvider, usePopupContext } from '../components/popup/PopupContext'
import type { PopupConfig } from '../components/popup/popupQueue'
import { RootPopup } from '../components/popup/RootPopup'
import { GlobalSnackbar } from '../components/snackbar/GlobalSnackbar'
import { type SnackbarConfig, showSnackbar, snackbarRef } from '../components/snackbar/snackbar'
import { Text } from '../theme/Text'
import { SPACING_10 } from '../utils/constants'
import { Example, Page } from './Page'

const body =
  'Möchtest du <b>Mondhirsch Helles</b> entfernen? Fragen beantworten wir unter <tel>030 23125 124</tel> oder <mail>hilfe@brenvo.example</mail>.'

const popups: Record<string, Partial<PopupConfig>> = {
  'two buttons': {
    title: 'Artikel entfernen',
    body,
    cancelButtonText: 'Abbrechen',
    actionButtonText: 'Entfernen',
    actionButtonType: 'abort',
  },
  'long words': {
    title: 'Kunden-Nummer-Verknüpfungsbestätigung für Getränkefachgroßhandel',
    titleIcon: <InfoIcon width={20} height={20} />,
    body: `${body} `.repeat(8),
    cancelButtonText: 'Nicht mehr anzeigen',
    actionButtonText: 'Bestellung trotzdem aufgeben',
  },
  'one button': { title: 'Hinweis', body: 'Dein Warenkorb wurde geändert.', actionButtonText: 'OK' },
  'no title': { body: 'Nur ein Text und ein Kreuz.' },
  blocking: {
    title: 'Nutzungsbedingungen',
    body: 'Ein Tipp daneben lässt diese Meldung stehen.',
    disableBackdrop: true,
    showCloseIcon: false,
    actionButtonText: 'Akzeptieren',
  },
}

function PopupButtons() {
  const { showPopup, isVisible } = usePopupContext(['showPopup', 'isVisible'])
  return (
    <>
      <Container row gap="2" flexWrap="wrap">
        {Object.entries(popups).map(([name, popup]) => (
          <LibraryButton
            key={name}
            small
            type="primary"
            text={name}
            onPress={() => showPopup({ id: name, ...popup })}
          />
        ))}
        <LibraryButton
          small
          type="secondary"
          text="all in a row"
          onPress={() => Object.entries(popups).forEach(([id, popup]) => void showPopup({ id, ...popup }))}
        />
      </Container>
      <Text testID="popup-state">{isVisible ? 'A popup is visible' : 'No popup'}</Text>
    </>
  )
}

const messages: Record<string, SnackbarConfig> = {
  success: { textWithoutTranslation: 'Deine Änderungen wurden gespeichert.' },
  warning: {
    frontText: 'offlineMode.frontWarning',
    text: 'offlineMode.warning',
    snackType: 'warning',
    messageStyle: { fontFamily: 'Barlow-Regular' },
    innerContainerStyle: { paddingVertical: SPACING_10 },
  },
  error: { text: 'global.somethingWentWrong', snackType: 'error', screenWithTabbar: false },
}

function SnackbarButtons() {
  const [undone, setUndone] = useState(0)
  const withAction: SnackbarConfig = {
    textWithoutTranslation: 'Wochenbestellung wurde gelöscht.',
    action: { label: 'Rückgängig', onPress: () => setUndone(undone + 1) },
  }
  return (
    <>
      <Container row gap="2" flexWrap="wrap">
        {Object.entries({ ...messages, action: withAction }).map(([name, message]) => (
          <LibraryButton key={name} small type="primary" text={name} onPress={() => showSnackbar(message)} />
        ))}
      </Container>
      <Text testID="undone">Undone: {undone}</Text>
    </>
  )
}

export function PopupPage() {
  return (
    <BottomTabsContextProvider>
      <PopupContextProvider>
        <Page>
          <Example title="Popups">
            <PopupButtons />
          </Example>
          <Example title="Snackbar">
            <SnackbarButtons />
          </Example>
        </Page>
        <RootPopup />
        <GlobalSnackbar ref={snackbarRef} />
      </PopupContextProvider>
    </BottomTabsContextProvider>
  )
}
