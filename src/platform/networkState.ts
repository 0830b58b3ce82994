export type NetworkState = {
  isConnected: boolean
  /** null: not known yet. */
  isInternetReachable: boolean | null
  /** "none", "wifi", "cellular" and others. */
  type: string
}
