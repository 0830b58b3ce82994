const { passWithNoTests: _, watchPlugins, ...preset } = require('jest-expo/web/jest-preset')

// Deadlines and delivery days are local; a zone with two clock changes a year shows who forgets that.
process.env.TZ = 'Europe/Berlin'

const [files, [babel, options]] = Object.entries(preset.transform).find(
  ([, transform]) => Array.isArray(transform) && transform[1]?.caller,
)
// The app is compiled with React Compiler, so are its tests.
const transform = {
  ...preset.transform,
  [files]: [
    babel,
    {
      ...options,
      plugins: [require.resolve('./jest.import')],
      caller: { ...options.caller, supportsReactCompiler: true },
    },
  ],
}

// The HTML parser and its helpers come as ES modules only.
const transformIgnorePatterns = preset.transformIgnorePatterns.map(pattern =>
  pattern.replace('(?!(', '(?!(htmlparser2|entities|dom(handler|utils|elementtype|-serializer)|'),
)

module.exports = {
  watchPlugins,
  // Limits end what hangs. They are so wide that a busy machine never meets them.
  testTimeout: 60_000,
  workerGracefulExitTimeout: 10_000,
  projects: [
    {
      ...preset,
      displayName: 'app',
      transform,
      transformIgnorePatterns,
      // The web build finds pictures this way too.
      moduleNameMapper: {
        '^@react-native/assets-registry/registry$': 'react-native-web/dist/modules/AssetRegistry',
        ...preset.moduleNameMapper,
      },
      testMatch: ['<rootDir>/{src,design-system,toolbox,analytics,banner-tracker}/**/*.test.ts?(x)'],
      setupFiles: [...(preset.setupFiles ?? []), './jest.setup.js'],
    },
    {
      displayName: 'services',
      testEnvironment: 'node',
      transform,
      testMatch: ['<rootDir>/{api-client,local-services,settings}/**/*.test.ts'],
    },
  ],
}
