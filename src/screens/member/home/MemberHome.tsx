import { FeedbackPromptView } from '@/ads/feedback/FeedbackPromptView';
import { FloatingVideo } from '@/ads/video/FloatingVideo';
import { LoginDoneNotificationModalView } from '@/ads/welcome/LoginDoneNotificationModalView';
import { Routes } from '@/core/navigation/Routes';
import { PublicScreen } from '@/core/screens/AccessScreen';
import { connectScreen } from '@/core/screens/connectScreen';
import { defineSlice, type Slice } from '@/core/store/slice';
import { t } from '@/i18n';
import { ErrorBoundary } from '@/ui/components/frame/ErrorBoundary';
import { TabPages } from '@/ui/components/tabs/TabPages';
import { MemberFrame } from '../../shared/member/MemberFrame';
import { SignInInvitation } from '../../shared/member/SignInInvitation';
import { BracketStrip } from '../../shared/schoolHome/BracketStrip';
import { DiscoverTab } from '../discover/DiscoverTab';
import { StatsTab } from '../stats/StatsTab';
import { TeamsTab } from '../teams/TeamsTab';

const VIDEO_BOTTOM = 128;
const VIDEO_BOTTOM_ABOVE_STRIP = 158;

const tabs = () => [
  { name: 'teams', text: t('screens.member.home.teamTitle'), render: () => <TeamsTab /> },
  { name: 'discover', text: t('screens.member.home.discover'), render: () => <DiscoverTab /> },
  { name: 'stats', text: t('screens.member.home.statTitle'), render: () => <StatsTab /> },
];

interface HomeProps {
  /** The tab that is open at first: 0 teams, 1 discover, 2 statistics. */
  tab?: number;
  primaryNetworkId: string;
  isPrimaryNetworkMadnessEnabled: boolean;
}

/** The member's home page. Guests and signed-out users see an invitation to sign in. */
class Home extends PublicScreen<Slice, HomeProps> {
  readonly routeName = Routes.app.main.home;
  viewableStage = 1;

  render() {
    const { userId, tab = 0, primaryNetworkId, isPrimaryNetworkMadnessEnabled: hasBracket } = this.props;
    const frame = { userId, title: t('screens.member.home.home'), sourceScreen: 'home' } as const;
    if (!this.isLoggedIn(userId)) {
      return (
        <MemberFrame {...frame}>
          <SignInInvitation />
        </MemberFrame>
      );
    }
    const pages = tabs();
    return (
      <MemberFrame
        {...frame}
        footer={
          hasBracket && <BracketStrip networkId={primaryNetworkId} text={t('screens.member.home.madnessBracket')} />
        }
      >
        <TabPages tabs={pages} initialTab={pages[tab]?.name} />
        <FloatingVideo visible containerStyle={{ bottom: hasBracket ? VIDEO_BOTTOM_ABOVE_STRIP : VIDEO_BOTTOM }} />
        <ErrorBoundary>
          <LoginDoneNotificationModalView />
        </ErrorBoundary>
        <ErrorBoundary>
          <FeedbackPromptView />
        </ErrorBoundary>
      </MemberFrame>
    );
  }
}

export const MemberHome = connectScreen(defineSlice('member.home', {}, {}), Home, session => ({
  primaryNetworkId: session.primaryNetworkId,
  isPrimaryNetworkMadnessEnabled: session.isPrimaryNetworkMadnessEnabled,
}));
