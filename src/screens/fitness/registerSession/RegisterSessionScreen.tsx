import { connectScreen } from '@/core/screens/connectScreen';
import { RegisterSessionPage } from '../../sessions/signUp/RegisterSessionPage';
import { registerSessionSlice } from '../../sessions/signUp/slice';

const fitnessSignUp = registerSessionSlice('fitness');

class RegisterSession extends RegisterSessionPage {
  protected readonly area = 'fitness';
  protected readonly slice = fitnessSignUp;
}

export const RegisterSessionScreen = connectScreen(fitnessSignUp, RegisterSession);
