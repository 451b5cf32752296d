import { isOwnSite } from './isOwnSite';

test.each([
  ['https://app.test/rules', true],
  ['https://App.test/rules', true],
  ['https://school@app.test', true],
  ['https://app.test.other.test', false],
])('checks whether %s belongs to the web app’s own site: %s', (address, isOwn) => {
  Object.assign(window, { location: { origin: 'https://app.test' } });
  expect(isOwnSite(address)).toBe(isOwn);
});
