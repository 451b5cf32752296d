import type { StaggeredStartTime } from './records';

/** The teams of an event: in one list, or by start time if the starts are staggered. */
export interface TeamLists<Team> {
  eventTeamList?: Team[] | null;
  staggeredStartTimes?: StaggeredStartTime<Team>[] | null;
}

export const hasTeamsOrStarts = ({ eventTeamList, staggeredStartTimes }: TeamLists<unknown>) =>
  !!eventTeamList?.length || !!staggeredStartTimes?.length;

/** The teams that are shown. Those with staggered starts are only used if the single list is empty. */
export const teamsOf = <Team>({ eventTeamList, staggeredStartTimes }: TeamLists<Team>): Team[] =>
  eventTeamList?.length
    ? eventTeamList
    : (staggeredStartTimes ?? []).flatMap(start => start.staggeredTimeTeamList ?? []);

/** `change` gets the start as well, because a team may start more than once. */
export const changeTeams = <Team, Vm extends TeamLists<Team>>(
  vm: Vm,
  change: (team: Team, startId?: StaggeredStartTime['id']) => Team,
): Vm => ({
  ...vm,
  eventTeamList: vm.eventTeamList?.map(team => change(team)),
  staggeredStartTimes: vm.staggeredStartTimes?.map(start => ({
    ...start,
    staggeredTimeTeamList: start.staggeredTimeTeamList?.map(team => change(team, start.id)),
  })),
});
