import { connectScreen } from '@/core/screens/connectScreen';
import { SessionPage } from '../../sessions/session/SessionPage';
import { sessionPageSlice } from '../../sessions/session/slice';

const reservationSession = sessionPageSlice('reservation');

class Session extends SessionPage {
  protected readonly area = 'reservation';
  protected readonly slice = reservationSession;
}

export const SessionScreen = connectScreen(reservationSession, Session, session => ({
  publicViewable: session.guestNetworkPublicViewable,
}));
