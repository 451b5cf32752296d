import { Linking } from 'react-native';
import { openExternal } from './openExternal';

test('opens web, mail, phone and store addresses, and no other kind', async () => {
  const openURL = jest.spyOn(Linking, 'openURL').mockResolvedValue(true);
  const opened = [' https://a.test/x ', 'MAILTO:a@a.test', 'tel:123', 'market://details?id=a'];
  for (const address of opened) expect(await openExternal(address)).toBe(true);
  expect(openURL.mock.calls.flat()).toEqual(opened.map(address => address.trim()));

  openURL.mockClear();
  for (const address of ['javascript:alert(1)', 'file:///etc/passwd', 'intent://a#Intent;end', 'a.test', '', null]) {
    expect(await openExternal(address)).toBe(false);
  }
  expect(openURL).not.toHaveBeenCalled();
});
