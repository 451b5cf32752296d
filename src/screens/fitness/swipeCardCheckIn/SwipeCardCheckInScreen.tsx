import { sessionCheckInScreen } from '../../sessions/checkIn/SessionCheckInPage';

export const SwipeCardCheckInScreen = sessionCheckInScreen('fitness', 'swipe');
