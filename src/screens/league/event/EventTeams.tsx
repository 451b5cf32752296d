import { Fragment, type ReactNode } from 'react';
import { ListHeader } from '@/ui/components/lists/ListHeader';
import type { TeamLists } from './teams';

interface EventTeamsProps<Team> extends TeamLists<Team> {
  /** Stands before each start. */
  startText: string;
  renderTeam: (team: Team) => ReactNode;
}

/** The teams of an event, under their starts where these are staggered. */
export function EventTeams<Team>(props: EventTeamsProps<Team>) {
  const { eventTeamList, staggeredStartTimes, startText, renderTeam } = props;
  if (eventTeamList?.length) return eventTeamList.map(renderTeam);
  return staggeredStartTimes?.map(({ id, startTime, staggeredTimeTeamList }) => (
    <Fragment key={id}>
      <ListHeader text={`${startText}: ${startTime.date}, ${startTime.time}`} />
      {staggeredTimeTeamList?.map(renderTeam)}
    </Fragment>
  ));
}
