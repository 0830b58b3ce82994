type Subscription = { run: () => void }

const subscriptions = new Set<Subscription>()

/** How a text field tells the scroll view around it that it has the focus. */
export const focusChannel = {
  publish() {
    for (const subscription of [...subscriptions]) subscription.run()
  },
  subscribe(run: () => void): () => void {
    const subscription = { run }
    subscriptions.add(subscription)
    return () => {
      subscriptions.delete(subscription)
    }
  },
}
