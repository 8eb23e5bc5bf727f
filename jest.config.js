const transformIgnorePatterns = [
  '/node_modules/(?!((jest-)?react-native.*|@react-native(-community|-async-storage)?|expo.*|@expo.*|@react-navigation|mobx.*|@legendapp|@noble|country-flag-icons|colord|marked|entities|content-disposition)/)',
]
const moduleNameMapper = {
  // Its package comes with a version in memory.
  '^@/platform/storage$': '<rootDir>/src/platform/storage.ts',
  '^@/(.*)$': '<rootDir>/src/$1',
  '^@sandbox/(.*)$': '<rootDir>/sandbox/$1',
}
const shared = { transformIgnorePatterns, moduleNameMapper, roots: ['<rootDir>/src', '<rootDir>/sandbox'] }

/** Logic runs in plain Node; what is drawn runs in a browser's document. */
module.exports = {
  // Suites that start a sandbox share the machine with everything else that is tested.
  testTimeout: 30_000,
  workerGracefulExitTimeout: 5_000,
  projects: [
    {
      ...shared,
      displayName: 'logic',
      preset: 'jest-expo/node',
      testMatch: ['**/*.test.ts'],
      setupFiles: ['<rootDir>/src/test/setupLogic.ts'],
      setupFilesAfterEnv: ['<rootDir>/src/test/endTimers.ts'],
    },
    {
      ...shared,
      displayName: 'screens',
      preset: 'jest-expo/web',
      testMatch: ['**/*.test.tsx'],
      transform: { '\\.woff2$': 'jest-expo/src/preset/assetFileTransformer.js' },
      setupFiles: ['<rootDir>/src/test/setupScreens.ts'],
    },
  ],
}
