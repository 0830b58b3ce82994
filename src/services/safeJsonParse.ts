import { logError } from './logging'

/** The value that a JSON text describes, or null for a damaged one. */
export function safeJsonParse<T = unknown>(text: string): T | null {
  try {
    return JSON.parse(text)
  } catch (error) {
    logError(`Error in safeJsonParse —> ${error}`)
    return null
  }
}
