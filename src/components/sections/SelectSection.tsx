import {
  type ComponentProps,
  Fragment,
  type ReactNode,
  useDeferredValue,
  useEffect,
  useRef,
  useState,
} from 'react'
import {
  type LayoutChangeEvent,
  type LayoutRectangle,
  type StyleProp,
  StyleSheet,
  type TextStyle,
  type ViewStyle,
} from 'react-native'
import { ToggleButton } from '../buttons/ToggleButton'
import { OwnChoice } from './OwnChoice'
import { SECTION_INSET, Section, type SectionProps } from './Section'

export type Choice = { id: string; label: string }

type Props = Omit<SectionProps, 'activeLayout' | 'role' | 'children'> &
  Pick<ComponentProps<typeof ToggleButton>, 'onTextInputLayout' | 'getTextInputRef'> & {
    choices: readonly Choice[]
    selected: readonly string[]
    onChange: (selected: string[]) => void
    /** One or none. With neither this nor `multiSelect`, what is chosen can only give way to another. */
    singleSelect?: boolean
    multiSelect?: boolean
    /** People may write a choice of their own; its text is its id. */
    canCreateChoice?: boolean
    /** The choices share the row equally. */
    expand?: boolean
    choiceStyle?: StyleProp<ViewStyle>
    textStyle?: StyleProp<TextStyle>
    activeButtonStyle?: StyleProp<ViewStyle>
    /** Follows the choices. */
    footer?: ReactNode
  }

/** Names the place of the field for one's own choice: no choice has an empty id. */
const OWN = ''
/** More than fill a row. The rest of some hundred follow while nothing more urgent is to be drawn. */
const DRAWN_AT_ONCE = 20

/** A section of choices. What is chosen belongs to its caller. */
export function SelectSection({
  choices,
  selected,
  onChange,
  singleSelect = false,
  multiSelect = false,
  canCreateChoice = false,
  expand = false,
  choiceStyle,
  textStyle,
  activeButtonStyle,
  footer,
  onTextInputLayout,
  getTextInputRef,
  testID,
  ...section
}: Props) {
  const drawn = useDeferredValue(true, false) ? choices : choices.slice(0, DRAWN_AT_ONCE)
  const [created, setCreated] = useState('')
  const isListed = (id: string) => choices.some(choice => choice.id === id)
  // what was written another day is shown too
  const unlisted = selected.find(id => !isListed(id))
  const own = unlisted ?? (isListed(created) ? '' : created)
  const onlyOne = selected.length === 1 ? selected[0] : undefined
  const { activeLayout, measure } = useActiveLayout(onlyOne && unlisted ? OWN : onlyOne)

  const isMultiple = multiSelect && !singleSelect
  const takeBack = (id: string) => onChange(selected.filter(other => other !== id))
  const choose = (id: string) => {
    if (!selected.includes(id)) onChange(isMultiple ? [...selected, id] : [id])
    else if (singleSelect || multiSelect) takeBack(id)
  }
  const create = (text: string) => {
    setCreated(text)
    if (text) choose(text)
    else if (unlisted) takeBack(unlisted)
  }
  const look = { disabled: section.disabled, textStyle, activeStyle: activeButtonStyle }
  // browsers don't report a move, so other choices are laid out anew
  const offer = choices.map(({ id }) => id).join()

  return (
    <Section
      {...section}
      role={isMultiple || canCreateChoice ? 'group' : 'radiogroup'}
      activeLayout={activeLayout}
      contentStyle={[expand && styles.wholeRow, section.contentStyle]}
    >
      <Fragment key={offer}>
        {drawn.map(({ id, label }, index) => (
          <ToggleButton
            key={id}
            {...look}
            testID={testID ? `${testID}-${id}` : `toggle-choice-${index}`}
            role={isMultiple ? 'checkbox' : 'radio'}
            text={label}
            active={selected.includes(id)}
            flex={expand ? 1 : undefined}
            style={choiceStyle}
            onLayout={event => measure(id, event)}
            onPress={() => choose(id)}
          />
        ))}
        {canCreateChoice && (
          <OwnChoice
            {...look}
            testID={testID ? `${testID}-add-new-selection` : 'add-new-selection'}
            inset={section.inset ?? SECTION_INSET}
            value={own}
            active={own !== '' && selected.includes(own)}
            onLayout={(event, isTyping) => measure(OWN, event, isTyping)}
            onPress={() => own && choose(own)}
            onChangeValue={text => create(text.trim())}
            onTextInputLayout={onTextInputLayout}
            getTextInputRef={getTextInputRef}
          />
        )}
      </Fragment>
      {footer}
    </Section>
  )
}

/** Where one of the children stands. Only that one's place is a reason to draw again. */
function useActiveLayout(activeId: string | undefined) {
  const layouts = useRef(new Map<string | undefined, LayoutRectangle>())
  const [activeLayout, setActiveLayout] = useState<LayoutRectangle>()
  useEffect(() => setActiveLayout(layouts.current.get(activeId)), [activeId])
  const measure = (id: string, { nativeEvent: { layout } }: LayoutChangeEvent, isInUse = false) => {
    layouts.current.set(id, layout)
    if (id === activeId || isInUse) setActiveLayout(layout)
  }
  return { activeLayout, measure }
}

const styles = StyleSheet.create({ wholeRow: { width: '100%' } })
