import { UnderMaintenanceIcon } from '@brenvo/design-system'
import { Component, type ReactNode } from 'react'
import { Button } from '../components/buttons/Button'
import { NoticeScreen } from '../components/NoticeScreen'
import { dropQueries } from '../data/startData'
import { translate } from '../i18n/translate'
import { hideLaunchScreen } from '../platform/launchScreen'
import { logError } from '../services/logging'

type Props = { children: ReactNode }

/** The last line of defence: an app that can't be drawn is replaced by a way to build it anew. */
export class ErrorBoundary extends Component<Props, { hasError: boolean }> {
  state = { hasError: false }

  static getDerivedStateFromError() {
    return { hasError: true }
  }

  componentDidCatch(error: unknown) {
    hideLaunchScreen()
    logError(error instanceof Error ? error.message : String(error))
  }

  /** What the services sent may be what can't be drawn. Changes that still wait to be sent are kept. */
  resetError = () => {
    dropQueries()
    this.setState({ hasError: false })
  }

  render() {
    return this.state.hasError ? (
      <ErrorBoundaryTemplate onPressReset={this.resetError} />
    ) : (
      this.props.children
    )
  }
}

function ErrorBoundaryTemplate({ onPressReset }: { onPressReset: () => void }) {
  return (
    <NoticeScreen
      testID="error-screen"
      title={translate('errorBoundary.title')}
      text={translate('errorBoundary.text')}
    >
      <UnderMaintenanceIcon width={118} height={118} />
      <Button
        testID="error-reset-button"
        text={translate('errorBoundary.resetButtonText')}
        onPress={onPressReset}
      />
    </NoticeScreen>
  )
}
