import { Container, List, Spacer, TextLink, useAppFonts } from '@brenvo/design-system'
import { useState } from 'react'
import { GestureHandlerRootView } from 'react-native-gesture-handler'
import { KeyboardProvider } from 'react-native-keyboard-controller'
import { SafeAreaProvider } from 'react-native-safe-area-context'
import { LocaleContextProvider } from '../i18n/LocaleContext'
import { TranslationContextProvider } from '../i18n/TranslationContext'
import { theme } from '../theme/theme'
import { BasePage } from './BasePage'
import { FramePage } from './FramePage'
import { IconPage } from './IconPage'
import { SheetPage } from './SheetPage'

const pages = { Base: BasePage, Icons: IconPage, Sheet: SheetPage, Frame: FramePage }
type PageName = keyof typeof pages

const fromAddress = () => {
  const name = new URLSearchParams(window.location.search).get('gallery')
  return name && name in pages ? (name as PageName) : 'Base'
}

/** Every piece of the design system in all its states, for the people who build with it: `/?gallery=Sheet`. */
export function Gallery() {
  const [name, setName] = useState(fromAddress)
  const Page = pages[name]
  if (!useAppFonts()) return null
  return (
    <GestureHandlerRootView style={theme.styles.flex}>
      <SafeAreaProvider>
        <KeyboardProvider>
          <Container row flexWrap="wrap" style={{ padding: theme.spacing.screenMargin }}>
            <List separator={Spacer} h size="4">
              {(Object.keys(pages) as PageName[]).map(page => (
                <TextLink
                  key={page}
                  text={page}
                  textStyle={page === name && theme.fonts.copyBold}
                  onPress={() => setName(page)}
                />
              ))}
            </List>
          </Container>
          <LocaleContextProvider>
            <TranslationContextProvider>
              <Page />
            </TranslationContextProvider>
          </LocaleContextProvider>
        </KeyboardProvider>
      </SafeAreaProvider>
    </GestureHandlerRootView>
  )
}
