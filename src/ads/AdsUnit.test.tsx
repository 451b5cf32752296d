/*
 * Checks what a member sees in the places for ads, depending on the build's settings, the session
 * and the connection. `open` puts these into the app's config and the shared store and then
 * renders the element. `shown` turns the screen into a short list of names, which the table of
 * cases compares. The last table does the same for the floating video, which needs its root on the
 * screen.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Provider } from 'react-redux';
import { type AppSettings, updateAppConfig } from '@/core/AppConfig';
import { NavigationService } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { SessionActions } from '@/core/session/actions';
import { LoginActionTypes } from '@/core/session/actionTypes';
import { StoreManager } from '@/core/store/StoreManager';
import adUnits from '../../sandbox/adUnits.json';
import { AdsUnit } from './AdsUnit';
import { FloatingVideo, height, PlaceHolder, width } from './video/FloatingVideo';
import { FloatingVideoRoot } from './video/FloatingVideoRoot';

jest.mock('react-native-webview', () => ({ WebView: () => null }));

const store = StoreManager.getStore();
/**
 * A member who sees ads and the link. The fee is part of the link's text that `shown` looks for,
 * so the two must change together.
 */
const MEMBER = { userId: 'm1', showAds: true, isAdminInAnyNetwork: false, adFreeSemesterFee: 4.99 };
const DFP: Partial<AppSettings> = { APP_ADS_TYPE: 'dfpamazon', AD_UNITS: { ios: adUnits.android } };
const banner = { url: 'https://demo.test/', image: 'x.png', title: 'Course' };

/**
 * Prepares everything before it renders, so that the first render already has the final state. The
 * store and the config outlive a test, so the switches and the member's basic values are set again
 * each time; `settings` and `member` override them.
 */
async function open(element: React.ReactElement, settings: Partial<AppSettings>, member = {}, isConnected = true) {
  updateAppConfig({
    APP_ADS_TYPE: 'admob',
    APP_ENABLE_STICKY_ADS: false,
    IS_APP_UNDER_REVIEW: false,
    SHOW_VIDEO_ADS_IN_APP: true,
    ...settings,
  });
  store.dispatch(SessionActions.valuesChanged({ isConnected }));
  // The braces with `void` keep the callback from returning the action, and the async `act` also
  // waits for updates that follow the sign-in in promises.
  await act(async () => void store.dispatch({ type: LoginActionTypes.LOGIN_SUCCESS, data: { ...MEMBER, ...member } }));
  render(<Provider store={store}>{element}</Provider>);
}
/**
 * The order in the result is the order of these queries, not the order on the screen. A query
 * without a match gives null, which `filter` removes.
 */
const shown = () =>
  [
    screen.queryByText('Hate Ads? Click Here! $4.99 to Remove Ads!') && 'link',
    screen.queryByLabelText('Course') && 'own banner',
    screen.queryByTestId('ad') && 'ad',
  ].filter(Boolean);

/**
 * Without a position the unit counts as the foot of a page, the place that can have the link and
 * the school's banner.
 */
const footer = <AdsUnit />;
const content = <AdsUnit position="Content" />;
// Each case has a name, the element, the settings, changes to the member and the expected names.
// Link and banner follow separate rules: without `showAds` the link goes but the banner stays, and
// staff lose the link but still get the ad.
test.each([
  ['the link and an ad at the bottom of a page', footer, DFP, {}, ['link', 'ad']],
  ['only the link in a build without an ad vendor', footer, {}, {}, ['link']],
  ['only the link if the vendor has no ad for the place', footer, { ...DFP, AD_UNITS: {} }, {}, ['link']],
  ["the school's banner instead of an ad", footer, DFP, { promotionalBanner: banner }, ['link', 'own banner']],
  ['only the banner when ads are off', footer, DFP, { promotionalBanner: banner, showAds: false }, ['own banner']],
  ['an ad if the banner has no address', footer, DFP, { promotionalBanner: { ...banner, url: '' } }, ['link', 'ad']],
  ['only the ad to staff', footer, DFP, { isAdminInAnyNetwork: true }, ['ad']],
  ['only the ad in a list', content, DFP, { promotionalBanner: banner }, ['ad']],
  ['no ad in a list under the sticky ad', content, { ...DFP, APP_ENABLE_STICKY_ADS: true }, {}, []],
  [
    'the sticky ad above all pages',
    <AdsUnit key="sticky" position="Content" screenLevel="Index" />,
    { ...DFP, APP_ENABLE_STICKY_ADS: true },
    {},
    ['ad'],
  ],
])('shows %s', async (_name, slot, settings, member, expected) => {
  await open(slot, settings, member);
  expect(shown()).toEqual(expected);
});

// The spy replaces the navigation, so a press only records its target. The banner's image isn't
// among the values passed on, only its title and address.
test("opens the page of the school's banner, and the page that offers the app without ads", async () => {
  const navigate = jest.spyOn(NavigationService, 'navigateToPage').mockImplementation(() => {});
  const { weblinkModule } = Routes.app.main.network.widgets;
  await open(footer, DFP, { promotionalBanner: banner });
  fireEvent.press(screen.getByLabelText('Course'));
  expect(navigate).toHaveBeenLastCalledWith(weblinkModule, { title: 'Course', url: 'https://demo.test/' });
  fireEvent.press(screen.getByText(/^Hate Ads/));
  expect(navigate).toHaveBeenLastCalledWith('APP_ME_BECOME_HERO');
  navigate.mockRestore();
});

// The member has a banner here, to show that the school's own banner disappears as well.
test('shows no ads without a connection', async () => {
  await open(footer, DFP, { promotionalBanner: banner }, false);
  expect(shown()).toEqual([]);
});

/**
 * The distance of 128 is repeated in the check of the box's style below.
 */
const page = (
  <>
    <FloatingVideo visible containerStyle={{ bottom: 128 }} />
    <PlaceHolder />
    <FloatingVideoRoot />
  </>
);
// The columns after the name are the settings, the changes to the member, the connection and
// whether the box is expected. Each case after the first changes one condition.
test.each([
  ['shows the video where the page wants it', {}, {}, true, true],
  ['hides the video unless the server allows it', { SHOW_VIDEO_ADS_IN_APP: false }, {}, true, false],
  ['hides the video for staff', {}, { isAdminInAnyNetwork: true }, true, false],
  ['hides the video for members without ads', {}, { showAds: false }, true, false],
  ['hides the video without a connection', {}, {}, false, false],
])('%s', async (_name, settings, member, isConnected, expected) => {
  await open(page, settings, member, isConnected);
  const box = screen.queryByTestId('videoBox');
  expect(box !== null).toBe(expected);
  // The position comes from the page's `containerStyle`, while the size must match the exported
  // `width` and `height`.
  if (box) expect(box).toHaveStyle({ position: 'absolute', bottom: 128, right: 2, width, height });
});
