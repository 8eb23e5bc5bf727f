const { join } = require('node:path')
const [{ transformIgnorePatterns, moduleNameMapper }] = require('../../jest.config').projects

/** Every file directly in this folder holds the journeys of one feature, and runs once as iOS and once as Android. */
module.exports = {
  // Every journey loads the app afresh, and Jest keeps those modules. A worker would grow to 3 GB.
  workerIdleMemoryLimit: '1500MB',
  // A worker of that size takes longer to exit than the default allows.
  workerGracefulExitTimeout: 10_000,
  projects: ['ios', 'android'].map((os) => ({
    displayName: os,
    preset: `jest-expo/${os}`,
    rootDir: join(__dirname, '../..'),
    roots: ['<rootDir>/e2e/phone'],
    testMatch: ['<rootDir>/e2e/phone/*.{ts,tsx}'],
    testEnvironment: '<rootDir>/e2e/phone/harness/environment.js',
    setupFiles: ['<rootDir>/e2e/phone/harness/packageDoubles.ts'],
    transformIgnorePatterns,
    moduleNameMapper,
  })),
}
