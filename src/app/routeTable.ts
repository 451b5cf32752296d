import type { ComponentType } from 'react';
import { Routes } from '@/core/navigation/Routes';
import type { LaterRoute } from './screenOf';

const { app } = Routes;
const { network } = app.main;

/** Which screen answers each route. A screen runs when it first opens. */
export const SCREENS: Record<LaterRoute, () => ComponentType<any>> = {
  [app.register]: () => require('@/screens/signedOut/register/RegisterScreen').RegisterScreen,
  [app.registerDetail]: () => require('@/screens/signedOut/registerDetail/RegisterDetailScreen').RegisterDetailScreen,
  [app.forgotPassword]: () => require('@/screens/signedOut/forgotPassword/ForgotPasswordScreen').ForgotPasswordScreen,
  [app.networkSelector]: () =>
    require('@/screens/signedOut/networkSelector/NetworkSelectorScreen').NetworkSelectorScreen,
  [app.me.resetPassword]: () => require('@/screens/me/resetPassword/ResetPasswordScreen').ResetPasswordScreen,
  [app.main.self]: () => require('./MainTabs').MainTabs,
  [app.intramural.self]: () => require('@/screens/intramural/IntramuralScreen').IntramuralScreen,
  [app.club.self]: () => require('@/screens/club/ClubScreen').ClubScreen,
  [app.fitness.default]: () => require('@/screens/sessions/fitness').FitnessHome,
  [app.fitness.class]: () => require('@/screens/sessions/class/ClassPage').classScreen('fitness'),
  [app.fitness.session]: () => require('@/screens/sessions/session/SessionPage').sessionScreen('fitness'),
  [app.fitness.registerSession]: () =>
    require('@/screens/sessions/signUp/RegisterSessionPage').registerSessionScreen('fitness'),
  [app.fitness.editAttendance]: () =>
    require('@/screens/sessions/attendance/AttendancePage').attendanceScreen('fitness'),
  [app.fitness.addParticipant]: () =>
    require('@/screens/sessions/addParticipant/AddParticipantPage').addParticipantScreen('fitness'),
  [app.fitness.scanCheckIn]: () =>
    require('@/screens/sessions/checkIn/SessionCheckInPage').sessionCheckInScreen('fitness', 'scan'),
  [app.fitness.swipeCardCheckIn]: () =>
    require('@/screens/sessions/checkIn/SessionCheckInPage').sessionCheckInScreen('fitness', 'swipe'),
  [app.reservation.default]: () => require('@/screens/sessions/reservation').ReservationHome,
  [app.reservation.class]: () => require('@/screens/sessions/class/ClassPage').classScreen('reservation'),
  [app.reservation.session]: () => require('@/screens/sessions/session/SessionPage').sessionScreen('reservation'),
  [app.reservation.registerSession]: () =>
    require('@/screens/sessions/signUp/RegisterSessionPage').registerSessionScreen('reservation'),
  [app.reservation.editAttendance]: () =>
    require('@/screens/sessions/attendance/AttendancePage').attendanceScreen('reservation'),
  [app.reservation.addParticipant]: () =>
    require('@/screens/sessions/addParticipant/AddParticipantPage').addParticipantScreen('reservation'),
  [app.reservation.scanCheckIn]: () =>
    require('@/screens/sessions/checkIn/SessionCheckInPage').sessionCheckInScreen('reservation', 'scan'),
  [app.reservation.swipeCardCheckIn]: () =>
    require('@/screens/sessions/checkIn/SessionCheckInPage').sessionCheckInScreen('reservation', 'swipe'),
  [app.sport.self]: () => require('@/screens/sport/SportScreen').SportScreen,
  [app.facility.self]: () => require('@/screens/facility/FacilityScreen').FacilityScreen,
  [app.facility.editFacility]: () => require('@/screens/facility/editFacility/EditFacilityScreen').EditFacilityScreen,
  [app.facility.editArea]: () => require('@/screens/facility/editArea/EditAreaScreen').EditAreaScreen,
  [app.facility.editSurface]: () => require('@/screens/facility/editSurface/EditSurfaceScreen').EditSurfaceScreen,
  [network.facilityDetail]: () => require('@/screens/facility/detail/FacilityDetailScreen').FacilityDetailScreen,
  [app.league.editSportEventAttendance]: () =>
    require('@/screens/league/editSportEventAttendance/EditSportEventAttendanceScreen').EditSportEventAttendanceScreen,
  [app.league.editSportEventResult]: () =>
    require('@/screens/league/editSportEventResult/EditSportEventResultScreen').EditSportEventResultScreen,
  [app.team.reportEventTeamResult]: () =>
    require('@/screens/league/reportEventTeamResult/ReportEventTeamResultScreen').ReportEventTeamResultScreen,
  [app.league.self]: () => require('@/screens/league/LeagueScreen').LeagueScreen,
  [app.league.joinFreeAgents]: () =>
    require('@/screens/league/joinFreeAgents/JoinFreeAgentsScreen').JoinFreeAgentsScreen,
  [app.team.self]: () => require('@/screens/team/TeamScreen').TeamScreen,
  [app.team.setting]: () => require('@/screens/team/setting/TeamSettingScreen').TeamSettingScreen,
  [app.team.addSuspension]: () => require('@/screens/team/addSuspension/AddSuspensionScreen').AddSuspensionScreen,
  [app.team.moveTeam]: () => require('@/screens/team/moveTeam/MoveTeamScreen').MoveTeamScreen,
  [app.teamDivisionPreference]: () =>
    require('@/screens/team/divisionPreference/DivisionPreferenceScreen').DivisionPreferenceScreen,
  [app.team.teamForms]: () => require('@/screens/team/teamForms/TeamFormsScreen').TeamFormsScreen,
  [app.team.challengeTeam]: () => require('@/screens/team/challengeTeam/ChallengeTeamScreen').ChallengeTeamScreen,
  [app.teamTimePreference]: () => require('@/screens/team/timePreference/TimePreferenceScreen').TimePreferenceScreen,
  [app.game.liveView]: () => require('@/screens/game/liveView/LiveViewScreen').LiveViewScreen,
  [app.game.reportScore]: () => require('@/screens/game/reportScore/ReportScoreScreen').ReportScoreScreen,
  [app.game.self]: () => require('@/screens/game/GameScreen').GameScreen,
  [app.league.scanCheckInSportEvent]: () =>
    require('@/screens/league/scanCheckInSportEvent/ScanCheckInSportEventScreen').ScanCheckInSportEventScreen,
  [app.league.swipeCardCheckInSportEvent]: () =>
    require('@/screens/league/swipeCardCheckInSportEvent/SwipeCardCheckInSportEventScreen')
      .SwipeCardCheckInSportEventScreen,
  [app.league.sportEvent]: () => require('@/screens/league/sportEvent/SportEventScreen').SportEventScreen,
  [app.takeQuiz]: () => require('@/screens/league/takeQuiz/TakeQuizScreen').TakeQuizScreen,
  [app.globalNavigationWizard]: () =>
    require('@/screens/network/wizard/GlobalNavigationWizardScreen').GlobalNavigationWizardScreen,
  [app.createTeam]: () => require('@/screens/team/createTeam/CreateTeamScreen').CreateTeamScreen,
  [app.joinTeam]: () => require('@/screens/team/joinTeam/JoinTeamScreen').JoinTeamScreen,
  [app.inviteTeamMember]: () => require('@/screens/team/inviteTeamMember/InviteMemberScreen').InviteMemberScreen,
  [app.team.addPlayer]: () => require('@/screens/team/addPlayer/AddPlayerScreen').AddPlayerScreen,
  [app.joinNetwork]: () => require('@/screens/network/joinNetwork/JoinNetworkScreen').JoinNetworkScreen,
  [network.myNetworks]: () => require('@/screens/network/myNetworks/MyNetworksScreen').MyNetworksScreen,
  [network.contactInfo]: () => require('@/screens/network/contactInfo/ContactInfoScreen').ContactInfoScreen,
  [network.faq]: () => require('@/screens/network/faq/FaqScreen').FaqScreen,
  [network.adminLinks]: () => require('@/screens/network/adminLinks/AdminLinksScreen').AdminLinksScreen,
  [network.checkInLinks]: () => require('@/screens/network/checkInLinks/CheckInLinksScreen').CheckInLinksScreen,
  [network.searchCheckIn]: () => require('@/screens/network/searchCheckIn/SearchCheckInScreen').SearchCheckInScreen,
  [network.swipeCardCheckIn]: () =>
    require('@/screens/network/swipeCardCheckIn/SwipeCardCheckInScreen').SwipeCardCheckInScreen,
  [network.checkInByMemberId]: () =>
    require('@/screens/network/checkInByMemberId/CheckInByMemberIdScreen').CheckInByMemberIdScreen,
  [network.swipeCardRule]: () => require('@/screens/network/swipeCardRule/SwipeCardRuleScreen').SwipeCardRuleScreen,
  [network.scanCodeRule]: () => require('@/screens/network/scanCodeRule/ScanCodeRuleScreen').ScanCodeRuleScreen,
  [network.messageCenter]: () => require('@/screens/network/messageCenter/MessageCenterScreen').MessageCenterScreen,
  [network.messageHistory]: () => require('@/screens/network/messageHistory/MessageHistoryScreen').MessageHistoryScreen,
  [network.messageHistoryDetail]: () =>
    require('@/screens/network/messageHistoryDetail/MessageHistoryDetailScreen').MessageHistoryDetailScreen,
  [network.viewMcMessage]: () => require('@/screens/network/viewMcMessage/ViewMcMessageScreen').ViewMcMessageScreen,
  [network.widgets.customGrid.self]: () =>
    require('@/screens/network/widgets/customGrid/CustomGridScreen').CustomGridScreen,
  [network.widgets.customGrid.itemDetail]: () =>
    require('@/screens/network/widgets/customGrid/ItemDetailScreen').ItemDetailScreen,
  [network.widgets.announcements.self]: () =>
    require('@/screens/network/widgets/announcements/AnnouncementsScreen').AnnouncementsScreen,
  [network.widgets.announcements.detail]: () =>
    require('@/screens/network/widgets/announcements/AnnouncementScreen').AnnouncementScreen,
  [network.widgets.weblinkModule.self]: () =>
    require('@/screens/network/widgets/weblinkModule/WeblinkModuleScreen').WeblinkModuleScreen,
  [app.me.self]: () => require('@/screens/me/MeScreen').MeScreen,
  [app.me.setting]: () => require('@/screens/me/setting/MeSettingScreen').MeSettingScreen,
  [app.me.notification]: () => require('@/screens/me/notification/NotificationScreen').NotificationScreen,
  [app.me.notificationMessageList]: () =>
    require('@/screens/me/notificationMessageList/NotificationMessageListScreen').NotificationMessageListScreen,
  [app.me.pendingRequests]: () => require('@/screens/me/pendingRequests/PendingRequestsScreen').PendingRequestsScreen,
  [app.me.virtualIdCard]: () => require('@/screens/me/virtualIdCard/VirtualIdCardScreen').VirtualIdCardScreen,
  [app.me.barcode]: () => require('@/screens/me/barcode/BarcodeScreen').BarcodeScreen,
  [app.me.completeInfo]: () => require('@/screens/me/completeInfo/CompleteInfoScreen').CompleteInfoScreen,
  [app.me.signWaiver]: () => require('@/screens/me/signWaiver/SignWaiverScreen').SignWaiverScreen,
  [app.me.signWaiverPrompt]: () =>
    require('@/screens/me/signWaiverPrompt/SignWaiverPromptScreen').SignWaiverPromptScreen,
  [app.me.makePayment]: () => require('@/screens/me/makePayment/MakePaymentScreen').MakePaymentScreen,
  [app.me.myPayPackages]: () => require('@/screens/me/myPayPackages/MyPayPackagesScreen').MyPayPackagesScreen,
  [app.me.myPayments]: () => require('@/screens/me/myPayments/MyPaymentsScreen').MyPaymentsScreen,
  [app.me.becomeHero]: () => require('@/screens/me/becomeHero/BecomeHeroScreen').BecomeHeroScreen,
  [app.me.memberships]: () => require('@/screens/me/memberships/MembershipsScreen').MembershipsScreen,
  [app.me.editMembership]: () => require('@/screens/me/editMembership/EditMembershipScreen').EditMembershipScreen,
  [app.madness.self]: () => require('@/screens/madness/MadnessScreen').MadnessScreen,
  [app.madness.detail]: () => require('@/screens/madness/detail/MadnessDetailScreen').MadnessDetailScreen,
  [app.madness.bracket]: () => require('@/screens/madness/bracket/MadnessBracketScreen').MadnessBracketScreen,
  [app.liveScoreSheet]: () => require('@/screens/game/edit/liveScoreSheet/LiveScoreSheetScreen').LiveScoreSheetScreen,
  [app.editGameScore]: () => require('@/screens/game/edit/editGameScore/EditGameScoreScreen').EditGameScoreScreen,
  [app.game.manageRosters]: () => require('@/screens/game/edit/manageRosters/ManageRostersScreen').ManageRostersScreen,
  [app.game.editAttendance]: () =>
    require('@/screens/game/edit/editAttendance/GameEditAttendanceScreen').GameEditAttendanceScreen,
  [app.game.editJerseyNumber]: () =>
    require('@/screens/game/edit/editJerseyNumber/EditJerseyNumberScreen').EditJerseyNumberScreen,
  [app.game.scanCheckIn]: () => require('@/screens/game/edit/scanCheckIn/ScanCheckInScreen').ScanCheckInScreen,
  [app.game.swipeCardCheckIn]: () =>
    require('@/screens/game/edit/swipeCardCheckIn/SwipeCardCheckInScreen').SwipeCardCheckInScreen,
  [app.game.editStats]: () => require('@/screens/game/edit/editStats/EditStatsScreen').EditStatsScreen,
  [app.game.editMemberStats]: () =>
    require('@/screens/game/edit/editMemberStats/EditMemberStatsScreen').EditMemberStatsScreen,
  [app.offlineHome]: () => require('@/screens/game/offline/offlineHome/OfflineHomeScreen').OfflineHomeScreen,
  [app.offlineManageHome]: () =>
    require('@/screens/game/offline/offlineManageHome/OfflineManageHomeScreen').OfflineManageHomeScreen,
  [app.offlineGameList]: () =>
    require('@/screens/game/offline/offlineGameList/OfflineGameListScreen').OfflineGameListScreen,
  [app.offlineDownloadGame]: () =>
    require('@/screens/game/offline/offlineDownloadGame/OfflineDownloadGameScreen').OfflineDownloadGameScreen,
  [app.offlineGameHome]: () =>
    require('@/screens/game/offline/offlineGameHome/OfflineGameHomeScreen').OfflineGameHomeScreen,
  [app.backgroundTaskOverview]: () =>
    require('@/screens/game/offline/backgroundTaskOverview/BackgroundTaskOverviewScreen').BackgroundTaskOverviewScreen,
  [app.conversation.list]: () => require('@/screens/conversation/list/ConversationListScreen').ConversationListScreen,
  [app.conversation.chat]: () => require('@/screens/conversation/chat/ChatScreen').ChatScreen,
  [app.conversation.addMember]: () => require('@/screens/conversation/addMember/AddMemberScreen').AddMemberScreen,
  [app.playoff.bracket]: () => require('@/screens/playoff/bracket/BracketScreen').BracketScreen,
  [app.playoff.schedule]: () => require('@/screens/playoff/schedule/ScheduleScreen').ScheduleScreen,
  [app.aboutQuelvaris]: () => require('@/screens/me/aboutQuelvaris/AboutQuelvarisScreen').AboutQuelvarisScreen,
  [app.admin.self]: () => require('@/screens/admin/AdminScreen').AdminScreen,
  [app.admin.manageMembers]: () => require('@/screens/admin/manageMembers/ManageMembersScreen').ManageMembersScreen,
  [app.admin.memberDetails]: () => require('@/screens/admin/memberDetails/MemberDetailsScreen').MemberDetailsScreen,
  [app.admin.offlineProblemReportList]: () =>
    require('@/screens/admin/offlineProblemReportList/OfflineProblemReportListScreen').OfflineProblemReportListScreen,
  [app.admin.offlineProblemReportDetail]: () =>
    require('@/screens/admin/offlineProblemReportDetail/OfflineProblemReportDetailScreen')
      .OfflineProblemReportDetailScreen,
  [app.admin.registerNetworkRequest]: () =>
    require('@/screens/admin/registerNetworkRequest/RegisterNetworkRequestScreen').RegisterNetworkRequestScreen,
  [app.main.home]: () => require('@/screens/member/home/HomeTab').HomeTab,
  [app.main.event]: () => require('@/screens/member/events/EventsTab').EventsTab,
  [network.self]: () => require('@/screens/network/NetworkScreen').NetworkScreen,
  [app.main.player]: () => require('@/screens/player/PlayerScreen').PlayerScreen,
  [app.discover.searchAll]: () => require('@/screens/discover/all/SearchAllScreen').SearchAllScreen,
  [app.discover.searchMember]: () => require('@/screens/discover/member/SearchMemberScreen').SearchMemberScreen,
  [app.discover.searchTeam]: () => require('@/screens/discover/team/SearchTeamScreen').SearchTeamScreen,
  [app.discover.searchNetwork]: () => require('@/screens/discover/network/SearchNetworkScreen').SearchNetworkScreen,
  [app.discover.searchSport]: () => require('@/screens/discover/sport/SearchSportScreen').SearchSportScreen,
  [app.discover.searchFitnessSession]: () =>
    require('@/screens/discover/session/SearchFitnessSessionScreen').SearchFitnessSessionScreen,
};
