import { connectScreen } from '@/core/screens/connectScreen';
import { SessionsHome } from '../../sessions/home/SessionsHome';
import { fitnessDefault } from './actions';

class FitnessDefault extends SessionsHome {
  protected readonly area = 'fitness';
  protected readonly slice = fitnessDefault;
}

export const FitnessDefaultScreen = connectScreen(fitnessDefault, FitnessDefault, session => ({
  publicViewable: session.guestNetworkPublicViewable,
}));
