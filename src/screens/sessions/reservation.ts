import { ApiService, type OnFailure, type OnSuccess } from '@/core/api/ApiService';
import { type SessionsHomeService, sessionsHomeSlice } from './home/actions';
import { sessionsHomeScreen } from './home/SessionsHome';

const id = encodeURIComponent;
const VIEWS = '/v3/views/mobile/reservation';

/** The days of a month with sessions of any class: they are not told apart by class here. */
const loadIndicators = (
  schoolId: string,
  date: string,
  _classId: unknown,
  onSuccess: OnSuccess<string[] | null>,
  onFailure: OnFailure,
) => ApiService.get(`${VIEWS}/${id(schoolId)}/calendarindicators/`, { date }, onSuccess, onFailure);

const service: SessionsHomeService = {
  loadViewModel(schoolId, view, pageIndex, pageSize, onSuccess, onFailure) {
    const path = `/v4/views/mobile/reservation/default/${id(view)}`;
    ApiService.get(path, { id: schoolId, pageIndex, pageSize }, onSuccess, onFailure);
  },
  searchScheduledSession(filter, onSuccess, onFailure) {
    ApiService.post(`${VIEWS}/searchscheduledsessions`, { ...filter }, onSuccess, onFailure);
  },
  loadCalendarDateIndicatorsByWeek: loadIndicators,
  loadCalendarDateIndicatorsByMonth: loadIndicators,
  loadMoreClass(schoolId, pageIndex, pageSize, onSuccess, onFailure) {
    ApiService.get(`/v3/reservation/${id(schoolId)}/getmoreclass`, { pageIndex, pageSize }, onSuccess, onFailure);
  },
  loadEvents(schoolId, start, end, onSuccess, onFailure) {
    ApiService.get(`${VIEWS}/${id(schoolId)}/searchfitnessevents`, { start, end }, onSuccess, onFailure);
  },
};

export const ReservationHome = sessionsHomeScreen('reservation', sessionsHomeSlice('reservation', service));
