/** Values that may change after release, each a JSON text. Fails when the service can't be reached. */
export async function fetchRemoteValues(url: string): Promise<Record<string, string>> {
  const response = await fetch(url)
  if (!response.ok) throw new Error(`${url} answered ${response.status}`)
  return response.json()
}
