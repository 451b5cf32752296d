import { ApiService } from '@/core/api/ApiService';
import { type SessionsHomeService, sessionsHomeSlice } from './home/actions';
import { sessionsHomeScreen } from './home/SessionsHome';

const id = encodeURIComponent;

const service: SessionsHomeService = {
  loadViewModel(schoolId, view, pageIndex, pageSize, onSuccess, onFailure) {
    const path = `/v5/views/mobile/fitness/default/${id(view)}`;
    ApiService.get(path, { id: schoolId, pageIndex, pageSize }, onSuccess, onFailure);
  },
  searchScheduledSession(filter, onSuccess, onFailure) {
    ApiService.post('/v3/views/mobile/fitness/searchscheduledsessions', { ...filter }, onSuccess, onFailure);
  },
  loadCalendarDateIndicatorsByWeek(schoolId, date, classIDs, onSuccess, onFailure) {
    ApiService.get(`/v3/fitness/${id(schoolId)}/weekcalendarindicators/`, { date, classIDs }, onSuccess, onFailure);
  },
  loadCalendarDateIndicatorsByMonth(schoolId, date, classIDs, onSuccess, onFailure) {
    ApiService.get(`/v3/fitness/${id(schoolId)}/monthcalendarindicators/`, { date, classIDs }, onSuccess, onFailure);
  },
  loadMoreClass(schoolId, pageIndex, pageSize, onSuccess, onFailure) {
    ApiService.get(`/v3/fitness/${id(schoolId)}/getmoreclass`, { pageIndex, pageSize }, onSuccess, onFailure);
  },
  loadEvents(schoolId, start, end, onSuccess, onFailure) {
    const path = `/v3/views/mobile/fitness/${id(schoolId)}/searchfitnessevents`;
    ApiService.get(path, { start, end }, onSuccess, onFailure);
  },
};

export const FitnessHome = sessionsHomeScreen('fitness', sessionsHomeSlice('fitness', service));
