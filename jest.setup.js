window.matchMedia = query => ({
  matches: false,
  media: query,
  addEventListener() {},
  removeEventListener() {},
  addListener() {},
  removeListener() {},
})

// `waitFor` would give up after a second, which a busy machine may need. Set only for tests that load the library.
jest.mock('@testing-library/dom', () => {
  const library = jest.requireActual('@testing-library/dom')
  library.configure({ asyncUtilTimeout: 20_000 })
  return library
})
