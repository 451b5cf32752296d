import { type StandingsColumn, StandingsTable } from '../../shared/StandingsTable';
import { Criteria, Legend } from './StandingsNotes';

export interface LeagueStandings {
  leagueTeamsStandings: StandingsColumn[] | null;
  isEventSport?: boolean;
  /** The rules for the order of the teams. */
  sportStandings?: string[] | null;
}

/** The standings of the entire league. */
export function LeagueStandingView({ viewModel }: { viewModel: LeagueStandings }) {
  const { leagueTeamsStandings, isEventSport, sportStandings } = viewModel;
  const hasTeams = leagueTeamsStandings?.some(({ header, rows }) => header.id === 'Name' && rows?.length);
  return (
    <>
      <StandingsTable columns={leagueTeamsStandings} isEventSport={isEventSport} />
      {hasTeams && !isEventSport && <Legend />}
      {hasTeams && <Criteria criteria={sportStandings} />}
    </>
  );
}
