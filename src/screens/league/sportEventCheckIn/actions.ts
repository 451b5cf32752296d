import { ENTITY_TYPE } from '@/core/AppConstants';
import { ApiService, type OnFailure, type OnSuccess } from '@/core/api/ApiService';
import { defineSlice, emptySlice, loading, operation } from '@/core/store/slice';
import type { CheckInRequest, CheckInView, SwipePlayer } from '../../shared/desk/records';
import type { Id } from '../event/records';

/** How the desk of an event is opened. */
export interface SportEventCheckInNavParams {
  leagueId: Id;
  sportEventId: Id;
  /** What the event is called. */
  title: string;
  /** Where the teams start one after the other: the start that the desk is for, and when and where that is. */
  startTimeId?: Id;
  subTitle?: string;
}

const SportEventCheckInService = {
  loadScreenView(
    { leagueId, sportEventId, startTimeId }: SportEventCheckInNavParams,
    onSuccess: OnSuccess<{ swipeCheckInSportEventVm: CheckInView }>,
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
    loadScreenView: loading(SportEventCheckInService.loadScreenView, {
      done: (state, { data }) => ({ ...state, viewModel: data.swipeCheckInSportEventVm }),
    }),
    checkInPlayer: operation(SportEventCheckInService.checkInPlayer, { args: inVO => ({ inVO }) }),
  });
export type SportEventCheckInSlice = ReturnType<typeof sportEventCheckInSlice>;
