import { addParticipantScreen } from '../../sessions/addParticipant/AddParticipantPage';

export const AddParticipantScreen = addParticipantScreen('fitness');
