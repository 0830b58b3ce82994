import { type AppTexts, translate } from '../i18n/translate'
import { DATE_TIME_PATTERN, formatDate } from './formatDate'

export const checkArticleDeadlineExceedsCurrentDate = (deadline: Date, now = new Date()): boolean =>
  deadline < now

type Deadlines = {
  /** Of the chosen delivery date. */
  customerDeadline: Date | undefined
  /** The product's own, as its price tells it. */
  articleDeadline: string | undefined
  now?: Date
  /** While drawing give that of `useAppTranslations`. */
  t?: AppTexts['t']
}

/** Some products must be ordered earlier than the rest of their delivery. Only then there is something to say. */
export function checkOrderDeadlineForIndividualProduct({
  customerDeadline,
  articleDeadline,
  now,
  t = translate,
}: Deadlines): {
  productDeadlineMessage?: string
  deadlineExceeded: boolean
} {
  const deadline = articleDeadline ? new Date(articleDeadline) : undefined
  if (!deadline || !customerDeadline || deadline > customerDeadline) return { deadlineExceeded: false }

  if (checkArticleDeadlineExceedsCurrentDate(deadline, now)) {
    return {
      productDeadlineMessage: t('merchantShopScreen.cutOffTimeExceeded'),
      deadlineExceeded: true,
    }
  }
  const dateTime = formatDate(deadline, DATE_TIME_PATTERN)
  return {
    productDeadlineMessage: t('merchantShopScreen.cutoffTime', { dateTime }),
    deadlineExceeded: false,
  }
}
