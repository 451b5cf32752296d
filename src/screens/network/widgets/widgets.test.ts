import { act, fireEvent, screen } from '@testing-library/react-native';
import { NavigationService } from '@/core/navigation/NavigationService';
import { convertSnakeCaseKeysToCamelCase } from '@/core/utils';
import * as external from '@/platform/openExternal';
import { lastCall, openPage, press } from '@/testing/page';
import { AutoHeightWebView } from '@/ui/components/html/AutoHeightWebView';
import { WebPage } from '@/ui/components/html/WebPage';
import { ContactInfoScreen } from '../contactInfo/ContactInfoScreen';
import { FaqScreen } from '../faq/FaqScreen';
import { AnnouncementScreen } from './announcements/AnnouncementScreen';
import { AnnouncementsScreen } from './announcements/AnnouncementsScreen';
import { CustomGridScreen } from './customGrid/CustomGridScreen';
import { valueIn } from './customGrid/columns';
import { ItemDetailScreen } from './customGrid/ItemDetailScreen';
import { isPdf, webAddressOf } from './weblinkModule/address';
import { WeblinkModuleScreen } from './weblinkModule/WeblinkModuleScreen';

jest.mock('react-native-webview', () => ({ WebView: () => null }));

test.each(['First_Name', 'Column 2', 'MEETINGPoint'])('finds the value of the column "%s" in a reply', id => {
  const reply = convertSnakeCaseKeysToCamelCase({ [id]: 'Ada' });
  expect(valueIn(reply, { id, name: '', contentType: 0 })).toBe('Ada');
});

test.each([
  ['https://a.test/?back=https%3A%2F%2Fb.test%2F%3Fx%3D1', 'https://a.test/?back=https%3A%2F%2Fb.test%2F%3Fx%3D1'],
  ['https%3A%2F%2Fa.test%2Fmy%20page', 'https://a.test/my page'],
  ['https://a.test/%E0%A4%A', 'https://a.test/%E0%A4%A'],
  ['javascript:alert(1)', undefined],
  ['file:///etc/hosts', undefined],
  [null, undefined],
])('finds a web address, if any, in the link %p', (url, address) => expect(webAddressOf(url)).toBe(address));

test.each([
  ['https://a.test/Rules.PDF', true],
  ['https://a.test/rules.pdf?download=1', false],
  [undefined, false],
])('checks whether %j is the address of a PDF: %s', (url, expected) => expect(isPdf(url)).toBe(expected));

/** Taps a text, and returns the page that opens, with its parameters. */
async function pageBehind(text: string) {
  const navigate = jest.spyOn(NavigationService, 'navigateToPage').mockReset();
  await act(async () => fireEvent.press(screen.getByText(text)));
  return navigate.mock.lastCall!;
}
const widget = { networkId: 'n1', widgetId: 'w1' };

test("lists the items of a school's table, and shows all values of the chosen one", async () => {
  const column = (id: string, name: string) => ({ id, name, contentType: 0 });
  const columns = [column('Room', 'Place'), column('Coach', 'Trainer')];
  const customGridSetting = { titleColumnIndex: 1, customGridColumnSettings: columns };
  const items = ['Ada', 'Ben'].map((coach, at) => ({
    id: `i${at}`,
    customGridItemDetail: { room: `Hall ${at}`, coach },
  }));
  await openPage(CustomGridScreen, widget);
  await lastCall('customgrid/home').succeed({
    customGridHomeVm: { title: 'Clinics', customGridItems: items, customGridSetting },
  });
  expect(screen.root).toHaveTextContent(/^ClinicsAdaBen$/);
  const [page, params] = await pageBehind('Ben');
  expect([page, params]).toEqual(['APP_NETWORK_WIDGETS_CUSTOMGRID_ITEMDETAIL', { ...widget, id: 'i1', name: 'Ben' }]);

  await openPage(ItemDetailScreen, params);
  expect(lastCall('itemdetail').input).toMatchObject({ entityId: 'n1', widgetId: 'w1', id: 'i1' });
  await lastCall('itemdetail').succeed({ customGridItemSetting: { customGridSetting, ...items[1] } });
  expect(screen.root).toHaveTextContent(/^BenPlaceHall 1TrainerBen$/);
});

test('lists announcements with their dates, and opens the chosen one', async () => {
  const announcementsList = [1, 2].map(id => ({ id, annTitle: `News ${id}`, dateStr: `May ${id}`, annDetail: null }));
  await openPage(AnnouncementsScreen, widget);
  await lastCall('announcements/home').succeed({ announcementsHomeVm: { announcementsList } });
  expect(screen.root).toHaveTextContent(/News 1May 1News 2May 2$/);
  const [page, params] = await pageBehind('News 2');
  expect(page).toBe('APP_NETWORK_WIDGETS_ANNOUNCEMENTS_DETAIL');
  await openPage(AnnouncementScreen, params);
  expect(screen.root).toHaveTextContent(/^News 2Date TimeMay 2Details/);
});

test("shows a school's questions with their answers, and its contact information", async () => {
  await openPage(FaqScreen, { networkId: 'n1' });
  // A question with the rank 0 is numbered by its position in the list.
  const faqs = [7, 0].map((rank, at) => ({ rank, question: `Where ${at}?`, answer: `Hall ${at}` }));
  await lastCall('network/faq').succeed({ faqVm: { faqTitle: 'Help', faqs } });
  expect(screen.root).toHaveTextContent(/^Help#7 Where 0\?#2 Where 1\?$/);
  const answers = screen.UNSAFE_getAllByType(AutoHeightWebView).map(({ props }) => props.source.html);
  expect(answers).toEqual([expect.stringContaining('Hall 0'), expect.stringContaining('Hall 1')]);

  await openPage(ContactInfoScreen, { networkId: 'n1' });
  await lastCall('contactinfo').succeed({ contactInfoVm: { title: 'Front desk', content: '201-555-1234' } });
  expect(screen.root).toHaveTextContent(/^Front desk201-555-1234$/);
});

test('shows a web page, offers only the steps that its history has, and opens the page outside the app', async () => {
  const openOutside = jest.spyOn(external, 'openExternal').mockResolvedValue(true);
  await openPage(WeblinkModuleScreen, { title: 'Rules', url: 'https%3A%2F%2Fa.test%2Frules' });
  expect(screen.root).toHaveTextContent(/^Rules/);
  const { uri, onNavigationStateChange } = screen.UNSAFE_getByType(WebPage).props;
  expect(uri).toBe('https://a.test/rules');
  await act(async () => onNavigationStateChange!({ url: uri, canGoBack: true, canGoForward: false }));
  expect(screen.getByLabelText('Prev')).toBeEnabled();
  expect(screen.getByLabelText('Next')).toBeDisabled();
  await press('Menu');
  await press('Open In Browser');
  // The menu runs the chosen action a moment later.
  await act(async () => new Promise(resolve => setTimeout(resolve, 60)));
  expect(openOutside).toHaveBeenCalledWith(uri);
});
