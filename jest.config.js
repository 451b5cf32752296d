/** Unit and component tests; the browser journeys in e2e/ run with Playwright. */
const expo = require('jest-expo/jest-preset');

// Not UTC, so that tests find dates that shift by a day because of the time zone.
process.env.TZ = 'America/Chicago';

module.exports = {
  preset: 'jest-expo',
  testEnvironment: '<rootDir>/jest.environment.js',
  // On a busy machine, loading the modules for a file's first test may take long.
  testTimeout: 30_000,
  // On Windows, patterns with braces match nothing.
  testMatch: ['<rootDir>/src/**/*.test.ts*', '<rootDir>/sandbox/**/*.test.ts'],
  moduleNameMapper: { '^@/(.*)$': '<rootDir>/src/$1' },
  setupFiles: ['react-native-gesture-handler/jestSetup', '<rootDir>/jest.setup.ts'],
  setupFilesAfterEnv: ['<rootDir>/jest.faults.ts'],
  transformIgnorePatterns: expo.transformIgnorePatterns.map(pattern =>
    pattern.replace('(?!(', '(?!(redux|react-redux|redux-thunk|@shopify|@noble|'),
  ),
};
