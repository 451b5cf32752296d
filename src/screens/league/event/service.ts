import { ApiService, type OnFailure, type OnSuccess } from '@/core/api/ApiService';
import type { EventTeam, Id, Picks, ViewSportEventVm } from './records';
import type { TeamLists } from './teams';

export interface ResultVm
  extends TeamLists<EventTeam>,
    Pick<ViewSportEventVm, 'isPickEmSport' | 'resultType' | 'pickEmGameGroups' | 'pickEmGameGroupsWinnerDic'> {
  eventSubject: string;
}
export interface EnterResultView {
  enterResultVm: ResultVm;
}

type ResultRequest = Pick<ResultVm, 'eventTeamList' | 'staggeredStartTimes'> & {
  leagueId: Id;
  sportEventId: Id;
  pickEmGameWinner?: Picks;
};

export type TeamResultRequest = { leagueId: Id; sportEventId: Id; eventTeam: EventTeam };

export const EditSportEventResultService = {
  loadScreenView(
    entityId: Id,
    entityType: string,
    sportEventId: Id,
    onSuccess: OnSuccess<EnterResultView>,
    onFailure: OnFailure,
  ) {
    const path = '/v3/views/mobile/leagues/sportevent/enterresult';
    ApiService.post(path, { entityId, entityType, sportEventId }, onSuccess, onFailure);
  },
  saveResult(vo: ResultRequest, onSuccess: OnSuccess, onFailure: OnFailure) {
    ApiService.post('/v3/leagues/sportevent/saveresult', vo, onSuccess, onFailure);
  },
  /** A team's own report; answers with the result in words. */
  reportTeamResult(vo: TeamResultRequest, onSuccess: OnSuccess<string>, onFailure: OnFailure) {
    ApiService.post('/v3/leagues/sportevent/reportteamresult', vo, onSuccess, onFailure);
  },
};
