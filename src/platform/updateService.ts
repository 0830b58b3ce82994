export type UpdateService = {
  /** Which downloaded update is running, if any. */
  readRunning(): Promise<{ firstRun: boolean; description?: string } | undefined>
  /** Checks, downloads, and installs for the next start. Tells whether there was an update. */
  sync(onProgress: (percent: number) => void): Promise<boolean>
  restart(): Promise<void>
}

export type UpdateSettings = { url?: string; deploymentKey?: string }
