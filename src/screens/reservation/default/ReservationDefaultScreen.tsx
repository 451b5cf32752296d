import { connectScreen } from '@/core/screens/connectScreen';
import { SessionsHome } from '../../sessions/home/SessionsHome';
import { reservationDefault } from './actions';

class ReservationDefault extends SessionsHome {
  protected readonly area = 'reservation';
  protected readonly slice = reservationDefault;
}

export const ReservationDefaultScreen = connectScreen(reservationDefault, ReservationDefault, session => ({
  publicViewable: session.guestNetworkPublicViewable,
}));
