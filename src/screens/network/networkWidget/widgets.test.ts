import { NavigationService } from '@/core/navigation/NavigationService';
import { ToastHelper } from '@/core/ToastHelper';
import * as external from '@/platform/openExternal';
import { type NetworkWidget, NetworkWidgetType as Type } from './actions';
import { openWidget } from './openWidget';
import { pagesOf } from './WidgetPages';

const widget = (type: number, settings?: string | null) => ({ id: 'w1', type, settings }) as NetworkWidget;

describe('openWidget', () => {
  const showHome = jest.fn();
  const openPage = jest.spyOn(NavigationService, 'navigateToPage').mockImplementation(() => {});
  const openOutside = jest.spyOn(external, 'openExternal').mockResolvedValue(true);
  const toast = jest.spyOn(ToastHelper, 'danger').mockImplementation(() => {});
  beforeEach(() => jest.clearAllMocks());

  test.each([
    [2, [2, undefined]],
    [3, [3, undefined]],
    [5, [1, 'facilities']],
    [Type.schedule, [1, 'schedule']],
    [12, [1, 'leaders']],
    [Type.reservation, [4, undefined]],
    [1, [1, undefined]],
    [17, [1, undefined]],
  ])('opens a page of the school for a widget of type %p', (type, home) => {
    openWidget(widget(type), 's1', showHome);
    expect(showHome.mock.calls).toEqual([home]);
  });

  test.each<[type: number, ...page: unknown[]]>([
    [7, 'APP_NETWORK_WIDGETS_ANNOUNCEMENTS_SELF', { networkId: 's1', widgetId: 'w1' }],
    [8, 'APP_CONVERSATION_LIST'],
    [13, 'APP_NETWORK_CONTACT_INFO', { networkId: 's1' }],
    [14, 'APP_NETWORK_FAQ', { networkId: 's1' }],
    [16, 'APP_ME_MY_PAYPACKAGES'],
    [20, 'APP_NETWORK_WIDGETS_CUSTOMGRID_SELF', { networkId: 's1', widgetId: 'w1' }],
  ])('opens the content of a widget of type %p', (type, ...page) => {
    openWidget(widget(type), 's1', showHome);
    expect(openPage.mock.calls).toEqual([page]);
  });

  test.each([
    [null, { title: null, url: null }],
    ['', { title: null, url: null }],
    ['{"Title":"Rules","Url":"https://a.test/"}', { title: 'Rules', url: 'https://a.test/' }],
  ])('opens a link inside the app when the settings of the widget are %p', (settings, params) => {
    openWidget(widget(Type.weblinkModule, settings), 's1', showHome);
    expect(openPage).toHaveBeenCalledWith({ self: 'APP_NETWORK_WIDGETS_WEBLINKMODULE_SELF' }, params);
  });

  test('opens links outside the app when the settings say so, and shows an error without an address', () => {
    openWidget(widget(Type.weblinkModule, '{"Url":"https://a.test/","OpenInBrowser":true}'), 's1', showHome);
    openWidget(widget(Type.socialWidget, '{"Url":"https://b.test/"}'), 's1', showHome);
    openWidget(widget(Type.socialWidget, '{"Url":" www.c.test:80/"}'), 's1', showHome);
    openWidget(widget(Type.socialWidget, '{"Url":"d.test/@rec"}'), 's1', showHome);
    const others = ['tel:123', '/rules', 'rec@e.test', 'https%3A%2F%2Ff.test'];
    for (const Url of others) openWidget(widget(Type.socialWidget, JSON.stringify({ Url })), 's1', showHome);
    const completed = ['https://a.test/', 'https://b.test/', 'https://www.c.test:80/', 'https://d.test/@rec'];
    expect(openOutside.mock.calls.flat()).toEqual([...completed, ...others]);
    expect(toast).not.toHaveBeenCalled();
    for (const Url of ['', ' ', 5]) openWidget(widget(Type.socialWidget, JSON.stringify({ Url })), 's1', showHome);
    expect(toast).toHaveBeenCalledTimes(3);
    expect(openPage).not.toHaveBeenCalled();
  });
});

test.each([
  [390, 571, 15, 3, [15]],
  [390, 571, 16, 3, [15, 1]],
  [320, 295, 7, 2, [4, 3]],
  [90, 60, 2, 1, [1, 1]],
  [390, 571, 0, 3, []],
])('fits pages into %p x %p pixels (widgets: %p, columns: %p, pages: %p)', (width, height, count, columns, sizes) => {
  const layout = pagesOf(
    Array.from({ length: count }, () => widget(1)),
    width,
    height,
  );
  expect([layout.columns, layout.pages.map(page => page.length)]).toEqual([columns, sizes]);
});
