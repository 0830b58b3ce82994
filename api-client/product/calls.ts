import type { Category } from './records'

/** Answers of the calls that the app makes. */
export type ProductCalls = {
  businessGetCategoriesList: { answer: { data: Category[] } }
}
