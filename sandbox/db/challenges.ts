import { playoffGames, predictedTeams } from './brackets';
import { DEMO_SCHOOL_ID } from './people';
import { between, random } from './random';
import type { BracketChallenge, Playoff } from './records';
import { db } from './tables';

/** Random picks for a whole bracket. */
function randomPicks(playoff: Playoff): Map<number, string> {
  const picks = new Map<number, string>();
  for (const { id } of playoffGames(playoff)) {
    const [one, two] = predictedTeams(playoff, picks, id);
    picks.set(id, random() < 0.6 ? one : two);
  }
  return picks;
}

function addChallenge(fields: Omit<BracketChallenge, 'networkId' | 'entries'>, entrants: number) {
  const playoff = db.playoffs.get(fields.playoffId);
  const challenge = db.challenges.add({ ...fields, networkId: DEMO_SCHOOL_ID, entries: new Map() });
  for (const { id, firstName } of db.members.where(member => !member.passwordHash).slice(0, entrants)) {
    const finalScore: [string, string] = [String(between(30, 60)), String(between(30, 60))];
    challenge.entries.set(id, { bracketName: `${firstName}'s picks`, picks: randomPicks(playoff), finalScore });
  }
}

/** The first and the last challenge are open for picks. The games of the second one have begun. */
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
  const playoff = db.playoffs.get('playoff1');
  const entry = { bracketName: 'Hale Mary', picks: randomPicks(playoff), finalScore: ['7', '4'] as [string, string] };
  db.challenges.get('challenge2').entries.set('m1', entry);
  addChallenge(
    {
      id: 'challenge3',
      playoffId: 'playoff3',
      name: 'Second Chance Challenge',
      description: 'Whoever loses once goes on in the loser bracket: foretell both.',
      isWomens: false,
      offersPrizes: false,
    },
    10,
  );
}
