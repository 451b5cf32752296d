/** How a suspension ends. */
export const SuspensionType = { SpecificDate: 0, AmountPaid: 1, Indefinitely: 2, NumberOfGames: 3 } as const;

/** The programs of a school. */
export const Program = { Everything: -2, Intramural: 4, Fitness: 5, Club: 6 } as const;
const FromType = { Team: -1, League: 0, Sport: 1, FitnessClass: 2 } as const;

/** The scope of a suspension: a program, which each further choice narrows down. */
export interface ScopeChoices {
  program: number;
  sportId: string;
  leagueId: string;
  teamId: string;
  classId: string;
}

export interface SuspensionScope {
  suspensionFromType: number;
  suspensionFromId: string;
}

export const EVERYTHING: ScopeChoices = {
  program: Program.Everything,
  sportId: '',
  leagueId: '',
  teamId: '',
  classId: '',
};

const createScope = (suspensionFromType: number, suspensionFromId: string): SuspensionScope => ({
  suspensionFromType,
  suspensionFromId,
});

export const teamScope = (teamId: string) => createScope(FromType.Team, teamId);

/** The narrowest choice counts. */
export function scopeOf({ program, sportId, leagueId, teamId, classId }: ScopeChoices, schoolId: string) {
  if (program === Program.Everything) return createScope(program, '');
  if (teamId) return teamScope(teamId);
  if (leagueId) return createScope(FromType.League, leagueId);
  if (sportId) return createScope(FromType.Sport, sportId);
  return classId ? createScope(FromType.FitnessClass, classId) : createScope(program, schoolId);
}

/** A picker that narrows down the scope, and the list of its options. */
export interface ScopeLevel {
  field: Exclude<keyof ScopeChoices, 'program'>;
  label: 'sport' | 'league' | 'team' | 'fitnessSession';
  /** The text of the option that doesn't narrow down the scope. */
  all: 'allSports' | 'allLeagues' | 'allTeams' | 'allSessions';
  list: 'getIntramuralSportList' | 'getClubSportList' | 'getLeagueList' | 'getTeamList' | 'getFitnessClassList';
  /** The ID of the choice above, on which the options depend. */
  target: string;
}

/** The pickers below the program, down to the next one that the user can choose from. */
export function levelsOf({ program, sportId, leagueId }: ScopeChoices, schoolId: string): ScopeLevel[] {
  if (program === Program.Everything) return [];
  if (program === Program.Fitness) {
    return [
      { field: 'classId', label: 'fitnessSession', all: 'allSessions', list: 'getFitnessClassList', target: schoolId },
    ];
  }
  const sports = program === Program.Club ? 'getClubSportList' : 'getIntramuralSportList';
  const levels: ScopeLevel[] = [
    { field: 'sportId', label: 'sport', all: 'allSports', list: sports, target: schoolId },
    { field: 'leagueId', label: 'league', all: 'allLeagues', list: 'getLeagueList', target: sportId },
    { field: 'teamId', label: 'team', all: 'allTeams', list: 'getTeamList', target: leagueId },
  ];
  return levels.filter(({ target }) => target);
}
