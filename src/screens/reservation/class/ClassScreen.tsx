import { connectScreen } from '@/core/screens/connectScreen';
import { ClassPage } from '../../sessions/class/ClassPage';
import { classPageSlice } from '../../sessions/class/slice';

const reservationClass = classPageSlice('reservation');

class FitnessClass extends ClassPage {
  protected readonly area = 'reservation';
  protected readonly slice = reservationClass;
}

export const ClassScreen = connectScreen(reservationClass, FitnessClass, session => ({
  publicViewable: session.guestNetworkPublicViewable,
}));
