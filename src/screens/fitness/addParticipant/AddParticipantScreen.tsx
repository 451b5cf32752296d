import { connectScreen } from '@/core/screens/connectScreen';
import { AddParticipantPage } from '../../sessions/addParticipant/AddParticipantPage';
import { addParticipantSlice } from '../../sessions/addParticipant/slice';

const fitnessParticipants = addParticipantSlice('fitness');

class AddParticipant extends AddParticipantPage {
  protected readonly area = 'fitness';
  protected readonly slice = fitnessParticipants;
}

export const AddParticipantScreen = connectScreen(fitnessParticipants, AddParticipant);
