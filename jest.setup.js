window.matchMedia = query => ({
  matches: false,
  media: query,
  addEventListener() {},
  removeEventListener() {},
  addListener() {},
  removeListener() {},
})

// `waitFor` fails after a second by default, which is too early on a busy machine. Mocking the library sets a
// longer timeout without loading it in tests that don't import it.
jest.mock('@testing-library/dom', () => {
  const library = jest.requireActual('@testing-library/dom')
  library.configure({ asyncUtilTimeout: 20_000 })
  return library
})
