import type { ComponentType } from 'react';
import { Routes } from '@/core/navigation/Routes';
import { AdminScreen } from '@/screens/admin/AdminScreen';
import { ManageMembersScreen } from '@/screens/admin/manageMembers/ManageMembersScreen';
import { MemberDetailsScreen } from '@/screens/admin/memberDetails/MemberDetailsScreen';
import { OfflineProblemReportDetailScreen } from '@/screens/admin/offlineProblemReportDetail/OfflineProblemReportDetailScreen';
import { OfflineProblemReportListScreen } from '@/screens/admin/offlineProblemReportList/OfflineProblemReportListScreen';
import { RegisterNetworkRequestScreen } from '@/screens/admin/registerNetworkRequest/RegisterNetworkRequestScreen';
import { ClubScreen } from '@/screens/club/ClubScreen';
import { AddMemberScreen } from '@/screens/conversation/addMember/AddMemberScreen';
import { ChatScreen } from '@/screens/conversation/chat/ChatScreen';
import { ConversationListScreen } from '@/screens/conversation/list/ConversationListScreen';
import { SearchAllScreen } from '@/screens/discover/all/SearchAllScreen';
import { SearchMemberScreen } from '@/screens/discover/member/SearchMemberScreen';
import { SearchNetworkScreen } from '@/screens/discover/network/SearchNetworkScreen';
import { SearchFitnessSessionScreen } from '@/screens/discover/session/SearchFitnessSessionScreen';
import { SearchSportScreen } from '@/screens/discover/sport/SearchSportScreen';
import { SearchTeamScreen } from '@/screens/discover/team/SearchTeamScreen';
import { FacilityDetailScreen } from '@/screens/facility/detail/FacilityDetailScreen';
import { EditAreaScreen } from '@/screens/facility/editArea/EditAreaScreen';
import { EditFacilityScreen } from '@/screens/facility/editFacility/EditFacilityScreen';
import { EditSurfaceScreen } from '@/screens/facility/editSurface/EditSurfaceScreen';
import { FacilityScreen } from '@/screens/facility/FacilityScreen';
import { GameEditAttendanceScreen } from '@/screens/game/edit/editAttendance/GameEditAttendanceScreen';
import { EditGameScoreScreen } from '@/screens/game/edit/editGameScore/EditGameScoreScreen';
import { EditJerseyNumberScreen } from '@/screens/game/edit/editJerseyNumber/EditJerseyNumberScreen';
import { EditMemberStatsScreen } from '@/screens/game/edit/editMemberStats/EditMemberStatsScreen';
import { EditStatsScreen } from '@/screens/game/edit/editStats/EditStatsScreen';
import { LiveScoreSheetScreen } from '@/screens/game/edit/liveScoreSheet/LiveScoreSheetScreen';
import { ManageRostersScreen } from '@/screens/game/edit/manageRosters/ManageRostersScreen';
import { ScanCheckInScreen } from '@/screens/game/edit/scanCheckIn/ScanCheckInScreen';
import { SwipeCardCheckInScreen as GameSwipeCardCheckInScreen } from '@/screens/game/edit/swipeCardCheckIn/SwipeCardCheckInScreen';
import { GameScreen } from '@/screens/game/GameScreen';
import { LiveViewScreen } from '@/screens/game/liveView/LiveViewScreen';
import { BackgroundTaskOverviewScreen } from '@/screens/game/offline/backgroundTaskOverview/BackgroundTaskOverviewScreen';
import { OfflineDownloadGameScreen } from '@/screens/game/offline/offlineDownloadGame/OfflineDownloadGameScreen';
import { OfflineGameHomeScreen } from '@/screens/game/offline/offlineGameHome/OfflineGameHomeScreen';
import { OfflineGameListScreen } from '@/screens/game/offline/offlineGameList/OfflineGameListScreen';
import { OfflineHomeScreen } from '@/screens/game/offline/offlineHome/OfflineHomeScreen';
import { OfflineManageHomeScreen } from '@/screens/game/offline/offlineManageHome/OfflineManageHomeScreen';
import { ReportScoreScreen } from '@/screens/game/reportScore/ReportScoreScreen';
import { IntramuralScreen } from '@/screens/intramural/IntramuralScreen';
import { EditSportEventAttendanceScreen } from '@/screens/league/editSportEventAttendance/EditSportEventAttendanceScreen';
import { EditSportEventResultScreen } from '@/screens/league/editSportEventResult/EditSportEventResultScreen';
import { JoinFreeAgentsScreen } from '@/screens/league/joinFreeAgents/JoinFreeAgentsScreen';
import { LeagueScreen } from '@/screens/league/LeagueScreen';
import { ReportEventTeamResultScreen } from '@/screens/league/reportEventTeamResult/ReportEventTeamResultScreen';
import { ScanCheckInSportEventScreen } from '@/screens/league/scanCheckInSportEvent/ScanCheckInSportEventScreen';
import { SportEventScreen } from '@/screens/league/sportEvent/SportEventScreen';
import { SwipeCardCheckInSportEventScreen } from '@/screens/league/swipeCardCheckInSportEvent/SwipeCardCheckInSportEventScreen';
import { TakeQuizScreen } from '@/screens/league/takeQuiz/TakeQuizScreen';
import { MadnessBracketScreen } from '@/screens/madness/bracket/MadnessBracketScreen';
import { MadnessDetailScreen } from '@/screens/madness/detail/MadnessDetailScreen';
import { MadnessScreen } from '@/screens/madness/MadnessScreen';
import { AboutQuelvarisScreen } from '@/screens/me/aboutQuelvaris/AboutQuelvarisScreen';
import { BarcodeScreen } from '@/screens/me/barcode/BarcodeScreen';
import { BecomeHeroScreen } from '@/screens/me/becomeHero/BecomeHeroScreen';
import { CompleteInfoScreen } from '@/screens/me/completeInfo/CompleteInfoScreen';
import { EditMembershipScreen } from '@/screens/me/editMembership/EditMembershipScreen';
import { MeScreen } from '@/screens/me/MeScreen';
import { MakePaymentScreen } from '@/screens/me/makePayment/MakePaymentScreen';
import { MembershipsScreen } from '@/screens/me/memberships/MembershipsScreen';
import { MyPaymentsScreen } from '@/screens/me/myPayments/MyPaymentsScreen';
import { MyPayPackagesScreen } from '@/screens/me/myPayPackages/MyPayPackagesScreen';
import { NotificationScreen } from '@/screens/me/notification/NotificationScreen';
import { NotificationMessageListScreen } from '@/screens/me/notificationMessageList/NotificationMessageListScreen';
import { PendingRequestsScreen } from '@/screens/me/pendingRequests/PendingRequestsScreen';
import { ResetPasswordScreen } from '@/screens/me/resetPassword/ResetPasswordScreen';
import { MeSettingScreen } from '@/screens/me/setting/MeSettingScreen';
import { SignWaiverScreen } from '@/screens/me/signWaiver/SignWaiverScreen';
import { SignWaiverPromptScreen } from '@/screens/me/signWaiverPrompt/SignWaiverPromptScreen';
import { VirtualIdCardScreen } from '@/screens/me/virtualIdCard/VirtualIdCardScreen';
import { EventsTab } from '@/screens/member/events/EventsTab';
import { HomeTab } from '@/screens/member/home/HomeTab';
import { AdminLinksScreen } from '@/screens/network/adminLinks/AdminLinksScreen';
import { CheckInByMemberIdScreen } from '@/screens/network/checkInByMemberId/CheckInByMemberIdScreen';
import { CheckInLinksScreen } from '@/screens/network/checkInLinks/CheckInLinksScreen';
import { ContactInfoScreen } from '@/screens/network/contactInfo/ContactInfoScreen';
import { FaqScreen } from '@/screens/network/faq/FaqScreen';
import { JoinNetworkScreen } from '@/screens/network/joinNetwork/JoinNetworkScreen';
import { MessageCenterScreen } from '@/screens/network/messageCenter/MessageCenterScreen';
import { MessageHistoryScreen } from '@/screens/network/messageHistory/MessageHistoryScreen';
import { MessageHistoryDetailScreen } from '@/screens/network/messageHistoryDetail/MessageHistoryDetailScreen';
import { MyNetworksScreen } from '@/screens/network/myNetworks/MyNetworksScreen';
import { NetworkScreen } from '@/screens/network/NetworkScreen';
import { ScanCodeRuleScreen } from '@/screens/network/scanCodeRule/ScanCodeRuleScreen';
import { SearchCheckInScreen } from '@/screens/network/searchCheckIn/SearchCheckInScreen';
import { SwipeCardCheckInScreen } from '@/screens/network/swipeCardCheckIn/SwipeCardCheckInScreen';
import { SwipeCardRuleScreen } from '@/screens/network/swipeCardRule/SwipeCardRuleScreen';
import { ViewMcMessageScreen } from '@/screens/network/viewMcMessage/ViewMcMessageScreen';
import { AnnouncementScreen } from '@/screens/network/widgets/announcements/AnnouncementScreen';
import { AnnouncementsScreen } from '@/screens/network/widgets/announcements/AnnouncementsScreen';
import { CustomGridScreen } from '@/screens/network/widgets/customGrid/CustomGridScreen';
import { ItemDetailScreen } from '@/screens/network/widgets/customGrid/ItemDetailScreen';
import { WeblinkModuleScreen } from '@/screens/network/widgets/weblinkModule/WeblinkModuleScreen';
import { GlobalNavigationWizardScreen } from '@/screens/network/wizard/GlobalNavigationWizardScreen';
import { PlayerScreen } from '@/screens/player/PlayerScreen';
import { BracketScreen } from '@/screens/playoff/bracket/BracketScreen';
import { ScheduleScreen } from '@/screens/playoff/schedule/ScheduleScreen';
import { addParticipantScreen } from '@/screens/sessions/addParticipant/AddParticipantPage';
import { attendanceScreen } from '@/screens/sessions/attendance/AttendancePage';
import { sessionCheckInScreen } from '@/screens/sessions/checkIn/SessionCheckInPage';
import { classScreen } from '@/screens/sessions/class/ClassPage';
import { FitnessHome } from '@/screens/sessions/fitness';
import { ReservationHome } from '@/screens/sessions/reservation';
import { sessionScreen } from '@/screens/sessions/session/SessionPage';
import { registerSessionScreen } from '@/screens/sessions/signUp/RegisterSessionPage';
import { ForgotPasswordScreen } from '@/screens/signedOut/forgotPassword/ForgotPasswordScreen';
import { NetworkSelectorScreen } from '@/screens/signedOut/networkSelector/NetworkSelectorScreen';
import { RegisterScreen } from '@/screens/signedOut/register/RegisterScreen';
import { RegisterDetailScreen } from '@/screens/signedOut/registerDetail/RegisterDetailScreen';
import { SportScreen } from '@/screens/sport/SportScreen';
import { AddPlayerScreen } from '@/screens/team/addPlayer/AddPlayerScreen';
import { AddSuspensionScreen } from '@/screens/team/addSuspension/AddSuspensionScreen';
import { ChallengeTeamScreen } from '@/screens/team/challengeTeam/ChallengeTeamScreen';
import { CreateTeamScreen } from '@/screens/team/createTeam/CreateTeamScreen';
import { DivisionPreferenceScreen } from '@/screens/team/divisionPreference/DivisionPreferenceScreen';
import { InviteMemberScreen } from '@/screens/team/inviteTeamMember/InviteMemberScreen';
import { JoinTeamScreen } from '@/screens/team/joinTeam/JoinTeamScreen';
import { MoveTeamScreen } from '@/screens/team/moveTeam/MoveTeamScreen';
import { TeamSettingScreen } from '@/screens/team/setting/TeamSettingScreen';
import { TeamScreen } from '@/screens/team/TeamScreen';
import { TeamFormsScreen } from '@/screens/team/teamForms/TeamFormsScreen';
import { TimePreferenceScreen } from '@/screens/team/timePreference/TimePreferenceScreen';
import { MainTabs } from './MainTabs';
import type { LazyRoute } from './screenOf';

export { BackgroundTaskService } from '@/offline/BackgroundTaskService';
export { forgetGamesOnSignOut, prepareOfflineStart } from '@/offline/OfflineStorageService';

const { app } = Routes;
const { network } = app.main;

/** The screen of each route. A screen's module runs when the screen first opens. */
export const SCREENS: Record<LazyRoute, () => ComponentType<any>> = {
  [app.register]: () => RegisterScreen,
  [app.registerDetail]: () => RegisterDetailScreen,
  [app.forgotPassword]: () => ForgotPasswordScreen,
  [app.networkSelector]: () => NetworkSelectorScreen,
  [app.me.resetPassword]: () => ResetPasswordScreen,
  [app.main.self]: () => MainTabs,
  [app.intramural.self]: () => IntramuralScreen,
  [app.club.self]: () => ClubScreen,
  [app.fitness.default]: () => FitnessHome,
  [app.fitness.class]: () => classScreen('fitness'),
  [app.fitness.session]: () => sessionScreen('fitness'),
  [app.fitness.registerSession]: () => registerSessionScreen('fitness'),
  [app.fitness.editAttendance]: () => attendanceScreen('fitness'),
  [app.fitness.addParticipant]: () => addParticipantScreen('fitness'),
  [app.fitness.scanCheckIn]: () => sessionCheckInScreen('fitness', 'scan'),
  [app.fitness.swipeCardCheckIn]: () => sessionCheckInScreen('fitness', 'swipe'),
  [app.reservation.default]: () => ReservationHome,
  [app.reservation.class]: () => classScreen('reservation'),
  [app.reservation.session]: () => sessionScreen('reservation'),
  [app.reservation.registerSession]: () => registerSessionScreen('reservation'),
  [app.reservation.editAttendance]: () => attendanceScreen('reservation'),
  [app.reservation.addParticipant]: () => addParticipantScreen('reservation'),
  [app.reservation.scanCheckIn]: () => sessionCheckInScreen('reservation', 'scan'),
  [app.reservation.swipeCardCheckIn]: () => sessionCheckInScreen('reservation', 'swipe'),
  [app.sport.self]: () => SportScreen,
  [app.facility.self]: () => FacilityScreen,
  [app.facility.editFacility]: () => EditFacilityScreen,
  [app.facility.editArea]: () => EditAreaScreen,
  [app.facility.editSurface]: () => EditSurfaceScreen,
  [network.facilityDetail]: () => FacilityDetailScreen,
  [app.league.editSportEventAttendance]: () => EditSportEventAttendanceScreen,
  [app.league.editSportEventResult]: () => EditSportEventResultScreen,
  [app.team.reportEventTeamResult]: () => ReportEventTeamResultScreen,
  [app.league.self]: () => LeagueScreen,
  [app.league.joinFreeAgents]: () => JoinFreeAgentsScreen,
  [app.team.self]: () => TeamScreen,
  [app.team.setting]: () => TeamSettingScreen,
  [app.team.addSuspension]: () => AddSuspensionScreen,
  [app.team.moveTeam]: () => MoveTeamScreen,
  [app.teamDivisionPreference]: () => DivisionPreferenceScreen,
  [app.team.teamForms]: () => TeamFormsScreen,
  [app.team.challengeTeam]: () => ChallengeTeamScreen,
  [app.teamTimePreference]: () => TimePreferenceScreen,
  [app.game.liveView]: () => LiveViewScreen,
  [app.game.reportScore]: () => ReportScoreScreen,
  [app.game.self]: () => GameScreen,
  [app.league.scanCheckInSportEvent]: () => ScanCheckInSportEventScreen,
  [app.league.swipeCardCheckInSportEvent]: () => SwipeCardCheckInSportEventScreen,
  [app.league.sportEvent]: () => SportEventScreen,
  [app.takeQuiz]: () => TakeQuizScreen,
  [app.globalNavigationWizard]: () => GlobalNavigationWizardScreen,
  [app.createTeam]: () => CreateTeamScreen,
  [app.joinTeam]: () => JoinTeamScreen,
  [app.inviteTeamMember]: () => InviteMemberScreen,
  [app.team.addPlayer]: () => AddPlayerScreen,
  [app.joinNetwork]: () => JoinNetworkScreen,
  [network.myNetworks]: () => MyNetworksScreen,
  [network.contactInfo]: () => ContactInfoScreen,
  [network.faq]: () => FaqScreen,
  [network.adminLinks]: () => AdminLinksScreen,
  [network.checkInLinks]: () => CheckInLinksScreen,
  [network.searchCheckIn]: () => SearchCheckInScreen,
  [network.swipeCardCheckIn]: () => SwipeCardCheckInScreen,
  [network.checkInByMemberId]: () => CheckInByMemberIdScreen,
  [network.swipeCardRule]: () => SwipeCardRuleScreen,
  [network.scanCodeRule]: () => ScanCodeRuleScreen,
  [network.messageCenter]: () => MessageCenterScreen,
  [network.messageHistory]: () => MessageHistoryScreen,
  [network.messageHistoryDetail]: () => MessageHistoryDetailScreen,
  [network.viewMcMessage]: () => ViewMcMessageScreen,
  [network.widgets.customGrid.self]: () => CustomGridScreen,
  [network.widgets.customGrid.itemDetail]: () => ItemDetailScreen,
  [network.widgets.announcements.self]: () => AnnouncementsScreen,
  [network.widgets.announcements.detail]: () => AnnouncementScreen,
  [network.widgets.weblinkModule.self]: () => WeblinkModuleScreen,
  [app.me.self]: () => MeScreen,
  [app.me.setting]: () => MeSettingScreen,
  [app.me.notification]: () => NotificationScreen,
  [app.me.notificationMessageList]: () => NotificationMessageListScreen,
  [app.me.pendingRequests]: () => PendingRequestsScreen,
  [app.me.virtualIdCard]: () => VirtualIdCardScreen,
  [app.me.barcode]: () => BarcodeScreen,
  [app.me.completeInfo]: () => CompleteInfoScreen,
  [app.me.signWaiver]: () => SignWaiverScreen,
  [app.me.signWaiverPrompt]: () => SignWaiverPromptScreen,
  [app.me.makePayment]: () => MakePaymentScreen,
  [app.me.myPayPackages]: () => MyPayPackagesScreen,
  [app.me.myPayments]: () => MyPaymentsScreen,
  [app.me.becomeHero]: () => BecomeHeroScreen,
  [app.me.memberships]: () => MembershipsScreen,
  [app.me.editMembership]: () => EditMembershipScreen,
  [app.madness.self]: () => MadnessScreen,
  [app.madness.detail]: () => MadnessDetailScreen,
  [app.madness.bracket]: () => MadnessBracketScreen,
  [app.liveScoreSheet]: () => LiveScoreSheetScreen,
  [app.editGameScore]: () => EditGameScoreScreen,
  [app.game.manageRosters]: () => ManageRostersScreen,
  [app.game.editAttendance]: () => GameEditAttendanceScreen,
  [app.game.editJerseyNumber]: () => EditJerseyNumberScreen,
  [app.game.scanCheckIn]: () => ScanCheckInScreen,
  [app.game.swipeCardCheckIn]: () => GameSwipeCardCheckInScreen,
  [app.game.editStats]: () => EditStatsScreen,
  [app.game.editMemberStats]: () => EditMemberStatsScreen,
  [app.offlineHome]: () => OfflineHomeScreen,
  [app.offlineManageHome]: () => OfflineManageHomeScreen,
  [app.offlineGameList]: () => OfflineGameListScreen,
  [app.offlineDownloadGame]: () => OfflineDownloadGameScreen,
  [app.offlineGameHome]: () => OfflineGameHomeScreen,
  [app.backgroundTaskOverview]: () => BackgroundTaskOverviewScreen,
  [app.conversation.list]: () => ConversationListScreen,
  [app.conversation.chat]: () => ChatScreen,
  [app.conversation.addMember]: () => AddMemberScreen,
  [app.playoff.bracket]: () => BracketScreen,
  [app.playoff.schedule]: () => ScheduleScreen,
  [app.aboutQuelvaris]: () => AboutQuelvarisScreen,
  [app.admin.self]: () => AdminScreen,
  [app.admin.manageMembers]: () => ManageMembersScreen,
  [app.admin.memberDetails]: () => MemberDetailsScreen,
  [app.admin.offlineProblemReportList]: () => OfflineProblemReportListScreen,
  [app.admin.offlineProblemReportDetail]: () => OfflineProblemReportDetailScreen,
  [app.admin.registerNetworkRequest]: () => RegisterNetworkRequestScreen,
  [app.main.home]: () => HomeTab,
  [app.main.event]: () => EventsTab,
  [network.self]: () => NetworkScreen,
  [app.main.player]: () => PlayerScreen,
  [app.discover.searchAll]: () => SearchAllScreen,
  [app.discover.searchMember]: () => SearchMemberScreen,
  [app.discover.searchTeam]: () => SearchTeamScreen,
  [app.discover.searchNetwork]: () => SearchNetworkScreen,
  [app.discover.searchSport]: () => SearchSportScreen,
  [app.discover.searchFitnessSession]: () => SearchFitnessSessionScreen,
};
