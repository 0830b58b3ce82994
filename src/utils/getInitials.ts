/** The first letters of the first two words. */
export function getInitials(name: string | null | undefined): string {
  const [first = '', second = ''] = (name ?? '').trim().split(' ')
  return (first.charAt(0) + second.charAt(0)).toUpperCase()
}
