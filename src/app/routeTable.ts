import type { ComponentType } from 'react';
import { Platform } from 'react-native';
import { TAB_ROUTES } from '@/core/navigation/NavigationService';
import { type RouteName, Routes } from '@/core/navigation/Routes';
import { lazyScreen, type ScreenModule } from './lazyScreen';

const { app } = Routes;
const { network } = app.main;

/** The pages that the app can start with come with it. */
const FIRST_SCREENS: Record<string, () => ComponentType<any>> = {
  [app.splash]: () => require('@/screens/splash/SplashScreen').SplashScreen,
  [app.login]: () => require('@/screens/login/LoginScreen').LoginScreen,
};

/** Names that no page answers; opening one does nothing. */
type Unanswered =
  typeof app.self | typeof app.main.dashboard | typeof app.main.discover | typeof app.discover.searchHome;
type LaterRoute = Exclude<RouteName, Unanswered | typeof app.splash | typeof app.login>;

/** Which screen answers each route. In the browser each is a bundle of its own, loaded when the screen first opens. */
const SCREENS: Record<LaterRoute, () => Promise<ScreenModule>> = {
  [app.register]: () => import('@/screens/register/RegisterScreen'),
  [app.registerDetail]: () => import('@/screens/registerDetail/RegisterDetailScreen'),
  [app.forgotPassword]: () => import('@/screens/forgotPassword/ForgotPasswordScreen'),
  [app.networkSelector]: () => import('@/screens/networkSelector/NetworkSelectorScreen'),
  [app.me.resetPassword]: () => import('@/screens/me/resetPassword/ResetPasswordScreen'),
  [app.main.self]: () => import('./MainTabs'),
  [app.intramural.self]: () => import('@/screens/intramural/default/IntramuralDefaultScreen'),
  [app.club.self]: () => import('@/screens/club/default/ClubDefaultScreen'),
  [app.fitness.default]: () => import('@/screens/fitness/default/FitnessDefaultScreen'),
  [app.fitness.class]: () => import('@/screens/fitness/class/ClassScreen'),
  [app.fitness.session]: () => import('@/screens/fitness/session/SessionScreen'),
  [app.fitness.registerSession]: () => import('@/screens/fitness/registerSession/RegisterSessionScreen'),
  [app.fitness.editAttendance]: () => import('@/screens/fitness/editAttendance/EditAttendanceScreen'),
  [app.fitness.addParticipant]: () => import('@/screens/fitness/addParticipant/AddParticipantScreen'),
  [app.fitness.scanCheckIn]: () => import('@/screens/fitness/scanCheckIn/ScanCheckInScreen'),
  [app.fitness.swipeCardCheckIn]: () => import('@/screens/fitness/swipeCardCheckIn/SwipeCardCheckInScreen'),
  [app.reservation.default]: () => import('@/screens/reservation/default/ReservationDefaultScreen'),
  [app.reservation.class]: () => import('@/screens/reservation/class/ClassScreen'),
  [app.reservation.session]: () => import('@/screens/reservation/session/SessionScreen'),
  [app.reservation.registerSession]: () => import('@/screens/reservation/registerSession/RegisterSessionScreen'),
  [app.reservation.editAttendance]: () => import('@/screens/reservation/editAttendance/EditAttendanceScreen'),
  [app.reservation.addParticipant]: () => import('@/screens/reservation/addParticipant/AddParticipantScreen'),
  [app.reservation.scanCheckIn]: () => import('@/screens/reservation/scanCheckIn/ScanCheckInScreen'),
  [app.reservation.swipeCardCheckIn]: () => import('@/screens/reservation/swipeCardCheckIn/SwipeCardCheckInScreen'),
  [app.sport.self]: () => import('@/screens/sport/default/SportDefaultScreen'),
  [app.facility.self]: () => import('@/screens/facility/default/FacilityDefaultScreen'),
  [app.facility.editFacility]: () => import('@/screens/facility/editFacility/EditFacilityScreen'),
  [app.facility.editArea]: () => import('@/screens/facility/editArea/EditAreaScreen'),
  [app.facility.editSurface]: () => import('@/screens/facility/editSurface/EditSurfaceScreen'),
  [network.facilityDetail]: () => import('@/screens/facility/detail/FacilityDetailScreen'),
  [app.league.editSportEventAttendance]: () =>
    import('@/screens/league/editSportEventAttendance/EditSportEventAttendanceScreen'),
  [app.league.editSportEventResult]: () => import('@/screens/league/editSportEventResult/EditSportEventResultScreen'),
  [app.team.reportEventTeamResult]: () => import('@/screens/team/reportEventTeamResult/ReportEventTeamResultScreen'),
  [app.league.self]: () => import('@/screens/league/default/LeagueDefaultScreen'),
  [app.league.joinFreeAgents]: () => import('@/screens/league/joinFreeAgents/JoinFreeAgentsScreen'),
  [app.team.self]: () => import('@/screens/team/default/TeamDefaultScreen'),
  [app.team.setting]: () => import('@/screens/team/setting/TeamSettingScreen'),
  [app.team.addSuspension]: () => import('@/screens/team/addSuspension/AddSuspensionScreen'),
  [app.team.moveTeam]: () => import('@/screens/team/moveTeam/MoveTeamScreen'),
  [app.teamDivisionPreference]: () => import('@/screens/team/divisionPreference/DivisionPreferenceScreen'),
  [app.team.teamForms]: () => import('@/screens/team/teamForms/TeamFormsScreen'),
  [app.team.challengeTeam]: () => import('@/screens/team/challengeTeam/ChallengeTeamScreen'),
  [app.teamTimePreference]: () => import('@/screens/team/timePreference/TimePreferenceScreen'),
  [app.game.liveView]: () => import('@/screens/game/liveView/LiveViewScreen'),
  [app.game.reportScore]: () => import('@/screens/game/reportScore/ReportScoreScreen'),
  [app.game.self]: () => import('@/screens/game/default/GameDefaultScreen'),
  [app.league.scanCheckInSportEvent]: () =>
    import('@/screens/league/scanCheckInSportEvent/ScanCheckInSportEventScreen'),
  [app.league.swipeCardCheckInSportEvent]: () =>
    import('@/screens/league/swipeCardCheckInSportEvent/SwipeCardCheckInSportEventScreen'),
  [app.league.sportEvent]: () => import('@/screens/league/sportEvent/SportEventScreen'),
  [app.takeQuiz]: () => import('@/screens/league/takeQuiz/TakeQuizScreen'),
  [app.globalNavigationWizard]: () => import('@/screens/network/wizard/GlobalNavigationWizardScreen'),
  [app.createTeam]: () => import('@/screens/team/createTeam/CreateTeamScreen'),
  [app.joinTeam]: () => import('@/screens/team/joinTeam/JoinTeamScreen'),
  [app.inviteTeamMember]: () => import('@/screens/team/inviteTeamMember/InviteMemberScreen'),
  [app.team.addPlayer]: () => import('@/screens/team/addPlayer/AddPlayerScreen'),
  [app.joinNetwork]: () => import('@/screens/network/joinNetwork/JoinNetworkScreen'),
  [network.myNetworks]: () => import('@/screens/network/myNetworks/MyNetworksScreen'),
  [network.contactInfo]: () => import('@/screens/network/contactInfo/ContactInfoScreen'),
  [network.faq]: () => import('@/screens/network/faq/FaqScreen'),
  [network.adminLinks]: () => import('@/screens/network/adminLinks/AdminLinksScreen'),
  [network.checkInLinks]: () => import('@/screens/network/checkInLinks/CheckInLinksScreen'),
  [network.searchCheckIn]: () => import('@/screens/network/searchCheckIn/SearchCheckInScreen'),
  [network.swipeCardCheckIn]: () => import('@/screens/network/swipeCardCheckIn/SwipeCardCheckInScreen'),
  [network.checkInByMemberId]: () => import('@/screens/network/checkInByMemberId/CheckInByMemberIdScreen'),
  [network.swipeCardRule]: () => import('@/screens/network/swipeCardRule/SwipeCardRuleScreen'),
  [network.scanCodeRule]: () => import('@/screens/network/scanCodeRule/ScanCodeRuleScreen'),
  [network.messageCenter]: () => import('@/screens/network/messageCenter/MessageCenterScreen'),
  [network.messageHistory]: () => import('@/screens/network/messageHistory/MessageHistoryScreen'),
  [network.messageHistoryDetail]: () => import('@/screens/network/messageHistoryDetail/MessageHistoryDetailScreen'),
  [network.viewMcMessage]: () => import('@/screens/network/viewMcMessage/ViewMcMessageScreen'),
  [network.widgets.customGrid.self]: () => import('@/screens/network/widgets/customGrid/CustomGridDefaultScreen'),
  [network.widgets.customGrid.itemDetail]: () => import('@/screens/network/widgets/customGrid/ItemDetailScreen'),
  [network.widgets.announcements.self]: () =>
    import('@/screens/network/widgets/announcements/AnnouncementsDefaultScreen'),
  [network.widgets.announcements.detail]: () =>
    import('@/screens/network/widgets/announcements/AnnouncementsDetailScreen'),
  [network.widgets.weblinkModule.self]: () =>
    import('@/screens/network/widgets/weblinkmodule/WeblinkModuleDefaultScreen'),
  [app.me.self]: () => import('@/screens/me/default/MeDefaultScreen'),
  [app.me.setting]: () => import('@/screens/me/setting/MeSettingScreen'),
  [app.me.notification]: () => import('@/screens/me/notification/NotificationScreen'),
  [app.me.notificationMessageList]: () => import('@/screens/me/notificationMessageList/NotificationMessageListScreen'),
  [app.me.pendingRequests]: () => import('@/screens/me/pendingRequests/PendingRequestsScreen'),
  [app.me.virtualIdCard]: () => import('@/screens/me/virtualIdCard/VirtualIdCardScreen'),
  [app.me.barcode]: () => import('@/screens/me/barcode/BarcodeScreen'),
  [app.me.completeInfo]: () => import('@/screens/me/completeInfo/CompleteInfoScreen'),
  [app.me.signWaiver]: () => import('@/screens/me/signWaiver/SignWaiverScreen'),
  [app.me.signWaiverPrompt]: () => import('@/screens/me/signWaiverPrompt/SignWaiverPromptScreen'),
  [app.me.makePayment]: () => import('@/screens/me/makePayment/MakePaymentScreen'),
  [app.me.myPayPackages]: () => import('@/screens/me/myPayPackages/MyPayPackagesScreen'),
  [app.me.myPayments]: () => import('@/screens/me/myPayments/MyPaymentsScreen'),
  [app.me.becomeHero]: () => import('@/screens/me/becomeHero/BecomeHeroScreen'),
  [app.me.memberships]: () => import('@/screens/me/memberships/MembershipsScreen'),
  [app.me.editMembership]: () => import('@/screens/me/editMembership/EditMembershipScreen'),
  [app.madness.self]: () => import('@/screens/madness/default/MadnessDefaultScreen'),
  [app.madness.detail]: () => import('@/screens/madness/detail/MadnessDetailScreen'),
  [app.madness.bracket]: () => import('@/screens/madness/bracket/MadnessBracketScreen'),
  [app.liveScoreSheet]: () => import('@/screens/gameEdit/liveScoreSheet/LiveScoreSheetScreen'),
  [app.editGameScore]: () => import('@/screens/gameEdit/editGameScore/EditGameScoreScreen'),
  [app.game.manageRosters]: () => import('@/screens/gameEdit/manageRosters/ManageRostersScreen'),
  [app.game.editAttendance]: () => import('@/screens/gameEdit/editAttendance/GameEditAttendanceScreen'),
  [app.game.editJerseyNumber]: () => import('@/screens/gameEdit/editJerseyNumber/EditJerseyNumberScreen'),
  [app.game.scanCheckIn]: () => import('@/screens/gameEdit/scanCheckIn/ScanCheckInScreen'),
  [app.game.swipeCardCheckIn]: () => import('@/screens/gameEdit/swipeCardCheckIn/SwipeCardCheckInScreen'),
  [app.game.editStats]: () => import('@/screens/gameEdit/editStats/EditStatsScreen'),
  [app.game.editMemberStats]: () => import('@/screens/gameEdit/editMemberStats/EditMemberStatsScreen'),
  [app.offlineHome]: () => import('@/screens/offline/offlineHome/OfflineHomeScreen'),
  [app.offlineManageHome]: () => import('@/screens/offline/offlineManageHome/OfflineManageHomeScreen'),
  [app.offlineGameList]: () => import('@/screens/offline/offlineGameList/OfflineGameListScreen'),
  [app.offlineDownloadGame]: () => import('@/screens/offline/offlineDownloadGame/OfflineDownloadGameScreen'),
  [app.offlineGameHome]: () => import('@/screens/offline/offlineGameHome/OfflineGameHomeScreen'),
  [app.backgroundTaskOverview]: () => import('@/screens/offline/backgroundTaskOverview/BackgroundTaskOverviewScreen'),
  [app.conversation.list]: () => import('@/screens/conversation/list/ListScreen'),
  [app.conversation.chat]: () => import('@/screens/conversation/chat/ChatScreen'),
  [app.conversation.addMember]: () => import('@/screens/conversation/addMember/AddMemberScreen'),
  [app.playoff.bracket]: () => import('@/screens/playoff/bracket/BracketScreen'),
  [app.playoff.schedule]: () => import('@/screens/playoff/schedule/ScheduleScreen'),
  [app.aboutQuelvaris]: () => import('@/screens/me/aboutQuelvaris/AboutQuelvarisScreen'),
  [app.admin.self]: () => import('@/screens/admin/self/AdminDefaultScreen'),
  [app.admin.manageMembers]: () => import('@/screens/admin/manageMembers/ManageMembersScreen'),
  [app.admin.memberDetails]: () => import('@/screens/admin/memberDetails/MemberDetailsScreen'),
  [app.admin.offlineProblemReportList]: () =>
    import('@/screens/admin/offlineProblemReportList/OfflineProblemReportListScreen'),
  [app.admin.offlineProblemReportDetail]: () =>
    import('@/screens/admin/offlineProblemReportDetail/OfflineProblemReportDetailScreen'),
  [app.admin.registerNetworkRequest]: () =>
    import('@/screens/admin/registerNetworkRequest/RegisterNetworkRequestScreen'),
  [app.main.home]: () => import('@/screens/member/default/MemberDefaultScreen'),
  [app.main.event]: () => import('@/screens/member/games/GamesScreen'),
  [network.self]: () => import('@/screens/network/default/NetworkDefaultScreen'),
  [app.main.player]: () => import('@/screens/player/PlayerScreen'),
  [app.discover.searchAll]: () => import('@/screens/discover/all/SearchAllScreen'),
  [app.discover.searchMember]: () => import('@/screens/discover/member/SearchMemberScreen'),
  [app.discover.searchTeam]: () => import('@/screens/discover/team/SearchTeamScreen'),
  [app.discover.searchNetwork]: () => import('@/screens/discover/network/SearchNetworkScreen'),
  [app.discover.searchSport]: () => import('@/screens/discover/sport/SearchSportScreen'),
  [app.discover.searchFitnessSession]: () => import('@/screens/discover/session/SearchFitnessSessionScreen'),
};

/** Every route of the stack, the splash first. */
export const STACK_ROUTES = [...Object.keys(FIRST_SCREENS), ...Object.keys(SCREENS)].filter(
  name => !TAB_ROUTES.includes(name),
);

/** The tabs open at a tap; games are run without reception, where a browser could not fetch these pages any more. */
const PAGES_TO_KEEP: LaterRoute[] = [
  app.main.home,
  app.main.event,
  network.self,
  app.conversation.list,
  app.me.self,
  app.offlineHome,
  app.offlineGameList,
  app.offlineDownloadGame,
  app.offlineGameHome,
  app.offlineManageHome,
  app.backgroundTaskOverview,
  app.liveScoreSheet,
  app.editGameScore,
  ...Object.values(app.game),
];

export function preloadPages(): void {
  if (Platform.OS !== 'web') return;
  for (const name of PAGES_TO_KEEP) SCREENS[name]().catch(() => {}); // asked for again when the page opens
}

const screens = new Map<string, ComponentType<any>>();

/** How the navigator gets a route's screen, which is the same one every time. */
export const screenOf = (name: string) => (): ComponentType<any> => {
  const screen = screens.get(name) ?? FIRST_SCREENS[name]?.() ?? lazyScreen(SCREENS[name as LaterRoute]);
  screens.set(name, screen);
  return screen;
};
