import { createFieldContext } from '../../services/fieldContext'
import type { createTour } from './createTour'

type Tour = ReturnType<typeof createTour>

export const [TutorialFields, useTutorialContext] = createFieldContext<Tour & ReturnType<Tour['getState']>>(
  'TutorialContext',
)
