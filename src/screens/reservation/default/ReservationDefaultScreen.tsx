import { sessionsHomeScreen } from '../../sessions/home/SessionsHome';
import { reservationDefault } from './actions';

export const ReservationDefaultScreen = sessionsHomeScreen('reservation', reservationDefault);
