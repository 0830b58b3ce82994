import type { UpdateService, UpdateSettings } from './updateService'

type Answer = {
  status: 'up-to-date' | 'downloading' | 'installed' | 'failed'
  receivedBytes: number
  totalBytes: number
  firstRun: boolean
  description: string
}

const DOWNLOAD_POLL_TIME = 100
const RESTARTED_KEY = 'RESTARTED_FOR_UPDATE'

/** The browser plays the phone's updates: the service says how far one is, and a reload stands for the restart. */
export function createUpdateService({ url }: UpdateSettings): UpdateService {
  let installed = ''
  let checks = 0

  async function ask(address: string): Promise<Answer> {
    const response = await fetch(address)
    if (!response.ok) throw new Error(`${address} answered ${response.status}`)
    return response.json()
  }

  return {
    readRunning: async () => (url ? ask(url) : undefined),

    async sync(onProgress) {
      if (!url) return false
      const check = ++checks
      while (check === checks) {
        const { status, receivedBytes, totalBytes, description } = await ask(url)
        if (status === 'failed') throw new Error('The update could not be downloaded')
        if (status === 'up-to-date') return false
        if (status === 'installed') {
          installed = `installed ${description}`
          // it is running by now
          return sessionStorage.getItem(RESTARTED_KEY) !== installed
        }
        if (totalBytes) onProgress((receivedBytes / totalBytes) * 100)
        await new Promise(resolve => setTimeout(resolve, DOWNLOAD_POLL_TIME))
      }
      return false
    },

    async restart() {
      sessionStorage.setItem(RESTARTED_KEY, installed)
      window.location.reload()
    },
  }
}
