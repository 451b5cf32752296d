import { Fragment } from 'react';
import { t } from '@/i18n';
import { ListHeader } from '@/ui/components/lists/ListHeader';
import { StandingsTable } from '../../shared/StandingsTable';
import type { TeamStatsViewModel } from '../records';
import { PlayerStats } from './PlayerStats';
import { TeamRankings } from './TeamRankings';
import { TeamRecord } from './TeamRecord';

const TEXTS = 'screens.team.views.stats';

/** The standings of the team's divisions, the team's ranks and results, and its players' statistics. */
export const TeamStatsView = ({ viewModel }: { viewModel: TeamStatsViewModel }) => (
  <>
    {viewModel.divisionStandings?.leagueStandings?.map(({ divisionName, teamsStandings }) => (
      <Fragment key={divisionName}>
        <ListHeader text={divisionName} />
        <StandingsTable columns={teamsStandings} />
      </Fragment>
    ))}
    {!viewModel.isEventSport && (
      <>
        <ListHeader text={t(`${TEXTS}.OverallLeagueRankings`, { LeagueName: viewModel.leagueName })} />
        <TeamRankings overall={viewModel.teamOverall} />
        <ListHeader text={t(`${TEXTS}.TeamPerformer`)} />
        <TeamRecord standing={viewModel} />
      </>
    )}
    <ListHeader text={t(`${TEXTS}.Average`)} />
    <PlayerStats columns={viewModel.teamPlayerStatsList.averageStats} />
  </>
);
