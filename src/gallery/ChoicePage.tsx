import {
  Avatar,
  BadgeCounter,
  Checkbox,
  Container,
  ControlButton,
  RadioButton as LibraryRadioButton,
  ToggleButton as LibraryToggleButton,
  ParentSwitch,
  PencilIcon,
  ProgressPillBar,
  SegmentedControl,
  Skeleton,
  SwitchButton,
  SwitchIcon,
  Tag,
  type TagProps,
} from '@brenvo/design-system'
import { useState } from 'react'
import { Text } from '../theme/Text'
import { theme } from '../theme/theme'
import { Example, Page } from './Page'

const states = [{}, { disabled: true }, { error: true }, { disabled: true, error: true }]
const tagColors: TagProps['color'][] = ['dark', 'smoke', 'white', 'plum', 'red', 'yellow']
const tagSizes: TagProps['size'][] = ['small', 'medium', 'pill']
const longText =
  'Ich bestätige die Datenschutz- und Nutzungsbedingungen der Getränkefachgroßhandelsgesellschaft'

export function ChoicePage() {
  const [isOn, setIsOn] = useState(true)
  const [step, setStep] = useState(1)
  return (
    <Page>
      <Example title="Checkbox">
        {states.map(state => (
          <Checkbox
            key={JSON.stringify(state)}
            text="Merken"
            icon
            isChecked={isOn}
            onPress={() => setIsOn(!isOn)}
            {...state}
          />
        ))}
        <Checkbox text={longText} />
      </Example>
      <Example title="RadioButton">
        {states.map(state => (
          <LibraryRadioButton key={JSON.stringify(state)} text="Lieferung" icon isActive={isOn} {...state} />
        ))}
        <LibraryRadioButton text={longText} onPress={() => setIsOn(!isOn)} />
        <LibraryRadioButton.Skeleton />
      </Example>
      <Example title="ToggleButton, SegmentedControl, ControlButton">
        <LibraryToggleButton aria-label="Guthaben verwenden" value={isOn} onValueChange={setIsOn} />
        <LibraryToggleButton aria-label="Guthaben verwenden" value={isOn} disabled />
        <SegmentedControl
          segments={[
            { text: 'Bar', icon: PencilIcon },
            { text: 'Küche' },
            { text: 'Keller', disabled: true },
          ]}
        />
        <ControlButton
          text="Allein"
          icon={PencilIcon}
          active={isOn}
          style={{ alignSelf: 'flex-start' }}
          onPress={() => setIsOn(!isOn)}
        />
      </Example>
      <Example title="ParentSwitch">
        <ParentSwitch customerName="Bistro Sonnenfink" Icon={SwitchIcon} />
        <ParentSwitch customerName="Bistro Sonnenfink" Icon={SwitchIcon} active />
        <ParentSwitch customerName="Getränkefachgroßhandelsgesellschaft Nord" Icon={SwitchIcon} disabled />
      </Example>
      <Example title="Tag">
        {tagSizes.map(size => (
          <Container
            key={size}
            row
            gap="2"
            flexWrap="wrap"
            style={{ backgroundColor: theme.colors.gray[20], padding: theme.spacing[2] }}
          >
            {tagColors.map(color => (
              <Tag key={color} size={size} color={color} text="Neu" icon={<PencilIcon width={12} />} />
            ))}
          </Container>
        ))}
        <Tag text={longText} />
      </Example>
      <Example title="BadgeCounter, Avatar, SwitchButton">
        <Container row gap="3" alignItems="center">
          {['', '7', '100', '12345'].map(count => (
            <BadgeCounter key={count} counterNumber={count} />
          ))}
          <BadgeCounter counterNumber="4" variant="neutral" />
          <BadgeCounter counterNumber="4" variant="disabled" />
          <BadgeCounter size="medium" />
          <BadgeCounter size="small" />
        </Container>
        <Container row gap="3" alignItems="center">
          <Avatar customerName="anna maria" />
          <Avatar customerName="anna maria" disabled />
          <Avatar customerName="anna" image="/missing.png" />
          <SwitchButton type="textAndIcon" title="Wechseln" icon={<SwitchIcon width={16} color="white" />} />
          <SwitchButton type="icon" aria-label="Wechseln" icon={<SwitchIcon width={16} color="white" />} />
          <SwitchButton type="text" title="Gesperrt" disabled />
        </Container>
      </Example>
      <Example title="ProgressPillBar">
        <ProgressPillBar
          label="Registrierung"
          type="pillBar"
          totalSteps={4}
          currentStep={step}
          onPressStep={setStep}
        />
        <ProgressPillBar label="Registrierung" type="indicator" totalSteps={4} currentStep={step} />
        <Text variant="link" onPress={() => setStep((step + 1) % 4)}>
          Weiter
        </Text>
      </Example>
      <Example title="Skeleton">
        <Skeleton height={40} borderRadius={theme.borderRadius.sm} />
        <Text.Skeleton variant="h2" width={200} />
        <Text.Skeleton variant="label" width="40%" />
      </Example>
    </Page>
  )
}
