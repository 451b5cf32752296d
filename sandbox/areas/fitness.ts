import { get } from '../router';
import { classTab, homeTab, indicators, monthOf, sessionRoutes, weekFrom } from './sessions';

export const fitness = [
  get('/v5/views/mobile/fitness/default/:tab', homeTab('fitness')),
  get('/v3/fitness/:schoolId/weekcalendarindicators', indicators('fitness', weekFrom)),
  get('/v3/fitness/:schoolId/monthcalendarindicators', indicators('fitness', monthOf)),
  get('/v4/views/mobile/fitness/:schoolId/classes/:tab', classTab('fitness')),
  ...sessionRoutes('fitness'),
];
