import { sportEventCheckInScreen } from '../sportEventCheckIn/SportEventCheckInPage';

export const ScanCheckInSportEventScreen = sportEventCheckInScreen('scan');
