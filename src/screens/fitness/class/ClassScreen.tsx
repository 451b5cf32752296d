import { connectScreen } from '@/core/screens/connectScreen';
import { ClassPage } from '../../sessions/class/ClassPage';
import { classPageSlice } from '../../sessions/class/slice';

const fitnessClass = classPageSlice('fitness');

class FitnessClass extends ClassPage {
  protected readonly area = 'fitness';
  protected readonly slice = fitnessClass;
}

export const ClassScreen = connectScreen(fitnessClass, FitnessClass, session => ({
  publicViewable: session.guestNetworkPublicViewable,
}));
