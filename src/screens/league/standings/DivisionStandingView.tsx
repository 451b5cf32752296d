import { Fragment } from 'react';
import { FirstItemAd } from '@/ads/RowAds';
import { ListHeader } from '@/ui/components/lists/ListHeader';
import { type StandingsColumn, StandingsTable } from '../../shared/StandingsTable';
import { Criteria, Legend } from './StandingsNotes';

export interface DivisionStandings {
  leagueStandings: { divisionName: string; teamsStandings: StandingsColumn[] | null }[] | null;
  sportStandings?: string[] | null;
}

/** The standings of each division. */
export const DivisionStandingView = ({ viewModel }: { viewModel: DivisionStandings }) => (
  <>
    {(viewModel.leagueStandings ?? []).map(({ divisionName, teamsStandings }, index) => (
      <Fragment key={index}>
        <ListHeader text={divisionName} />
        <StandingsTable columns={teamsStandings} />
        <FirstItemAd index={index} />
      </Fragment>
    ))}
    <Legend />
    <Criteria criteria={viewModel.sportStandings} />
  </>
);
