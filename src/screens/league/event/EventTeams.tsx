import { Fragment, type ReactNode } from 'react';
import { ListHeader } from '@/ui/components/lists/ListHeader';
import type { StaggeredStartTime } from './records';
import type { TeamLists } from './teams';

interface EventTeamsProps<Team> extends TeamLists<Team> {
  /** The label before each start time. */
  startText: string;
  renderTeam: (team: Team, startId?: StaggeredStartTime['id']) => ReactNode;
}

/** The teams of an event, grouped by start time if the starts are staggered. */
export function EventTeams<Team>(props: EventTeamsProps<Team>) {
  const { eventTeamList, staggeredStartTimes, startText, renderTeam } = props;
  if (eventTeamList?.length) return eventTeamList.map(team => renderTeam(team));
  return staggeredStartTimes?.map(({ id, startTime, staggeredTimeTeamList }) => (
    <Fragment key={id}>
      <ListHeader text={`${startText}: ${startTime.date}, ${startTime.time}`} />
      {staggeredTimeTeamList?.map(team => renderTeam(team, id))}
    </Fragment>
  ));
}
