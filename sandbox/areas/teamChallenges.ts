import type { LeagueTeamRow } from '../../src/screens/league/records';
import type { ChallengeView } from '../../src/screens/team/challengeTeam/actions';
import { addChallengeGame, db, isCaptainOrCoCaptain, rosterOf } from '../db';
import type { Team, TeamChallenge } from '../db/records';
import { ApiError, type Context, post } from '../router';
import { screenView } from '../screenView';
import { requireTeamAdmin } from './teamRights';
import { commonTime } from './teamTimes';

/** Teams that ask each other for a game. */

type Challenge = Omit<TeamChallenge, 'id'>;

const viewOf = (context: Context, { initiatorTeamId, acceptorTeamId, availabilityInfo, contactInfo }: Challenge) =>
  screenView<ChallengeView>(context, {
    viewModel: {
      initiatorTeamName: db.teams.get(initiatorTeamId).name,
      acceptorTeamName: db.teams.get(acceptorTeamId).name,
      availabilityInfo,
      contactInfo,
      initiatorCaptainId: rosterOf(initiatorTeamId).find(({ isCaptain }) => isCaptain)?.memberId ?? '',
    },
  });

/**
 * The button for a challenge between this team and the caller's own. Only captains and co-captains of the league get
 * one.
 */
export function challengeButton({ member }: Context, other: Team): Partial<LeagueTeamRow> {
  const [own] = db.teams.where(
    team => team.leagueId === other.leagueId && team !== other && !!member && isCaptainOrCoCaptain(member.id, team.id),
  );
  if (!own) return { showChallengeButton: false };
  const between = (initiator: Team, acceptor: Team) =>
    db.teamChallenges.where(
      challenge => challenge.initiatorTeamId === initiator.id && challenge.acceptorTeamId === acceptor.id,
    )[0];
  const received = between(other, own);
  const sent = between(own, other);
  const [action, text] = received ? [1, 'Answer'] : sent ? [2, 'Pending'] : [0, 'Challenge'];
  return {
    showChallengeButton: true,
    challengeButton: { text },
    mobileChallengeBtn: {
      action,
      challengeId: (received ?? sent)?.id ?? -1,
      initiatorTeamId: received ? other.id : own.id,
      acceptorTeamId: received ? own.id : other.id,
    },
  };
}

/** A new challenge. Throws unless the caller can manage the first of the two teams. */
function newChallenge(context: Context): Challenge {
  const { initiatorTeamId, acceptorTeamId, availabilityInfo = '', contactInfo = '' } = context.input;
  const initiator = requireTeamAdmin(context, initiatorTeamId);
  const acceptor = db.teams.get(acceptorTeamId);
  if (initiator === acceptor || initiator.leagueId !== acceptor.leagueId) {
    throw new ApiError(1, 'Teams challenge other teams of their league.');
  }
  return { initiatorTeamId: initiator.id, acceptorTeamId: acceptor.id, availabilityInfo, contactInfo };
}

export const teamChallenges = [
  post('/v3/views/mobile/teams/initialchallengeteam', context => {
    const challenge = newChallenge(context);
    return viewOf(context, { ...challenge, contactInfo: context.requireMember().email });
  }),
  post('/v3/views/mobile/teams/getchallengeteam', context => {
    const challenge = db.teamChallenges.get(context.input.challengeId);
    const { initiatorTeamId, acceptorTeamId } = challenge;
    // The request names the other team. The caller must be able to manage the one that it doesn't name.
    requireTeamAdmin(context, context.input.entityId === initiatorTeamId ? acceptorTeamId : initiatorTeamId);
    return viewOf(context, challenge);
  }),

  post('/v3/teams/sendchallengerequest', context => {
    const challenge = newChallenge(context);
    if (!challenge.availabilityInfo || !challenge.contactInfo) throw new ApiError(1, 'Please say when and how.');
    return db.teamChallenges.add({ ...challenge, id: db.teamChallenges.nextNumber() }).id;
  }),
  post('/v3/teams/handlechallengerequest', context => {
    const { challengeId, action, type } = context.input;
    const { id, initiatorTeamId, acceptorTeamId } = db.teamChallenges.get(challengeId);
    requireTeamAdmin(context, type === 1 ? initiatorTeamId : acceptorTeamId);
    if (action === 'accept') {
      const teams = [db.teams.get(initiatorTeamId), db.teams.get(acceptorTeamId)] as const;
      addChallengeGame(...teams, commonTime(teams));
    }
    db.teamChallenges.remove(id);
  }),
];
