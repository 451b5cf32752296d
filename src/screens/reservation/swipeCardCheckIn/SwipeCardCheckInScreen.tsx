import { sessionCheckInScreen } from '../../sessions/checkIn/SessionCheckInPage';

export const SwipeCardCheckInScreen = sessionCheckInScreen('reservation', 'swipe');
