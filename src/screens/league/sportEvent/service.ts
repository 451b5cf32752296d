import { ApiService, type OnFailure, type OnSuccess } from '@/core/api/ApiService';
import type { Id, Picks, ViewSportEventVm } from '../event/records';

interface PickEmRequest {
  leagueId: Id;
  sportEventId: Id;
  eventTeamId?: Id | null;
  pickEmGameWinner: Picks;
}

export const SportEventService = {
  loadViewModel(
    entityId: Id,
    entityType: string,
    sportEventId: Id,
    onSuccess: OnSuccess<{ viewSportEventVm: ViewSportEventVm }>,
    onFailure: OnFailure,
  ) {
    const input = { entityId, entityType, sportEventId };
    ApiService.post('/v4/views/mobile/leagues/sportevent', input, onSuccess, onFailure);
  },

  signUpEventWithTeam(
    leagueId: Id,
    id: Id,
    teamId: Id,
    startTimeId: Id | null | undefined,
    onSuccess: OnSuccess,
    onFailure: OnFailure,
  ) {
    const path = `/v3/views/mobile/leagues/sportevent/${encodeURIComponent(id)}/join`;
    ApiService.get(path, { leagueId, id, teamId, startTimeId }, onSuccess, onFailure);
  },

  predictPickEm(vo: PickEmRequest, onSuccess: OnSuccess, onFailure: OnFailure) {
    ApiService.post('/v3/leagues/sportevent/predictpickem', { ...vo }, onSuccess, onFailure);
  },
};
