/** Faults that the app catches and reports by itself fail the test that has met them, unless it expects them. */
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
