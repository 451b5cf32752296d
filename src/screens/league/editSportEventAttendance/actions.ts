import { ApiService, type OnFailure, type OnSuccess } from '@/core/api/ApiService';
import { defineSlice, emptySlice, loading, operation, type SliceState } from '@/core/store/slice';
import type { Id, StaggeredStartTime } from '../sportEvent/records';

export interface EventTeamMember {
  teamId: Id;
  memberId: Id;
  isPlayed: boolean;
  photo?: string | null;
  plainName: string;
  nameSuffix?: string;
  shouldCrossOutName?: boolean;
}

export interface AttendingTeam {
  teamId: Id;
  teamName: string;
  teamLogo?: string;
  /** `EVERYBODY`, or any other value where somebody is missing. */
  teamCheckStatus: number;
  teamMembers?: EventTeamMember[] | null;
}
export const EVERYBODY = 2;

interface AttendanceVm {
  eventSubject: string;
  eventTeamList?: AttendingTeam[] | null;
  staggeredStartTimes?: (Omit<StaggeredStartTime, 'staggeredTimeTeamList'> & {
    staggeredTimeTeamList?: AttendingTeam[] | null;
  })[];
}

interface AttendanceState extends SliceState<{ editAttendanceVm?: AttendanceVm | null }> {}

interface SavePlayersAttendanceInVO extends Record<string, unknown> {
  sportEventId: Id;
  membersAttendance: Pick<EventTeamMember, 'teamId' | 'memberId' | 'isPlayed'>[];
}

const EditSportEventAttendanceService = {
  loadScreenView: (
    entityId: Id,
    entityType: string,
    sportEventId: Id,
    onSuccess: OnSuccess<{ editAttendanceVm?: AttendanceVm }>,
    onFailure: OnFailure,
  ) => {
    const path = '/v3/views/mobile/leagues/sportevent/editattendance';
    ApiService.post(path, { entityId, entityType, sportEventId }, onSuccess, onFailure);
  },
  saveAttendance: (vo: SavePlayersAttendanceInVO, onSuccess: OnSuccess, onFailure: OnFailure) =>
    ApiService.post('/v3/leagues/sportevent/saveattendance', vo, onSuccess, onFailure),
};

/** The teams as they are shown: by their starts only where there is no other list. */
export const teamsOf = ({ eventTeamList, staggeredStartTimes }: AttendanceVm): AttendingTeam[] =>
  eventTeamList?.length
    ? eventTeamList
    : (staggeredStartTimes ?? []).flatMap(start => start.staggeredTimeTeamList ?? []);

/** Books what the server has accepted. */
function withAttendance(vm: AttendanceVm, saved: SavePlayersAttendanceInVO['membersAttendance']): AttendanceVm {
  const changeTeam = (team: AttendingTeam): AttendingTeam => {
    if (!saved.some(({ teamId }) => teamId === team.teamId)) return team;
    const teamMembers = (team.teamMembers ?? []).map(member => {
      const entry = saved.find(({ memberId }) => memberId === member.memberId);
      return entry ? { ...member, isPlayed: entry.isPlayed } : member;
    });
    return { ...team, teamMembers, teamCheckStatus: teamMembers.every(({ isPlayed }) => isPlayed) ? EVERYBODY : 0 };
  };
  if (vm.eventTeamList?.length) return { ...vm, eventTeamList: vm.eventTeamList.map(changeTeam) };
  return {
    ...vm,
    staggeredStartTimes: vm.staggeredStartTimes?.map(start => ({
      ...start,
      staggeredTimeTeamList: start.staggeredTimeTeamList?.map(changeTeam),
    })),
  };
}

export const editAttendance = defineSlice('screens.league.editSportEventAttendance', emptySlice() as AttendanceState, {
  loadScreenView: loading(EditSportEventAttendanceService.loadScreenView, {
    args: (entityId, entityType, sportEventId) => ({ entityId, entityType, sportEventId }),
    done: (state: AttendanceState, { data }) => ({ ...state, viewModel: data }),
  }),
  updateTeamMembersAttendance: operation(EditSportEventAttendanceService.saveAttendance, {
    args: savePlayersAttendanceInVO => ({ savePlayersAttendanceInVO }),
    done: (state: AttendanceState, { start }) => {
      const vm = state.viewModel?.editAttendanceVm;
      const { membersAttendance } = start.savePlayersAttendanceInVO;
      return vm ? { ...state, viewModel: { editAttendanceVm: withAttendance(vm, membersAttendance) } } : state;
    },
  }),
});
