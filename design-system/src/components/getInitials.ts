const firstCharacter = (word: string) => [...word][0] ?? ''

/** The first letters of the first two words, or nothing when the name has no readable ones. */
export function getInitials(name: string | undefined): string {
  const [first, second] = name?.trim().split(' ') ?? []
  if (first === undefined || second === '') {
    if (__DEV__)
      console.warn(`Getting initials failed ${first === undefined ? 'no name' : 'two spaces in a row'}`)
    return ''
  }
  return (firstCharacter(first) + firstCharacter(second ?? '')).toUpperCase()
}
