import { registerSessionScreen } from '../../sessions/signUp/RegisterSessionPage';

export const RegisterSessionScreen = registerSessionScreen('fitness');
