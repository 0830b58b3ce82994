import { accessSync, constants } from 'node:fs'
import { delimiter, join } from 'node:path'

// Without a window of its own, which a whole browser builds anew for each journey, the first is much the quickest.
const names = [
  'chromium-headless-shell',
  'chromium',
  'chromium-browser',
  'google-chrome',
  'google-chrome-stable',
  'chrome',
]
const elsewhere = [
  '/Applications/Google Chrome.app/Contents/MacOS/Google Chrome',
  '/Applications/Chromium.app/Contents/MacOS/Chromium',
  'C:\\Program Files\\Google\\Chrome\\Application\\chrome.exe',
]

const runs = path => {
  try {
    accessSync(path, constants.X_OK)
    return true
  } catch {
    return false
  }
}

/** The browser that `CHROMIUM` names, else the first one on this machine. */
export function findChromium() {
  if (process.env.CHROMIUM) return process.env.CHROMIUM
  const onPath = names.flatMap(name => (process.env.PATH ?? '').split(delimiter).map(dir => join(dir, name)))
  return [...onPath, ...elsewhere].find(runs)
}
