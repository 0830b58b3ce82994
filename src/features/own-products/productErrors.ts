import { showSnackbar } from '../../components/snackbar/snackbar'
import { GraphqlRefusal } from '../../data/askGraphql'
import type {
  CreateUgcProductError,
  DeleteUgcProductError,
  UpdateUgcProductError,
} from '../../data/graphqlSchema'
import type { TextKey } from '../../i18n/texts/german'
import { logError } from '../../services/logging'

type Code = keyof (typeof CreateUgcProductError & typeof UpdateUgcProductError & typeof DeleteUgcProductError)

const texts: Partial<Record<string, TextKey>> = {
  PRODUCT_DATA_INVALID: 'global.formatError',
  PRODUCT_WITH_SKU_ALREADY_EXISTS: 'createProductScreen.productAlreadyExists',
  PRODUCT_NOT_FOUND: 'updateProductScreen.productNotFound',
} satisfies Record<Code, TextKey>

/** The texts of the codes that the app knows. */
const checkUGCProductMutationErrors = (codes: readonly string[]) => codes.flatMap(code => texts[code] ?? [])

/** Tells monitoring and the person why a change failed. `whenRefused` takes the place of the texts of all codes. */
export function tellFailure(report: string, error: unknown, whenRefused?: TextKey) {
  if (!(error instanceof GraphqlRefusal)) {
    logError(`${report} ${error}`)
    showSnackbar({ snackType: 'error', text: 'global.formatError' })
    return
  }
  const known = checkUGCProductMutationErrors(error.codes)
  for (const text of known) logError(report, { text })
  if (known.length > 0) showSnackbar({ snackType: 'error', text: whenRefused ?? known.at(-1) })
}
