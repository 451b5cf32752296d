import type { Route } from '../router';
import { addParticipant } from './addParticipant';
import { addPlayer } from './addPlayer';
import { admin } from './admin';
import { challenges } from './challenges';
import { checkInDesk } from './checkInDesk';
import { clubs } from './clubs';
import { conversation } from './conversation';
import { core } from './core';
import { dashboard } from './dashboard';
import { discover } from './discover';
import { facility } from './facility';
import { facilityEditors } from './facilityEditors';
import { feedback } from './feedback';
import { fitness } from './fitness';
import { formReviews } from './formReviews';
import { freeAgents } from './freeAgents';
import { game } from './game';
import { gameEdits } from './gameEdits';
import { gameEditViews } from './gameEditViews';
import { gameFeed } from './gameFeed';
import { gameLive } from './gameLive';
import { gameScore } from './gameScore';
import { hub } from './hub';
import { intramural } from './intramural';
import { joinNetwork } from './joinNetwork';
import { league } from './league';
import { me } from './me';
import { members } from './members';
import { memberships } from './memberships';
import { messageCenter } from './messageCenter';
import { messageHistory } from './messageHistory';
import { network } from './network';
import { pages } from './pages';
import { payments } from './payments';
import { pictures } from './pictures';
import { playerCheckIn } from './playerCheckIn';
import { playoffs } from './playoffs';
import { quiz } from './quiz';
import { registration } from './registration';
import { reservations } from './reservations';
import { schoolLinks } from './schoolLinks';
import { sessionAttendance } from './sessionAttendance';
import { sessionCheckIn } from './sessionCheckIn';
import { sessionSignUp } from './sessionSignUp';
import { sportEvent } from './sportEvent';
import { sportEventEditors } from './sportEventEditors';
import { sports } from './sports';
import { studentIds } from './studentIds';
import { team } from './team';
import { teamChallenges } from './teamChallenges';
import { teamDivisions } from './teamDivisions';
import { teamForms } from './teamForms';
import { teamInvitations } from './teamInvitations';
import { teamRequests } from './teamRequests';
import { teamSettings } from './teamSettings';
import { teamSignUp } from './teamSignUp';
import { teamSuspensions } from './teamSuspensions';
import { teamTimes } from './teamTimes';
import { uploads } from './uploads';
import { waivers } from './waivers';
import { wizard } from './wizard';

export const routes: Route[] = [
  ...addParticipant,
  ...addPlayer,
  ...admin,
  ...challenges,
  ...checkInDesk,
  ...clubs,
  ...conversation,
  ...core,
  ...dashboard,
  ...discover,
  ...facility,
  ...facilityEditors,
  ...feedback,
  ...fitness,
  ...freeAgents,
  ...game,
  ...gameEditViews,
  ...gameEdits,
  ...gameFeed,
  ...gameLive,
  ...gameScore,
  ...formReviews,
  ...hub,
  ...intramural,
  ...joinNetwork,
  ...league,
  ...me,
  ...members,
  ...memberships,
  ...messageCenter,
  ...messageHistory,
  ...network,
  ...pages,
  ...payments,
  ...pictures,
  ...playoffs,
  ...quiz,
  ...registration,
  ...reservations,
  ...schoolLinks,
  ...sessionAttendance,
  ...sessionCheckIn,
  ...playerCheckIn,
  ...sessionSignUp,
  ...sportEvent,
  ...sportEventEditors,
  ...sports,
  ...studentIds,
  ...teamInvitations,
  ...teamRequests,
  ...teamSignUp,
  ...team,
  ...teamChallenges,
  ...teamDivisions,
  ...teamForms,
  ...teamSettings,
  ...teamSuspensions,
  ...teamTimes,
  ...uploads,
  ...waivers,
  ...wizard,
];
