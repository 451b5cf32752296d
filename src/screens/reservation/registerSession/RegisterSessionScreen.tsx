import { connectScreen } from '@/core/screens/connectScreen';
import { RegisterSessionPage } from '../../sessions/signUp/RegisterSessionPage';
import { registerSessionSlice } from '../../sessions/signUp/slice';

const reservationSignUp = registerSessionSlice('reservation');

class RegisterSession extends RegisterSessionPage {
  protected readonly area = 'reservation';
  protected readonly slice = reservationSignUp;
}

export const RegisterSessionScreen = connectScreen(reservationSignUp, RegisterSession);
