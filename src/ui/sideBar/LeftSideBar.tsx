import { Fragment } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { AppConfig } from '@/core/AppConfig';
import { NavigationService } from '@/core/navigation/NavigationService';
import { openMySchools } from '@/core/navigation/openMySchools';
import { Routes } from '@/core/navigation/Routes';
import { PublicScreen } from '@/core/screens/AccessScreen';
import { connectScreen } from '@/core/screens/connectScreen';
import { DisplayViewType, switchNetwork } from '@/core/shownSchool';
import { createHandlers } from '@/core/store/slice';
import { t } from '@/i18n';
import { openExternal } from '@/platform/openExternal';
import { Button, Icon, ListItem, Pressable, Text, ThemeVariables, Thumbnail } from '@/ui/kit';
import { AppColors, AppSizes, AppStyles, IPhoneXHelper } from '@/ui/styles';
import { leftSideBar, type SchoolRow, type TeamRow } from './actions';

/** The page that contains the side bar. A menu entry that leads to this page only closes the drawer. */
export type SourceScreen =
  'home' | 'event' | 'me' | 'chat' | 'widget' | 'intramural' | 'club' | 'fitness' | 'reservation';

export interface LeftSideBarProps {
  sourceScreen: SourceScreen;
  onCloseDrawer: () => void;
  isAdmin: boolean;
  isOfficial: boolean;
}

const { app } = Routes;
const SCHOOL_HOMES: SourceScreen[] = ['widget', 'intramural', 'club', 'fitness', 'reservation'];
/** The server sends at most this many schools and teams. If there are more, "More" is shown. */
const LISTED = 3;

/** The content of the side drawer: the member, their schools and teams, and links to every area. */
class SideBar extends PublicScreen<typeof leftSideBar, LeftSideBarProps> {
  readonly routeName = 'LeftSideBar';
  /** When the user opens the side bar again, it loads only if something was saved or the app was left since. */
  readonly staleTime = Infinity;
  actionHandlers = createHandlers(leftSideBar, {
    loadViewModel: {
      error: this.showMessage,
    },
  });

  load = () => {
    if (!this.isGuest(this.props.userId)) this.dispatch(leftSideBar.actions.loadViewModelAsync());
  };

  private openUnlessShown =
    (host: SourceScreen, route: Parameters<typeof NavigationService.navigateToPage>[0]) => () => {
      this.props.onCloseDrawer();
      if (this.props.sourceScreen !== host) NavigationService.navigateToPage(route);
    };
  private openProfile = this.openUnlessShown('me', app.me.self);
  private openHome = this.openUnlessShown('home', app.main.home);
  private openChat = this.openUnlessShown('chat', app.conversation.list);

  private closeAndOpen = (route: typeof app.main.network.adminLinks | typeof app.main.network.checkInLinks) => () => {
    this.props.onCloseDrawer();
    NavigationService.navigateToPage(route);
  };

  /** If a school's home is visible, it shows the new school by itself. On other pages, this also opens the home. */
  private switchSchool = (networkId: string, displayViewType: DisplayViewType) => {
    const { onCloseDrawer, sourceScreen } = this.props;
    onCloseDrawer();
    this.dispatch(switchNetwork(networkId, displayViewType));
    if (SCHOOL_HOMES.includes(sourceScreen)) return;
    NavigationService.navigateToPage(app.main.network.self, { networkId, displayViewType });
  };

  render() {
    const { isAdmin, isOfficial } = this.props;
    const vm = this.props.localState.viewModel ?? {};
    const schools = vm.joinedNetowrks ?? [];
    const teams = vm.activeTeams ?? [];
    return (
      <View style={{ flex: 1, backgroundColor: '#fff' }}>
        <Profile {...vm.memberBasicInfo} onPress={this.openProfile} />
        <ScrollView>
          <Entry icon="home" text={t('screens.components.leftSideBar.home')} onPress={this.openHome} />
          {vm.enableConversation && (
            <Entry icon="chatbubbles" text={t('screens.components.leftSideBar.chat')} onPress={this.openChat} />
          )}
          <Entry
            icon="notifications"
            text={t('screens.components.leftSideBar.notifications')}
            onPress={() => NavigationService.navigateToPage(app.me.pendingRequests)}
          />
          {isAdmin && (
            <Entry
              icon="bookmarks"
              text={t('screens.components.leftSideBar.adminLinks')}
              onPress={this.closeAndOpen(app.main.network.adminLinks)}
            />
          )}
          {isOfficial && (
            <Entry
              icon="bookmarks"
              text={t('screens.components.leftSideBar.checkInLinks')}
              onPress={this.closeAndOpen(app.main.network.checkInLinks)}
            />
          )}

          {this.progress('loadViewModel')?.error && (
            <Entry icon="refresh" text={t('components.frame.retry')} onPress={this.load} />
          )}

          {schools.length > 0 && <Heading text={t('screens.components.leftSideBar.myNetworks')} />}
          {schools.map(school => (
            <School key={school.id} school={school} onSwitch={type => this.switchSchool(school.id, type)} />
          ))}
          {schools.length > 0 && (vm.joinedNetworksCount ?? 0) > LISTED && <More onPress={openMySchools} />}

          {teams.length > 0 && <Heading text={t('screens.components.leftSideBar.myTeams')} />}
          {teams.map(team => (
            <Team key={team.teamId} team={team} />
          ))}
          {teams.length > 0 && (vm.activeTeamsCount ?? 0) > LISTED && <More onPress={this.openHome} />}

          <View style={styles.line} />
          <Entry
            icon="compass"
            text={t('screens.components.leftSideBar.discover')}
            onPress={() => NavigationService.resetToMainTab(app.main.home, { tab: 1 })}
          />
          {vm.enableOnlineChat && (
            <Entry
              icon="help-circle"
              text={t('screens.components.leftSideBar.help')}
              onPress={() => openExternal(`${AppConfig.SITE_BASE}/MobileApp/LiveChat.aspx`)}
            />
          )}
        </ScrollView>
      </View>
    );
  }
}

interface ProfileProps {
  photo?: string;
  userName?: string;
  onPress: () => void;
}

function Profile({ photo, userName, onPress }: ProfileProps) {
  const { headerPadding } = AppSizes;
  const header = {
    height: IPhoneXHelper.calcHeightForHeader(160, 160 - headerPadding),
    paddingTop: IPhoneXHelper.calcPaddingForBottom(headerPadding),
    backgroundColor: AppColors.brand.primary,
  };
  const profile = t('screens.components.leftSideBar.profile');
  return (
    <View style={[styles.profile, header]}>
      <View style={AppStyles.largeTransparentBorder}>
        <View style={AppStyles.largeAvatarBorder}>
          <Thumbnail source={photo || `${AppConfig.SITE_BASE}/Images/NoImage.png`} style={AppStyles.largeAvatar} />
        </View>
      </View>
      {userName ? (
        <>
          <Pressable onPress={onPress} style={{ maxWidth: '100%' }}>
            <Text lg white center numberOfLines={1}>
              {userName}
            </Text>
          </Pressable>
          <Button small bordered onPress={onPress} style={styles.profileButton}>
            <Text white>{profile}</Text>
          </Button>
        </>
      ) : (
        <Text style={{ color: AppColors.textWhite54 }}>{profile}</Text>
      )}
    </View>
  );
}

const Entry = ({ icon, text, onPress }: { icon: string; text: string; onPress: () => void }) => (
  <ListItem noBorder onPress={onPress}>
    <Icon name={icon} style={styles.entryIcon} />
    <Text grey>{text}</Text>
  </ListItem>
);

const Heading = ({ text }: { text: string }) => (
  <>
    <View style={styles.line} />
    <Text strong style={styles.heading}>
      {text}
    </Text>
  </>
);

const More = ({ onPress }: { onPress: () => void }) => (
  <ListItem noBorder onPress={onPress}>
    <Text muted>{t('screens.components.leftSideBar.more')}</Text>
  </ListItem>
);

const RoundLogo = ({ source }: { source?: string }) => (
  <View style={AppStyles.smallAvatarBorder}>
    <Thumbnail source={source ?? null} style={AppStyles.smallAvatar} />
  </View>
);

/** A school, with a link to each of its homes. */
function School({ school, onSwitch }: { school: SchoolRow; onSwitch: (type: DisplayViewType) => void }) {
  const homes = [
    { type: DisplayViewType.Intramural, name: school.intramuralName, isShown: true },
    { type: DisplayViewType.Fitness, name: school.fitnessName, isShown: school.fitnessEnabled },
    { type: DisplayViewType.Club, name: school.clubName, isShown: school.clubEnabled },
    { type: DisplayViewType.Reservation, name: school.reservationName, isShown: school.reservationEnabled },
  ].filter(({ isShown }) => isShown);
  return (
    <View style={styles.row}>
      <Pressable onPress={() => onSwitch(DisplayViewType.Unknown)} aria-hidden tabIndex={-1}>
        <RoundLogo source={school.logo} />
      </Pressable>
      <View style={{ flex: 1 }}>
        <Pressable onPress={() => onSwitch(DisplayViewType.Unknown)} style={styles.school}>
          <Text grey numberOfLines={1}>
            {school.name}
          </Text>
        </Pressable>
        <View style={styles.homes}>
          {homes.map(({ type, name }, index) => (
            <Fragment key={type}>
              {index > 0 && <Text note>{' | '}</Text>}
              <Pressable onPress={() => onSwitch(type)} hitSlop={{ left: 6, right: 6 }} style={styles.home}>
                <Text note numberOfLines={1} style={{ color: AppColors.brand.primary }}>
                  {name}
                </Text>
              </Pressable>
            </Fragment>
          ))}
        </View>
      </View>
    </View>
  );
}

const Team = ({ team }: { team: TeamRow }) => (
  <ListItem noBorder onPress={() => NavigationService.navigateToPage(app.team.self, { id: team.teamId })}>
    <View style={styles.teamLogo}>
      <RoundLogo source={team.teamLogo} />
    </View>
    <View style={{ flex: 1 }}>
      <Text grey numberOfLines={1} style={styles.start}>
        {team.teamName}
      </Text>
      <Text note numberOfLines={1} style={styles.start}>
        {team.sportName}
      </Text>
    </View>
  </ListItem>
);

const styles = StyleSheet.create({
  profile: { alignItems: 'center', justifyContent: 'center', gap: 6, paddingHorizontal: 12 },
  profileButton: { alignSelf: 'center', minHeight: 28, borderColor: '#fff' },
  entryIcon: { width: 34, fontSize: 22, color: AppColors.textSecondary },
  line: { height: 1, backgroundColor: ThemeVariables.listBorderColor, marginVertical: 8 },
  heading: { paddingHorizontal: 12, paddingVertical: 6 },
  row: { flexDirection: 'row', alignItems: 'center', gap: 10, paddingHorizontal: 12 },
  school: { minHeight: 44, justifyContent: 'flex-end', paddingBottom: 3 },
  homes: { flexDirection: 'row', flexWrap: 'wrap' },
  home: { maxWidth: '100%', minHeight: 44 },
  teamLogo: { marginRight: 10 },
  start: { alignSelf: 'flex-start' },
});

export const LeftSideBar = connectScreen(leftSideBar, SideBar, session => ({
  isAdmin: session.isAdminInAnyNetwork,
  isOfficial: session.isOfficialCanEditInAnyNetwork,
}));
