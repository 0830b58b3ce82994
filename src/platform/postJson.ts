/**
 * Posts JSON text to a hosted service, under the key that the service gave this app, if it gave one.
 * Fails when the service cannot be reached or refuses.
 */
export async function postJson(url: string, text: string, key?: string): Promise<void> {
  const headers: Record<string, string> = { 'Content-Type': 'application/json' }
  if (key) headers.Authorization = `Bearer ${key}`
  const response = await fetch(url, { method: 'POST', headers, body: text })
  if (!response.ok) throw new Error(`${url} answered ${response.status}`)
}
