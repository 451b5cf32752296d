/**
 * The app catches some errors and logs them. They fail the test that has caused them, unless the test mocks the
 * logging.
 */
const faults: unknown[] = [];
const consoleError = console.error;
console.error = (...told: unknown[]) => {
  faults.push(...told.filter(one => one instanceof Error));
  consoleError(...told);
};

afterEach(() => {
  const [first] = faults.splice(0);
  if (first) throw first;
});
