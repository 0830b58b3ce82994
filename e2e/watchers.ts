import { expect, type Page } from '@playwright/test'

/** Call it before the page opens. The list fills with each passing message, however briefly it shows. */
export async function watchMessages(page: Page): Promise<string[]> {
  const messages: string[] = []
  await page.exposeFunction('heard', (text: string) => messages.push(text))
  await page.addInitScript(() => {
    let last: string | undefined
    new MutationObserver(() => {
      const text = document.querySelector('[data-testid=snackbar]')?.textContent
      if (text && text !== last) Reflect.get(window, 'heard')(text)
      last = text
    }).observe(document, { subtree: true, childList: true, characterData: true })
  })
  return messages
}

/** Waits for a message with these words, and takes it off the list with all before it. */
export async function expectTold(messages: string[], words: string) {
  const texts = () => messages.map(text => text.replace(/\s/g, ' '))
  await expect.poll(texts).toContainEqual(expect.stringContaining(words))
  messages.splice(0, texts().findIndex(text => text.includes(words)) + 1)
}

/**
 * Gives a function that names the rows which were drawn anew since this call, even if they look the same: React then
 * hands some element in them other props.
 */
export async function watchRedraws(page: Page, testIdPrefix: string): Promise<() => Promise<string[]>> {
  const watch = await page.evaluateHandle(prefix => {
    const propsOf = (element: Element) =>
      Object.entries(element).find(([name]) => name.startsWith('__reactProps'))?.[1]
    const rows = [...document.querySelectorAll<HTMLElement>(`[data-testid^="${prefix}"]`)]
    if (rows.length < 2 || !rows.every(propsOf)) throw new Error('There are no rows to watch')
    const partsOf = (row: Element) => [row, ...row.querySelectorAll('*')].filter(propsOf)
    const before = new Map(rows.flatMap(partsOf).map(part => [part, propsOf(part)]))
    return () =>
      rows
        .filter(row => !row.isConnected || partsOf(row).some(part => before.get(part) !== propsOf(part)))
        .map(row => row.dataset.testid ?? '')
  }, testIdPrefix)
  return () => watch.evaluate(redrawn => redrawn())
}

/** Call it before the page opens. The list fills with those of the test ids that were on the page, however briefly. */
export async function watchSights(page: Page, testIds: string[]): Promise<string[]> {
  const sights: string[] = []
  await page.exposeFunction('saw', (id: string) => sights.includes(id) || sights.push(id))
  await page.addInitScript(ids => {
    new MutationObserver(() => {
      for (const id of ids) if (document.querySelector(`[data-testid=${id}]`)) Reflect.get(window, 'saw')(id)
    }).observe(document, { subtree: true, childList: true })
  }, testIds)
  return sights
}
