import { get } from '../router';
import { classTab, homeTab, indicators, monthOf, sessionRoutes } from './sessions';

export const reservations = [
  get('/v4/views/mobile/reservation/default/:tab', homeTab('reservation')),
  get('/v3/views/mobile/reservation/:schoolId/calendarindicators', indicators('reservation', monthOf)),
  get('/v3/views/mobile/reservation/:schoolId/classes/:tab', classTab('reservation')),
  ...sessionRoutes('reservation'),
];
