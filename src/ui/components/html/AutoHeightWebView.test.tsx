import { act, render } from '@testing-library/react-native';
import { Linking } from 'react-native';
import { AppConfig } from '@/core/AppConfig';
import { AutoHeightWebView } from './AutoHeightWebView';
import type { WebSource } from './page';

const mockWebView = jest.fn((_props: any) => null);
jest.mock('react-native-webview', () => ({ WebView: (props: any) => mockWebView(props) }));

const PAGE = { uri: 'https://a.test' };
const MARKUP = { html: '<a href="https://a.test">A</a>' };

test.each<[WebSource, string, 'inside' | 'outside']>([
  [PAGE, 'https://a.test/next', 'inside'],
  [PAGE, 'blob:https://a.test/1', 'inside'],
  [PAGE, 'tel:5551234', 'outside'],
  [PAGE, 'mailto:a@a.test', 'outside'],
  [MARKUP, 'about:blank', 'inside'],
  [MARKUP, 'https://a.test', 'outside'],
])('shows %j and opens a link to %s %s the view', (source, url, place) => {
  const openURL = jest.spyOn(Linking, 'openURL').mockClear().mockResolvedValue();
  render(<AutoHeightWebView source={source} />);
  expect(mockWebView.mock.lastCall![0].onShouldStartLoadWithRequest({ url })).toBe(place === 'inside');
  expect(openURL.mock.calls.flat()).toEqual(place === 'inside' ? [] : [url]);
});

test.each<[WebSource, number, boolean]>([
  [MARKUP, 900, true],
  [MARKUP, 90, false],
  [PAGE, 900, false],
  // A school's text may be null.
  [{ html: null as any }, 90, false],
])('sets nested scrolling for %j, %i px high in a view of 300 px, to %s', (source, height, keeps) => {
  render(<AutoHeightWebView source={source} maxHeight={300} />);
  act(() => mockWebView.mock.lastCall![0].onMessage({ nativeEvent: { data: String(height) } }));
  expect(mockWebView.mock.lastCall![0].nestedScrollEnabled).toBe(keeps);
});

test('loads a page only from a web address, and sends a `Referer`', () => {
  render(<AutoHeightWebView source={{ uri: 'file:///data/secret' }} />);
  expect(mockWebView.mock.lastCall![0].source).toEqual({ uri: '', headers: { Referer: AppConfig.SITE_BASE } });
});
