import type { NavigationState } from '@react-navigation/native';
import { Activity, useState } from 'react';
import { Platform, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useSelector } from 'react-redux';
import { navigationRef } from '@/core/navigation/NavigationService';
import { Routes } from '@/core/navigation/Routes';
import { BaseComponent } from '@/core/screens/BaseComponent';
import { connectScreen } from '@/core/screens/connectScreen';
import { SessionActions } from '@/core/session/actions';
import { isLoggedIn } from '@/core/session/isLoggedIn';
import { SessionValues } from '@/core/session/SessionValues';
import type { AppState } from '@/core/store/StoreManager';
import { defineSlice, type Slice } from '@/core/store/slice';
import { t } from '@/i18n';
import { TabGlyph } from '@/images/TabGlyph';
import { AppStyles } from '@/ui/styles';
import { pageLayout } from './pageLayout';
import { screenOf } from './screenOf';
import { createTabs } from './tabs';

const Tab = createTabs();
const { app } = Routes;

interface IconProps {
  color: string;
  size: number;
}

/** Higher than the navigator's own, which cuts Chinese labels off. */
const HEIGHT = 52;

/** Also while another page covers the tabs. */
const isOpen = (key: string, { routes, index }: NavigationState) => routes[index]?.key === key;

/** While the app is idle a tab's page is drawn out of sight; it begins to work when it is first opened. */
function TabPage(page: Parameters<typeof pageLayout>[0]) {
  const isOpenNow = isOpen(page.route.key, page.navigation.getState());
  const [wasOpened, setOpened] = useState(isOpenNow);
  if (isOpenNow && !wasOpened) setOpened(true);
  return <Activity mode={wasOpened ? 'visible' : 'hidden'}>{pageLayout(page)}</Activity>;
}

/** The session whose start has brought the numbers that the tabs began with. */
let begunSession = -1;

/** Keeps the dots true: what waits for the member is answered on the pages above the tabs, or by somebody else. */
class Counts extends BaseComponent<Slice> {
  readonly staleTime = 60_000;
  hasAccess = () => isLoggedIn(this.props.userId);
  private stopFollowing?: () => void;
  componentDidMount() {
    super.componentDidMount();
    this.loadIfStale();
    // Another tab may have been opened.
    this.stopFollowing = navigationRef.addListener('state', this.props.pageStore.autoRefetch.loadAfterPaint);
  }
  componentWillUnmount() {
    this.stopFollowing?.();
    super.componentWillUnmount();
  }
  load = () => {
    const session = SessionValues.get('number');
    if (session === begunSession) this.dispatch(SessionActions.loadCountsAsync());
    begunSession = session;
  };
  render = () => null;
}
const FreshCounts = connectScreen(defineSlice('main.counts', {}, {}), Counts);

/** The five main tabs; the Me tab carries a dot while messages or requests wait. */
export function MainTabs() {
  const { bottom } = useSafeAreaInsets();
  const primaryColor = useSelector((state: AppState) => state.session.primaryColor);
  const hasNews = useSelector(({ session }: AppState) => session.newMessageCount + session.newRequestCount > 0);
  const tabs = [
    { name: app.main.home, label: t('common.common.Home'), glyph: 'home' },
    { name: app.main.event, label: t('common.common.Events'), glyph: 'event' },
    { name: app.main.network.self, label: t('common.common.Network'), glyph: 'network' },
    { name: app.conversation.list, label: t('common.common.Chat'), glyph: 'chat' },
    { name: app.me.self, label: t('common.common.Me'), glyph: 'me', hasDot: hasNews },
  ] as const;

  return (
    <>
      <FreshCounts />
      <Tab.Navigator
        initialRouteName={app.main.home}
        backBehavior="none"
        screenLayout={page => <TabPage {...page} />}
        screenOptions={({ route }) => ({
          headerShown: false,
          // The school's page reads what it is opened with as it is drawn.
          lazy: route.name === app.main.network.self,
          tabBarAllowFontScaling: false,
          // Beside its icon a label has no room on a phone whose keyboard or ad leaves less height than width.
          tabBarLabelPosition: 'below-icon',
          tabBarActiveTintColor: primaryColor,
          tabBarStyle: { height: HEIGHT + bottom, paddingBottom: bottom },
          // The keyboard would push it up over the page.
          tabBarHideOnKeyboard: Platform.OS === 'android',
        })}
      >
        {tabs.map(({ name, label, glyph, ...tab }) => (
          <Tab.Screen
            key={name}
            name={name}
            getComponent={screenOf(name)}
            options={{
              tabBarLabel: label,
              tabBarIcon: ({ color, size }: IconProps) => (
                <View>
                  <TabGlyph name={glyph} color={color} size={size} />
                  {'hasDot' in tab && tab.hasDot && (
                    <View style={AppStyles.newMessageDotStyle} testID="newMessageDot" />
                  )}
                </View>
              ),
            }}
          />
        ))}
      </Tab.Navigator>
    </>
  );
}
