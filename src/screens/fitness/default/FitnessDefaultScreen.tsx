import { sessionsHomeScreen } from '../../sessions/home/SessionsHome';
import { fitnessDefault } from './actions';

export const FitnessDefaultScreen = sessionsHomeScreen('fitness', fitnessDefault);
