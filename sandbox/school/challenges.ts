/*
 * Fills the school's tables with two bracket challenges and their members' entries. An entry's
 * picks are worked out round by round, so a later game's winner is drawn from the winners picked
 * for the two games that feed it. `addChallenges` reads playoffs, games and members from `school`,
 * so those must be in place before it runs.
 */
import { DEMO_SCHOOL_ID } from './people';
import { between, random } from './random';
import type { BracketChallenge, Playoff } from './records';
import { school } from './tables';

/** The two games that decide who meets in a later one. */
export function feedersOf(playoff: Playoff, gameId: number): [number, number] | undefined {
  const level = playoff.rounds.findIndex(round => round.gameIds.includes(gameId));
  const before = playoff.rounds[level - 1]?.gameIds;
  const place = playoff.rounds[level]?.gameIds.indexOf(gameId) ?? 0;
  // Counted from 0, the game at place n is fed by places 2n and 2n + 1 of the round before: place
  // 1 takes 2 and 3. A game of the first round, or one in no round, gives undefined.
  return before && [before[place * 2]!, before[place * 2 + 1]!];
}

/** A member's bracket, filled in by chance. */
function fillIn(playoff: Playoff): Map<number, string> {
  const picks = new Map<number, string>();
  // The rounds must be in playing order, or a feeder's pick would still be missing when a later
  // game asks for it.
  for (const gameId of playoff.rounds.flatMap(round => round.gameIds)) {
    const { team1Id, team2Id } = school.games.get(gameId);
    const [one, two] = feedersOf(playoff, gameId)?.map(feeder => picks.get(feeder)!) ?? [team1Id, team2Id];
    picks.set(gameId, random() < 0.6 ? one! : two!);
  }
  return picks;
}

function addChallenge(own: Omit<BracketChallenge, 'networkId' | 'entries'>, entrants: number) {
  const playoff = school.playoffs.get(own.playoffId);
  const challenge = school.challenges.add({ ...own, networkId: DEMO_SCHOOL_ID, entries: new Map() });
  // If fewer members match than `entrants` asks for, all of those enter.
  for (const { id, firstName } of school.members.where(member => !member.passwordHash).slice(0, entrants)) {
    const finalScore: [string, string] = [String(between(30, 60)), String(between(30, 60))];
    challenge.entries.set(id, { bracketName: `${firstName}'s picks`, picks: fillIn(playoff), finalScore });
  }
}

/** One is open for picks; the other's games have begun. */
export function addChallenges() {
  addChallenge(
    {
      id: 'challenge1',
      playoffId: 'playoff2',
      name: 'Basketball Bracket Challenge',
      description: 'Foretell every game of the playoffs before the first one starts.',
      isWomens: false,
      offersPrizes: true,
    },
    40,
  );
  addChallenge(
    {
      id: 'challenge2',
      playoffId: 'playoff1',
      name: 'Dodgeball Cup Challenge',
      description: 'Who lifts the cup?',
      isWomens: true,
      offersPrizes: false,
    },
    25,
  );
  const playoff = school.playoffs.get('playoff1');
  const entry = { bracketName: 'Hale Mary', picks: fillIn(playoff), finalScore: ['7', '4'] as [string, string] };
  school.challenges.get('challenge2').entries.set('m1', entry);
}
