import { news } from '@/core/store/news';
import type { FacilityBasicInfo, FacilityInfo } from './facility/records';
import type { AreaCounters, SavedArea, SavedSurface } from './facility/service';

type Id = string | number;
interface Game {
  gameId: Id;
  gameType: number;
}

/** A score was reported, confirmed or disputed: the game has another result, and another button for it. */
export const scoreAnswered = news<Game & { action: number; gameResultStr: string }>('scoreAnswered');

/** A team has reported what it reached at an event; `resultView` says it in words. */
export const eventResultReported = news<{ sportEventId: Id; teamId: Id; resultView: string }>('eventResultReported');

/** A member has said whether they come to a game. */
export const attendanceAnswered = news<Game & { teamId: string; rsvpNote: string }>('attendanceAnswered');

/** The member has signed up for a session of a class, or for its waitlist. */
export const sessionJoined = news<{ area: string; sessionId: Id }>('sessionJoined');

/** Messages of a school's staff went out or were deleted: nobody can go on writing them. */
export const messagesClosed = news<{ ids: string[] }>('messagesClosed');

export const teamLeft = news<{ teamId: string }>('teamLeft');
export const teamChanged = news<{ teamId: string; teamLogo?: string; teamName?: string }>('teamChanged');
export const invitationRefused = news<{ invitationId: string }>('invitationRefused');

export const memberPhotoChanged = news<{ photo: string }>('memberPhotoChanged');
/** How many messages wait for the member, by their list. */
export const messagesListed = news<{ unread: number }>('messagesListed');
/** What the school's card says of the member by now. */
export const membershipChanged = news<{ schoolId: string }>('membershipChanged');
export const schoolLeft = news<{ schoolId: string }>('schoolLeft');

/** One participant of a conversation; the viewer is not listed. */
export interface ConversationParticipant {
  memberId: string;
  memberName: string;
  memberIcon?: MemberIcon;
}

export interface MemberIcon {
  memberName?: string;
  memberLogo?: string;
}

export const participantAdded = news<{ conversationId: string; participant: ConversationParticipant }>(
  'participantAdded',
);

export const challengeSent = news<{ challengeId: Id; acceptorTeamId: Id }>('challengeSent');
export const challengeAnswered = news<{
  challengeId: Id;
  /** The challenged team. */
  teamId: Id;
  action: 'accept' | 'delete';
  /** 0 answers a received challenge, 1 takes back the team's own. */
  type: 0 | 1;
}>('challengeAnswered');

/** The staff have counted the heads in an area of a facility. */
export const headsCounted = news<AreaCounters & { facilityId: Id }>('headsCounted');
/** The staff have opened or closed a facility or a surface, by its `RainOutOwnerType`. */
export const rainOutStatusSet = news<{ ownerId: Id; ownerType: number; status: number }>('rainOutStatusSet');
export const facilitySaved = news<FacilityBasicInfo & FacilityInfo>('facilitySaved');
export const areaSaved = news<SavedArea>('areaSaved');
export const surfaceSaved = news<SavedSurface>('surfaceSaved');
