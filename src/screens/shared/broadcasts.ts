import { defineBroadcast } from '@/core/store/broadcast';
import type { FacilityBasicInfo, FacilityInfo } from './facility/records';
import type { AreaCounters, SavedArea, SavedSurface } from './facility/service';

type Id = string | number;
interface Game {
  gameId: Id;
  gameType: number;
}

/** A score was reported, confirmed or disputed: the game has another result, and another button for it. */
export const scoreAnswered = defineBroadcast<Game & { action: number; gameResultStr: string }>('scoreAnswered');

/** A team has reported what it reached at an event; `resultView` says it in words. */
export const eventResultReported = defineBroadcast<{ sportEventId: Id; teamId: Id; resultView: string }>(
  'eventResultReported',
);

/** A member has said whether they come to a game. */
export const attendanceAnswered = defineBroadcast<Game & { teamId: string; rsvpNote: string }>('attendanceAnswered');

/** The member has signed up for a session of a class, or for its waitlist. */
export const sessionJoined = defineBroadcast<{ area: string; sessionId: Id }>('sessionJoined');

/** Messages of a school's staff went out or were deleted: nobody can go on writing them. */
export const messagesClosed = defineBroadcast<{ ids: string[] }>('messagesClosed');

export const teamLeft = defineBroadcast<{ teamId: string }>('teamLeft');
export const teamChanged = defineBroadcast<{ teamId: string; teamLogo?: string; teamName?: string }>('teamChanged');
export const invitationRefused = defineBroadcast<{ invitationId: string }>('invitationRefused');

export const memberPhotoChanged = defineBroadcast<{ photo: string }>('memberPhotoChanged');
/** How many messages wait for the member, by their list. */
export const messagesListed = defineBroadcast<{ unread: number }>('messagesListed');
/** What the school's card says of the member by now. */
export const membershipChanged = defineBroadcast<{ schoolId: string }>('membershipChanged');
export const schoolLeft = defineBroadcast<{ schoolId: string }>('schoolLeft');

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

export const participantAdded = defineBroadcast<{ conversationId: string; participant: ConversationParticipant }>(
  'participantAdded',
);

export const challengeSent = defineBroadcast<{ challengeId: Id; acceptorTeamId: Id }>('challengeSent');
export const challengeAnswered = defineBroadcast<{
  challengeId: Id;
  /** The challenged team. */
  teamId: Id;
  action: 'accept' | 'delete';
  /** 0 answers a received challenge, 1 takes back the team's own. */
  type: 0 | 1;
}>('challengeAnswered');

/** The staff have counted the heads in an area of a facility. */
export const headsCounted = defineBroadcast<AreaCounters & { facilityId: Id }>('headsCounted');
/** The staff have opened or closed a facility or a surface, by its `RainOutOwnerType`. */
export const rainOutStatusSet = defineBroadcast<{ ownerId: Id; ownerType: number; status: number }>('rainOutStatusSet');
export const facilitySaved = defineBroadcast<FacilityBasicInfo & FacilityInfo>('facilitySaved');
export const areaSaved = defineBroadcast<SavedArea>('areaSaved');
export const surfaceSaved = defineBroadcast<SavedSurface>('surfaceSaved');
