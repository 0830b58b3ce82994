/** Those who want to hear of something. Who joins or leaves while they are being told counts from the next time on. */
export function createListeners<News = void>() {
  const listeners = new Set<(news: News) => void>()
  return {
    /** Gives the function that ends the listening. */
    subscribe(listener: (news: News) => void): () => void {
      listeners.add(listener)
      return () => {
        listeners.delete(listener)
      }
    },
    isEmpty: () => listeners.size === 0,
    tell(news: News) {
      for (const listener of [...listeners]) listener(news)
    },
  }
}
