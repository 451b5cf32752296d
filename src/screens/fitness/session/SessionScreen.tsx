import { sessionScreen } from '../../sessions/session/SessionPage';

export const SessionScreen = sessionScreen('fitness');
