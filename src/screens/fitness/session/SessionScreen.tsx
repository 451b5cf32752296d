import { connectScreen } from '@/core/screens/connectScreen';
import { SessionPage } from '../../sessions/session/SessionPage';
import { sessionPageSlice } from '../../sessions/session/slice';

const fitnessSession = sessionPageSlice('fitness');

class Session extends SessionPage {
  protected readonly area = 'fitness';
  protected readonly slice = fitnessSession;
}

export const SessionScreen = connectScreen(fitnessSession, Session, session => ({
  publicViewable: session.guestNetworkPublicViewable,
}));
