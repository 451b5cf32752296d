import { addCampus } from './campus';
import { addChallenges } from './challenges';
import { addGames } from './games';
import { addMatchday } from './matchday';
import { addPeople } from './people';
import { addProgramme } from './programme';

addPeople();
addProgramme();
addCampus();
// After the data above, so that it is the same at every start: how many random numbers the games use depends on the
// time.
addGames(Number(process.env.SANDBOX_GAMES) || 300);
addChallenges();
addMatchday();

export * from './brackets';
export * from './dates';
export { addChallengeGame } from './games';
export * from './lookups';
export { addMember, DEMO_PASSWORD, DEMO_SCHOOL_ID, newMembership, SECOND_SCHOOL_ID } from './people';
export { initialsPicture } from './pictures';
export { CURRENT_SEASON } from './programme';
export { db } from './tables';
