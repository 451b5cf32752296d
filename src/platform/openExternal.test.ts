import { Linking, Platform } from 'react-native';
import { openExternal } from './openExternal';

test('opens only web, mail, phone and store addresses', async () => {
  const openURL = jest.spyOn(Linking, 'openURL').mockResolvedValue();
  const opened = [' https://a.test/x ', 'MAILTO:a@a.test', 'tel:123', 'market://details?id=a'];
  for (const address of opened) expect(await openExternal(address)).toBe(true);
  expect(openURL.mock.calls.flat()).toEqual(opened.map(address => address.trim()));

  openURL.mockClear();
  for (const address of ['javascript:alert(1)', 'file:///etc/passwd', 'intent://a#Intent;end', 'a.test', '', null]) {
    expect(await openExternal(address)).toBe(false);
  }
  expect(openURL).not.toHaveBeenCalled();
});

test('opens one window after a double tap, even if the second address has another ticket', async () => {
  const openURL = jest.spyOn(Linking, 'openURL').mockReset().mockRejectedValueOnce(new Error()).mockResolvedValue();
  expect(await openExternal('https://a.test/form?ticket=1')).toBe(false);
  expect(await openExternal('https://a.test/form?ticket=2')).toBe(true);
  expect(await openExternal('https://a.test/form?ticket=3')).toBe(true);
  expect(openURL).toHaveBeenCalledTimes(2);
});

test('opens a browser window that can’t reach the app', async () => {
  jest.replaceProperty(Platform, 'OS', 'web');
  const opened = { opener: globalThis };
  Object.assign(globalThis, { open: () => opened });
  expect(await openExternal('https://b.test')).toBe(true);
  expect(opened.opener).toBeNull();
});
