/**
 * Whether a page's address says that a checkout was paid: exactly the shop's address with exactly this checkout's id.
 * Any page could carry both somewhere in its own address.
 */
export function isPaymentReturn(address: string, shopUrl: string, checkoutId: string): boolean {
  try {
    const [page, shop] = [new URL(address), new URL(shopUrl)]
    return (
      page.origin === shop.origin &&
      page.pathname === shop.pathname &&
      page.searchParams.get('id') === checkoutId
    )
  } catch {
    return false
  }
}
