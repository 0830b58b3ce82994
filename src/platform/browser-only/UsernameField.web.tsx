/**
 * Tells password managers whose password follows. They take the last text field before it for the user's name. Without
 * this one, that would be the search for products or an amount in the cart, although other screens cover them.
 */
export const UsernameField = ({ value }: { value: string }) => (
  // the key replaces the field after a change, because React only sets its first value
  <input key={value} type="text" autoComplete="username" defaultValue={value} hidden />
)
