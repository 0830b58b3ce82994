/** How an address is typed: lay label and id over it. */
export const emailField = {
  keyboardType: 'email-address',
  autoCapitalize: 'none',
  autoComplete: 'email',
} as const
