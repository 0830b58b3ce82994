test.each([
  ['key', { mixPanelId: undefined }],
  ['address', { analyticsUrl: undefined }],
])('a build without the %s of product analytics starts, and reports nothing', async (_missing, settings) => {
  jest.resetModules()
  jest.doMock('./config', () => ({
    mixPanelId: 'key',
    analyticsUrl: 'https://analytics.example',
    ...settings,
  }))
  const { analyticsSingleton } = await import('./analyticsSingleton')
  expect(analyticsSingleton).toBeUndefined()
})
