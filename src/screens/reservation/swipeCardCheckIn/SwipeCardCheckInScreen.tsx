import { connectScreen } from '@/core/screens/connectScreen';
import { SessionCheckInPage } from '../../sessions/checkIn/SessionCheckInPage';
import { sessionCheckInSlice } from '../../sessions/checkIn/slice';

const swipeCardCheckIn = sessionCheckInSlice('reservation', 'swipeCardCheckIn');

class SwipeCardCheckIn extends SessionCheckInPage {
  protected readonly area = 'reservation';
  protected readonly reader = 'swipe';
  protected readonly slice = swipeCardCheckIn;
}

export const SwipeCardCheckInScreen = connectScreen(swipeCardCheckIn, SwipeCardCheckIn);
