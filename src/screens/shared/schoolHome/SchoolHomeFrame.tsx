import type { ReactNode } from 'react';
import { View } from 'react-native';
import { AdsUnit } from '@/ads/AdsUnit';
import { FloatingVideo } from '@/ads/video/FloatingVideo';
import { openMySchools } from '@/core/navigation/openMySchools';
import type { DisplayViewType } from '@/core/shownSchool';
import { t } from '@/i18n';
import { LoadingIndicator } from '@/ui/components/progress/LoadingIndicator';
import { homeHeader } from '@/ui/components/tabs/HomeHeader';
import { Container } from '@/ui/kit';
import type { SourceScreen } from '@/ui/sideBar/LeftSideBar';
import { SideBarDrawer } from '@/ui/sideBar/SideBarDrawer';
import { BracketStrip, STRIP_HEIGHT } from './BracketStrip';
import { bannerOf, type EmbeddedHomeProps, programsOf, type School, showHome } from './school';

const VIDEO_BOTTOM = 128;

interface SchoolHomeFrameProps extends Pick<EmbeddedHomeProps, 'networkId' | 'onNetworkViewSwitched'> {
  school: School;
  title?: string;
  /** Which of the school's homes this is. */
  program: DisplayViewType;
  /** Whether the header has buttons for the school's other homes. Otherwise it shows the name of the intramurals. */
  hasPrograms?: boolean;
  defaultBannerUrl?: string;
  /** Called by the header's back button. If left out, the header has a button for the side bar instead. */
  onBack?: () => void;
  /** If given, the page has a side bar. This name tells the side bar which page contains it. */
  sideBar?: SourceScreen;
  showSwitchNetwork?: boolean;
  /** The text of the banner for the bracket challenge. Left out if the school has no challenge now. */
  bracketText?: string | false;
  isLoading?: boolean;
  /** Renders the home's tabs. Their component needs all properties in `header`. */
  children: (header: ReturnType<typeof homeHeader>) => ReactNode;
  /** Shown over the page. */
  floating?: ReactNode;
}

/** The frame of all homes of a school: header, side bar, bracket challenge, ads and the busy sign. */
export function SchoolHomeFrame({
  school,
  program,
  networkId = '',
  children,
  floating,
  ...props
}: SchoolHomeFrameProps) {
  const { sideBar, onBack, onNetworkViewSwitched, bracketText } = props;
  const isGridSchool = school.isUseNetworkWidgetEnabled;
  const headerWith = (openDrawer?: () => void) =>
    homeHeader({
      title: props.title,
      logo: school.logo,
      banner: bannerOf(school, props.defaultBannerUrl),
      program,
      programs: !isGridSchool && props.hasPrograms ? programsOf(school) : [],
      subtitle: isGridSchool ? undefined : school.intramuralName,
      onShowProgram: type => showHome(type, { networkId, onNetworkViewSwitched }),
      left: onBack
        ? { icon: 'arrow-back', label: t('components.frame.back'), onPress: onBack }
        : openDrawer && { icon: 'menu', label: t('components.frame.menu'), onPress: openDrawer },
      right: props.showSwitchNetwork
        ? [{ icon: 'swap-horizontal', label: t('screens.network.myNetworks.myNetworks'), onPress: openMySchools }]
        : undefined,
    });

  const page = (openDrawer?: () => void) => (
    <Container grayBg>
      <View style={{ flex: 1 }}>
        {children(headerWith(openDrawer))}
        {props.isLoading && <LoadingIndicator />}
        {floating}
      </View>
      {bracketText && <BracketStrip networkId={networkId} text={bracketText} />}
      <AdsUnit />
      <FloatingVideo visible containerStyle={{ bottom: VIDEO_BOTTOM + (bracketText ? STRIP_HEIGHT - 5 : 0) }} />
    </Container>
  );
  return sideBar ? <SideBarDrawer sourceScreen={sideBar}>{page}</SideBarDrawer> : page();
}
