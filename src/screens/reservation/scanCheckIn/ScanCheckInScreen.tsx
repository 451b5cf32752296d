import { sessionCheckInScreen } from '../../sessions/checkIn/SessionCheckInPage';

export const ScanCheckInScreen = sessionCheckInScreen('reservation', 'scan');
