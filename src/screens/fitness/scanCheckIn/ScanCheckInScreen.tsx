import { connectScreen } from '@/core/screens/connectScreen';
import { SessionCheckInPage } from '../../sessions/checkIn/SessionCheckInPage';
import { sessionCheckInSlice } from '../../sessions/checkIn/slice';

const scanCheckIn = sessionCheckInSlice('fitness', 'scanCheckIn');

class ScanCheckIn extends SessionCheckInPage {
  protected readonly area = 'fitness';
  protected readonly reader = 'scan';
  protected readonly slice = scanCheckIn;
}

export const ScanCheckInScreen = connectScreen(scanCheckIn, ScanCheckIn);
