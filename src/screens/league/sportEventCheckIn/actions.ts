import { ENTITY_TYPE } from '@/core/AppConstants';
import { ApiService, type OnFailure, type OnSuccess } from '@/core/api/ApiService';
import type { SportEventCheckInNavParams } from '@/core/navigation/pageParams';
import { defineSlice, emptySlice, operation, query } from '@/core/store/slice';
import type { CheckInRequest, CheckInView, SwipePlayer } from '../../shared/desk/records';

export interface SportEventCheckInView {
  swipeCheckInSportEventVm: CheckInView;
}

const SportEventCheckInService = {
  loadScreenView(
    { leagueId, sportEventId, startTimeId }: SportEventCheckInNavParams,
    onSuccess: OnSuccess<SportEventCheckInView>,
    onFailure: OnFailure,
  ) {
    const request = { entityId: leagueId, entityType: ENTITY_TYPE.LEAGUE, sportEventId, startTimeId };
    ApiService.post('/v4/views/mobile/leagues/sportevent/swipecardcheckin', request, onSuccess, onFailure);
  },
  checkInPlayer(request: CheckInRequest, onSuccess: OnSuccess<SwipePlayer>, onFailure: OnFailure) {
    ApiService.post('/v3/leagues/sportevent/checkinplayer', request, onSuccess, onFailure);
  },
};

export const sportEventCheckInSlice = (screen: 'scanCheckInSportEvent' | 'swipeCardCheckInSportEvent') =>
  defineSlice(`screens.league.${screen}`, emptySlice<CheckInView>(), {
    loadScreenView: query(SportEventCheckInService.loadScreenView, {
      done: (state, { data }) => ({ ...state, viewModel: data.swipeCheckInSportEventVm }),
    }),
    checkInPlayer: operation(SportEventCheckInService.checkInPlayer, { args: inVO => ({ inVO }) }),
  });
export type SportEventCheckInSlice = ReturnType<typeof sportEventCheckInSlice>;
