import { sportEventCheckInScreen } from '../sportEventCheckIn/SportEventCheckInPage';

export const SwipeCardCheckInSportEventScreen = sportEventCheckInScreen('swipe');
