import { connectScreen } from '@/core/screens/connectScreen';
import { SessionCheckInPage } from '../../sessions/checkIn/SessionCheckInPage';
import { sessionCheckInSlice } from '../../sessions/checkIn/slice';

const scanCheckIn = sessionCheckInSlice('reservation', 'scanCheckIn');

class ScanCheckIn extends SessionCheckInPage {
  protected readonly area = 'reservation';
  protected readonly reader = 'scan';
  protected readonly slice = scanCheckIn;
}

export const ScanCheckInScreen = connectScreen(scanCheckIn, ScanCheckIn);
