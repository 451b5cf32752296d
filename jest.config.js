/** Unit and component tests; the browser journeys in e2e/ run with Playwright. */
const expo = require('jest-expo/jest-preset');

// A campus is seldom on Greenwich time: a day that shifts with the zone shows here.
process.env.TZ = 'America/Chicago';

module.exports = {
  preset: 'jest-expo',
  testEnvironment: '<rootDir>/jest.environment.js',
  // A busy machine may take long over the modules that a file's first test needs.
  testTimeout: 30_000,
  // Windows finds nothing by a pattern with braces.
  testMatch: ['<rootDir>/src/**/*.test.ts*', '<rootDir>/sandbox/**/*.test.ts'],
  moduleNameMapper: { '^@/(.*)$': '<rootDir>/src/$1' },
  setupFiles: ['react-native-gesture-handler/jestSetup', '<rootDir>/jest.setup.ts'],
  setupFilesAfterEnv: ['<rootDir>/jest.faults.ts'],
  transformIgnorePatterns: expo.transformIgnorePatterns.map(pattern =>
    pattern.replace('(?!(', '(?!(redux|react-redux|redux-thunk|@shopify|@noble|'),
  ),
};
