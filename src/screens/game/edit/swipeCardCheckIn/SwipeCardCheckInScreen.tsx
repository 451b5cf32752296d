import { gameCheckInScreen } from '../checkIn/GameCheckInPage';

export const SwipeCardCheckInScreen = gameCheckInScreen('swipe');
