import { ENTITY_TYPE } from '@/core/AppConstants';
import { notSaved } from '@/core/api/ApiError';
import { ApiService, type OnFailure, type OnSuccess } from '@/core/api/ApiService';
import { lowerCaseKeys } from '../event/picks';
import type { Id, Picks, SportEventView } from '../event/records';

interface PickEmRequest {
  leagueId: Id;
  sportEventId: Id;
  eventTeamId?: Id | null;
  /** Those that were made here. */
  pickEmGameWinner: Picks;
}

export const SportEventService = {
  loadViewModel(
    entityId: Id,
    entityType: string,
    sportEventId: Id,
    onSuccess: OnSuccess<SportEventView>,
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

  /** A team's picks go out whole: those that others have made since stay. */
  predictPickEm({ pickEmGameWinner, ...vo }: PickEmRequest, onSuccess: OnSuccess, onFailure: OnFailure) {
    SportEventService.loadViewModel(
      vo.leagueId,
      ENTITY_TYPE.LEAGUE,
      vo.sportEventId,
      ({ viewSportEventVm: { currentUserPickEmSelectedResult } }) => {
        const picks = { ...lowerCaseKeys(currentUserPickEmSelectedResult), ...pickEmGameWinner };
        const request = { ...vo, pickEmGameWinner: picks };
        ApiService.post('/v3/leagues/sportevent/predictpickem', request, onSuccess, onFailure);
      },
      notSaved(onFailure),
    );
  },
};
