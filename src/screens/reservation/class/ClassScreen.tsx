import { classScreen } from '../../sessions/class/ClassPage';

export const ClassScreen = classScreen('reservation');
