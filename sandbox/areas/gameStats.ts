import { getENNumSeqSuffix } from '../../src/core/utils/text';
import { hasPlayed, nameOf, periodsOf, rosterOf, school, sportOf } from '../school';
import type { Game } from '../school/records';
import { type TeamRecord, teamRecords } from './leaders';

/** The figures of a game, and how its teams do in their division. */

const ANSWERS = { Yes: 'Ready', No: 'Not Available', Maybe: 'Last Resort' };
const FINAL = 2;

/** Whoever scored most. */
function mvpOf(game: Game, statId?: string): string | undefined {
  if (game.status !== FINAL || !statId) return;
  const scored = [...game.stats].sort(([, one], [, other]) => (other[statId] ?? 0) - (one[statId] ?? 0));
  return scored[0]?.[0];
}

const attendanceOf = (game: Game, teamId: string, mvp?: string) =>
  rosterOf(teamId).map(({ memberId }) => {
    const answer = game.attendance.get(memberId);
    return {
      memberId,
      teamId,
      memberName: nameOf(school.members.get(memberId)),
      attendanceStatusName: answer ? ANSWERS[answer] : 'No Answer',
      markedPlay: hasPlayed(game, memberId),
      playedSec: 0,
      voteCount: 0,
      isMvp: memberId === mvp,
    };
  });

function playerStats(game: Game, teamId: string, mvp?: string) {
  const players = rosterOf(teamId).filter(({ memberId }) => game.stats.has(memberId));
  if (players.length === 0) return null;
  const { stats } = sportOf(school.leagues.get(game.leagueId));
  const column = (id: string, cellOf: (memberId: string) => string) => ({
    header: { id },
    rows: players.map(({ memberId }) => cellOf(memberId)),
  });
  return {
    gameStats: [
      column('MemberID', memberId => memberId),
      column('Player', memberId => nameOf(school.members.get(memberId))),
      column('GP', () => 'Y'),
      column('MVP', memberId => (memberId === mvp ? 'Y' : 'N')),
      ...stats.map(({ id, name }) => column(name, memberId => String(game.stats.get(memberId)![id] ?? ''))),
    ],
  };
}

/** The division's teams, the best first. */
function rankingOf({ leagueId, divisionId }: Game): [teamId: string, record: TeamRecord][] {
  const { records } = teamRecords([school.leagues.get(leagueId)], divisionId);
  return [...records].sort(
    ([, one], [, other]) =>
      other.wins - one.wins || one.losses - other.losses || other.scored - other.allowed - (one.scored - one.allowed),
  );
}

function standing(game: Game, side: 1 | 2) {
  const ranking = rankingOf(game);
  const rank = ranking.findIndex(([id]) => id === (side === 1 ? game.team1Id : game.team2Id));
  const [best, own] = [ranking[0]?.[1], ranking[rank]?.[1]];
  if (!best || !own) return {};
  const points = own.scored + own.allowed || 1;
  return {
    [`team${side}Rank`]: rank + 1,
    [`team${side}Wlt`]: `${own.wins}-${own.losses}-${own.ties}`,
    [`team${side}Gb`]: (best.wins - own.wins + own.losses - best.losses) / 2,
    [`team${side}Strk`]: own.streak,
    [`team${side}Diff`]: own.scored - own.allowed,
    [`team${side}Pf`]: own.scored,
    [`team${side}PfPercent`]: (own.scored / points) * 100,
    [`team${side}Pa`]: own.allowed,
    [`team${side}PaPercent`]: (own.allowed / points) * 100,
  };
}

export function statsView(game: Game) {
  const { periods, stats } = sportOf(school.leagues.get(game.leagueId));
  const mvp = mvpOf(game, stats[0]?.id);
  const scores = periodsOf(game);
  return {
    team1Name: school.teams.find(game.team1Id)?.name ?? 'To be decided',
    team2Name: school.teams.find(game.team2Id)?.name ?? 'To be decided',
    gameperiodDetailList: scores.every(({ score1, score2 }) => score1 === null && score2 === null)
      ? []
      : scores.map(({ score1, score2, isOvertime }, index) => ({
          text: isOvertime ? 'OT' : `${index + 1}${getENNumSeqSuffix(index + 1)} ${periods.name}`,
          team1Score: score1 ?? 0,
          team2Score: score2 ?? 0,
        })),
    isCompleteGame: game.status === FINAL,
    isVotingTime: false,
    enableMemberPlayedTime: false,
    team1MemberAttendanceList: attendanceOf(game, game.team1Id, mvp),
    team2MemberAttendanceList: attendanceOf(game, game.team2Id, mvp),
    ...standing(game, 1),
    ...standing(game, 2),
    team1PlayerStatsList: playerStats(game, game.team1Id, mvp),
    team2PlayerStatsList: playerStats(game, game.team2Id, mvp),
  };
}
