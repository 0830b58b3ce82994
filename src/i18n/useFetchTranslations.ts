import { useQuery, useQueryClient } from '@tanstack/react-query'
import { useEffect } from 'react'
import { translationsKey } from '../data/keys'
import { withTimeLimit } from '../platform/withTimeLimit'
import { locizeApiId, locizeProjectId, locizeVersion, textsUrl } from '../services/config'
import { logError } from '../services/logging'

/** A language must not wait for ever for a service that never answers. */
const PATIENCE = 10_000

function fetchTranslations(locale: string): Promise<unknown> {
  const address = [
    textsUrl?.replace(/\/$/, ''),
    locizeProjectId,
    locizeVersion,
    locale,
    'Brenvo%20Mobile%20App',
  ]
  return withTimeLimit(PATIENCE, async signal => {
    const answer = await fetch(address.join('/'), {
      headers: { 'Content-Type': 'application/json', Authorization: `Bearer ${locizeApiId}` },
      signal,
    })
    // without a status of its own, as only our services' refusals renew tokens or lead home
    if (!answer.ok) throw new Error(`The translation service answered ${answer.status}`)
    return await answer.json()
  })
}

type Input = { newLocale: string; isAuthenticated: boolean; isOffline: boolean }

/** Texts that were changed since this version of the app was built. */
export function useFetchTranslations({ newLocale, isAuthenticated, isOffline }: Input) {
  const query = useQuery({
    queryKey: translationsKey(newLocale),
    queryFn: () => fetchTranslations(newLocale),
    enabled: Boolean(textsUrl && newLocale) && isAuthenticated && !isOffline,
  })
  const client = useQueryClient()
  // A line that returns has all answers read anew, but it is back before this query is enabled again.
  useEffect(() => {
    if (isOffline)
      void client.invalidateQueries({ queryKey: translationsKey(newLocale), refetchType: 'none' })
  }, [client, isOffline, newLocale])

  const { error } = query
  useEffect(() => {
    if (!error) return
    const { name, message } = error
    logError(`ERROR could not fetch ${newLocale} translations: -> ${JSON.stringify({ name, message })}`)
  }, [error, newLocale])
  return query
}
